// Flower power and Dadivo bombs, and what they make of enemies.
#include "tests/support/drm_room.h"

namespace dreams {

// ThrowPower takes from the stock that belongs to the map: bombs on map 15, flowers on map 1. It
// returns null if it throws nothing.
TEST(DrmPower, IsThrownWhileThereIsSome) {
    const struct {
        const char *what;
        int map, flowers, bombs;
        bool endless;
        // The count of whichever stock is in use after the throw. An endless throw from 0 leaves 0
        // and doesn't go below it.
        int left;  // -1: nothing was thrown
        StateName state;
    } cases[] = {{"flowers", 1, 2, 5, false, 1, s_flowerpower1},
                 {"none left", 1, 0, 5, false, -1, s_flowerpower1},
                 {"none left, but endless", 1, 0, 5, true, 0, s_flowerpower1},
                 {"bombs", 15, 5, 2, false, 1, s_dadivobomb1},
                 {"bombs are never endless", 15, 5, 0, true, -1, s_dadivobomb1}};
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            auto &engine = room.engine;
            engine.mapon = c.map;
            engine.gamestate.flowerpowers = int16_t(c.flowers), engine.gamestate.dadivobombs = int16_t(c.bombs);
            engine.cheat_infiniteAmmo = c.endless;
            const objtype *const power = engine.ThrowPower(5000, 1000, dir_East);
            // A failed assertion leaves the lambda, so a null power isn't read below; the loop
            // then goes on with the next row.
            ASSERT_EQ(power != nullptr, c.left >= 0) << c.what;
            if (!power) return;
            EXPECT_EQ(power->state, c.state) << c.what;
            // Flowers and bombs leave the hand alike: 64 to the right and 20 upwards.
            EXPECT_EQ(power->xspeed, 64);
            EXPECT_EQ(power->yspeed, -20);
            EXPECT_EQ(c.map == 15 ? engine.gamestate.dadivobombs : engine.gamestate.flowerpowers, c.left) << c.what;
        });
    }
}

// PowerReact is called with speeds and hits set by hand, so each row tests the reaction to one
// contact without any clipping.
TEST(DrmPower, MeetsWallsAndFloors) {
    const struct {
        const char *what;
        // A hit of 17 lets a power through that was thrown straight up or down, and its speed
        // stays as it was. The same ceiling stops one thrown to the east: it loses its xspeed and
        // becomes a bonus.
        int dir, xspeed, yspeed, north, east, south;
        // A bounce turns the speed round and halves it, dropping the fraction: 64 becomes -32 at a
        // wall, and -30 becomes 15 under a ceiling. On a floor 32 gives -16 and it goes on, while
        // 31 gives -15 and it begins to blink. Along a level floor the limit lies between 28 and
        // 29.
        int obclass, then_x, then_y;
        StateName state;
    } cases[] = {
        {"flies", dir_East, 64, 10, 0, 0, 0, powerobj, 64, 10, s_flowerpower1},
        {"a wall", dir_East, 64, 10, 0, 1, 0, bonusobj, -32, 10, s_flowerpower1},
        {"a ceiling", dir_North, 0, -30, 0, 0, 1, powerobj, 0, 15, s_flowerpower1},
        {"up through a ceiling", dir_North, 0, -30, 0, 0, 17, powerobj, 0, -30, s_flowerpower1},
        {"against one", dir_East, 64, -30, 0, 0, 17, bonusobj, 0, -30, s_flowerpower1},
        {"down through a floor", dir_South, 0, 64, 17, 0, 0, powerobj, 0, 64, s_flowerpower1},
        {"just bounces", dir_South, 0, 32, 1, 0, 0, bonusobj, 0, -16, s_flowerpower1},
        {"just doesn't", dir_South, 0, 31, 1, 0, 0, bonusobj, 0, -15, s_powerblink1},
        {"level, it bounces", dir_East, 29, 0, 1, 0, 0, bonusobj, 14, -7, s_flowerpower1},
        {"level, it doesn't", dir_East, 28, 0, 1, 0, 0, bonusobj, 14, -7, s_powerblink1},
    };
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            auto &engine = room.engine;
            // Without a flower ThrowPower would return null, and the next line dereferences its
            // result.
            engine.gamestate.flowerpowers = 1;
            objtype &power = *engine.ThrowPower(5000, 1000, c.dir);
            // These replace the 64 and -20 of the throw.
            power.xspeed = int16_t(c.xspeed), power.yspeed = int16_t(c.yspeed);
            power.hitnorth = int16_t(c.north), power.hiteast = int16_t(c.east), power.hitsouth = int16_t(c.south);
            engine.PowerReact(power);
            EXPECT_EQ(power.obclass, c.obclass) << c.what;
            EXPECT_EQ(power.xspeed, c.then_x) << c.what;
            EXPECT_EQ(power.yspeed, c.then_y) << c.what;
            EXPECT_EQ(power.state, c.state) << c.what;
            // The rest is for the rows in which it has come to lie; the others end here.
            if (power.state != s_powerblink1) return;
            for (int frame = 0; frame < 11; ++frame) {  // 50 tics and 5 more
                EXPECT_TRUE(power.listed) << frame;
                // The check comes before the frame, so it must still be there after ten frames of
                // 5 tics, and the eleventh removes it.
                room.frame(power, 5);
            }
            EXPECT_FALSE(power.listed) << "it blinks and goes";
        });
    }
}

