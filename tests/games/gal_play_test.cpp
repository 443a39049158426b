// The play loop of Zuvu 4-6 around Zuvu: who is awake and who meets whom, his buttons, the camera, how levels end.
#include <algorithm>
#include <cstdlib>
#include <functional>

#include "tests/support/gal_room.h"

namespace vedezu {

// Drives single steps of the play loop by hand and compares the outcome with worked-out values. A
// GalRoom owns an engine, and play() runs a lambda that sets fields, calls one step such as
// _collide_objects() or CK_NormalCamera() and reads the fields back. Engine state outlives a step,
// so cases that share a room first put back what the last one left. Meeting writes encounters down
// as text, and CameraRoom gives view and Zuvu a known start. Positions are in units, 256 to a tile
// and 16 to a pixel.
static constexpr int TILE = 256;

// With two buttons a pogo press turns into a shot when jump joins it, so it is held back at first.
// "ppppp." gives nothing for three frames, then p from the fourth on and still in the frame of
// letting go.
TEST(GalPlay, TwoButtonsMakeThree) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        const struct {
            const char *held;       // a letter for each frame of 3 tics: j jump, p pogo, b both, . none
            const char *one, *two;  // which presses arrive: j, p, s for a shot
        } cases[] = {
            {"jj.j.", "jj.j.", "jj.j."},
            {"p..p.", "p..p.", ".p..p"},  // a tap counts when it ends
            {"ppppp.", "ppppp.", "...ppp"},
            {"bb.", "pp.", "ss."},
        };
        for (const auto &c : cases)
            for (const bool two : {false, true}) {
                SCOPED_TRACE(std::string(c.held) + (two ? " with two buttons" : " with three"));
                engine.ck_twoButtonFiring = two;
                // State and timer carry a press from frame to frame; without this a case would
                // begin with the end of the one before.
                engine.ck_zuvuState = {};
                engine.ck_pogoTimer = 0;
                std::string pressed;
                for (const char *held = c.held; *held; ++held) {
                    engine.ck_inputFrame = {};
                    engine.ck_inputFrame.jump = *held == 'j' || *held == 'b';
                    engine.ck_inputFrame.pogo = *held == 'p' || *held == 'b';
                    engine._feel_buttons();
                    const CK_zuvuState &state = engine.ck_zuvuState;
                    // One letter stands for a frame, and a shot hides a pogo press, which hides a
                    // jump. So "bb." reads "pp." with three buttons although jump is down too.
                    pressed += state.shootIsPressed ? 's' : state.pogoIsPressed ? 'p' : state.jumpIsPressed ? 'j' : '.';
                }
                EXPECT_EQ(pressed, two ? c.two : c.one);
            }
    });
}

// StartMusic() has to let go of the old chunk even if the new level has no song, or SD_MusicOn()
// would take up the old one again.
TEST(GalPlay, ALevelWithoutASongStaysSilentAfterAPause) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        constexpr int NO_SUCH_LEVEL = 99;
        engine.SD_SetMusicMode(engine.smm_AdLib);
        engine.SD_StartMusic(std::make_shared<const Bytes>(Bytes{4, 0, 0xA1, 1, 1, 0}));
        EXPECT_TRUE(engine.sd_music.chunk);
        engine.StartMusic(NO_SUCH_LEVEL);
        engine.SD_MusicOn();
        EXPECT_FALSE(engine.sd_music.chunk);
    });
}

// Its routines write down who was called, as the digit in user1, so numbers must stay within 0 to
// 9.
struct Meeting : GalZuvu4 {
    std::string met;
    void Meet(CK_object &obj, CK_object &other) {
        met += char('0' + obj.user1);
        met += char('0' + other.user1);
        met += ' ';
    }
    void Swallow(CK_object &obj, CK_object &other) {  // and another one comes into that place
        Meet(obj, other);
        // If the loop still used its old reference to the other object, the newcomer's 9 would
        // turn up in met.
        CK_RemoveObj(other);
        CK_GetNewObj(false).user1 = 9;
    }
    void Run(CK_object &obj) { met += char('0' + obj.user1); }
    void add_all_routines() override {
        using Module = Meeting;
        GalZuvu4::add_all_routines();
        add_routines({ROUTINE(Meet), ROUTINE(Swallow), ROUTINE(Run)});
    }
    // Makes an object that fills one tile of row 10, edges included: column 20 spans units 5120 to
    // 5375. Unit and tile rectangles are both set by hand and must agree.
    CK_object &somebody(int number, const char *action, int tileX) {
        CK_object &obj = CK_GetNewObj(false);
        obj.user1 = int16_t(number);
        obj.currentAction = CK_GetActionByName(Name(std::string_view(action)));
        obj.clipRects.unitX1 = uint16_t(tileX * TILE), obj.clipRects.unitX2 = uint16_t(tileX * TILE + 255);
        obj.clipRects.unitY1 = 10 * TILE, obj.clipRects.unitY2 = 10 * TILE + 255;
        obj.clipRects.tileX1 = obj.clipRects.tileX2 = uint16_t(tileX);
        obj.clipRects.tileY1 = obj.clipRects.tileY2 = 10;
        return obj;
    }
};
// Run is called for a frame, Meet or Swallow for an encounter. Each row names itself as its
// successor, so an object stays in its action.
static const char *const MEETING_ROWS = R"(
    %action Meets    1 0 0 Frame 0 0 0 0 0 Run Meet NULL Meets
    %action Swallows 2 0 0 Frame 0 0 0 0 0 Run Swallow NULL Swallows
)";

