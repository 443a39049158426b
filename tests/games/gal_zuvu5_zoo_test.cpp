// The zoo of Zuvu 5: see gal_zoo.h.
#include "tests/support/gal_zoo.h"

namespace vedezu {

// Sends six groups of creatures through the zoo, one after another. The machines ride on two
// tracks that are joined into one list before the groups are built, and the mines bring a hook
// that sets the current level to 12 on the engine handed to it.
TEST(GalZuvu5Zoo, EverybodyLivesForTwoMinutes) {
    using Group = ZooGroup<GalZuvu5>;
    auto tracks = Group::track(8, 9, 16, 13, {9, 9, 71}), purple = Group::track(26, 9, 34, 13, {27, 9, 81});
    tracks.insert(tracks.end(), purple.begin(), purple.end());
    const Group groups[] = {
        {"walkers", {4, 42, 124, 4, 42}, 7, {}, 9260687599406731017u},
        {"robots", {13, 74, 13}, 7, {70, 60}, 14139408069503548105u},
        {"hunters", {102, 99, 88, 102, 99}, 7, {}, 17396499348524123291u},
        {"fliers", {16, 77, 16}, 7, {105, 10, 19, 22, 105}, 6606925057900710978u},
        {"mines",
         {},
         12,
         {7, 7, 7, 7},
         5717424748211359301u,
         1,
         17,
         {{30, 12, 41}},
         [](GalZuvu5 &engine) { engine.ck_gameState.currentLevel = 12; }},
        {"machines", {54, 56, 32}, 7, {28, 85}, 14864811974659706480u, 1, 17, tracks},
    };
    for (const auto &group : groups) GalZoo<GalZuvu5>::visit(group);
}

}  // namespace vedezu
