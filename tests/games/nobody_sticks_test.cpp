// Everybody in the made-up levels of Zuvu 4 to 6 and Dere Zavazo lives for ten minutes, awake all the time, while Zuvu
// stands where he began. Nobody may end up stuck: at a wall, in the air beside a slope, in a place too small for him.
#include "tests/support/drm_game.h"
#include "tests/support/gal_game.h"

namespace {

// A frame lasts 2 tics of the 70 in a second, which makes 35 frames a second, 21000 in ten minutes
// and 1400 in the 40 seconds that are watched.
constexpr int TICS = 2, SECOND = 70 / TICS, FRAMES = 600 * SECOND, WATCHED = 40 * SECOND;  // the last of them

// Whoever is stuck turns again and again on the spot. (Who only hunts Zuvu turns below him, but goes further, or seldom.)
class Onlooker {
public:
    // Called once a frame for each object. It widens the box the object has stayed in and counts
    // its turns, and tells() judges both at the end.
    void sees(const void *who, int kind, int x, int y, int dirX, int dirY) {
        // Only an address not seen before gets a new walk. Its box begins as a single point, and
        // its direction is the present one, so the first sight counts as no turn.
        Walk &walk = walks.try_emplace(who, Walk{kind, x, x, y, y, dirX, dirY}).first->second;
        if (walk.kind != kind) walk = {kind, x, x, y, y, dirX, dirY};  // somebody else in his place
        walk.left = std::min(walk.left, x), walk.right = std::max(walk.right, x);
        walk.top = std::min(walk.top, y), walk.bottom = std::max(walk.bottom, y);
        // Compared before the new direction is stored, or no turn would ever be seen. A change of
        // both directions in one frame counts once.
        walk.turns += dirX != walk.dirX || dirY != walk.dirY;
        walk.dirX = dirX, walk.dirY = dirY;
    }
    void tells(int level) const {
        // Half a tile is 128 units, and OFTEN comes to 5 * 1400 / 35 = 200 turns, five for each
        // second watched.
        constexpr int TILE = 256, ON_THE_SPOT = TILE / 2, OFTEN = 5 * WATCHED / SECOND;
        for (const auto &[who, walk] : walks) {
            // The longer side of the box decides, so whoever climbs far on one spot of floor isn't
            // stuck. A box 100 wide and 90 high with 201 turns fails, with 200 it passes.
            const bool stays = std::max(walk.right - walk.left, walk.bottom - walk.top) <= ON_THE_SPOT;
            EXPECT_FALSE(stays && walk.turns > OFTEN) << "level " << level << ": class " << walk.kind << " is stuck at "
                                                      << walk.left / TILE << " " << walk.top / TILE;
        }
    }

private:
    // The edges of the box, the direction last seen, and the turns, which begin at 0 whenever a
    // walk is filled without them.
    struct Walk {
        int kind, left, right, top, bottom, dirX, dirY, turns = 0;
    };
    // The address serves only as a key and is never followed.
    std::map<const void *, Walk> walks;
};

}  // namespace

namespace vedezu {

template <class Engine>
class GalLives : public testing::Test {};
using Episodes = testing::Types<GalZuvu4, GalZuvu5, GalZuvu6>;
// The test below runs once for each of the three engines.
TYPED_TEST_SUITE(GalLives, Episodes);

TYPED_TEST(GalLives, NobodySticksInTenMinutes) {
    GalGameOnPc<TypeParam> game;
    TypeParam &engine = game.engine;
    for (int second = 1; second < 600; ++second) game.vm.add_key(second, Scancodes::KEY_ENTER);  // some talk to him
    // Stays false if the play is left before the last level is done, which would otherwise look
    // like success.
    bool all_lived = false;
    game.play([&] {
        engine.ck_godMode = true;
        for (int level = 1; level < GalData::NUM_MAPS; ++level) {
            // Not every number has a map.
            if (!engine.data->has_map(level)) continue;
            engine.CK_NewGame();
            engine.ck_gameState.currentLevel = int16_t(level);
            engine.ck_gameState.difficulty = engine.D_Hard;
            engine.CK_LoadLevel(true, true);
            // The active area becomes the whole map, so that nobody is put to sleep for being far
            // from Zuvu. It comes after loading, when the size of the map is known.
            engine.ck_activeX0Tile = engine.ck_activeY0Tile = 0;
            engine.ck_activeX1Tile = engine.ca_mapWidth, engine.ck_activeY1Tile = engine.ca_mapHeight;
            // Only those asleep are woken. Any other state is left as the level set it.
            for (CK_object *obj = engine.ck_zuvuObj; obj; obj = obj->next)
                if (obj->active == engine.OBJ_INACTIVE) obj->active = engine.OBJ_ACTIVE;
            // A new one for each level, because objects of the next level may lie at the same
            // addresses.
            Onlooker onlooker;
            for (int frame = 0; frame < FRAMES; ++frame) {
                // The clock is set by hand, two tics further each frame, so ten minutes of play
                // needn't take ten minutes.
                engine.SD_SetSpriteSync(TICS);
                engine.SD_SetLastTimeCount(uint32_t(frame * TICS));
                engine._play_objects();
                // The first 19600 frames only let everybody get to where he ends up.
                if (frame < FRAMES - WATCHED) continue;
                // Beginning behind the score box leaves out the box itself and whatever stands
                // before it in the list.
                for (const CK_object *obj = engine.ck_scoreBoxObj->next; obj; obj = obj->next)
                    onlooker.sees(obj, obj->type, obj->posX, obj->posY, obj->xDirection, obj->yDirection);
            }
            onlooker.tells(level);
        }
        all_lived = true;
    });
    EXPECT_TRUE(all_lived);
}

}  // namespace vedezu

namespace dreams {

TEST(DrmLives, NobodySticksInTenMinutes) {
    DrmGameOnPc game(false);
    DreamsGame &engine = game.engine;
    game.play([&] {
        engine.godmode = true;
        for (int level = 1; level < GAMELEVELS; ++level) {
            if (!engine.data->has_map(level)) continue;
            engine.NewGame();
            engine.gamestate.mapon = int16_t(level);
            engine.gamestate.difficulty = gd_Hard;
            engine.SetupGameLevel(true);
            // As in the test above, the area in which objects stay awake is stretched over the
            // whole map.
            engine.inactivateleft = engine.inactivatetop = 0;
            engine.inactivateright = engine.mapwidth, engine.inactivatebottom = engine.mapheight;
            for (objtype *ob = engine.player; ob; ob = ob->next)
                if (ob->active == no) ob->active = yes;
            Onlooker onlooker;
            for (int frame = 0; frame < FRAMES; ++frame) {
                engine.tics = TICS;
                engine.lasttimecount = frame * TICS;
                // The order within a frame: everybody moves, then touches are dealt with, and only
                // then do the reactions run on the new positions.
                engine._run_objects();
                engine._touch_objects();
                for (objtype *ob = engine.player; ob; ob = ob->next) {
                    const auto react = engine.S(ob->state).reactptr;
                    // A state may have no reaction. The mark is cleared even then, so that it
                    // can't carry over into the next frame.
                    if (ob->needtoreact && react) (engine.*react)(*ob);
                    ob->needtoreact = false;
                }
                if (frame < FRAMES - WATCHED) continue;
                for (const objtype *ob = engine.scoreobj->next; ob; ob = ob->next)
                    onlooker.sees(ob, ob->obclass, ob->x, ob->y, ob->xdir, ob->ydir);
            }
            onlooker.tells(level);
        }
    });
}

}  // namespace dreams
