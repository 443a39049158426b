// A bare room for the physics, objects and creatures of Zuvu 4-6: a floor, nothing else, tiles that a test gives their
// meaning, and frames of exactly 3 tics, so that numbers can be worked out by hand. It needs no release: there are
// pictures of some sort, and no sounds. RF_Refresh works and takes the time it takes.
//
//     GalRoom<GalZuvu4> room("%action CK4_ACT_SlugMove0 100 @SLUG @SLUG ScaledOnce 0 1 9 8 0 CK4_SlugMove NULL NULL NULL");
//     room.play([&] {
//         room.engine.CK4_SpawnSlug(10, 20);
//         ...
//     });
#pragma once

#include <gtest/gtest.h>

#include <functional>

#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "games/vedezu/zuvu5/gal_zuvu5.h"
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// Stands in for a release's data: the tables are filled here, and chunk() makes each picture when
// it is asked for. Tests may change tiles and sprites until the room plays.
class RoomData : public GalData {
public:
    // FLOOR is the first solid row, so whoever stands on it has his feet at 24 * 256 = 6144 units.
    // SOLID is the foreground tile that the floor is made of.
    static constexpr int TILES = 100, SPRITES = 600, WIDTH = 60, HEIGHT = 34, FLOOR = 24, SOLID = 1;

    RoomData() {
        gfx.numTiles16 = gfx.numTiles16m = TILES;
        gfx.offSprites = 1, gfx.numSprites = SPRITES;
        // The chunks follow each other without gaps: 0 is empty, 1 to 600 are sprites, 601 to 700
        // background tiles, 701 to 800 foreground tiles.
        gfx.offTiles16 = 1 + SPRITES, gfx.offTiles16m = gfx.offTiles16 + TILES;
        // One entry for each of the 801 chunks and one for the end, 802 in all.
        graphics.starts.resize(size_t(gfx.offTiles16m + TILES + 1));
        // Nine tables of one byte per tile, one after the other. They start as zeros, so a tile
        // that no test describes has no edges and no kind.
        tileinfo.resize(9 * TILES);
        edges(SOLID, 1, 1, 1, 1);
        // Everybody is one tile wide and 24 pixels tall.
        sprite_table.assign(SPRITES, {.width = 2, .height = 24, .xh = 255, .yh = 383, .shifts = 4});
        episode.parse(
            "%int ck_exe_objArrayOffset 4096 %int ck_exe_spriteArrayOffset 16384 %int ck_exe_animTilesOffset 57344");
    }
    // Every picture has its own colours. Sprites and foreground tiles have holes.
    Bytes chunk(int chunk, ErrorText) const override {
        // `back` is true for sprites too, so it tells background from foreground tiles only
        // together with `sprite`.
        const bool sprite = chunk >= gfx.offSprites && chunk < gfx.offTiles16, back = chunk < gfx.offTiles16m;
        if (chunk < gfx.offSprites) return {};
        // Sprite widths are in bytes of 8 pixels, so width 2 makes 16. A sprite that a test has
        // resized gets a picture of its new size.
        const int w = sprite ? sprite_table[size_t(chunk - gfx.offSprites)].width * 8 : 16;
        const int h = sprite ? sprite_table[size_t(chunk - gfx.offSprites)].height : 16;
        Bytes holes, colours, planes;
        for (int i = 0; i < w * h; ++i) {
            const int x = i % w, y = i / w;
            holes.push_back((sprite || !back) && (x * 3 + y + chunk) % 7 < 2);
            // A hole has colour 0, so its bits are clear in all four colour planes. The chunk
            // number shifts both patterns, so neighbouring pictures differ.
            colours.push_back(holes.back() ? 0 : uint8_t((chunk + x / 5 + y / 3) % 16));
        }
        // The plane of holes comes before the colours. Background tiles go without it and have
        // four planes instead of five.
        if (sprite || !back) planes = plane_of(holes, 0);
        for (int bit = 0; bit < 4; ++bit) {
            const Bytes plane = plane_of(colours, bit);
            planes.insert(planes.end(), plane.begin(), plane.end());
        }
        return planes;
    }
    int chunk_start(int) const override { return 0; }
    // There is no file behind the pictures, so the place and the length are the same for each
    // chunk. The length only has to be something other than zero for a chunk to seem present.
    int chunk_comp_length(int) const override { return 100; }

