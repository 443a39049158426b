// Zuvu himself, in a bare room: how he runs, jumps, bounces, climbs and shoots, and what he does with the level's tiles.
#include <map>

#include "tests/support/gal_room.h"

namespace vedezu {

// Drives the player object through the engine with a short action table and made-up tiles, then
// compares his position, action and state with numbers worked out by hand. A test first describes
// its tiles in `room.data`, then works inside `room.play`: it lays tiles, places him with `put`,
// and lets time pass with `hold` or `hold_until`. Some tests set fields of the object themselves
// and call a single engine function, to leave the rest of the frame out. The engine's state is
// shared by all cases of a test, so what one case leaves behind matters to the next.
static constexpr int TILE = 256, FLOOR = RoomData::FLOOR, SOLID = RoomData::SOLID;
static constexpr int ZUVU = 50, ON_POLE = 60;          // his sprites; the numbers from ZUVU on are all alike
// His box ends 496 units below posY, and one more unit puts that end on the last unit of the tile
// row above the floor.
static constexpr int STANDS = FLOOR * TILE - 496 - 1;  // posY on the floor
// The box runs from 64 to 320, so its middle is (64 + 320) / 2 = 192. On a pole it runs from 128
// to 384, and the middle is 256.
static constexpr int MIDDLE = 192;                     // of his box, from posX

// His actions as the episodes have them, as short as they can be.
static const char *const ROWS = R"(
    %action CK_ACT_zuvuStanding  1 50 50 Frame       0 1 0  0 0 CK_ZuvuStandingThink CK_ZuvuColFunc CK_ZuvuDrawFunc NULL
    %action CK_ACT_zuvuRun1      2 51 51 ScaledFrame 0 1 6 24 0 CK_ZuvuRunningThink CK_ZuvuColFunc CK_ZuvuRunDrawFunc CK_ACT_zuvuRun2
    %action CK_ACT_zuvuRun2      3 52 52 ScaledFrame 0 1 6 24 0 CK_ZuvuRunningThink CK_ZuvuColFunc CK_ZuvuRunDrawFunc CK_ACT_zuvuRun3
    %action CK_ACT_zuvuRun3      4 53 53 ScaledFrame 0 1 6 24 0 CK_ZuvuRunningThink CK_ZuvuColFunc CK_ZuvuRunDrawFunc CK_ACT_zuvuRun4
    %action CK_ACT_zuvuRun4      5 54 54 ScaledFrame 0 1 6 24 0 CK_ZuvuRunningThink CK_ZuvuColFunc CK_ZuvuRunDrawFunc CK_ACT_zuvuRun1
    %action CK_ACT_zuvuSlide     6 51 51 Frame       0 1 0  0 0 CK_ZuvuSlide NULL CK_ZuvuDrawFunc NULL
    %action CK_ACT_zuvuLookUp1  10 50 50 Frame       0 1 0  0 0 CK_ZuvuLookUpThink NULL CK_ZuvuDrawFunc NULL
    %action CK_ACT_zuvuLookDown1 7 50 50 ScaledFrame 0 1 6  0 0 CK_ZuvuLookDownThink NULL CK_ZuvuDrawFunc CK_ACT_zuvuLookDown3
    %action CK_ACT_zuvuLookDown3 8 50 50 Frame       0 1 0  0 0 CK_ZuvuLookDownThink NULL CK_ZuvuDrawFunc NULL
    %action CK_ACT_zuvuLookDown4 9 50 50 ScaledOnce  0 1 6  0 0 NULL NULL CK_ZuvuDrawFunc CK_ACT_zuvuStanding

    %action CK_ACT_zuvuJump1     20 55 55 Frame 0 0 0 0 0 CK_ZuvuJumpThink CK_ZuvuColFunc CK_ZuvuJumpDrawFunc CK_ACT_zuvuJump2
    %action CK_ACT_zuvuJump2     21 56 56 Frame 0 0 0 0 0 CK_ZuvuJumpThink CK_ZuvuColFunc CK_ZuvuJumpDrawFunc CK_ACT_zuvuFall1
    %action CK_ACT_zuvuFall1     22 57 57 Frame 0 0 0 0 0 CK_ZuvuJumpThink CK_ZuvuColFunc CK_ZuvuJumpDrawFunc NULL
    %action CK_ACT_zuvuPogo1     23 55 55 UnscaledOnce 0 0 4 0 0 CK_ZuvuPogoBounceThink CK_ZuvuColFunc CK_ZuvuPogoDrawFunc CK_ACT_zuvuPogo2
    %action CK_ACT_zuvuPogo2     24 56 56 Frame 0 0 0 0 0 CK_ZuvuPogoThink CK_ZuvuColFunc CK_ZuvuPogoDrawFunc CK_ACT_zuvuPogo3
    %action CK_ACT_zuvuPogo3     25 57 57 Frame 0 0 0 0 0 CK_ZuvuPogoThink CK_ZuvuColFunc CK_ZuvuPogoDrawFunc NULL

