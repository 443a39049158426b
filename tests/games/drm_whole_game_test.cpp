// Whole games of Dere Zavazo, both releases: from the notice to the finale by keys, saved games that go on in another engine,
// and levels that are played alone.
#include <random>

#include "base/files.h"
#include "tests/support/drm_game.h"
#include "tests/support/drm_pilot.h"
#include "tests/support/plain_links.h"

namespace dreams {

namespace {

using K = Scancodes;
constexpr std::array RELEASES = {false, true};  // 1.00, then 1.93

// He runs to and fro, jumps, looks about and throws.
DrmPilot::Keys this_and_that(int64_t retrace) {
    static const std::vector<DrmPilot::Keys> TURNS = {{K::KEY_RIGHT},
                                                      {K::KEY_RIGHT, K::KEY_CTRL},
                                                      {K::KEY_ALT},
                                                      {K::KEY_UP},
                                                      {K::KEY_LEFT, K::KEY_CTRL},
                                                      {K::KEY_DOWN},
                                                      {},
                                                      {K::KEY_RIGHT, K::KEY_ALT}};
    // A turn lasts 25 retraces and the round of eight 200: retrace 130 gives turn 5, KEY_DOWN.
    // Nothing but the retrace counts, so a second run presses the same keys at the same times.
    return TURNS[size_t(retrace / 25) % TURNS.size()];
}

// What two runs are compared by. The comparison takes in both lists, so a single differing picture
// is enough to fail.
struct Played {
    std::vector<int> maps;
    std::vector<uint64_t> hashes;  // of each picture
    bool operator==(const Played &) const = default;
};

// Notice, title, control panel, world map, a level, the map, another level, the map.
Played play_two_levels(bool later) {
    constexpr int RETRACES_IN_LEVEL = 500;
    DrmGameOnPc game(later);
    DreamsGame &engine = game.engine;
    DrmPilot pilot(engine, {1, 2});
    Played played;
    // The retrace at which the present map was first shown. The keys in a level and the watcher of
    // pictures share it: the one asks how long the level has lasted, the other sets it anew.
    int64_t since = 0;
    pilot.in_level = [&] {
        if (game.vm.vbl_count > since + RETRACES_IN_LEVEL) engine.shell_cheat_fire("skip_level");
        return this_and_that(game.vm.vbl_count);
    };
    game.vm.pace = [&] { pilot.tick(); };
    game.vm.on_display = [&] {
        // The hash is taken before the question whether a map is shown, so the notice, the title
        // and the control panel are compared too.
        played.hashes.push_back(engine.state_hash());
        if (!engine.shell_on_map && !engine.shell_in_level) return;
        // A map is shown for many pictures but noted once, when it differs from the one before.
        // That is how two levels give 0, 1, 0, 2, 0, and the fifth entry ends the game.
        if (played.maps.empty() || played.maps.back() != engine.mapon) {
            played.maps.push_back(engine.mapon);
            since = game.vm.vbl_count;
        }
        if (played.maps.size() == 5) engine.stop();
    };
    // The keys are pressed blindly and may cost him lives. A game over would end the run before
    // five maps are noted.
    engine.shell_cheat_set("infinite_lives", true);
    game.play();
    return played;
}

TEST(DrmWholeGame, TwoLevelsGoAlikeTwice) {
    for (const bool later : RELEASES) {
        const Played played = play_two_levels(later);
        EXPECT_EQ(played.maps, (std::vector{0, 1, 0, 2, 0})) << later;
        // Two runs that broke off at once would also be equal, so a good number of pictures is
        // asked for first.
        EXPECT_GT(played.hashes.size(), 1500u);
        EXPECT_EQ(played, play_two_levels(later)) << later;
    }
}

TEST(DrmWholeGame, TheKingsEndIsTheGamesEnd) {
    for (const bool later : RELEASES) {
        DrmGameOnPc game(later);
        DreamsGame &engine = game.engine;
        DrmPilot pilot(engine, {1});
        game.vm.pace = [&] { pilot.tick(); };
        pilot.in_level = [&] {
            // The first level entered is 1: there the score and two deeds are set, and he is sent
            // to map 15. Once he is there, skipping the level counts as winning it and leads to
            // the finale.
            if (engine.mapon == 15) {
                EXPECT_EQ(engine.shell_cheat_fire("skip_level"), "Level Skipped");
            } else {
                engine.gamestate.score = 123456;
                engine.gamestate.leveldone[3] = engine.gamestate.leveldone[4] = true;
                EXPECT_EQ(engine.shell_warp_to(15), "");
            }
            return DrmPilot::Keys();
        };
        bool signed_it = false;
        game.vm.on_display = [&] {
            // The check stands before the flag is set, so the game stops at a later picture than
            // the one with the open entry. Without the flag it could stop when the score is listed
            // but the name not yet asked for.
            if (engine.Scores[0].score == 123456 && !engine.shell_text_entry && signed_it) engine.stop();
            signed_it |= engine.shell_text_entry;
        };
        PlainOptions options;  // with them, the shell hears of typed lines
        engine.options = &options;
        game.play();
        EXPECT_TRUE(signed_it) << later;
        EXPECT_EQ(engine.playstate, victorious);
        EXPECT_EQ(engine.Scores[0].deeds, 2);
        // The second place holds 10000, so the new score was entered once.
        EXPECT_EQ(engine.Scores[1].score, 10000);
    }
}

// Everybody on the map, as he was, is there again: both go on alike.
TEST(DrmWholeGame, ASavedGameGoesOnInAnotherEngine) {
    for (const bool later : RELEASES) {
        Bytes saved;
        DrmGameOnPc first(later);
        first.play([&] {
            DreamsGame &engine = first.engine;
            engine.NewGame();
            // Map and difficulty must be set before SetupGameLevel, which builds the level from
            // them.
            engine.gamestate.mapon = 2;
            engine.gamestate.difficulty = gd_Hard;
            engine.SetupGameLevel(true);
            int frames = 0;
            engine._kl_frame = [&] {
                if (++frames < 100) return;
                // Zuvu sleeps, and knows who floats above him by a place that another one had before.
                objtype &gone = engine.GetNewObj(false), &zees = engine.GetNewObj(false);
                engine.RemoveObj(gone);
                zees.state = s_zuvuzee1;
                engine.player->state = s_zuvusleep1;
                // He keeps the other object as a 16-bit number, not as a pointer. The loading
                // engine must be able to turn the same number back into the object in state
                // s_zuvuzee1.
                engine.player->temp1 = s16(engine._obj_to_dosptr(&zees));
                saved = engine.SaveGame();
                engine.playstate = died;
            };
            engine.PlayLoop();
        });
        ASSERT_GT(saved.size(), 60u + 2 * 76);
        EXPECT_EQ(word_at(saved, 54), 2) << "the map";
        EXPECT_EQ(word_at(saved, 58), gd_Hard);
        size_t at = 60;
        // After a head of 60 bytes come three planes, each a word with its length and then that
        // many bytes: a length of 500 moves on by 502. What is left must be whole objects of 76
        // bytes.
        for (int plane = 0; plane < 3; ++plane) at += 2 + word_at(saved, at);
        constexpr size_t OBJECT = 76, STATE = 30, NEXT = 72;
        ASSERT_EQ((saved.size() - at) % OBJECT, 0u);
        EXPECT_EQ(word_at(saved, at), zuvuobj);
        EXPECT_EQ(word_at(saved, at + STATE), first.engine.compatdospointer(s_zuvusleep1));
        // The word at NEXT says whether another object follows: 1 in all records but the last,
        // which has 0. The player's record is the first.
        for (; at < saved.size(); at += OBJECT) EXPECT_EQ(word_at(saved, at + NEXT), at + OBJECT < saved.size());

        const auto go_on = [&] {
            DrmGameOnPc other(later);
            std::vector<uint64_t> hashes;
            other.play([&] {
                DreamsGame &engine = other.engine;
                engine.CA_UpLevel();
                EXPECT_TRUE(engine.LoadGame(saved));
                // Saving again at once must give as many bytes, or an object or a part of a plane
                // was lost in loading.
                EXPECT_EQ(engine.SaveGame().size(), saved.size());
                EXPECT_EQ(engine.gamestate.difficulty, gd_Hard);
                EXPECT_EQ(engine._dosptr_to_obj(engine.player->temp1)->state, s_zuvuzee1);
                engine.CA_DownLevel();
                engine._show_player();
                engine._kl_frame = [&] {
                    hashes.push_back(engine.state_hash());
                    if (hashes.size() == 200) engine.playstate = died;
                };
                engine.PlayLoop();
            });
            return hashes;
        };
        const auto hashes = go_on();
        EXPECT_EQ(hashes.size(), 200u);
        // Both lists come from new engines that loaded the same bytes, so anything that the saved
        // game leaves unset would show as a difference within the 200 frames.
        EXPECT_EQ(hashes, go_on());
    }
}

// A file that ends early or makes no sense changes nothing.
TEST(DrmWholeGame, ADamagedSavedGameLeavesTheRunningOne) {
    DrmGameOnPc game(true);
    DreamsGame &engine = game.engine;
    game.play([&] {
        engine.NewGame();
        engine.gamestate.mapon = 1;
        engine.SetupGameLevel(true);
        const Bytes saved = engine.SaveGame();
        // Taken once before the first attempt and compared after every one, so a refusal that
        // comes after a part was already copied is noticed.
        const uint64_t hash = engine.state_hash();
        engine.CA_UpLevel();
        const auto refused = [&](const char *what, const Bytes &bytes) {
            EXPECT_FALSE(engine.LoadGame(bytes)) << what;
            EXPECT_EQ(engine.state_hash(), hash) << what;
        };
        // Nothing at all, a head short of one byte, half of the first plane's length word, a break
        // further in, and a last object short of one byte.
        for (const size_t length : {size_t(0), size_t(59), size_t(61), size_t(200), saved.size() - 1})
            refused("cut", Bytes(saved.begin(), saved.begin() + ptrdiff_t(length)));
        const struct {
            const char *what;
            size_t at;  // from the end when it is above the size
            int value;
        } cases[] = {{"a map that there isn't", 54, 17}, {"another map's size", 54, 0}, {"a plane too short", 60, 2}};
        for (const auto &c : cases) {
            Bytes changed = saved;
            // The value is written as a word, low byte first, with its high byte cleared. The word
            // at 54 is the map, and the one at 60 is the length of the first plane.
            changed[c.at] = uint8_t(c.value), changed[c.at + 1] = 0;
            refused(c.what, changed);
        }
    });
}

// Whoever changes bytes of his saved games may get a strange game, or none.
TEST(DrmWholeGame, ChangedSavedGamesPlayOrAreRefused) {
    Bytes saved;
    DrmGameOnPc first(true);
    first.play([&] {
        first.engine.NewGame();
        first.engine.gamestate.mapon = 2;
        first.engine.SetupGameLevel(true);
        saved = first.engine.SaveGame();
    });
    // A fixed seed gives the same changes in every run, so a failure can be repeated.
    std::mt19937 random(1);
    int played = 0;
    for (int round = 0; round < 60; ++round) {
        Bytes changed = saved;
        // Every fourth round may change any byte, the other 45 of the 60 rounds the last 30 * 76 =
        // 2280. The saved game must be longer than that, or the subtraction wraps around.
        const size_t from = round % 4 ? saved.size() - 30 * 76 : 0;  // mostly in the objects
        for (int i = 0; i < 8; ++i) changed[from + random() % (saved.size() - from)] = uint8_t(random());
        DrmGameOnPc game(true);
        DreamsGame &engine = game.engine;
        engine.after_startup = [&] {
            engine.CA_UpLevel();
            const bool loaded = engine.LoadGame(changed);
            engine.CA_DownLevel();
            if (!loaded) return;
            for (const objtype *ob = engine.player; ob; ob = ob->next) EXPECT_LT(ob->tilebottom, 256);
            engine._show_player();
            int frames = 0;
            engine._kl_frame = [&] {
                // The controls come from the same generator as the changed bytes, so what a round
                // changes depends on how many frames were played before it.
                engine.c = {random() % 2 > 0, random() % 2 > 0, int16_t(random() % 3 - 1), 0, int16_t(random() % 9)};
                if (++frames == 40) engine.playstate = died, ++played;
            };
            engine.PlayLoop();
        };
        engine.play_level = 0;
        engine.run();
    }
    // Refusing everything would pass all checks above; more than 20 of the 60 games must load and
    // last their forty frames.
    EXPECT_GT(played, 20);
}

TEST(DrmWholeGame, F8AndF9KeepAGame) {
    const TemporaryFolder saves;
    PlainOptions options;
    // Both games below get the same folder, the one way by which the second can know of the first.
    // The retraces are counted from the first one in the level, not from the start.
    const auto play_level = [&](std::function<DrmPilot::Keys(DreamsGame &, int)> keys, int until) {
        DrmGameOnPc game(true);
        DreamsGame &engine = game.engine;
        engine.user_files.folder = saves.path;
        engine.options = &options;
        engine.play_level = 1;
        DrmPilot pilot(engine, {});
        int retraces = 0;
        pilot.in_level = [&] { return keys(engine, ++retraces); };
        game.vm.pace = [&] {
            pilot.tick();
            if (retraces == until) engine.stop();
        };
        game.play();
        return engine.gamestate.score;
    };
    play_level(
        [](DreamsGame &engine, int retrace) {
            // The score is set ten retraces before F8, so that it is in the saved game. The keys
            // are held for three or four retraces, with pauses in which the questions can appear.
            if (retrace == 20) engine.gamestate.score = 4711;
            return retrace >= 30 && retrace < 34  ? DrmPilot::Keys{K::KEY_F8}
                   : retrace > 60 && retrace < 64 ? DrmPilot::Keys{K::KEY_Y}
                   : retrace > 90 && retrace < 94 ? DrmPilot::Keys{K::KEY_ENTER}
                                                  : DrmPilot::Keys{};
        },
        150);
    // A missing file counts as empty here and so fails the check for size.
    EXPECT_EQ(read_file(join_path(saves.path, "QUICKSAV.KDR")).value_or(Bytes()).size() > 300, true);
    // This game never sets a score, so 4711 can come from the saved one alone.
    const int score = play_level(
        [](DreamsGame &, int retrace) {
            return retrace >= 30 && retrace < 34  ? DrmPilot::Keys{K::KEY_F9}
                   : retrace > 60 && retrace < 64 ? DrmPilot::Keys{K::KEY_ENTER}
                                                  : DrmPilot::Keys{};
        },
        200);
    EXPECT_EQ(score, 4711);
}

TEST(DrmWholeGame, ALevelPlayedAloneEndsWhenItIsWon) {
    for (const bool later : RELEASES) {
        DrmGameOnPc game(later);
        DreamsGame &engine = game.engine;
        engine.play_level = 1;
        int deaths = 0;
        DrmPilot pilot(engine, {});
        game.vm.pace = [&] { pilot.tick(); };
        pilot.in_level = [&] {
            EXPECT_EQ(engine.gamestate.lives, 3 - deaths);
            // At the first call deaths is 0 and he dies, with 3 lives shown. At the second it is
            // 1, he has 2 lives and wins. The counter ends at 2 although he died once.
            engine.playstate = deaths++ ? levelcomplete : died;
            return DrmPilot::Keys();
        };
        game.play();
        EXPECT_EQ(deaths, 2);
        EXPECT_TRUE(engine.played_level().completed);
        EXPECT_GT(engine.played_level().zuvu_x, 1);
    }
    DrmGameOnPc game(true);
    game.engine.play_level = 17;
    game.play({}, "Map 17 can't be played alone, only maps 0 to 16");
}

}  // namespace

}  // namespace dreams