    // What a foreground tile does: its edges (1 flat, 2 to 7 slopes), and its kind (MF_)
    void edges(int tile, int top, int right, int bottom, int left, int misc = 0) {
        const int values[] = {top, right, bottom, left, 0, misc};
        // The values go to tables 2 to 7: top, right, bottom, left, a zero, and the kind. For tile
        // 5 the top is at 205 and the kind at 705. A second call for the same tile replaces all
        // six.
        for (int table = 0; table < 6; ++table) tileinfo[size_t((2 + table) * TILES + tile)] = uint8_t(values[table]);
    }
};

// The constructor fills `data`, a test may change it, and play() gives it to the engine and runs
// the test within it. The engine points to `vm`, and the timer call points to the room, so a room
// must stay where it was made and not be copied.
template <class Engine>
class GalRoom {
public:
    static constexpr int FLOOR = RoomData::FLOOR, SOLID = RoomData::SOLID;

    // `files`: more of the episode's variable files. Actions that aren't in there stand still and do nothing.
    explicit GalRoom(const std::string &files = "") : GalRoom([&](RoomData &) { return files; }) {}
    // `prepare` may change tiles and sprites and returns the text of the variable files. It runs
    // in the constructor, before the engine has its data.
    explicit GalRoom(const std::function<std::string(RoomData &)> &prepare) {
        // Counts up, so that no two still actions have the same number.
        int dos_pointer = 50000;
        const auto still = [&](const std::string &name) {
            data->episode.parse("%action " + name + " " + std::to_string(dos_pointer++) +
                                " 1 1 Frame 0 0 0 0 0 NULL NULL NULL NULL\n");
        };
        for (const char *name : SHARED_ACTIONS) still(std::string("CK_ACT_") + name);
        // Parsed after the still actions, so that a test can give a shared action a row of its
        // own.
        data->episode.parse(prepare(*data));
        // A mistake in the rows is reported here, while the room is made. It doesn't stop the
        // test, so later failures may come from it.
        EXPECT_EQ(data->episode.error, "");
        // Episode index 1 gives "CK4".
        data->ext = std::string("CK") + char('3' + engine.ck_currentEpisode_ep);
        engine.vm = &vm;
        // Each timer interrupt adds one tic. Without it, engine code that waits for the time count
        // would wait for ever.
        vm.int8 = [this] { engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 1); };
    }

    // Runs the test inside the engine; a quit ends it, and is a failure unless it is expected.
    void play(std::function<void()> test, const std::string &quit = "") {
        // Up to here the engine hasn't seen the data, so changes to it belong before play().
        engine.use_data(data);
        engine.prepare_machine();
        // `test` is held by reference. That works because engine.run() ends before play() does.
        engine.test = [this, &test] {
            engine.VL_Startup(), engine.CA_Startup(), engine.RF_Startup();
            // The map is made by hand in place of a loaded one. Its size has to be there before
            // CA_SetTileAtPos() is used.
            engine.ca_mapOn = 1;
            engine.ca_mapWidth = RoomData::WIDTH, engine.ca_mapHeight = RoomData::HEIGHT;
            // Each plane gets 60 * 34 = 2040 zeros, so there is nothing but air and no marks
            // before the floor is laid.
            for (Words &plane : engine.CA_mapPlanes) plane.assign(RoomData::WIDTH * RoomData::HEIGHT, 0);
            // The floor fills rows 24 to 33 over the whole width, so nobody can fall through it.
            for (int y = FLOOR; y < RoomData::HEIGHT; ++y)
                for (int x = 0; x < RoomData::WIDTH; ++x) engine.CA_SetTileAtPos(x, y, 1, SOLID);
            // Comes after the map's size and tiles are set, since the scrolling starts from them.
            // Tiles that a test sets later go through CA_SetTileAtPos().
            engine.RF_NewMap();
            engine.ck_gameState.currentLevel = 1;
            engine.ck_gameState.difficulty = Engine::D_Normal;
            // Actions have to be there before objects use them, and the object array before
            // ck_zuvuObj is written to.
            engine.set_up_actions();
            engine.CK_SetupObjArray();
            engine.ck_zuvuObj->type = Engine::CT_Player;
            // Two frames go by first, so the clock has moved on by 6 tics or more before the test
            // does anything.
            next_frame(), next_frame();
            test();
        };
        engine.run();
        // A quit leaves its message here, so a test that expects one passes its text. With the
        // default, a message means failure.
        EXPECT_EQ(engine.quit_message, quit);
    }
    void next_frame() {  // 3 tics later
        // The frame length, the time count and the last time count are set together, so they agree
        // on 3 tics. From 100, both counts go to 103. Objects don't act here: a test runs them
        // itself.
        engine.SD_SetSpriteSync(3);
        engine.SD_SetTimeCount(engine.SD_GetTimeCount() + 3);
        engine.SD_SetLastTimeCount(engine.SD_GetTimeCount());
    }
    // Plane 1 is the foreground. A number other than SOLID does something only if
    // RoomData::edges() has described it.
    void tile(int x, int y, int number) { engine.CA_SetTileAtPos(x, y, 1, number); }
    int tile(int x, int y) const { return engine.CA_TileAtPos(x, y, 1); }
    // Plane 2 holds the marks, such as arrows and the places where things lead.
    void info(int x, int y, int value) { engine.CA_SetTileAtPos(x, y, 2, value); }

    // The real engine with its main() replaced, so run() goes to the test and not to the title.
    // shut_down() does nothing, so the engine's state can still be looked at after play().
    struct Test : Engine {
        std::function<void()> test;
        void main() override { test(); }
        void shut_down() override {}
    };
    // Declared before the engine, so it is destroyed after it and the engine's pointer to it stays
    // good to the end.
    DosMachine vm;
    // The pointer is fixed but what it points to isn't. The engine shares the same object once
    // play() has begun.
    const std::shared_ptr<RoomData> data = std::make_shared<RoomData>();  // to be changed before it plays
    Test engine;