    %action CK_ACT_zuvuHang1     30 50 50 Frame        0 0 0 0 0 CK_ZuvuHangThink  CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc NULL
    %action CK_ACT_zuvuPull1     31 51 51 UnscaledOnce 0 0 8 0 0 CK_ZuvuPullThink1 CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc CK_ACT_zuvuPull2
    %action CK_ACT_zuvuPull2     32 52 52 UnscaledOnce 0 0 8 0 0 CK_ZuvuPullThink2 CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc CK_ACT_zuvuPull3
    %action CK_ACT_zuvuPull3     33 53 53 UnscaledOnce 0 0 8 0 0 CK_ZuvuPullThink3 CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc CK_ACT_zuvuPull4
    %action CK_ACT_zuvuPull4     34 54 54 UnscaledOnce 0 0 8 0 0 CK_ZuvuPullThink4 CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc CK_ACT_zuvuStanding
    %action CK_ACT_zuvuPoleSit   35 60 60 Frame       0 0 0 0  0 CK_ZuvuPoleSitThink  CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc NULL
    %action CK_ACT_zuvuPoleUp1   36 60 60 ScaledFrame 0 0 8 0  8 CK_ZuvuPoleUpThink   CK_ZuvuSpecialColFunc CK_ZuvuSpecialDrawFunc CK_ACT_zuvuPoleUp1
    %action CK_ACT_zuvuPoleDown1 37 60 60 ScaledFrame 0 0 8 0 24 CK_ZuvuPoleDownThink CK_ZuvuSpecialColFunc CK_ZuvuPoleDownDrawFunc CK_ACT_zuvuPoleDown1

    %action CK_ACT_zuvuPressSwitch1 40 50 50 UnscaledOnce 0 1 6 0 0 CK_ZuvuPressSwitchThink NULL CK_ZuvuDrawFunc CK_ACT_zuvuStanding
    %action CK_ACT_zuvuEnterDoor0   41 50 50 UnscaledOnce 0 0 6 0 0 CK_ZuvuEnterDoor NULL CK_ZuvuSpecialDrawFunc CK_ACT_zuvuStanding
    %action CK_ACT_zuvuPlaceGem     42 50 50 UnscaledOnce 0 1 6 0 0 CK_ZuvuPlaceGem NULL CK_ZuvuDrawFunc CK_ACT_zuvuStanding
)";

// Adds Zuvu to the general room. The tests steer him through the input frame, as a player would,
// and recognise what he does by the name of his current action.
template <class Engine>
struct ZuvuRoom : GalRoom<Engine> {
    using Room = GalRoom<Engine>;
    using Room::engine;

    // Rows in `more` follow the common ones, so a test can add actions or variables that only it
    // needs.
    explicit ZuvuRoom(const std::string &more = "") : Room(ROWS + more) {
        // Both ends count, so sprites 50 to 60 get a box. The table starts at the first sprite
        // while chunk numbers do not, hence the subtraction.
        for (int chunk = ZUVU; chunk <= ON_POLE; ++chunk) {
            SpriteInfo &sprite = this->data->sprite_table[size_t(chunk - this->data->gfx.offSprites)];
            // All boxes are 256 wide, one tile; the one for poles lies 64 further right.
            const int16_t left = chunk == ON_POLE ? 128 : 64;
            sprite.xl = left, sprite.xh = int16_t(left + 256), sprite.yl = 64, sprite.yh = 496;
        }
    }
    CK_object &zuvu() { return *engine.ck_zuvuObj; }
    // He is spawned at tile 0, 0 and moved afterwards, because posX and posY here are units and
    // need not fall on a tile. Clip rects and action are set again after the move, since they must
    // fit the new place.
    void put(int posX, int direction, int posY = STANDS) {  // standing there
        engine.ck_zuvuState = {};
        // Puts the last grab well into the past, so that the waiting time after leaving a pole
        // does not hold up a new case.
        engine.ck_zuvuState.poleGrabTime = -100;
        // A death in an earlier case sets this timer, and would protect him in the next one.
        engine.ck_invincibilityTimer = 0;
        engine.CK_SpawnZuvu(0, 0, direction);
        zuvu().posX = uint16_t(posX), zuvu().posY = uint16_t(posY);
        zuvu().velX = zuvu().velY = 0;
        engine.CK_ResetClipRects(zuvu());
        engine.CK_SetAction2(zuvu(), zuvu().currentAction);
    }
    // Frames of 3 tics in which these are held.
    void hold(int x, int y, const std::string &buttons = "", int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            // One letter for each button, in any order: j is jump, p is the pogo. An empty string
            // holds none.
            const auto held = [&](char button) { return buttons.find(button) != std::string::npos; };
            // Negative x is left and negative y is up. The input must be in place before the
            // buttons are felt and the objects think, or they would act on the frame before.
            engine.ck_inputFrame = {held('j'), held('p'), held('f'), int16_t(x), int16_t(y), engine.IN_dir_None};
            // Once up is no longer held, a slide toward a door or switch must not go on.
            if (y >= 0) engine.ck_zuvuState.zuvuSliding = false;
            engine._feel_buttons();
            engine._play_objects();
            this->next_frame();
        }
    }
    // Compares the action itself, not its sprite, as many of the actions above share sprite 50.
    bool does(const char *action) {
        return zuvu().currentAction == engine.CK_GetActionByName(Name(std::string_view(action)));
    }
    // Until he does it; a test that waits too long fails.
    void hold_until(const char *action, int x, int y, const std::string &buttons = "") {
        // Gives up after 200 frames, which is 600 tics. If he is doing it already, no time passes
        // at all.
        for (int i = 0; i < 200 && !does(action); ++i) hold(x, y, buttons);
        EXPECT_TRUE(does(action)) << action << " and not " << zuvu().currentAction->name;
    }
};
using Room4 = ZuvuRoom<GalZuvu4>;

