// Who comes into a level of Zuvu 4, 5 and 6, by the marks in its info plane.
#include "tests/support/gal_creature_room.h"

namespace vedezu {

// Lays one mark into the level, lets the engine scan the info plane and looks at who came. The
// mark lies at tile 30, 12 each time and so replaces the one before, which lets many checks run
// one after another in the same room.
template <class Engine>
class MarkedRoom : public GalCreatureRoom<Engine> {
public:
    using GalCreatureRoom<Engine>::engine;

    // How many come besides Zuvu and the score box.
    int comes(int mark, int difficulty = Engine::D_Easy) {
        // The scan picks by difficulty, so this has to be set before it runs.
        engine.ck_gameState.difficulty = int16_t(difficulty);
        // Drops what earlier calls brought; otherwise the count would grow from call to call.
        engine.CK_SetupObjArray();
        this->info(30, 12, mark);
        engine.scanInfoLayer();
        return engine.ck_numObjects - 2;
    }
    // The place of a mark in its list tells from which difficulty on it works. A list may be
    // shorter than three, and a 0 in it means that there is no such mark: the bird of Zuvu 4 has
    // marks from Normal on and on Hard, but none for every difficulty.
    struct Newcomer {
        std::vector<int> marks;  // on every difficulty, from Normal on, on Hard
        // x and y are in the units of posX and posY, so a negative y puts the newcomer higher than
        // the top of the marked tile.
        int type, x, y, layer;   // its place, from the marked tile's corner
    };
    void check(const std::vector<Newcomer> &newcomers) {
        for (const Newcomer &newcomer : newcomers)
            for (int harder = 0; harder < int(newcomer.marks.size()); ++harder)
                for (int difficulty = engine.D_Easy; difficulty <= engine.D_Hard; ++difficulty) {
                    const int mark = newcomer.marks[size_t(harder)];
                    if (!mark) continue;
                    SCOPED_TRACE(mark);
                    // Easy counts as 1, so a mark at index 1 brings nobody on Easy, as 1 > 1
                    // fails, and one newcomer on Normal, as 2 > 1 holds. This is an ASSERT because
                    // without a newcomer ck_lastObject is somebody else, and comparing that one
                    // would mean nothing.
                    ASSERT_EQ(comes(mark, difficulty), difficulty > harder) << difficulty;
                    // Nobody was to come, so there is no newcomer to look at.
                    if (difficulty <= harder) continue;
                    const CK_object &obj = *engine.ck_lastObject;
                    EXPECT_EQ(obj.type, newcomer.type);
                    EXPECT_EQ(obj.posX, 30 * this->TILE + newcomer.x);
                    EXPECT_EQ(obj.posY, 12 * this->TILE + newcomer.y);
                    EXPECT_EQ(obj.zLayer, newcomer.layer);
                }
    }
    // Tried on Hard, where a mark that works from some difficulty upwards would bring somebody, so
    // a single scan per mark is enough.
    void nobody_comes(std::initializer_list<int> marks) {
        for (const int mark : marks) EXPECT_EQ(comes(mark, engine.D_Hard), 0) << mark;
    }
    // The two numbers lie on both sides of the limit: with 4 shots left something comes, with 5
    // nothing does. Afterwards numShots stays at 5.
    void shots_come_for_who_has_few(int mark) {
        for (const int shots : {4, 5}) {
            engine.ck_gameState.numShots = int16_t(shots);
            EXPECT_EQ(comes(mark), shots == 4);
        }
    }
};

TEST(GalMarks, BringWhoLivesInZuvu4) {
    using Game = GalZuvu4;
    MarkedRoom<Game> room;
    // Where two rows share a type, their places can tell them apart. The turret of mark 53 sits
    // 144 to the right and 48 up, that of 56 sits 48 to the left and 112 down, so swapped marks
    // would show in the position.
    const std::vector<MarkedRoom<Game>::Newcomer> newcomers = {
        {{4}, Game::CT4_CouncilMember, 0, -369, 0},
        {{5, 49, 50}, Game::CT4_Berkeloid, 0, -512, 2},
        {{6}, Game::CT4_Riraviz, 0, -256, 0},
        {{7, 51, 52}, Game::CT4_Wormmouth, 0, 143, 0},
        {{8, 45, 46}, Game::CT4_Skypest, 0, 0, 0},
        {{9}, Game::CT4_Cloud, 0, 0, 2},
        {{10}, Game::CT4_Foot, 0, -768, 0},
        {{11}, Game::CT4_Inchworm, 0, 0, 2},
        {{12}, Game::CT4_Bounder, 0, -128, 0},
        {{13}, Game::CT4_Egg, 0, -113, 2},
        {{14, 47, 48}, Game::CT4_Lick, 0, 0, 2},
        {{15, 87, 88}, Game::CT4_Gulpfish, 0, -768, 2},
        {{16}, Game::CT4_Schoolfish, 0, 0, 0},
        {{17, 23, 24}, Game::CT4_Sprite, 0, 0, 0},
        {{18}, Game::CT4_Smirky, 0, -384, 3},
        {{19}, Game::CT4_Mimrock, 0, -208, 3},
        {{20, 73, 74}, Game::CT4_Arachnut, 0, -369, 0},
        {{21}, Game::CT4_Mushroom, 0, -241, 0},
        {{22, 43, 44}, Game::CT4_Slug, 0, -113, 2},
        {{28}, Game::CT4_Platform, 0, 0, 0},
        {{35}, Game::CT4_Wetsuit, 0, -256, 0},
        {{53, 79, 83}, Game::CT4_Turret, 144, -48, 0},
        {{56, 82, 86}, Game::CT4_Turret, -48, 112, 0},
        {{57}, Game::CT4_Item, 0, 0, 2},
        {{68}, Game::CT4_Item, 0, 0, 2},
        {{72}, Game::CT4_Mine, 0, 0, 0},
        {{0, 77, 78}, Game::CT4_Bird, 0, -241, 2},
    };
    room.play([&] {
        room.check(newcomers);
        room.shots_come_for_who_has_few(34);
        // The number that comes() returns doesn't matter here; the call is made to have the
        // newcomer as ck_lastObject. A platform and a mine must stay active wherever the screen
        // is, unlike the slug below.
        for (const int always_there : {28, 72}) {
            room.comes(always_there);
            EXPECT_EQ(room.engine.ck_lastObject->active, Game::OBJ_ALWAYS_ACTIVE) << always_there;
        }
        room.comes(22);
        EXPECT_EQ(room.engine.ck_lastObject->active, Game::OBJ_INACTIVE) << "it sleeps until the screen comes near";
    });
}

TEST(GalMarks, BringWhoLivesInZuvu5) {
    using Game = GalZuvu5;
    MarkedRoom<Game> room;
    auto &engine = room.engine;
    // Several groups of marks may bring one kind: 10, 19 and 22 each give a slice star at the
    // tile's corner. Platforms differ in place, as those of 81 and 87 stand 64 to the right and 64
    // down, and that of 28 at the corner.
    const std::vector<MarkedRoom<Game>::Newcomer> newcomers = {
        {{4, 5, 6}, Game::CT5_Sparky, 0, -256, 0},
        {{7, 8, 9}, Game::CT5_Mine, 0, -497, 0},
        {{10, 11, 12}, Game::CT5_SliceStar, 0, 0, 2},
        {{13, 14, 15}, Game::CT5_Robo, 0, -1024, 0},
        {{16, 17, 18}, Game::CT5_Spirogrip, 0, -256, 0},
        {{19, 20, 21}, Game::CT5_SliceStar, 0, 0, 2},
        {{22, 23, 24}, Game::CT5_SliceStar, 0, 0, 2},
        {{28}, Game::CT5_Platform, 0, 0, 0},
        {{42, 43, 44}, Game::CT5_Ampton, 0, -128, 0},
        {{45, 49, 53}, Game::CT5_Turret, 0, 0, 0},
        {{48, 52, 56}, Game::CT5_Turret, 0, 0, 0},
        {{68}, Game::CT5_Item, 0, 0, 2},
        {{70}, Game::CT5_Item, 0, 0, 2},
        {{74, 75, 76}, Game::CT5_Sparky, 0, 0, 0},
        {{77, 78, 79}, Game::CT5_Spindred, 0, -128, 0},
        {{81}, Game::CT5_Platform, 64, 64, 0},
        {{87}, Game::CT5_Platform, 64, 64, 0},
        {{88, 89, 90}, Game::CT5_Master, 0, -384, 0},
        {{99, 100, 101}, Game::CT5_Vizaduri, 0, -256, 0},
        {{102, 103, 104}, Game::CT5_Shocksund, 0, -128, 0},
        {{105, 106, 107}, Game::CT5_Sphereful, 0, -256, 1},
        {{124}, Game::CT5_Durura, 0, -128, 0},
    };
    room.play([&] {
        room.check(newcomers);
        // These numbers are left out of the table because the list of objects must stay as it was
        // when they are scanned.
        room.nobody_comes({26, 31, 91, 98, 125, 126});

        // Two more marks of 41 besides the one that comes() lays. No object appears for them in
        // this level, but they are counted, which makes three fuses.
        room.info(10, 12, 41), room.info(20, 12, 41);
        EXPECT_EQ(room.comes(41), 0) << "fuses are tiles";
        EXPECT_EQ(engine.ck_gameState.ck5_fusesRemaining(), 3);
        // The extra marks are wiped so that only the one at 30, 12 is left. In level 12 the same
        // number brings an object, and two marks too many would spoil the count of one.
        room.info(10, 12, 0), room.info(20, 12, 0);
        engine.ck_gameState.currentLevel = 12;
        EXPECT_EQ(room.comes(41), 1);
        EXPECT_EQ(engine.ck_lastObject->type, Game::CT5_QED);
        EXPECT_EQ(engine.ck_gameState.ck5_fusesRemaining(), 4);
    });
}

TEST(GalMarks, BringWhoLivesInZuvu6) {
    using Game = GalZuvu6;
    MarkedRoom<Game> room;
    auto &engine = room.engine;
    // Four single marks, 28, 32, 39 and 40, bring a platform with the same place and layer. The
    // rocket is the only one here on layer 3.
    const std::vector<MarkedRoom<Game>::Newcomer> newcomers = {
        {{4, 5, 6}, Game::CT6_Drog, 0, -512, 0},
        {{7}, Game::CT6_Droglet, 0, -128, 0},
        {{14}, Game::CT6_Droglet, 0, -128, 0},
        {{15}, Game::CT6_MapCliff, 0, 0, 2},
        {{18, 19, 20}, Game::CT6_Fleex, 0, -640, 0},
        {{24}, Game::CT6_Vadez, 0, -128, 0},
        {{28}, Game::CT6_Platform, 0, 0, 0},
        {{32}, Game::CT6_Platform, 0, 0, 0},
        {{39}, Game::CT6_Platform, 0, 0, 0},
        {{40}, Game::CT6_Platform, 0, 0, 0},
        {{41, 42, 43}, Game::CT6_Bobba, 0, -512, 0},
        {{45}, Game::CT6_SatelliteLoading, 0, 0, 2},
        {{47, 48, 49}, Game::CT6_Nospike, 0, -384, 0},
        {{50, 51, 52}, Game::CT6_Gik, 0, 0, 0},
        {{57}, Game::CT6_Item, 0, 0, 2},
        {{68}, Game::CT6_Item, 0, 0, 2},
        {{70, 71, 72}, Game::CT6_Orbatrix, 0, -384, 0},
        {{73, 74, 75}, Game::CT6_Bipship, 0, -384, 0},
        {{76, 77, 78}, Game::CT6_Flect, 0, -256, 0},
        {{79, 80, 81}, Game::CT6_Blorb, 0, -128, 0},
        {{82, 83, 84}, Game::CT6_Ceilick, 0, 0, 0},
        {{85, 86, 87}, Game::CT6_Drogguard, 0, -640, 0},
        {{88}, Game::CT6_Grabbiter, 0, 0, 2},
        {{89}, Game::CT6_Satellite, 0, 0, 2},
        {{99}, Game::CT6_Rope, 0, 0, 2},
        {{100}, Game::CT6_Sandwich, 0, 0, 2},
        {{101}, Game::CT6_Passcard, 0, 0, 2},
        {{102, 103, 104}, Game::CT6_Babobba, 0, -512, 0},
        {{105}, Game::CT6_Rocket, 0, 0, 3},
    };
    room.play([&] {
        room.check(newcomers);
        // Mark 106 belongs in this list only while ck6_inRocket is 0. The flag is set further
        // down, and then the mark does bring somebody, so this check has to come first.
        room.nobody_comes({17, 31, 46, 90, 98, 107, 106});
        // Mark 33 works on Easy, 34 on Easy and Normal, 35 on all three. That is the reverse of
        // the table, where more marks take part as the game gets harder. For 34 on Normal 2 <= 2
        // holds, and on Hard 3 <= 2 fails.
        for (int difficulty = engine.D_Easy; difficulty <= engine.D_Hard; ++difficulty)
            for (int always = 0; always < 3; ++always)  // standing platforms help those who need it
                EXPECT_EQ(room.comes(33 + always, difficulty), always == 2 || difficulty <= 1 + always);
        room.shots_come_for_who_has_few(69);
        // The flag picks between two marks: 105 brings the rocket while it is 0, and 106 takes
        // over once it is 1. A level that has both marks so gets one newcomer from them, not two.
        engine.ck_gameState.ck6_inRocket() = 1;
        EXPECT_EQ(room.comes(105), 0);
        EXPECT_EQ(room.comes(106), 1);
    });
}

}  // namespace vedezu
