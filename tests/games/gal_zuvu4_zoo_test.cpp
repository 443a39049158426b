// The zoo of Zuvu 4: see gal_zoo.h.
#include "tests/support/gal_zoo.h"

namespace vedezu {

TEST(GalZuvu4Zoo, EverybodyLivesForTwoMinutes) {
    // Columns 16 to 28 without 22 make twelve inchworms, just as many as it takes for the foot.
    std::vector<ZooGroup<GalZuvu4>::Mark> inchworms;  // all of them near Zuvu, who gathers them
    for (int x = 16; x <= 28; ++x)
        if (x != 22) inchworms.push_back({x, 17, 11});
    // The groups live apart from each other. Only the inchworms come as marks with their own
    // columns and row; the others give their creatures as plain lists of numbers.
    const ZooGroup<GalZuvu4> groups[] = {
        {"walkers", {4, 22, 11, 20, 7, 22, 11, 7}, 7, {}, 18182091993203438010u},
        {"inchworms and the foot", {}, 7, {}, 9335348439498080933u, 1, 17, inchworms},
        {"hoppers and rogues", {21, 14, 12, 14, 19, 18, 12}, 7, {57, 68}, 5247603748132952131u},
        {"birds", {13, 77, 13}, 7, {8, 8, 8}, 6599931833345253142u},
        {"floaters", {5, 5}, 15, {9, 17, 9}, 3538375792408342819u},
        {"fish", {4}, 7, {16, 15, 16, 16}, 2354791313459199779u, 42, 12},
        {"machines", {54, 56, 32}, 7, {28, 70, 6, 35}, 8939788350968760745u},
    };
    for (const auto &group : groups) GalZoo<GalZuvu4>::visit(group);
}

}  // namespace vedezu