TEST(GalZuvu, RunsUpAndDownSlopes) {
    Room4 room;
    // Tile n gets top n, so the numbers 2 to 7 serve as both.
    for (int slope = 2; slope < 8; ++slope) room.data->edges(slope, slope, 0, 0, 0);
    room.play([&] {
        // A slope pushes to the right whichever way he faces. Top 4 adds 8 units a tic, 24 in a
        // frame: running right he makes 72 + 24 = 96, running left -72 + 24 = -48. Top 2 adds half
        // as much.
        const struct {
            int top, way, moved;  // in a frame; 24 units a tic, and what the slope adds
        } cases[] = {{1, 1, 72}, {1, -1, -72}, {4, 1, 72 + 24}, {4, -1, -72 + 24}, {7, 1, 72 - 24}, {2, 1, 72 + 12}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.top);
            room.put(20 * TILE, c.way);
            room.hold(c.way, 0);
            EXPECT_TRUE(room.does("CK_ACT_zuvuRun1"));
            // A full frame is 3 tics of 24 units, 72 in all, and a quarter of that is 18.
            EXPECT_EQ(room.zuvu().deltaPosX, 18 * c.way) << "the first step is a quarter of one";
            // Written by hand, so no sloping tile has to be laid. That is why only the action is
            // run below and not a whole frame, which could find the flat floor under him again.
            room.zuvu().topTI = int16_t(c.top);
            room.engine.ck_inputFrame.xDirection = int16_t(c.way);
            room.engine.CK_RunAction(room.zuvu());
            EXPECT_EQ(room.zuvu().deltaPosX, c.moved);
        }
    });
}

TEST(GalZuvu, JumpsAsHighAsTheButtonIsHeld) {
    Room4 room;
    auto &engine = room.engine;
    room.play([&] {
        // A frame is 3 tics, so 1 frame held gives 3 tics of full speed and 4 give 12. Holding for
        // 20 frames would give 60, but the jump stops gaining after 18.
        const struct {
            int frames;  // held
            int difficulty, powered;
        } cases[] = {
            {1, engine.D_Normal, 3}, {4, engine.D_Normal, 12}, {20, engine.D_Normal, 18}, {20, engine.D_Easy, 18}};
        for (const auto &c : cases) {
            SCOPED_TRACE(c.frames);
            engine.ck_gameState.difficulty = int16_t(c.difficulty);
            room.put(20 * TILE, 1);
            // posY grows downward, so the highest point is the smallest value.
            int highest = STANDS;
            // The hold stands in the loop's step, after ++i, so i is already 1 at the first one
            // and exactly `frames` holds have the button. The 60 frames are long enough for him to
            // land again, which is checked below.
            for (int i = 0; i < 60; ++i, room.hold(0, 0, i <= c.frames ? "j" : ""))
                highest = std::min<int>(highest, room.zuvu().posY);
            // 40 units a tic, then from 40 down to nothing: 4 less every second tic, on easy 3
            const int rest = c.difficulty == engine.D_Easy ? 515 : 384;
            // Worked out for one frame held: 3 * 40 + 384 = 504 units. The longest jump makes 18 *
            // 40 + 384 = 1104, and on easy 720 + 515 = 1235, because he slows down more gently.
            EXPECT_NEAR(STANDS - highest, c.powered * 40 + rest, 20)
                << "the last depends on whether it began on an odd tic";
            EXPECT_TRUE(room.does("CK_ACT_zuvuStanding"));
            EXPECT_EQ(room.zuvu().posY, STANDS);
        }
    });
}

TEST(GalZuvu, BouncesHigherOnThePogoWhileJumpIsHeld) {
    Room4 room;
    auto &engine = room.engine;
    room.play([&] {
        // Measures the second bounce and not the first: the pogo is taken out by a single press,
        // and only from the next bounce on do the held buttons apply to the whole of it.
        const auto bounce = [&](const std::string &buttons) {
            room.put(20 * TILE, 1);
            room.hold(0, 0, "p");
            EXPECT_TRUE(room.does("CK_ACT_zuvuPogo1"));
            // 30 frames get him past the start of the first bounce, so the wait that follows
            // cannot end on that one.
            room.hold(0, 0, buttons, 30);
            room.hold_until("CK_ACT_zuvuPogo2", 0, 0, buttons);  // the next one has begun
            int highest = STANDS;
            for (int i = 0; i < 60; ++i, room.hold(0, 0, buttons)) highest = std::min<int>(highest, room.zuvu().posY);
            return STANDS - highest;
        };
        const int low = bounce(""), high = bounce("j");
        // 24 tics of 48 units, then 4 less every second tic. Without the button that begins at once, for 15 tics.
        EXPECT_NEAR(high, 24 * 48 + 576, 48);
        // About 1728 units with the button, so without it he must stay below roughly 1152.
        EXPECT_LT(low, high * 2 / 3);
        // No bounce above held p, so this counts as a new press. He is still on the pogo from the
        // last bounce.
        room.hold(0, 0, "p");
        EXPECT_TRUE(room.does("CK_ACT_zuvuFall1")) << "he puts it away";
        EXPECT_TRUE(engine.ck_zuvuState.pogoWasPressed);
    });
}

