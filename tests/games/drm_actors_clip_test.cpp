// Objects of Dere Zavazo go through their states, and walls, floors and slopes stop them.
#include "tests/support/drm_room.h"

namespace dreams {

static constexpr int FLOOR_Y = DrmRoom::FLOOR * TILEGLOBAL;  // the floor's top; everybody is 512 high

// Somebody whose sprite stands on the floor.
static objtype &newcomer(DreamsGame &engine, int x, StateName state) {
    objtype &ob = engine.GetNewObj(false);
    ob.x = uint16_t(x), ob.y = FLOOR_Y - 512;
    ob.xdir = 1;
    engine.NewState(ob, state);
    ob.xmove = ob.ymove = 0;
    return ob;
}

TEST(DrmClip, MovesOfAFrame) {
    enum { SLOPE = 2, CEILING = 3 };
    const struct {
        const char *what;
        int tilex, tiley, tile, x, y, xmove, ymove;  // a tile, where somebody is, and the move that he asks for
        StateName state;
        int to_x, to_y, north, east, south, west;
    } cases[] = {
        {"onto the floor", 0, 0, 0, 2560, FLOOR_Y - 600, 0, 200, s_fry1, 2560, FLOOR_Y - 512, 1, 0, 0, 0},
        {"not so far", 0, 0, 0, 2560, FLOOR_Y - 600, 0, 80, s_fry1, 2560, FLOOR_Y - 520, 0, 0, 0, 0},
        {"at most 239 sideways", 0, 0, 0, 2560, 1000, 300, 300, s_fry1, 2799, 1255, 0, 0, 0, 0},
        {"a walker is pushed down", 0, 0, 0, 2560, 1000, -40, 0, s_taterwalk1, 2520, 1056, 0, 0, 0, 0},
        {"a wall on the right", 12, 23, 1, 2800, FLOOR_Y - 512, 64, 0, s_taterwalk1, 2816, FLOOR_Y - 512, 1, 0, 0, 1},
        {"a wall on the left", 9, 23, 1, 2570, FLOOR_Y - 512, -64, 0, s_taterwalk1, 2560, FLOOR_Y - 512, 1, 1, 0, 0},
        // Its middle is in column 7, where slope 4 lies 112 under its tile's top.
        {"a slope", 10, 20, SLOPE, 2560, 20 * 256 - 512, 0, 200, s_fry1, 2560, 20 * 256 + 111 - 511, 4, 0, 0, 0},
        {"a ceiling", 10, 10, CEILING, 2560, 11 * 256 + 20, 0, -60, s_fry1, 2560, 11 * 256, 0, 0, 1, 0},
    };
    for (const auto &c : cases) {
        DrmRoom room;
        room.data->tinf(NORTHWALL, SLOPE, 4), room.data->tinf(SOUTHWALL, CEILING, 1);
        room.play([&] {
            auto &engine = room.engine;
            if (c.tile) room.tile(c.tilex, c.tiley, c.tile);
            objtype &ob = engine.GetNewObj(false);
            ob.shapenum = FLOWER1SPR, ob.state = c.state;
            ob.x = uint16_t(c.x), ob.y = uint16_t(c.y), ob.needtoclip = false;
            engine.ClipToWalls(ob);  // only its box
            ob.x = uint16_t(c.x), ob.y = uint16_t(c.y), ob.needtoclip = true;
            ob.top = ob.y, ob.bottom = uint16_t(c.y + 511);
            ob.tiletop = ob.top >> 8, ob.tilebottom = ob.bottom >> 8;
            ob.xmove = int16_t(c.xmove), ob.ymove = int16_t(c.ymove);
            engine.ClipToWalls(ob);
            EXPECT_EQ(ob.x, c.to_x) << c.what;
            EXPECT_EQ(ob.y, c.to_y) << c.what;
            EXPECT_EQ(ob.hitnorth, c.north) << c.what;
            EXPECT_EQ(ob.hiteast, c.east) << c.what;
            EXPECT_EQ(ob.hitsouth, c.south) << c.what;
            EXPECT_EQ(ob.hitwest, c.west) << c.what;
        });
    }
}

TEST(DrmClip, ASolidObjectPushesLiftsAndSquashes) {
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        objtype &zuvu = *engine.player, &cart = newcomer(engine, 2560, s_cartroll1);
        zuvu.x = 2560 + 240, zuvu.y = FLOOR_Y - 512, zuvu.state = s_zuvupole, zuvu.shapenum = ZUVUSTANDRSPR;
        engine.ClipToWalls(zuvu);

        // The cart came 20 nearer and is 15 deep in him: he goes aside.
        cart.xmove = 20;
        engine.ClipToSpriteSide(zuvu, cart);
        EXPECT_EQ(zuvu.x, 2560 + 255);
        EXPECT_EQ(zuvu.hiteast, 1);

        // It didn't move: an overlap of long ago isn't a push from the side. He stands on it, and goes with it.
        zuvu.x = 2600, zuvu.y = FLOOR_Y - 1000, zuvu.xmove = zuvu.ymove = 0;
        engine.ClipToWalls(zuvu);
        cart.xmove = 0;
        engine.ClipToSprite(zuvu, cart, true);
        EXPECT_EQ(zuvu.bottom, cart.top + 16);
        EXPECT_EQ(zuvu.hitnorth, 25);
        cart.xmove = -30;
        engine.ClipToSprite(zuvu, cart, true);
        EXPECT_EQ(zuvu.x, 2570);
    });
}

TEST(DrmStates, GoByTheFramesTics) {
    const struct {
        const char *what;
        StateName state;
        int tics, frames;
        StateName becomes;
        int ticcount, moved;
    } cases[] = {
        {"a step comes at the end", s_asparwalk2, 2, 1, s_asparwalk2, 2, 0},
        {"and is whole", s_asparwalk2, 3, 1, s_asparwalk3, 0, 100},
        {"a slide moves with every tic", s_cartroll1, 4, 1, s_cartroll1, 4, 128},
        {"into the next state as well", s_cartroll1, 6, 1, s_cartroll2, 1, 192},
        {"who can't be skipped shows for a frame", s_dadivobomb1, 12, 1, s_dadivobomb2, 4, 0},
        {"who can, doesn't", s_broccosmash1, 7, 1, s_broccosmash3, 1, 0},
        {"an endless one stays", s_graperise, 6, 9, s_graperise, 54, 0},
    };
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            auto &engine = room.engine;
            for (statetype &state : engine.states) state.thinkptr = nullptr;  // they are others' tests
            objtype &ob = newcomer(engine, 2560, c.state);
            const int x = ob.x;
            room.next_frame(c.tics);
            for (int i = 0; i < c.frames; ++i) engine.StateMachine(ob);
            EXPECT_EQ(ob.state, c.becomes) << c.what;
            EXPECT_EQ(ob.ticcount, c.ticcount) << c.what;
            EXPECT_EQ(ob.x - x, c.moved) << c.what;
        });
    }
}

TEST(DrmStates, WhoHasNoneLeftIsRemoved) {
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        objtype &boom = newcomer(engine, 2560, s_bombexplode6);
        room.next_frame(5);
        engine.StateMachine(boom);
        EXPECT_FALSE(boom.listed);
        // So is who was given none, as an unknown address in a saved game may do.
        objtype &lost = newcomer(engine, 2560, s_bombexplode);
        engine.ChangeState(lost, no_state);
        engine.StateMachine(lost);
        EXPECT_FALSE(lost.listed);
    });
}

}  // namespace dreams