// The enemy's class and state have to be kept while it is an inertobj flower, and come back when
// the time is up. Each step from easy to hard halves that time: 700, 350, 175.
TEST(DrmPower, AnEnemyIsAFlowerForAWhile) {
    const struct {
        int difficulty, tics;
    } cases[] = {{gd_Continue, 700}, {gd_Easy, 700}, {gd_Normal, 350}, {gd_Hard, 175}};
    for (const auto &c : cases) {
        DrmRoom room;
        room.play([&] {
            auto &engine = room.engine;
            engine.gamestate.difficulty = int16_t(c.difficulty);
            engine.gamestate.flowerpowers = 1;
            engine.SpawnBrocco(10, DrmRoom::FLOOR - 1);
            objtype &enemy = *engine.newobj;
            // Not the state it is spawned in, so a flower that merely restarted the walk would
            // fail the test.
            enemy.state = s_broccowalk3;
            // The feet are compared rather than the top, because the sprites in between may have
            // another height.
            const int feet = enemy.bottom;
            objtype &power = *engine.ThrowPower(enemy.x, enemy.y, dir_East);
            engine.PowerContact(power, enemy);
            EXPECT_FALSE(power.listed);
            EXPECT_EQ(enemy.obclass, inertobj);
            EXPECT_EQ(enemy.state, s_flower1);

            // The limit of 1000 ends the loop if the enemy never comes back; the longest row needs
            // 745. On normal difficulty the sum is 350 + 50 - 5 = 395, which is 79 frames.
            int tics = 0;
            for (; enemy.obclass == inertobj && tics < 1000; tics += 5) {
                room.next_frame(5);
                // All objects behind scoreobj get the frame, not the enemy alone, as the cloud is
                // an object too and has to run its 50 tics.
                for (objtype *ob = engine.scoreobj->next; ob; ob = ob->next) engine.StateMachine(*ob);
            }
            // The cloud is there in the frame in which the time is up, and takes 50 tics.
            EXPECT_EQ(tics, c.tics + 50 - 5);
            EXPECT_EQ(enemy.obclass, broccoobj);
            EXPECT_EQ(enemy.state, s_broccowalk3);
            EXPECT_EQ(enemy.y + 511, feet);
        });
    }
}

TEST(DrmPower, TheTwelfthBombEndsDadivo) {
    DrmRoom room;
    room.play([&] {
        auto &engine = room.engine;
        // On this map ThrowPower gives bombs, and there are exactly as many as the loop throws.
        engine.mapon = 15;
        engine.gamestate.dadivobombs = 12;
        // A mark well below 50000, so each half of the points passes it or its successor and gives
        // one life.
        engine.gamestate.nextextra = 20000;
        engine.gamestate.score = 0;
        engine.SpawnDadivo(20, 20);
        objtype &dadivo = *engine.newobj;
        for (int bomb = 1; bomb <= 12; ++bomb) {
            // Checked before each hit, so eleven bombs must leave him what he was. Unlike a
            // flower, which is gone at once, each bomb turns into an explosion.
            EXPECT_EQ(dadivo.obclass, dadivoobj);
            objtype &power = *engine.ThrowPower(5000, 1000, dir_East);
            engine.PowerContact(power, dadivo);
            EXPECT_EQ(power.state, s_bombexplode);
        }
        EXPECT_EQ(engine.gamestate.score, 100000);
        EXPECT_EQ(engine.gamestate.lives, 2) << "one with each half of the points";
        EXPECT_EQ(dadivo.state, s_dadivodie);

        // 30 explosions, one every 4 tics, each with three random numbers; then nothing for 250 tics.
        const int first = engine.us_randomIndex;
        // 30 frames of 4 tics are 120 tics, and 30 * 3 random numbers move the index by 90.
        for (int i = 0; i < 30; ++i) room.frame(dadivo, 4);
        EXPECT_EQ(dadivo.state, s_dadivodie3);
        EXPECT_EQ(engine.us_randomIndex - first, 90);
        // 49 frames of 5 tics are 245 tics, in which the game must not end yet. The next frame
        // completes the 250.
        for (int i = 0; i < 49; ++i) room.frame(dadivo, 5);
        EXPECT_EQ(engine.playstate, notdone);
        room.frame(dadivo, 5);
        EXPECT_EQ(engine.playstate, victorious);
    });
}