TEST(GalZuvu, FallsOffEdgesAndThroughThinFloors) {
    Room4 room;
    constexpr int THIN = 2;
    // Only the top is set. With nothing on the underside or the sides he can stand on it and still
    // pass through.
    room.data->edges(THIN, 1, 0, 0, 0);
    room.play([&] {
        // Row 18 is thin from column 10 to 14 and solid from 15 to 19, then it ends, so one row
        // serves both halves of the test.
        for (int x = 10; x < 20; ++x) room.tile(x, 18, x < 15 ? THIN : SOLID);
        const int above = 18 * TILE - 497;
        room.put(18 * TILE, 1, above);
        room.hold_until("CK_ACT_zuvuFall1", 1, 0);
        EXPECT_EQ(room.zuvu().velX, 8) << "however fast he was";

        // Standing at column 12 his box covers parts of 12 and 13, both thin; at 16 it covers 16
        // and 17, both solid.
        for (const int x : {12, 16}) {
            SCOPED_TRACE(x);
            room.put(x * TILE, 1, above);
            // 15 tics, enough for the 6 of the first look-down action to pass into the one that
            // lasts.
            room.hold(0, 1, "", 5);
            EXPECT_TRUE(room.does("CK_ACT_zuvuLookDown3"));
            room.hold(0, 1, "j");
            EXPECT_EQ(room.does("CK_ACT_zuvuFall1"), x == 12);
            // The press is used up on the solid floor too, though he does not drop there.
            EXPECT_TRUE(room.engine.ck_zuvuState.jumpWasPressed);
            // Dropping moves him 64 units down at once, a quarter of a tile, so that his feet are
            // below the top that would otherwise hold him.
            EXPECT_EQ(room.zuvu().posY, x == 12 ? above + 4 * 16 : above);
        }
    });
}