private:
    // The names stand without "CK_ACT_", which the constructor puts before them. If the engine
    // comes to need another shared action, add its name here, or rooms whose tests don't give it a
    // row will lack it.
    static constexpr const char *SHARED_ACTIONS[] = {"AxisPlatform",
                                                     "CentilifeNotify1",
                                                     "DemoSign",
                                                     "DoorOpen1",
                                                     "fallingitem",
                                                     "FallPlat0",
                                                     "FallPlat1",
                                                     "FallPlat2",
                                                     "GoPlat0",
                                                     "item",
                                                     "itemNotify",
                                                     "MapFlag0",
                                                     "MapFlagFlips0",
                                                     "MapZuvuStart",
                                                     "MapZuvuWalk0",
                                                     "NULL",
                                                     "ScoreBox",
                                                     "SecurityDoorOpen",
                                                     "sneakPlatSneak",
                                                     "sneakPlatWait",
                                                     "StandPlatform",
                                                     "turretShot1",
                                                     "turretShotHit1",
                                                     "turretWait",
                                                     "zuvuBored1",
                                                     "zuvuDie0",
                                                     "zuvuDie1",
                                                     "zuvuEnterDoor0",
                                                     "zuvuEnteredDoor",
                                                     "zuvuEnterSecurityDoor",
                                                     "zuvuFall1",
                                                     "zuvuFall2",
                                                     "zuvuHang1",
                                                     "zuvuIdle",
                                                     "zuvuJump1",
                                                     "zuvuJumpShoot1",
                                                     "zuvuJumpShoot2",
                                                     "zuvuJumpShootDown1",
                                                     "zuvuJumpShootDown2",
                                                     "zuvuJumpShootUp1",
                                                     "zuvuJumpShootUp2",
                                                     "zuvuLookDown1",
                                                     "zuvuLookDown3",
                                                     "zuvuLookDown4",
                                                     "zuvuLookUp1",
                                                     "zuvuLookUp2",
                                                     "zuvuMoon1",
                                                     "zuvuNot",
                                                     "zuvuOpenBook1",
                                                     "zuvuPlaceGem",
                                                     "zuvuPogo1",
                                                     "zuvuPogo2",
                                                     "zuvuPogo3",
                                                     "zuvuPoleDown1",
                                                     "zuvuPoleShoot1",
                                                     "zuvuPoleShootDown1",
                                                     "zuvuPoleShootUp1",
                                                     "zuvuPoleSit",
                                                     "zuvuPoleUp1",
                                                     "zuvuPressSwitch1",
                                                     "zuvuPull1",
                                                     "zuvuPull2",
                                                     "zuvuPull3",
                                                     "zuvuPull4",
                                                     "zuvuRidePlatform",
                                                     "zuvuRun1",
                                                     "zuvuRun2",
                                                     "zuvuRun3",
                                                     "zuvuRun4",
                                                     "zuvuShoot1",
                                                     "zuvuShootUp1",
                                                     "zuvuShot1",
                                                     "zuvuShotHit1",
                                                     "zuvuSlide",
                                                     "zuvuStanding",
                                                     "zuvuStowBook1"};
};

}  // namespace vedezu
