// A bare room for the objects of Dere Zavazo: a floor, nothing else, tiles that a test gives their meaning, and frames of
// exactly 3 tics, so that numbers can be worked out by hand. It needs no release: there are pictures of some sort, and no
// sounds.
//
//     DrmRoom room;
//     room.play([&] {
//         room.engine.SpawnBrocco(10, DrmRoom::FLOOR - 1);
//         room.next_frame();
//         ...
//     });
#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "games/dreams/actors/dreams_game.h"

namespace dreams {

class DrmRoomData : public DreamsData {
public:
    static constexpr int SOLID = 1;  // a masked tile with four walls

    explicit DrmRoomData(bool later) {
        version = VERSIONS[later];
        for (int i = 0; i <= NUMCHUNKS; ++i) graphics.starts.push_back(i * 100);
        maphead.assign(MSPEED + NUMTILE16M, 0);
        walls(SOLID, 1, 1, 1, 1);
        pic_table.assign(NUMPICS, {2, 16}), picm_table.assign(NUMPICM, {2, 16});
        // Everybody is one tile wide and two tiles tall.
        sprite_table.assign(NUMSPRITES, {.width = 2, .height = 32, .xh = 255, .yh = 511, .shifts = 4});
    }
    // Every picture has its own colours; sprites and masked tiles have holes.
    Bytes chunk(int chunk, ErrorText) const override {
        const bool sprite = chunk >= STARTSPRITES && chunk < STARTTILE8, masked = sprite || chunk >= STARTTILE16M;
        if (chunk == STARTFONT) return letters();
        if (chunk < STARTSPRITES || chunk == STARTTILE8 || chunk == STARTTILE8M) return Bytes(4000);
        const SpriteInfo size = sprite ? sprite_table[size_t(chunk - STARTSPRITES)] : SpriteInfo{2, 16};
        Bytes planes;
        for (int plane = masked ? -1 : 0; plane < 4; ++plane) {
            for (int i = 0; i < size.width * size.height; ++i) {
                const int hole = i % 2 ? 3 : 192, colour = chunk * (plane + 3) + i;
                planes.push_back(uint8_t(plane < 0 ? hole : masked ? colour & ~hole : colour));
            }
        }
        return planes;
    }
    // All are 6 x 8 pixels, no two alike.
    static Bytes letters() {
        ByteWriter font;
        font.u16(8);
        for (int letter = 0; letter < 256; ++letter) font.u16(uint16_t(770 + 8 * letter));
        for (int letter = 0; letter < 256; ++letter) font.u8(6);
        for (int letter = 0; letter < 256; ++letter)
            for (int bit = 0; bit < 8; ++bit) font.u8(letter != ' ' && letter >> bit & 1 ? 0xF0 : 0);
        return font.data;
    }
    void tinf(TileTable table, int tile, int value) { maphead[size_t(table + tile)] = uint8_t(value); }
    void walls(int tile, int north, int east, int south, int west) {
        tinf(NORTHWALL, tile, north), tinf(EASTWALL, tile, east);
        tinf(SOUTHWALL, tile, south), tinf(WESTWALL, tile, west);
    }
};

class DrmRoom {
public:
    static constexpr int WIDTH = 60, HEIGHT = 34, FLOOR = 24;  // tiles; the floor's first row

    explicit DrmRoom(bool later = false) : data(std::make_shared<DrmRoomData>(later)), engine(data) {
        engine.vm = &vm;
        engine.prepare_machine();
    }

    // Runs the test inside the engine; a quit ends it, and is a failure unless it is expected.
    void play(std::function<void()> test, const std::string &quit = "") {
        engine.test = [this, &test] {
            engine.CA_Startup();
            engine.VW_SetScreenMode(EgaCard::MODE_EGA);
            engine.RF_Startup();
            engine.mapon = 1;
            engine.mapwidth = WIDTH, engine.mapheight = HEIGHT;
            for (Words &plane : engine.mapsegs) plane.assign(WIDTH * HEIGHT, 0);
            for (int y = FLOOR; y < HEIGHT; ++y)
                for (int x = 0; x < WIDTH; ++x) tile(x, y, DrmRoomData::SOLID);
            engine.RF_NewMap();
            engine.gamestate.mapon = 1;
            engine.gamestate.difficulty = gd_Normal;
            engine.InitObjArray();
            engine.player->obclass = zuvuobj;
            next_frame();
            test();
        };
        engine.run();
        EXPECT_EQ(engine.quit_message, quit);
    }
    void next_frame(int tics = 3) {
        engine.tics = uint16_t(tics);
        engine.SD_SetTimeCount(engine.SD_GetTimeCount() + uint32_t(tics));
        engine.lasttimecount = int32_t(engine.SD_GetTimeCount());
    }
    // An object's frame: its states, and what it does where they took it.
    void frame(objtype &ob, int tics = 3) {
        next_frame(tics);
        engine.StateMachine(ob);
        const auto react = engine.S(ob.state).reactptr;
        if (ob.listed && ob.needtoreact && react) (engine.*react)(ob);
        ob.needtoreact = false;
    }
    struct Held {
        int x = 0, y = 0;  // -1, 0 or 1
        bool jump = false, throws = false;
    };
    void hold(const Held &keys) {
        static constexpr int16_t DIRECTIONS[3][3] = {{dir_NorthWest, dir_North, dir_NorthEast},
                                                     {dir_West, dir_None, dir_East},
                                                     {dir_SouthWest, dir_South, dir_SouthEast}};
        engine.c = {keys.jump, keys.throws, int16_t(keys.x), int16_t(keys.y), DIRECTIONS[keys.y + 1][keys.x + 1]};
        engine.button0held &= keys.jump, engine.button1held &= keys.throws;
    }
    // Somebody stands elsewhere, with a box of one tile by two.
    static void put(objtype &ob, int x, int y) {
        ob.x = ob.left = u16(x), ob.y = ob.top = u16(y);
        ob.right = u16(x + 255), ob.bottom = u16(y + 511), ob.midx = u16(x + 127);
        ob.tileleft = ob.left >> 8, ob.tileright = ob.right >> 8, ob.tilemidx = ob.midx >> 8;
        ob.tiletop = ob.top >> 8, ob.tilebottom = ob.bottom >> 8;
    }
    void tile(int x, int y, int number) { engine.set_map_at(1, x, y, number); }
    void info(int x, int y, int value) { engine.set_map_at(2, x, y, value); }

    struct Test : DreamsGame {
        using DreamsGame::DreamsGame;
        std::function<void()> test;
        void main() override { test(); }
        void shut_down() override {}
    };
    DosMachine vm;
    const std::shared_ptr<DrmRoomData> data;  // to be changed before it plays
    Test engine;
};

}  // namespace dreams