// A pair that overlaps comes up once and gives two calls, one from each side: 1, 2 and 5 make
// three pairs and six calls. 3 begins at unit 5376, one past their edge, and 4 is inactive. Once 1
// has swallowed somebody, the answering call, such as "21", must not come.
TEST(GalPlay, PairsMeetOnceAndWhoIsGoneIsLeftOut) {
    GalRoom<Meeting> room(MEETING_ROWS);
    auto &engine = room.engine;
    room.play([&] {
        engine.somebody(1, "Meets", 20);
        engine.somebody(2, "Meets", 20);
        engine.somebody(3, "Meets", 21);  // beside them
        engine.somebody(4, "Meets", 20).active = engine.OBJ_INACTIVE;
        engine.somebody(5, "Meets", 20);
        engine._collide_objects();
        EXPECT_EQ(engine.met, "12 21 15 51 25 52 ");

        engine.CK_SetupObjArray();
        engine.met.clear();
        engine.somebody(1, "Swallows", 20);
        engine.somebody(2, "Meets", 20);
        engine.somebody(3, "Meets", 20);
        // Its left edge becomes 5420, past the others' right edge at 5375. The tile fields still
        // say 20, so the unit rectangle decides.
        engine.somebody(4, "Meets", 20).clipRects.unitX1 += 300;  // somewhere else
        engine._collide_objects();
        EXPECT_EQ(engine.met, "12 13 ");
    });
}

TEST(GalPlay, ObjectsSleepFarFromTheScreen) {
    GalRoom<Meeting> room(MEETING_ROWS);
    auto &engine = room.engine;
    room.play([&] {
        engine.ck_zuvuObj->currentAction = engine.ck_scoreBoxObj->currentAction = engine.CK_ACTION("CK_ACT_NULL");
        engine.ck_zuvuObj->active = engine.ck_scoreBoxObj->active = engine.OBJ_ALWAYS_ACTIVE;
        // The view begins at tile 10. A sleeper wakes at column 31 but not at 32, while one that
        // is awake runs on up to the wider bound at 34.
        engine.rf_scrollXUnit = 10 * TILE, engine.rf_scrollYUnit = 5 * TILE;
        engine.ck_activeX0Tile = 6, engine.ck_activeX1Tile = 34, engine.ck_activeY0Tile = 1,
        engine.ck_activeY1Tile = 22;
        engine.in_demoState = engine.IN_Demo_Playback, engine.wide_tiles = 4;  // which demos don't mind
        const struct {
            int active, x, random;  // where the random numbers stand
            bool runs;
            int then;  // -1: it is gone
        } cases[] = {
            {engine.OBJ_INACTIVE, 31, 0, true, engine.OBJ_ACTIVE},
            {engine.OBJ_INACTIVE, 32, 0, false, engine.OBJ_INACTIVE},
            {engine.OBJ_ACTIVE, 34, 0, true, engine.OBJ_ACTIVE},
            {engine.OBJ_ACTIVE, 35, 1, true, engine.OBJ_ACTIVE},      // the next number is 109
            {engine.OBJ_ACTIVE, 35, 65, false, engine.OBJ_INACTIVE},  // 4, which is below twice the tics
            {engine.OBJ_ALWAYS_ACTIVE, 50, 0, true, engine.OBJ_ALWAYS_ACTIVE},
            {engine.OBJ_EXISTS_ONLY_ONSCREEN, 34, 0, true, engine.OBJ_EXISTS_ONLY_ONSCREEN},
            {engine.OBJ_EXISTS_ONLY_ONSCREEN, 35, 0, false, -1},
        };
        for (const auto &c : cases) {
            SCOPED_TRACE(std::to_string(c.active) + " at " + std::to_string(c.x));
            CK_object &obj = engine.somebody(1, "Meets", c.x);
            obj.active = int16_t(c.active);
            engine.met.clear();
            // Beyond the bound an active object draws a random number to decide whether it falls
            // asleep, so the place in the table settles the outcome.
            engine.us_randomIndex = uint8_t(c.random);
            engine._run_objects();
            EXPECT_EQ(engine.met, c.runs ? "1" : "");
            EXPECT_EQ(obj.listed ? obj.active : -1, c.then);
            engine.CK_RemoveObj(obj);
        }
        engine.ck_startingSavedGame = true;
        // The same draw kept an object at column 35 awake above, so here it is the saved game that
        // puts it to sleep.
        engine.us_randomIndex = 1;
        const CK_object &obj = engine.somebody(1, "Meets", 35);
        engine._run_objects();
        EXPECT_EQ(obj.active, engine.OBJ_INACTIVE) << "a saved game begins with everybody asleep there";

        engine.cheat_freezeEnemies = true;
        engine.met.clear();
        engine.somebody(2, "Meets", 20).type = engine.CT4_Slug;
        engine.somebody(3, "Meets", 20).type = engine.CT4_Platform;
        engine._run_objects();
        EXPECT_EQ(engine.met, "3");
    });
}

