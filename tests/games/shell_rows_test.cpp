// What a menu gets that puts the shell's rows on cards of its own; menus of one list are tested with Zuvu 1-3.
#include "games/engine/shell_rows.h"

#include <gtest/gtest.h>

#include "tests/support/clock_engine.h"
#include "tests/support/plain_links.h"

namespace {

// Points the engine's options and cheat pages at its own members, so that a test can see which
// calls arrive there. A copy would still point into the first object.
struct CardGame : ClockEngine {
    explicit CardGame(DosMachine &machine) : ClockEngine(machine) {
        options = &plain_options;
        cheat_pages = &plain_cheats;
    }
    std::vector<std::string> shell_cheat_supported() override { return {"god", "free_items"}; }
    bool shell_in_game() override { return playing; }
    bool shell_cheat_get(const std::string &) override { return god; }
    void shell_cheat_set(const std::string &, bool on) override { god = on; }
    std::string shell_cheat_fire(const std::string &cheat) override { return "Fired " + cheat; }
    std::vector<std::pair<int, std::string>> shell_levels() override { return {{3, "Castle"}}; }
    // An empty answer means that the jump worked, and any other text is the reason why not.
    std::string shell_warp_to(int level) override { return level == 3 ? "" : "No such level"; }

    bool playing = true, god = false;
    PlainOptions plain_options;
    PlainCheats plain_cheats;
};

TEST(ShellRows, ACardsRowDoesWhatItSaysWhenItIsEntered) {
    DosMachine vm;
    CardGame game(vm);
    ShellRows shell(game, "vedezu");
    // Builds the page anew for each call, so the row shows the state that the call before it left.
    const auto enter = [&](const ShellPage &page, size_t row) { return shell.cycle(shell.page(page)[row]); };

    EXPECT_EQ(enter({"gameplay"}, 0).kind, Choice::NOTHING);
    EXPECT_EQ(game.plain_options.calls, std::vector<std::string>{"cycle quicksave"}) << "values go round";
    EXPECT_EQ(enter({"cheats"}, 0).kind, Choice::NOTHING);
    EXPECT_TRUE(game.god);
    EXPECT_EQ(enter({"cheats"}, 1).text, "Fired free_items");
    // The jump to level 3 succeeds, so the menu closes.
    EXPECT_EQ(enter({"levels"}, 0).kind, Choice::CLOSE);
    EXPECT_EQ(enter({"keys"}, 0).page.binding.action, "jump");
    EXPECT_EQ(enter({.name = "binding", .binding = {"pad", "jump"}}, 0).binding.device, "pad");

    game.playing = false;
    shell.only_in_game = "Only During a Game";
    for (const char *page : {"cheats", "levels"}) EXPECT_EQ(enter({page}, 0).text, "Only During a Game");
    // The god cheat was switched on above. Had the row still worked outside a game, it would be
    // off now.
    EXPECT_TRUE(game.god);
}

}  // namespace
