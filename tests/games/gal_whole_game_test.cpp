// Whole games of Zuvu 4 to 6: from the title into levels by keys, and saved games that go on in another engine.
#include "base/text.h"
#include "tests/support/gal_game.h"

namespace vedezu {

namespace {

using K = Scancodes;

// The fixture holds nothing. It only carries the engine type, so that each test below runs once
// for each of the three episodes.
template <class Engine>
class GalWholeGame : public testing::Test {};
using Episodes = testing::Types<GalZuvu4, GalZuvu5, GalZuvu6>;
TYPED_TEST_SUITE(GalWholeGame, Episodes);

// He runs to and fro, jumps, bounces, looks up and shoots.
void press_keys(DosMachine &vm, double from, double to) {
    static constexpr int KEYS[] = {K::KEY_RIGHT, K::KEY_CTRL, K::KEY_SPACE, K::KEY_RIGHT, K::KEY_ALT,
                                   K::KEY_LEFT,  K::KEY_ALT,  K::KEY_UP,    K::KEY_CTRL};
    // Every fourth key is held for 1.2 s and overlaps the next three, which come 0.35 s apart, so
    // he runs while he jumps or shoots. With nine keys the pattern repeats only after 36 presses,
    // or 12.6 s.
    int next = 0;
    for (double at = from; at < to; at += 0.35, ++next)
        vm.add_key(at, KEYS[next % std::size(KEYS)], next % 4 == 0 ? 1.2 : 0.25);
}

struct Played {
    std::vector<int> maps;
    std::vector<uint64_t> hashes;  // of each picture
    // Two games are equal only if the maps and the hashes of all pictures agree, in number and
    // order.
    bool operator==(const Played &) const = default;
};

// Title, control panel, world map, a level, the map, another level, the map.
template <class Engine>
Played play_two_levels() {
    constexpr int SECONDS_IN_LEVEL = 8;
    GalGameOnPc<Engine> game;
    Engine &engine = game.engine;
    int second = 2;
    // One key a second, from 2 s to 5 s, leads through title and control panel. The keys of play
    // follow from 6 s.
    for (const int key : {K::KEY_ESC, K::KEY_ESC, K::KEY_ENTER, K::KEY_ENTER}) game.vm.add_key(second++, key);
    press_keys(game.vm, second, 200);

    Played played;
    double since = 0;
    // This runs at each display and steers the game from outside. The hash is taken first, before
    // anything below can move him.
    game.vm.on_display = [&] {
        played.hashes.push_back(engine.state_hash());
        const bool plays = engine.shell_on_map || engine.shell_in_level;
        // Between levels ca_mapOn may already name the next map, so it counts only when the
        // picture is there and play goes on.
        if (!plays || engine.vl_screenFaded || engine.ck_gameState.levelState != engine.LS_Playing) return;
        // A map is noted once on arrival, not at each picture, and its time starts then.
        if (played.maps.empty() || played.maps.back() != engine.ca_mapOn) {
            played.maps.push_back(engine.ca_mapOn);
            since = game.vm.seconds();
        }
        if (played.maps.size() == 5) return engine.stop();
        if (engine.shell_in_level) {
            // Levels aren't played to their end: after 8 s he is taken out as if he had finished.
            if (game.vm.seconds() > since + SECONDS_IN_LEVEL) engine.CK_SkipLevel();
            return;
        }
        // He stands before the next level: a button leads into it.
        const Words &info = engine.CA_mapPlanes[2];
        // With one map noted the size / 2 is 0 and the search is for 0xC001, the first level. With
        // three it is 1, for 0xC002.
        const auto entrance = std::ranges::find(info, uint16_t(0xC001 + played.maps.size() / 2));
        ASSERT_NE(entrance, info.end());
        const int cell = int(entrance - info.begin());
        // The cell number becomes column and row, at 256 units to a tile.
        engine.ck_zuvuObj->posX = uint16_t(cell % engine.ca_mapWidth * 256);
        engine.ck_zuvuObj->posY = uint16_t(cell / engine.ca_mapWidth * 256);
        // His clipping rectangles depend on the position and have to follow the jump.
        engine.CK_ResetClipRects(*engine.ck_zuvuObj);
    };
    game.play();
    return played;
}

TYPED_TEST(GalWholeGame, TheSameKeysGiveTheSameGame) {
    const Played first = play_two_levels<TypeParam>();
    EXPECT_EQ(first.maps, (std::vector{0, 1, 0, 2, 0}));
    // Two runs that broke off early could be equal as well, so the first must have shown enough
    // pictures.
    EXPECT_GT(first.hashes.size(), 1000u);
    EXPECT_TRUE(first == play_two_levels<TypeParam>());
}

// By E, N and D together, once that second has come.
template <class Engine>
void play_to_the_end(
    GalGameOnPc<Engine> &game, int second, std::function<void()> before = [] {}) {
    Engine &engine = game.engine;
    // The three keys overlap for a whole second, so the game sees them down together.
    for (const int key : {K::KEY_E, K::KEY_N, K::KEY_D}) game.vm.add_key(second, key, 1);
    for (second += 5; second < 400; ++second) game.vm.add_key(second, K::KEY_ENTER);  // pages, and no name
    bool over = false;
    game.play([&] {
        // The extra steps run before the new game, which then sets its own level, difficulty and
        // score.
        before();
        engine.CK_NewGame();
        engine.ck_gameState.levelState = engine.LS_ResetGame;
        engine.ck_startingDifficulty = engine.D_Normal;
        engine.ck_gameState.currentLevel = 1;
        // High enough for first place in the list, where it is looked for at the end.
        engine.ck_gameState.zuvuScore = 987654;
        engine.CK_GameLoop();
        // This is reached only if the game loop returns by itself; quitting would skip it.
        over = true;
    });
    EXPECT_TRUE(over);
    // The list is indexed by the episode as the engine counts it, from 1, so the first entry is
    // only a filler.
    constexpr int ENDINGS[] = {0, CK_Constants::LS_CouncilRescued, CK_Constants::LS_DestroyedQED,
                               CK_Constants::LS_Vadez};
    EXPECT_EQ(engine.ck_gameState.levelState, ENDINGS[engine.ck_currentEpisode_ep]);
    EXPECT_EQ(engine.ck_highScores[0].score, 987654u);
}

TYPED_TEST(GalWholeGame, TheShortWayToTheEndLeadsToTheHighScores) {
    GalGameOnPc<TypeParam> game;
    play_to_the_end(game, 15);
}

// Who writes a list himself may begin to play when it has Zuvu's own sprites.
TYPED_TEST(GalWholeGame, WhatTheListOfNumbersLacksIsLeftOut) {
    GalGameOnPc<TypeParam> game;
    TypeParam &engine = game.engine;
    const std::string type = engine.data->ext, list = "GFXCHUNK." + type;
    // The letters before the episode's number are cut off, so "CK4" leads to the release "zuvu4".
    std::map<std::string, Bytes> files = made_up_release("zuvu" + type.substr(2)).files;
    std::string only_zuvu;
    // Only the lines that name his sprites, in levels and on the map, stay in the list.
    for (const std::string &line : split(text_of(files[list]), '\n'))
        if (line.find("SPR_ZUVU") != line.npos || line.find("SPR_MAPZUVU") != line.npos) only_zuvu += line + "\n";
    files[list] = bytes_of(only_zuvu);
    const auto data = std::make_shared<GalData>();
    ASSERT_TRUE(data->load_game(ReleaseFiles(files), type, source_path("data/vedezu"))) << data->error;
    EXPECT_EQ(data->title_picture().w, 320) << "the main screen shows one";
    engine.use_data(data);
    play_to_the_end(game, 30, [&] {
        engine._draw_watch(), engine.VH_UpdateScreen();
        // Without its pictures the watch leaves just the ground, on all 320 * 200 = 64000 pixels.
        const auto ground = std::ranges::count(game.vm.card.compose(), engine.us_menu_backgroundColour);
        EXPECT_EQ(ground, 64000) << "no menu shows through the next one";
        engine.CK_DrawTitleWords();
        engine.CK_PlayDemo(0);
        for (int topic = 0; topic < 5; ++topic) engine._read_help(topic);
        // The keys that end the game are already set for 30 s, so these steps must be over by
        // then.
        EXPECT_LT(game.vm.seconds(), 30);
    });
}

// Not with the game that was saved: loading begins with other random numbers.
TYPED_TEST(GalWholeGame, ASavedGameGoesOnAlikeInAnotherEngine) {
    using File = GalLib::FS_File;
    constexpr int FRAMES = 500;
    File saved;
    GalGameOnPc<TypeParam> game;
    press_keys(game.vm, 3, 60);
    game.play([&] {
        TypeParam &engine = game.engine;
        engine.CK_NewGame();
        engine.ck_gameState.currentLevel = 2, engine.ck_gameState.difficulty = engine.D_Hard;
        engine.CK_LoadLevel(true, true);
        engine._start_play();
        for (int frame = 0; frame < FRAMES; ++frame) engine._play_frame();
        // Saved in the middle of play, after 500 frames, so that creatures and shots have left
        // their starting places.
        ASSERT_TRUE(engine.CK_SaveGame(saved));
    });

    // Loads a game, saves it again before any frame has run, and then plays on, returning a hash
    // for each frame. Both calls press the same keys at the same times.
    const auto go_on = [](const File &from, File &saved_again) {
        std::vector<uint64_t> hashes;
        GalGameOnPc<TypeParam> other;
        press_keys(other.vm, 3, 60);
        other.play([&] {
            TypeParam &engine = other.engine;
            // Loading gets a copy, as the source is const and is compared later.
            File file{from.data};
            ASSERT_TRUE(engine.CK_LoadGame(file, false));
            ASSERT_TRUE(engine.CK_SaveGame(saved_again));
            // This must be set before play starts, or it would begin as a fresh level.
            engine.ck_startingSavedGame = true;
            engine._start_play();
            for (int frame = 0; frame < FRAMES; ++frame) {
                engine._play_frame();
                hashes.push_back(engine.state_hash());
            }
        });
        return hashes;
    };
    File second, third;
    const std::vector<uint64_t> hashes = go_on(saved, second);
    EXPECT_EQ(hashes.size(), size_t(FRAMES));
    // Both runs being compared began by loading, so their random numbers start alike, which isn't
    // true of the game that made the first file.
    EXPECT_EQ(hashes, go_on(second, third));
    EXPECT_TRUE(third.data == second.data) << "saved again at once it is the same file";
}

}  // namespace

}  // namespace vedezu
