// The level maker's table of creatures against the engines: who is chosen is who comes.
#include "maker/maker_games.h"
#include "maker/marker_table.h"
#include "tests/support/doru_game.h"
#include "tests/support/drm_game.h"
#include "tests/support/gal_game.h"

static constexpr int X = 20, Y = 10;  // where they are put

// Marks without a row for which somebody comes all the same: machines, and variants of who has one.
static const std::map<std::string, std::vector<int>> OTHERS = {
    {"zuvu3", {12, 16, 17, 18}},
    {"zuvu4", {33, 34, 70, 71, 72}},
    {"zuvu5", {69, 80, 81, 82, 83, 84, 85, 86, 87}},
    {"zuvu6", {8, 9, 10, 11, 12, 13, 14, 15, 16, 21, 22, 23, 24, 44, 45, 69, 89}},
    {"vadadir", {51, 52}},
};

// `comes` tells the sprite of who comes for a mark, "" when nobody does. He may look the other way, or stand.
static void expect_same(const std::string &id, const std::function<std::string(int mark)> &comes) {
    for (const Marker &marker : markers_of(id)) {
        // The start is where the player is put, not a creature, so it isn't compared.
        if (is_start_marker(*known_game(id), marker.value)) continue;
        const std::string sprite = comes(marker.value), wanted = marker.sprite;
        // This works both ways: a row for an object must bring somebody, and any other row nobody.
        EXPECT_EQ(!sprite.empty(), marker.is_object()) << id << ": " << marker.value << " " << marker.name;
        if (!wanted.empty()) {
            // Eight characters are the prefix and four letters of the name: "SPR_SLUGL1" is
            // compared as "SPR_SLUG", which leaves out direction and step.
            EXPECT_EQ(sprite.substr(0, 8), wanted.substr(0, 8)) << id << ": " << marker.value << " " << marker.name;
        }
    }
    constexpr int LAST_MARK = 255;
    std::vector<int> others;
    for (int mark = 1; mark <= LAST_MARK; ++mark) {
        // A row speaks for up to three marks, so the variants for Normal and Hard aren't reported
        // as lacking.
        const auto names_it = [mark](const Marker &row) {
            return mark == row.value || mark == row.normal || mark == row.hard;
        };
        // The engine is asked last, and only about marks that no row names.
        if (!is_start_marker(*known_game(id), mark) && std::ranges::none_of(markers_of(id), names_it) &&
            !comes(mark).empty())
            others.push_back(mark);
    }
    const auto known = OTHERS.find(id);
    // The lists must be equal, so a mark in OTHERS for which nobody comes fails too. The loop
    // counts upwards, so the numbers there have to be in ascending order. A game without an entry
    // must have no such marks.
    EXPECT_EQ(others, known == OTHERS.end() ? std::vector<int>() : known->second)
        << id << ": maker/marker_table.cpp lacks a row, so the level maker doesn't offer that creature";
}

template <class Engine>
static void visit_doruvidez(const std::string &id) {
    doru::DoruGame<Engine> game;
    Engine &engine = game.engine;
    game.play([&] {
        // Spawning needs a running level, so the state and level 1 are set up once, before the
        // first mark is tried.
        engine._new_game_state();
        engine._start_level(1);
        expect_same(id, [&](int mark) -> std::string {
            // Both counts are reset for each mark, or creatures from earlier marks would be taken
            // for this one. Entry 0 stays taken, so a newcomer is found at 1.
            engine.numobj = 1, engine.pobjcount = 0;
            engine._spawn(mark, X, Y);
            // Machines are counted apart from the objects and have no shape to look up here. The
            // text just has to be non-empty to say that something came.
            if (engine.pobjcount) return "a machine";
            return engine.numobj > 1 ? engine.data->stage.name_of(engine.objlist[1].shapenum) : "";
        });
    });
}

TEST(MarkerSpawn, Zuvu1To3) {
    visit_doruvidez<doru::DoruZuvu1>("zuvu1");
    visit_doruvidez<doru::DoruZuvu2>("zuvu2");
    visit_doruvidez<doru::DoruZuvu3>("zuvu3");
}

