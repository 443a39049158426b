// The zoo of Zuvu 5.
#include "tests/support/gal_zoo.h"

namespace vedezu {

using Marks = std::vector<ZooGroup<GalZuvu5>::Mark>;

// A track around these corners, and who runs on it.
static Marks track(int left, int top, int right, int bottom, int runner) {
    constexpr int UP = 91, RIGHT = 92, DOWN = 93, LEFT = 94;
    Marks marks;
    for (int x = left; x < right; ++x) marks.push_back({x, top, RIGHT}), marks.push_back({x + 1, bottom, LEFT});
    for (int y = top; y < bottom; ++y) marks.push_back({right, y, DOWN}), marks.push_back({left, y + 1, UP});
    marks.push_back({left + 1, top, runner});
    return marks;
}

TEST(GalZuvu5Zoo, EverybodyLivesForTwoMinutes) {
    Marks tracks = track(8, 9, 16, 13, 71), purple = track(26, 9, 34, 13, 81);
    tracks.insert(tracks.end(), purple.begin(), purple.end());
    const ZooGroup<GalZuvu5> groups[] = {
        {"walkers", {4, 42, 124, 4, 42}, 7, {}, 9260687599406731017u},
        {"robots", {13, 74, 13}, 7, {70, 60}, 14139408069503548105u},
        {"hunters", {102, 99, 88, 102, 99}, 7, {}, 17396499348524123291u},
        {"fliers", {16, 77, 16}, 7, {105, 10, 19, 22, 105}, 6606925057900710978u},
        {"mines",
         {},
         5,
         {7, 7},
         16687314021834718333u,
         1,
         17,
         {{30, 12, 41}},
         [](GalZuvu5 &engine) { engine.ck_gameState.currentLevel = 12; }},
        {"machines", {54, 56, 32}, 7, {28, 85}, 14864811974659706480u, 1, 17, tracks},
    };
    for (const auto &group : groups) GalZoo<GalZuvu5>::visit(group);
}

}  // namespace vedezu
