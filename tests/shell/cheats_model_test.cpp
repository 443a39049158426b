/*
 * Checks the cheat list against two small engines, one that offers five cheats and one that leaves
 * the engine's defaults in place. The list follows the engine's state at the moment it is asked
 * for, so the first test changes that state and reads the rows again.
 */
#include "shell/play/cheats_model.h"

#include <gmock/gmock.h>

#include <set>

#include "games/engine/game_engine.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
class Playing : public GameEngine {
public:
    void prepare_machine() override {}
    void run() override {}
    std::vector<std::string> shell_cheat_supported() override {
        return {"level_select", "extra_lives", "free_items", "god", "warp"};
    }
    bool shell_in_game() override { return in_game; }
    bool shell_cheat_get(const std::string &key) override { return on.count(key); }
    void shell_cheat_set(const std::string &key, bool yes) override {
        // Takes in god alone, so free_items stays off whatever is set, and toggling it reports
        // false.
        if (key != "god") return;
        if (yes)
            on.insert(key);
        else
            on.erase(key);
    }
    bool in_game = true;
    std::set<std::string> on;
};
class Plain : public GameEngine {
    void prepare_machine() override {}
    void run() override {}
};
}  // namespace

TEST(CheatsModel, ListsWhatTheEngineOffers) {
    Playing engine;
    CheatsModel cheats;
    const auto keys = [&] {
        std::vector<std::string> result;
        for (const CheatRow &row : cheats.rows(engine))
            result.push_back(row.key + (row.enabled ? "" : " (off)") + (row.value ? " on" : ""));
        return result;
    };
    // The rows come in the model's order, not the engine's, and warp gets none although the engine
    // offers it.
    EXPECT_THAT(keys(), ElementsAre("god", "free_items", "extra_lives", "level_select"));
    EXPECT_TRUE(cheats.toggle(engine, "god"));
    engine.in_game = false;
    EXPECT_THAT(keys(), ElementsAre("god (off) on", "free_items (off)", "extra_lives (off)", "level_select (off)"));
    EXPECT_FALSE(cheats.toggle(engine, "god"));
    EXPECT_FALSE(cheats.toggle(engine, "free_items")) << "no toggle";

    Plain plain;
    EXPECT_THAT(cheats.rows(plain), IsEmpty());
    EXPECT_EQ(CheatsModel::label("jump"), "Jump cheat");
    EXPECT_EQ(CheatsModel::label("warp"), "warp");
    EXPECT_EQ(cheats.codes("doruvidez").size(), 2u);
    EXPECT_EQ(cheats.codes("vedezu").size(), 9u);
    EXPECT_EQ(cheats.codes("dreams").front().first, "F10+G");
}

TEST(CheatsModel, NeverTakesLives) {
    // Nine lives are added up to a limit of 99, so 95 gives 99 and not 104. Who already has more
    // keeps them: 120 stays 120.
    const std::pair<int, int> cases[] = {{3, 12}, {95, 99}, {99, 99}, {120, 120}, {0, 9}};
    for (const auto &[before, after] : cases) EXPECT_EQ(CheatPages::with_extra_lives(before), after);
}