TEST(MarkerSpawn, DereZavazo) {
    dreams::DrmGameOnPc game(false);
    dreams::DreamsGame &engine = game.engine;
    game.play([&] {
        engine.gamestate.mapon = 1;
        engine.CA_CacheMap(1);
        engine.RF_NewMap();
        expect_same("vadadir", [&](int mark) -> std::string {
            engine.InitObjArray();
            // Taken after the array is cleared, since the comparison must show what this one mark
            // adds.
            const dreams::objtype *const before = engine.newobj;
            engine.HandleInfo(mark, X, Y);
            return engine.newobj == before ? "" : dreams::made_up_data(false)->stage.name_of(engine.newobj->shapenum);
        });
    });
}

template <class Engine>
static void visit_vedezu(const std::string &id) {
    constexpr int ZUVU = 1, TRACK_RIGHT = 92, BIRD = 77;
    vedezu::GalGameOnPc<Engine> game;
    Engine &engine = game.engine;
    game.play([&] {
        engine.ck_gameState.currentLevel = 1;
        engine.CA_CacheMap(1);
        engine.RF_NewMap();
        // Scans the level twice, first with nothing but Zuvu and then with the mark as well. The
        // array is set up anew before both scans, so the last object differs only if the mark
        // brought somebody. The track beside it must not bring an object itself, or every mark
        // would seem to.
        const auto came = [&](int mark, int difficulty) -> const vedezu::CK_object * {
            engine.ck_gameState.difficulty = int16_t(difficulty);
            // Level 1 has marks of its own, and their creatures would be mixed up with the one
            // that is tested.
            std::ranges::fill(engine.CA_mapPlanes[2], uint16_t(0));
            engine.CA_SetTileAtPos(4, 4, 2, ZUVU);
            engine.CK_SetupObjArray();
            engine.scanInfoLayer();
            const vedezu::CK_object *const before = engine.ck_lastObject;
            engine.CA_SetTileAtPos(X - 1, Y, 2, TRACK_RIGHT);  // some need to know where to go
            engine.CA_SetTileAtPos(X, Y, 2, mark);
            engine.CK_SetupObjArray();
            engine.scanInfoLayer();
            return engine.ck_lastObject == before ? nullptr : engine.ck_lastObject;
        };
        expect_same(id, [&](int mark) -> std::string {
            // On Hard the marks of all three difficulties bring their creature, so none is missed
            // for being too easy.
            const vedezu::CK_object *const creature = came(mark, Engine::D_Hard);
            // The last character of the id is the number of the game: "zuvu5" gives 5.
            return creature ? vedezu::made_up_data(id.back() - '0')->stage.name_of(creature->gfxChunk) : "";
        });
        for (const Marker &marker : markers_of(id)) {
            // The plain mark of a creature has to work on Easy already. The bird of zuvu4 is the
            // one exception.
            EXPECT_TRUE(!marker.is_object() || is_start_marker(*known_game(id), marker.value) ||
                        came(marker.value, Engine::D_Easy) || (id == "zuvu4" && marker.value == BIRD))
                << id << ": " << marker.name << " isn't there on Easy";
            for (const int difficulty : {Engine::D_Easy, Engine::D_Normal, Engine::D_Hard}) {
                // A row without this variant has 0 here, which skips the scan and makes both sides
                // of the comparison false.
                const bool normal = marker.normal && came(marker.normal, difficulty);
                const bool hard = marker.hard && came(marker.hard, difficulty);
                // Variants come from their difficulty upwards: mark 43 of zuvu4 brings nobody on
                // Easy, but a slug on Normal and on Hard.
                EXPECT_EQ(normal, marker.normal && difficulty >= Engine::D_Normal) << id << ": " << marker.name;
                EXPECT_EQ(hard, marker.hard && difficulty >= Engine::D_Hard) << id << ": " << marker.name;
            }
        }
        // The sprites don't tell which way a creature moves, so these two marks are told apart by
        // their direction.
        if (id == "zuvu5") {
            EXPECT_EQ(came(10, Engine::D_Easy)->xDirection, 0) << "Slicestar up and down";
            EXPECT_EQ(came(22, Engine::D_Easy)->yDirection, 0) << "Slicestar across";
        }
    });
}

TEST(MarkerSpawn, Zuvu4To6) {
    visit_vedezu<vedezu::GalZuvu4>("zuvu4");
    visit_vedezu<vedezu::GalZuvu5>("zuvu5");
    visit_vedezu<vedezu::GalZuvu6>("zuvu6");
}