// Zuvu's measures and the places of things must fit, from the left as from the right.
TEST(GalZuvu, UsesDoorsSwitchesHoldersPolesAndLedgesFromBothSides) {
    constexpr int DOOR = 10, SWITCH = 11, HOLDER = 12, POLE = 13, GATE = 14;
    Room4 room;
    auto &engine = room.engine;
    room.data->edges(DOOR, 0, 0, 0, 0, engine.MF_Door);
    room.data->edges(SWITCH, 0, 0, 0, 0, engine.MF_SwitchOff);
    // Gives the switch a distance of 1 to its pressed picture, which is why SWITCH + 1 is expected
    // once he has used it.
    room.data->tileinfo[size_t(6 * RoomData::TILES + SWITCH)] = 1;  // its other picture
    room.data->edges(HOLDER, 0, 0, 0, 0, engine.MF_KeyholderB);
    room.data->edges(POLE, 0, 0, 0, 0, engine.MF_Pole);
    room.play([&] {
        constexpr int X = 20;
        for (const int way : {1, -1}) {
            SCOPED_TRACE(way > 0 ? "from the left" : "from the right");
            // He runs there, and stops when his middle has reached the column.
            const auto come_to = [&](int column) {
                // Five columns before the goal on the side he comes from: for column 20 that is 15
                // from the left and 25 from the right.
                room.put((column - 5 * way) * TILE, way);
                for (int i = 0; i < 60 && (room.zuvu().posX + MIDDLE) / TILE != column; ++i) room.hold(way, 0);
            };

            // The door is two tiles wide and two high. The info word holds the column in its high
            // byte and the row in its low byte, here 40 and 9.
            for (int i = 0; i < 4; ++i)
                room.tile(X + i % 2, 22 + i / 2, DOOR), room.info(X + i % 2, 22 + i / 2, 40 << 8 | 9);
            // Two tiles to stand on at the far end, since his box there reaches from column 40
            // into 41.
            room.tile(40, 10, SOLID), room.tile(41, 10, SOLID);
            // From either side, the door column that he reaches first.
            come_to(way > 0 ? X : X + 1);
            room.hold_until("CK_ACT_zuvuEnterDoor0", 0, -1);
            EXPECT_EQ(room.zuvu().posX, X * TILE + 96) << "in the middle of the door";
            // Layer 0 while he walks into the door; it has to be back at 1 when he comes out.
            EXPECT_EQ(room.zuvu().zLayer, 0);
            room.hold(0, 0, "", 4);
            EXPECT_EQ(room.zuvu().posX, 40 * TILE);
            EXPECT_EQ(room.zuvu().posY, 10 * TILE - 497) << "he stands at the other door";
            EXPECT_EQ(room.zuvu().zLayer, 1);
            // The info words go too, or the place would still lead to the other door.
            for (int i = 0; i < 4; ++i) room.tile(X + i % 2, 22 + i / 2, 0), room.info(X + i % 2, 22 + i / 2, 0);

            // The switch points at column 30, row 5, where a block mark waits. Pressing it must
            // clear that mark, read back from plane 2 below.
            room.tile(X, 22, SWITCH), room.info(X, 22, 30 << 8 | 5), room.info(30, 5, engine.INFO_BLOCK);
            come_to(X);
            room.hold_until("CK_ACT_zuvuPressSwitch1", 0, -1);
            EXPECT_EQ(room.zuvu().posX + MIDDLE, X * TILE + 128);
            // 30 tics with up still held, time for several presses. A second one would show here
            // as a changed tile.
            room.hold(0, -1, "", 10);
            EXPECT_EQ(room.tile(X, 22), SWITCH + 1) << "it is pressed once";
            EXPECT_EQ(engine.CA_TileAtPos(30, 5, 2), 0);
            room.tile(X, 22, 0);

            room.tile(X, 23, HOLDER), room.info(X, 23, 30 << 8 | 5);
            // Rows 5, 6 and 7 have the same tile, and the engine finds the height of 3 by itself;
            // the holder names only the topmost.
            for (int y = 5; y < 8; ++y) room.tile(30, y, GATE);
            // One gem of the second kind, the one that this holder takes.
            engine.ck_gameState.keyGems = {0, 1, 0, 0};
            // No `come_to` here: he places the gem in passing while still running, without up
            // being pressed.
            room.put((X - 5 * way) * TILE, way);
            room.hold_until("CK_ACT_zuvuPlaceGem", way, 0);
            EXPECT_EQ(room.zuvu().posX + MIDDLE, X * TILE + 128);
            room.hold(0, 0, "", 4);
            EXPECT_EQ(room.tile(X, 23), HOLDER + 18);
            EXPECT_EQ(engine.ck_gameState.keyGems[1], 0);
            EXPECT_EQ(engine.ck_lastObject->currentAction, engine.CK_ACTION("CK_ACT_DoorOpen1"));
            // These are tiles and not units: the column and row from the holder's info word.
            EXPECT_EQ(engine.ck_lastObject->posX, 30);
            EXPECT_EQ(engine.ck_lastObject->posY, 5);
            EXPECT_EQ(engine.ck_lastObject->user1, 3) << "tiles high";
            room.tile(X, 23, 0);

            for (int y = 10; y < FLOOR; ++y) room.tile(X, y, POLE);
            come_to(X);
            room.hold_until("CK_ACT_zuvuPoleSit", 0, -1);
            // With the pole box the middle is 256 from posX, and it must be in the middle of the
            // pole's tile.
            EXPECT_EQ(room.zuvu().posX + 256, X * TILE + 128);
            const int low = room.zuvu().posY;
            // The first frame only changes from sitting to climbing, so 11 frames move him 10
            // times 3 tics of 8 units, 240 in all.
            room.hold(0, -1, "", 11);
            EXPECT_EQ(room.zuvu().posY, low - 10 * 24) << "8 units a tic";
            room.hold(0, 0, "", 2);
            EXPECT_TRUE(room.does("CK_ACT_zuvuPoleSit"));
            // At 24 units a tic, 240 units take 10 tics. The 10 frames are 30, so the rest shows
            // that he stays at the foot.
            room.hold(0, 1, "", 10);
            EXPECT_EQ(room.zuvu().posY, STANDS) << "he slides faster, and stands at its foot";
            // Must be back to normal after the pole, or walls and floors would not stop him as
            // usual.
            EXPECT_EQ(room.zuvu().clipped, engine.CLIP_normal);
            for (int y = 10; y < FLOOR; ++y) room.tile(X, y, 0);

            room.tile(X, 18, SOLID);
            // He starts in the air, just beside the block. From the left his box ends at -330 +
            // 320, 10 units before it; from the right it begins at -60 + 64, 4 units behind it.
            room.put(way > 0 ? X * TILE - 330 : (X + 1) * TILE - 60, way, 17 * TILE);
            room.hold_until("CK_ACT_zuvuHang1", way, 0);
            // The box starts 64 below posY, so he hangs with posY exactly at the top of the block,
            // one tile below where he was put.
            EXPECT_EQ(room.zuvu().clipRects.unitY1, 18 * TILE + 64);
            room.hold(0, 0, "", 3);
            // One frame of up starts the pull. Its four parts of 8 tics then follow by themselves,
            // with nothing held.
            room.hold(0, -1);
            room.hold_until("CK_ACT_zuvuStanding", 0, 0);
            EXPECT_EQ(room.zuvu().posY, 18 * TILE - 497);
            EXPECT_EQ((room.zuvu().posX + MIDDLE) / TILE, X) << "on the ledge";
            EXPECT_EQ(room.zuvu().zLayer, 1);
            room.tile(X, 18, 0);
        }
    });
}