// What the ending needs isn't lost with a level that is skipped.
template <class Engine>
static void skip(int type, int map, int ending) {
    SCOPED_TRACE("type " + std::to_string(type) + " in level " + std::to_string(map));
    GalRoom<Engine> room;
    room.play([&] {
        room.engine.ca_mapOn = map;
        // The outcome depends on what the level holds, so the object must be there before the
        // level is skipped.
        room.engine.CK_GetNewObj(false).type = int16_t(type);
        room.engine.CK_SkipLevel();
        EXPECT_EQ(room.engine.ck_gameState.levelState, ending);
        if (ending == CK_Constants::LS_LevelComplete) {
            EXPECT_EQ(room.engine.ck_gameState.ck4_wetsuit(), type == CK_Constants::CT4_Wetsuit);
        }
    });
}
TEST(GalPlay, SkippedLevelsAreWonWithWhatTheyHold) {
    using C = CK_Constants;
    skip<GalZuvu4>(C::CT4_Slug, 3, C::LS_LevelComplete);
    skip<GalZuvu4>(C::CT4_CouncilMember, 3, C::LS_CouncilRescued);
    skip<GalZuvu4>(C::CT4_CouncilMember, 14, C::LS_LevelComplete);  // the janitor
    skip<GalZuvu4>(C::CT4_Wetsuit, 8, C::LS_LevelComplete);
    skip<GalZuvu5>(C::CT5_QED, 12, C::LS_DestroyedQED);
    skip<GalZuvu6>(C::CT6_Rope, 3, C::LS_Rope);
    skip<GalZuvu6>(C::CT6_Vadez, 3, C::LS_Vadez);
}

// The first argument is the hash so far, here the standard 32-bit start value, and the number goes
// in as four bytes. Zero bytes leave the xor without effect, so only the four multiplications
// remain; -1 gives four bytes of 0xFF.
TEST(GalPlay, HashesOfFramesAreFowlerNollVo) {
    EXPECT_EQ(GalPlay::CKV_FNV1a(2166136261, 0), 0x4b95f515u);
    EXPECT_EQ(GalPlay::CKV_FNV1a(2166136261, -1), 0xe3160fb1u);
}

// ---- The camera, with frames of 3 tics

template <class Engine>
struct CameraRoom : GalRoom<Engine> {
    using GalRoom<Engine>::engine;
    static constexpr int X = 10 * TILE, Y = 8 * TILE;

