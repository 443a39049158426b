// The zoo of Zuvu 6: see gal_zoo.h.
#include "tests/support/gal_zoo.h"

namespace vedezu {

// Lays out groups of Zuvu 6 creatures, finds and map marks, and hands them one after another to
// `GalZoo::visit`. The last group has no creatures in its list: it uses the world map with the
// marks collected in `map`, and brings a function that changes the game state.
TEST(GalZuvu6Zoo, EverybodyLivesForTwoMinutes) {
    using Group = ZooGroup<GalZuvu6>;
    // The satellite and its stations, a cliff, the grabbiter, and a rocket in Zuvu's way.
    std::vector<Group::Mark> map = Group::track(8, 5, 34, 9, {34, 9, 89});
    map.insert(map.end(), {{12, 10, 44}, {30, 10, 45}, {18, 17, 15}, {18, 14, 16}, {6, 17, 88}, {22, 14, 105}});
    // The end is left out, so the marks stand in columns 22 to 25 of row 13.
    for (int x = 22; x < 26; ++x) map.push_back({x, 13, 92});
    const Group groups[] = {
        {"drogs", {4, 7, 8, 85, 9, 10, 11, 4, 14}, 7, {}, 16268466507827479767u},
        {"walkers", {18, 76, 47, 76, 47, 21}, 7, {}, 11196455289489543565u},
        {"hoppers", {50, 41, 102, 50, 41, 102}, 7, {}, 13980432565999340828u},
        {"floaters",
         {73, 70, 73, 70},
         7,
         {79, 79},
         15407876314979501450u,
         1,
         17,
         {{12, 15, 82}, {24, 15, 82}, {32, 15, 82}}},
        {"machines and finds",
         {57, 99, 100, 101, 68},
         7,
         {28, 54, 32, 35, 40},
         13726300256490666527u,
         1,
         17,
         Group::track(6, 10, 12, 13, {12, 13, 39})},
        {"the world map", {}, 7, {}, 13268139149555885029u, GalZoo<GalZuvu6>::WORLD_MAP, 17, map, [](GalZuvu6 &engine) {
             // Two of each, from one chained assignment.
             engine.ck_gameState.ck6_sandwich() = engine.ck_gameState.ck6_rope() = 2;
             engine.ck_gameState.ck6_passcard() = 1;
         }}};
    for (const Group &group : groups) GalZoo<GalZuvu6>::visit(group);
}

}  // namespace vedezu