TEST(GalZuvu, IsNotLostBesideAWall) {
    constexpr int DOOR = 10, SWITCH = 11, HOLDER = 12;
    Room4 room;
    auto &engine = room.engine;
    room.data->edges(DOOR, 0, 0, 0, 0, engine.MF_Door);
    room.data->edges(SWITCH, 0, 0, 0, 0, engine.MF_SwitchOff);
    room.data->edges(HOLDER, 0, 0, 0, 0, engine.MF_KeyholderA);
    room.play([&] {
        // The wall stands in the very next column. To be in the middle of column 20 he needs posX
        // at 20 * TILE - 64, and his box would then end at 21 * TILE, the first unit of the wall.
        // He can never get quite there, and must not slide against it forever.
        room.tile(21, 22, SOLID), room.tile(21, 23, SOLID);
        room.tile(20, 22, SWITCH);
        // The box ends at -100 + 320 = 220 units into column 20, 36 short of the wall.
        room.put(20 * TILE - 100, 1);
        room.hold_until("CK_ACT_zuvuPressSwitch1", 0, -1);

        room.tile(20, 22, 0), room.tile(20, 23, HOLDER), room.info(20, 23, 30 << 8 | 5);
        engine.ck_gameState.keyGems[0] = 1;
        room.put(20 * TILE - 100, 1);
        room.hold_until("CK_ACT_zuvuPlaceGem", 0, 0);

        room.tile(20, 23, 0), room.tile(20, 22, DOOR);  // too narrow for him
        room.put(20 * TILE - 100, 1);
        // He may try for 60 tics, but once up is released he has to stand again and be able to run
        // away.
        room.hold(0, -1, "", 20);
        room.hold(0, 0, "", 2);
        EXPECT_TRUE(room.does("CK_ACT_zuvuStanding"));
        room.hold(-1, 0, "", 2);
        EXPECT_TRUE(room.does("CK_ACT_zuvuRun1"));
    });
}

// Levels of players may have a holder that they linked to no door.
TEST(GalZuvu, AGemThatOpensNoDoorDoesNotEndTheGame) {
    constexpr int HOLDER = 12, HOLDER_WITH_GEM = HOLDER + 18;
    Room4 room;
    auto &engine = room.engine;
    room.data->edges(HOLDER, 0, 0, 0, 0, engine.MF_KeyholderA);
    room.play([&] {
        // No info word is laid here, so the holder names no place for a door.
        room.tile(20, 23, HOLDER);
        engine.ck_gameState.keyGems[0] = 1;
        room.put(20 * TILE - 100, 1);
        room.hold_until("CK_ACT_zuvuPlaceGem", 0, 0);
        // He must come out of placing the gem by himself and be ready to play on.
        room.hold_until("CK_ACT_zuvuStanding", 0, 0);
        EXPECT_EQ(engine.CA_TileAtPos(20, 23, 1), HOLDER_WITH_GEM);
    });
}

TEST(GalZuvu, LeavesPolesAndCannotTakeThemAgainAtOnce) {
    Room4 room;
    room.data->edges(13, 0, 0, 0, 0, room.engine.MF_Pole);
    room.play([&] {
        for (int y = 5; y < FLOOR; ++y) room.tile(20, y, 13);
        // His middle is at -64 + 192 = 128, the middle of the pole's column, so he can take it
        // without moving sideways.
        room.put(20 * TILE - 64, 1, 10 * TILE);
        room.hold(0, -1);
        room.hold_until("CK_ACT_zuvuPoleSit", 0, -1);
        // Leaving with jump gives half the speed of a jump from the floor, 20 instead of 40.
        room.hold(1, 0, "j");
        EXPECT_TRUE(room.does("CK_ACT_zuvuJump1"));
        EXPECT_EQ(room.zuvu().velX, 8);
        EXPECT_EQ(room.zuvu().velY, -20);
        int frames = 0;
        // Up is held all the time, so he takes the pole in the first frame that allows it. Six
        // frames are 18 tics, too few for 19; the seventh makes 21.
        for (; frames < 20 && !room.does("CK_ACT_zuvuPoleSit"); ++frames) room.hold(0, -1);
        EXPECT_EQ(frames, 7) << "19 tics";
    });
}

