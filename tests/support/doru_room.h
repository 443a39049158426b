// A bare room for the physics and creatures of Zuvu 1-3: a floor, nothing else, tiles that a test gives their meaning,
// and frames of exactly 6 tics, so that numbers can be worked out by hand.
#pragma once

#include "tests/releases/packers.h"
#include "tests/support/doru_game.h"

namespace doru {

template <class Engine>
class DoruRoom : public DoruGame<Engine> {
public:
    using DoruGame<Engine>::engine;
    static constexpr int WIDTH = 60, HEIGHT = 34, FLOOR = 24, SOLID = 1;
    static constexpr int START_X = 20, START_Y = 22;  // Zuvu's mark: his feet are in the row below

    // `mark` puts creatures and switches into the info plane before the level is loaded.
    void play(std::function<void()> test, const std::vector<std::array<int, 3>> &marks = {}, int level = 1) {
        ByteWriter file;
        for (const int word : {WIDTH, HEIGHT, 2, 0, 0, 0, 0, WIDTH * HEIGHT * 2}) file.u16(uint16_t(word));
        file.data.resize(32 + WIDTH * HEIGHT * 4);
        const auto set = [&](int plane, int x, int y, int value) {
            uint8_t *cell = &file.data[32 + 2 * (plane * WIDTH * HEIGHT + y * WIDTH + x)];
            cell[0] = uint8_t(value), cell[1] = uint8_t(value >> 8);
        };
        for (int y = FLOOR; y < HEIGHT; ++y)
            for (int x = 0; x < WIDTH; ++x) set(0, x, y, SOLID);
        set(1, START_X, START_Y, 255);
        for (const auto &[x, y, value] : marks) set(1, x, y, value);
        this->data->override_file(DoruData::level_name(level, engine.data->ext), pack_rlew(file.data));

        DoruGame<Engine>::play([&] {
            for (auto *table :
                 {&engine.intile, &engine.northwall, &engine.eastwall, &engine.southwall, &engine.westwall})
                std::ranges::fill(*table, int16_t(0)), (*table)[SOLID] = table != &engine.intile;
            // Everybody is one tile wide and 24 pixels tall; shots are 4 pixels tall.
            for (SpriteEntry &copy : engine.spritetable) copy.xl = 0, copy.yl = 0, copy.xh = 4095, copy.yh = 6143;
            for (const int shot : {engine.S.ZUVUSHOTSPR, engine.S.TANKSHOTSPR})
                for (int shift = 0; shift < 4; ++shift) engine.spritetable[shot * 4 + shift].yh = 1023;
            engine.costs = {};
            engine._prepare_texts();
            engine._new_game_state();
            engine._start_level(level);
            engine.timecount = 0;  // however long the first picture took to draw
            zuvu = &engine.objlist[0];
            frame();  // he has a hit box and stands
            test();
        });
        EXPECT_EQ(engine.quit_message, "");
    }

    void frame(const std::vector<int> &keys = {}) {
        engine.keydown.fill(0);
        for (const int key : keys) engine.keydown[key] = 1;
        engine.ctrl2 = engine.ctrl;
        engine.ctrl = engine.ControlPlayer(1);
        engine.spritelist.clear(), engine.tilelist.clear();
        engine.tics = 6;
        engine.timecount += 6;
        engine._think_pass();
        engine.ScrollScreen();
        engine._contact_pass();
        engine.ox = engine.originx >> 12, engine.oy = engine.originy >> 12;
        engine.PlayerCheckTiles();
        for (int slot = 0; slot < engine.pobjcount; ++slot)
            if (engine.pobjlist[slot].type) engine.call(engine.pobjlist[slot].think, engine.pobjlist[slot]);
    }
    void frames(int count, const std::vector<int> &keys = {}) {
        while (count-- > 0) frame(keys);
    }
    void tile(int x, int y, int number) { engine.SETTILE(x, y, 0, number); }
    int tile(int x, int y) const { return engine.GETTILE(x, y, 0); }
    int count(int obclass) const {
        return int(std::count_if(engine.objlist.begin(), engine.objlist.begin() + engine.numobj,
                                 [&](const Obj &ob) { return ob.obclass == obclass; }));
    }
    // Something that touches `ob` in the next contact pass.
    Obj &put_on(const Obj &ob, int obclass) {
        Obj &made = engine.FindFreeObj();
        made.obclass = obclass;
        made.x = ob.x, made.y = ob.y;
        made.think = Fn::NullThink, made.contact = Fn::NullContact;
        engine.UpdateObjHitbox(made);
        return made;
    }

    Obj *zuvu = nullptr;
};

enum {
    JUMP = DoruConstants::KEY_CTRL,
    POGO = DoruConstants::KEY_ALT,
    LEFT = DoruConstants::KEY_LEFT,
    RIGHT = DoruConstants::KEY_RIGHT
};

}  // namespace doru