TEST(DrmScoreBox, ShowsWhatThePlayerHas) {
    const struct {
        int map, score, lives, flowers, bombs;
        // A dot stands for an empty cell. The box has six cells for the score, one for the lives
        // and two for the flowers or bombs. Too many lives or bombs show as 9 or 99, a score of
        // seven digits loses its last one, and -1 lives leave the cell empty.
        const char *texts[3], *icon;
    } cases[] = {{1, 1200, 3, 7, 4, {"..1200", "3", ".7"}, "flower"},
                 {15, 999999, 12, 7, 120, {"999999", "9", "99"}, "bomb"},
                 {1, 1234567, -1, 100, 0, {"123456", ".", "99"}, "flower"}};
    for (const auto &c : cases) {
        static constexpr int width = 8, height = 32;  // of the box: bytes, rows
        DrmRoom room;
        room.data->sprite_table[SCOREBOXSPR - int(STARTSPRITES)].width = width;
        room.play([&] {
            auto &engine = room.engine;
            engine.mapon = c.map;
            // Each tile of 8 x 8 is filled with its number, in all colour planes.
            auto tiles = std::make_shared<ShiftedSprite>();
            // A tile has 32 bytes, 8 rows in 4 planes. As each byte is the tile's number, a byte
            // found in the box tells which tile was drawn there.
            for (int tile = 0; tile < NUMTILE8; ++tile) tiles->data.insert(tiles->data.end(), 32, uint8_t(tile));
            // An empty box of five planes, each 8 * 32 = 256 bytes, together with its shifted
            // copies.
            const auto box =
                std::make_shared<ShiftedSprite>(*shift_sprite(Bytes(size_t(width * height * 5)), width, height, 4));
            engine.ca_graphChunks[STARTTILE8] = tiles, engine.ca_graphChunks[SCOREBOXSPR] = box;
            const auto cell = [&](int column, int row) {
                // Skips four planes and reads the last one of the unshifted image: column 2 of row
                // 4 is byte 8 * (128 + 4) + 2 = 1058.
                return box->data[size_t(width * (height * 4 + row) + column)];
            };
            // Tile 1 is the digit 0, so tile 8 reads as 7. Tile 0 is the blank and reads as a dot.
            const auto shown = [&](int column, int row, int cells) {
                std::string text;
                for (int i = 0; i < cells; ++i)
                    text += cell(column + i, row) ? char(cell(column + i, row) - 1 + '0') : '.';
                return text;
            };
            engine.gamestate.score = c.score, engine.gamestate.lives = int16_t(c.lives);
            engine.gamestate.flowerpowers = int16_t(c.flowers), engine.gamestate.dadivobombs = int16_t(c.bombs);
            engine.SpawnScore();
            engine.FixScoreBox();
            room.frame(*engine.scoreobj);
            EXPECT_EQ(shown(2, 4, 6), c.texts[0]);
            EXPECT_EQ(shown(2, 20, 1), c.texts[1]);
            EXPECT_EQ(shown(6, 20, 2), c.texts[2]);
            // The icon is two tiles wide and two high, with consecutive numbers. The corners at
            // the upper left and lower right tell them apart: 20 and 23 for the bomb, 28 and 31
            // for the flower.
            EXPECT_EQ(cell(4, 16), c.map == 15 ? 20 : 28);
            EXPECT_EQ(cell(5, 24), c.map == 15 ? 23 : 31);
            // Drawing has to reach every shifted copy, or the box would show old digits at some
            // pixel positions. Shifting the drawn image anew must therefore give the same bytes.
            EXPECT_EQ(box->data, shift_sprite(box->data, width, height, 4)->data) << "the shifted copies";
        });
    }
}

}  // namespace dreams