TEST(GalZuvu, ShootsFromWhereHisHandIs) {
    Room4 room;
    auto &engine = room.engine;
    room.play([&] {
        // The offsets are counted from posX and posY, not from his box, so those to the left are
        // not the mirror of those to the right.
        const struct {
            const char *action;
            int way, x, y, shotX, shotY;  // and its direction
        } cases[] = {
            {"CK_ACT_zuvuShoot1", 1, 256, 64, 1, 0},          {"CK_ACT_zuvuShoot1", -1, -128, 64, -1, 0},
            {"CK_ACT_zuvuJumpShoot2", -1, 0, 32, -1, 0},      {"CK_ACT_zuvuJumpShootDown2", 1, 128, 288, 0, 1},
            {"CK_ACT_zuvuJumpShootUp2", -1, 80, -160, 0, -1}, {"CK_ACT_zuvuPoleShootUp1", 1, 96, 64, 0, -1},
            {"CK_ACT_zuvuPoleShootUp1", -1, 192, 64, 0, -1},  {"CK_ACT_zuvuPoleShootDown1", -1, 192, 384, 0, 1},
        };
        // One shot for each case, so that exactly none is left for the check after the loop.
        engine.ck_gameState.numShots = int16_t(std::size(cases));
        for (const auto &c : cases) {
            SCOPED_TRACE(c.action);
            room.put(20 * TILE, c.way, 10 * TILE);
            // Only the action's identity matters to the place of the shot, so it is written in
            // without being started.
            room.zuvu().currentAction = engine.CK_GetActionByName(Name(std::string_view(c.action)));
            engine.CK_ZuvuSpawnShot(room.zuvu());
            const CK_object &shot = *engine.ck_lastObject;
            EXPECT_EQ(shot.type, engine.CT_Stunner);
            EXPECT_EQ(shot.posX - room.zuvu().posX, c.x);
            EXPECT_EQ(shot.posY - room.zuvu().posY, c.y);
            EXPECT_EQ(shot.xDirection, c.shotX);
            EXPECT_EQ(shot.yDirection, c.shotY);
        }
        const int objects = engine.ck_numObjects;
        engine.CK_SpawnShot(0, 0, 2);
        EXPECT_EQ(engine.ck_numObjects, objects) << "there are none left";
        engine.cheat_infiniteAmmo = true;
        // With a single shot left, a shot that was wrongly counted would show as 0.
        engine.ck_gameState.numShots = 1;
        engine.CK_SpawnShot(0, 0, 2);
        EXPECT_EQ(engine.ck_gameState.numShots, 1);
    });
}

TEST(GalZuvu, TakesItemsAndEarnsLives) {
    Room4 room("%int SPR_BONUS500 77 %intarray ck_itemSounds 1,2");
    constexpr int POINTS_500 = 20, DROP = 21, STUNNER = 22;
    auto &engine = room.engine;
    room.data->edges(POINTS_500, 0, 0, 0, 0, engine.MF_Points500);
    room.data->edges(DROP, 0, 0, 0, 0, engine.MF_Centilife);
    room.data->edges(STUNNER, 0, 0, 0, 0, engine.MF_Stunner);
    room.play([&] {
        CK_GameState &game = engine.ck_gameState;
        // The limits are set by hand, so the sums below do not depend on how a new game starts.
        game.nextZuvuAt = 20000, game.numLives = 3;
        room.tile(20, 22, POINTS_500), room.tile(20, 23, STUNNER);
        // At -64 his box begins right at column 20. Both tiles lie within its height, and one
        // frame takes them both.
        room.put(20 * TILE - 64, 1);
        room.hold(0, 0);
        EXPECT_EQ(room.tile(20, 22), 0);
        EXPECT_EQ(game.zuvuScore, 500);
        EXPECT_EQ(game.numShots, 5);

        // The next one is the hundredth: the count goes back to 0 and a life is added.
        game.numCentilife = 99;
        room.tile(20, 22, DROP);
        room.hold(0, 0);
        EXPECT_EQ(game.numCentilife, 0);
        EXPECT_EQ(game.numLives, 4);

        // The score is now 50500, past 20000 and past the doubled limit of 40000 too, but one call
        // gives one life. The next call adds no points and still gives the second.
        engine.CK_IncreaseScore(50000);
        EXPECT_EQ(game.numLives, 5) << "one at a time";
        EXPECT_EQ(game.nextZuvuAt, 40000);
        engine.CK_IncreaseScore(0);
        EXPECT_EQ(game.numLives, 6);
        engine.in_demoState = engine.IN_Demo_Playback;
        engine.CK_IncreaseScore(500000);
        EXPECT_EQ(game.numLives, 6);
        engine.in_demoState = engine.IN_Demo_Off;
        // Out of reach of the score, so that in the table below only the items themselves can add
        // lives.
        game.nextZuvuAt = 1000000;

        // Items 2 are gems and add up, item 10 is a life, and item 12 is left lying. Gems and
        // lives are running totals, so the order of the rows matters.
        const struct {
            int item, gems, lives;
            bool taken;
        } items[] = {{2, 1, 6, true}, {2, 2, 6, true}, {10, 2, 7, true}, {12, 2, 7, false}};
        for (const auto &c : items) {
            SCOPED_TRACE(c.item);
            CK_object &item = engine.CK_GetNewObj(false);
            item.type = engine.CT4_Item, item.user1 = int16_t(c.item);
            engine.CK_ZuvuColFunc(room.zuvu(), item);
            // A taken item loses its type at once, which keeps it from being taken again.
            EXPECT_EQ(item.type != engine.CT4_Item, c.taken);
            EXPECT_EQ(game.keyGems[2], c.gems);
            EXPECT_EQ(game.numLives, c.lives);
        }
    });
}