    // The view at (X, Y), Zuvu in its middle, and his feet so far below their row.
    CK_object &begin(int below) {
        // Sets everything up afresh for each case, since scrolling and the end of a level leave
        // traces. RF_NewMap() goes before RF_Reposition(), which keeps the view within the map's
        // borders.
        engine.VL_Startup();
        engine.RF_Startup();
        engine.RF_NewMap();
        this->next_frame();
        engine.RF_Reposition(X, Y);
        CK_object &zuvu = *engine.ck_zuvuObj;
        engine.screenYpx = 140, engine.ck6_shaken = 0;
        engine.ck_scrollDisabled = false;
        engine.ck_gameState.levelState = engine.LS_Playing;
        zuvu.currentAction = engine.CK_ACTION("CK_ACT_zuvuStanding");
        zuvu.topTI = 1, zuvu.clipped = engine.CLIP_normal, zuvu.deltaPosY = 0;
        zuvu.posX = X + 160 * 16;
        zuvu.clipRects.unitX1 = zuvu.posX, zuvu.clipRects.unitX2 = uint16_t(zuvu.posX + 255);
        zuvu.clipRects.unitY2 = uint16_t(Y + 140 * 16 + below);
        return zuvu;
    }
};

TEST(GalCamera, BringsHisFeetBackToTheirRow) {
    CameraRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        // Each tic covers an eighth of the distance: 200 / 8 * 3 = 75. For 40 that would be 15,
        // which is raised to 16; 10 is less than that and goes the whole way; 800 would give 300
        // but stops at 255.
        const struct {
            int below, moved;
        } cases[] = {{0, 0}, {10, 10}, {-10, -10}, {40, 16}, {200, 75}, {-200, -75}, {800, 255}};
        for (const auto &c : cases) {
            engine.CK_NormalCamera(room.begin(c.below));
            EXPECT_EQ(engine.rf_scrollYUnit - room.Y, c.moved) << c.below;
        }
        CK_object &jumping = room.begin(200);
        // With nothing under his feet the view does not follow him, though they are 200 units off.
        jumping.topTI = 0;
        engine.CK_NormalCamera(jumping);
        EXPECT_EQ(engine.rf_scrollYUnit, room.Y);

        CK_object &running = room.begin(0);
        // 300 units beyond pixel column 192, where the view starts to follow. One call moves at
        // most 255, so 45 are left for the next.
        running.posX = uint16_t(room.X + 192 * 16 + 300);
        engine.CK_NormalCamera(running);
        EXPECT_EQ(engine.rf_scrollXUnit - room.X, 255);
        engine.CK_NormalCamera(running);
        EXPECT_EQ(engine.rf_scrollXUnit - room.X, 300);

        CK_object &looking = room.begin(0);
        looking.currentAction = engine.CK_ACTION("CK_ACT_zuvuLookUp2");
        for (int frame = 1; frame <= 12; ++frame) {
            engine.CK_NormalCamera(looking);
            // Three tics lift the view by three pixels, or 48 units. It stops after nine frames,
            // 27 pixels up, while he goes on looking.
            EXPECT_EQ(room.Y - engine.rf_scrollYUnit, 48 * std::min(frame, 9));
        }
    });
}

TEST(GalCamera, EndsTheLevelBesideAndBelowTheMap) {
    CameraRoom<GalZuvu4> room;
    auto &engine = room.engine;
    room.play([&] {
        CK_object &zuvu = room.begin(0);
        zuvu.clipRects.unitX1 = 2 * TILE - 1;
        engine.CK_NormalCamera(zuvu);
        EXPECT_EQ(engine.ck_gameState.levelState, engine.LS_LevelComplete);

        // Brings back the playing state and his rectangle. begin() returns the same object, so
        // zuvu still refers to it.
        room.begin(0);
        engine.ck_godMode = true;
        zuvu.clipRects.unitY2 = 32 * TILE + 1;
        engine.CK_NormalCamera(zuvu);
        EXPECT_TRUE(engine.ck_scrollDisabled) << "no god helps him there";
    });
}

TEST(GalCamera, StandsWhereItStoodWhenItHasShaken) {
    CameraRoom<GalZuvu6> room;
    auto &engine = room.engine;
    room.play([&] {
        for (int tics = 1; tics <= 6; ++tics) {
            SCOPED_TRACE(tics);
            CK_object &zuvu = room.begin(0);
            engine.SD_SetSpriteSync(tics);
            int farthest = 0;
            // Adds two frames at distance 0 whatever the tics are, so that the camera can take
            // back its last offset: with 5 tics it goes 23, 18, 13, 8, 3, 0, 0.
            for (int left = 23; left > -2 * tics; left -= tics) {
                engine.ck6_smashScreenDistance = std::max(left, 0);
                engine.CK_NormalCamera(zuvu);
                farthest = std::max(farthest, std::abs(engine.rf_scrollYUnit - room.Y));
            }
            EXPECT_GE(farthest, 200);
            EXPECT_EQ(engine.rf_scrollYUnit, room.Y);
        }
    });
}

}  // namespace vedezu