TEST(GalZuvu, DiesUnlessSomethingProtectsHim) {
    Room4 room(
        "%action CK_ACT_zuvuDie0 90 50 50 Frame 0 0 0 0 0 CK_ZuvuDeathThink NULL CK_ZuvuSpecialDrawFunc NULL "
        "%action CK_ACT_zuvuDie1 91 50 50 Frame 0 0 0 0 0 CK_ZuvuDeathThink NULL CK_ZuvuSpecialDrawFunc NULL");
    auto &engine = room.engine;
    room.data->edges(20, 0, 0, 0, 0, engine.MF_Deadly);
    room.play([&] {
        room.tile(20, 23, 20);
        // Disabled scrolling is the sign of death here. It is cleared after `put`, as an earlier
        // death leaves it set.
        const auto dies = [&] {
            room.put(20 * TILE - 64, 1);
            engine.ck_scrollDisabled = false;
            room.hold(0, 0);
            return engine.ck_scrollDisabled;
        };
        engine.ck_godMode = true;
        EXPECT_FALSE(dies());
        engine.ck_godMode = false;
        EXPECT_TRUE(dies());
        EXPECT_EQ(engine.ck_invincibilityTimer, 30);
        engine.ck_gameState.levelState = engine.LS_Playing;
        // He has no more than 300 tics to fall out of view; the loop ends as soon as the level
        // state changes.
        for (int i = 0; i < 100 && engine.ck_gameState.levelState == engine.LS_Playing; ++i) room.hold(0, 0);
        EXPECT_EQ(engine.ck_gameState.levelState, engine.LS_Died) << "when he has left the screen";
    });
}

TEST(GalZuvu, RidesAPlatformAndFallsWhenItIsGone) {
    Room4 room("%action Lift 90 1 1 ScaledOnce 0 0 1000 0 8 NULL NULL NULL NULL");
    auto &engine = room.engine;
    room.play([&] {
        // In the air, four tiles above the lift's posY, so he falls while it rises and they meet.
        room.put(20 * TILE, 1, 15 * TILE);
        CK_object &lift = engine.CK_GetNewObj(false);
        lift.type = engine.CT4_Platform;
        lift.active = engine.OBJ_ALWAYS_ACTIVE;
        // Without clipping no tile can stop or turn it.
        lift.clipped = engine.CLIP_not;
        lift.posX = 20 * TILE, lift.posY = 19 * TILE;
        lift.yDirection = engine.IN_motion_Up;
        engine.CK_SetAction(lift, engine.CK_ACTION("Lift"));
        room.hold(0, 0, "", 30);
        EXPECT_EQ(engine.ck_zuvuState.platform, &lift);
        EXPECT_EQ(room.zuvu().topTI, engine.ON_AN_OBJECT);
        // His box ends 16 units above the top of the lift, and that distance has to stay the same
        // while both move.
        EXPECT_EQ(room.zuvu().clipRects.unitY2, lift.clipRects.unitY1 - 16) << "he rises with it";
        engine.CK_RemoveObj(lift);
        room.hold(0, 0, "", 3);
        EXPECT_TRUE(room.does("CK_ACT_zuvuFall1"));
    });
}

TEST(GalZuvu, BreaksFusesWithAHardBounce) {
    // Counts the two calls instead of making an explosion or ending the level, so the room needs
    // none of their actions.
    struct Fuses : GalZuvu5 {
        int exploded = 0, ended = 0;
        void CK5_SpawnFuseExplosion(int, int) override { ++exploded; }
        void CK5_SpawnLevelEnd() override { ++ended; }
    };
    ZuvuRoom<Fuses> room;
    auto &engine = room.engine;
    constexpr int FUSE = 20, BROKEN = 21;
    room.data->edges(FUSE, 57, 0, 0, 0);
    room.play([&] {
        // The picture of the broken fuse is taken from these two tiles in the corner of the map.
        room.tile(0, 0, BROKEN), room.tile(0, 1, BROKEN);
        room.tile(20, 20, FUSE), room.tile(20, 21, FUSE);
        // One is left, so breaking it must also end the level.
        engine.ck_gameState.ck5_fusesRemaining() = 1;
        // 48 is the least speed that breaks it. The slower bounce comes first because it leaves
        // the fuse whole for the second.
        for (const int speed : {47, 48}) {
            room.put(20 * TILE - 64, 1, 20 * TILE - 497);
            room.zuvu().currentAction = engine.CK_ACTION("CK_ACT_zuvuPogo3");
            room.zuvu().topTI = 57, room.zuvu().velY = int16_t(speed);
            engine.CK_ResetClipRects(room.zuvu());
            // Must follow the reset, which works the rects out anew: by his position his feet are
            // in row 19, and the fuse begins in row 20.
            room.zuvu().clipRects.tileY2 = 20;
            engine.CK_ZuvuPogoDrawFunc(room.zuvu());
            EXPECT_EQ(engine.exploded, speed == 48);
            EXPECT_EQ(engine.ended, speed == 48);
            EXPECT_EQ(room.tile(20, 21), speed == 48 ? BROKEN : FUSE);
        }
    });
}

}  // namespace vedezu
