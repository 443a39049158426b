/*
 * Each brush sets its pixels straight on a drawing, so later ones cover earlier ones. brush()
 * chooses by the first word and the number of words, turns the rest into numbers and inks, and
 * hands hills, balls and polygons to helpers. Shading goes through mixed(), which takes its dots
 * from the place on the drawing, so neighbouring shapes share one pattern. enlarged() stands
 * apart: it reads one drawing and returns a larger one.
 */
#include "tests/releases/brushes.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

constexpr int ANY = -2;  // colour

// A letter that is no hexadecimal digit gives colour 0, because strtol finds nothing to read.
int8_t digit(char letter) {
    return letter == '.' ? CLEAR : int8_t(std::strtol(std::string(1, letter).c_str(), nullptr, 16));
}

struct Ink {
    int8_t dots[4];
    explicit Ink(const std::string &word) {
        const size_t n = word.size();
        // Two digits AB become the rows AB and BA. One digit fills all four places, and of three
        // the last is ignored.
        for (size_t i = 0; i < 4; ++i) dots[i] = digit(n >= 4 ? word[i] : n >= 2 ? word[(i % 2 + i / 2) % 2] : word[0]);
    }
    int8_t at(int x, int y) const { return dots[(y & 1) * 2 + (x & 1)]; }
};

// The colour at `place` (0 to 1) of a row of colours; between two of them an even pattern of dots mixes both.
int8_t mixed(const std::string &colours, double place, int x, int y) {
    // Each of the 16 thresholds stands here once, so a colour gives way to the next in steps of
    // one dot in 16. With colours "015" and place 0.25, along is 0.5, and the 8 places with ORDER
    // 0 to 7 take colour 1, the others 0.
    static constexpr int ORDER[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
    const double along = std::clamp(place, 0.0, 1.0) * double(colours.size() - 1);
    const size_t first = std::min(size_t(along), colours.size() - 1);
    const bool next = along - double(first) > (ORDER[y & 3][x & 3] + 0.5) / 16;
    return digit(colours[std::min(first + next, colours.size() - 1)]);
}

double noise(int at, int seed) {  // -1 to 1
    // Unsigned numbers wrap without harm, and the same place and seed give the same value, so a
    // picture comes out alike in every build.
    uint32_t lot = uint32_t(at) * 374761393u + uint32_t(seed) * 668265263u;
    lot = (lot ^ lot >> 13) * 1274126177u;
    return double((lot ^ lot >> 16) & 1023) / 511.5 - 1;
}

// Bumps of several sizes, the largest 32 pixels long.
double roughness(int x, int seed) {
    double sum = 0, weight = 0.5;
    // The weights 1/2 to 1/32 add up to less than 1, so the sum stays between -1 and 1. Each size
    // has its own seed, and a bump ends on the value with which the next begins, which leaves no
    // jumps.
    for (int length = 32; length >= 2; length /= 2, weight /= 2) {
        const double part = double(x % length) / length;
        sum += weight * (noise(x / length, seed + length) * (1 - part) + noise(x / length + 1, seed + length) * part);
    }
    return sum;
}

using Points = std::vector<std::pair<double, double>>;

// Points must go from left to right. The curve is level at each of them: between (0, 100) and (40,
// 60), x = 10 gives part 0.25, weight 0.15625 and height 93.75.
double curve(const Points &points, double x) {
    size_t i = 0;
    while (i + 2 < points.size() && points[i + 1].first <= x) ++i;
    const auto &[x1, y1] = points[i];
    const auto &[x2, y2] = points[std::min(i + 1, points.size() - 1)];
    const double part = x2 > x1 ? std::clamp((x - x1) / (x2 - x1), 0.0, 1.0) : 0;
    return y1 + (y2 - y1) * part * part * (3 - 2 * part);
}

void hill(Drawing &on, int step, const std::string &colours, int rough, const Points &points) {
    // Step 8 with three colours gives a depth of 16 rows, below which the last colour goes on. The
    // minimum of 1 prevents a division by zero when there is one colour.
    const double depth = std::max(1.0, double(step) * double(colours.size() - 1));
    for (int x = std::max(0, int(points[0].first)); x <= std::min(on.w - 1, int(points.back().first)); ++x) {
        // The height of the first point is also the seed, so hills that begin at different heights
        // get different bumps.
        const int top = int(std::lround(curve(points, x) + rough * roughness(x, int(points[0].second))));
        for (int y = std::max(0, top); y < on.h; ++y) on.set(x, y, mixed(colours, (y - top) / depth, x, y));
    }
}

void ball(Drawing &on, int cx, int cy, int r, const std::string &colours, int only) {
    for (int y = -r; y <= r; ++y)
        for (int x = -r; x <= r; ++x) {
            // The extra r * 0.5 keeps single pixels from sticking out at the four ends: with r =
            // 10 the outermost column is 5 pixels high instead of 1.
            const double out = double(x * x + y * y) / (r * r + r * 0.5);
            if (out > 1 || (only != ANY && on.get(cx + x, cy + y) != only)) continue;
            // The root is how far the globe bulges towards the viewer. Light comes from the upper
            // left, and the middle gets 0.08 + 0.67, three quarters along the colours.
            const double light = (-0.55 * x - 0.5 * y) / r + 0.67 * std::sqrt(1 - out);
            on.set(cx + x, cy + y, mixed(colours, 0.08 + light, cx + x, cy + y));
        }
}

void poly(Drawing &on, const Ink &ink, const Points &points) {
    for (int y = 0; y < on.h; ++y) {
        std::vector<double> cuts;
        for (size_t i = 0; i < points.size(); ++i) {
            const auto &[x1, y1] = points[i];
            const auto &[x2, y2] = points[(i + 1) % points.size()];
            // Only edges that cross the middle of the row count. As one end must be above and the
            // other not, a shared corner counts once, a level edge never divides by zero, and the
            // cuts come in pairs.
            if ((y1 <= y + 0.5) != (y2 <= y + 0.5)) cuts.push_back(x1 + (x2 - x1) * (y + 0.5 - y1) / (y2 - y1));
        }
        std::sort(cuts.begin(), cuts.end());
        // A pixel belongs to the shape when its middle does: cuts at 2.0 and 5.0 fill 2, 3 and 4.
        // Shapes with a common edge therefore neither overlap nor leave a gap.
        for (size_t i = 0; i + 1 < cuts.size(); i += 2)
            for (int x = int(std::ceil(cuts[i] - 0.5)); x < int(std::ceil(cuts[i + 1] - 0.5)); ++x)
                on.set(x, y, ink.at(x, y));
    }
}

}  // namespace

bool brush(Drawing &on, const std::vector<std::string> &words) {
    const std::string &what = words[0];
    const auto number = [&](size_t i) { return std::atoi(words[i].c_str()); };
    const auto only = [&](size_t i) { return words.size() > i ? int(digit(words[i][0])) : ANY; };
    const auto points_from = [&](size_t i) {
        Points points;
        for (; i + 1 < words.size(); i += 2) points.push_back({number(i), number(i + 1)});
        return points;
    };
    if (what == "fade" && (words.size() == 6 || words.size() == 8)) {
        const int left = number(1), top = number(2), w = number(3), h = number(4);
        const int under = only(7);
        for (int y = 0; y < h; ++y)
            for (int x = 0; x < w; ++x)
                if (under == ANY || on.get(left + x, top + y) == under)
                    on.set(left + x, top + y, mixed(words[5], double(y) / std::max(1, h - 1), left + x, top + y));
    } else if (what == "hill" && words.size() >= 7) {
        // "rough N" moves the points two words further, so seven words may hold just one point,
        // which the check below refuses.
        const bool rough = words[3] == "rough";
        const Points points = points_from(rough ? 5 : 3);
        if (points.size() < 2) return false;
        hill(on, number(1), words[2], rough ? number(4) : 0, points);
    } else if (what == "ball" && (words.size() == 5 || words.size() == 7)) {
        ball(on, number(1), number(2), std::max(1, number(3)), words[4], only(6));
    } else if (what == "oval" && words.size() == 6) {
        const int cx = number(1), cy = number(2), rx = std::max(1, number(3)), ry = std::max(1, number(4));
        const Ink ink(words[5]);
        for (int y = -ry; y <= ry; ++y)
            for (int x = -rx; x <= rx; ++x)
                if (std::pow(x / (rx + 0.3), 2) + std::pow(y / (ry + 0.3), 2) <= 1)
                    on.set(cx + x, cy + y, ink.at(cx + x, cy + y));
    } else if (what == "poly" && words.size() >= 8) {
        poly(on, Ink(words[1]), points_from(2));
    } else {
        return false;
    }
    return true;
}

// A corner whose two neighbours agree takes their colour: the well-known doubling and trebling of pixel art.
Drawing enlarged(const Drawing &small, int times) {
    if (times == 4) return enlarged(enlarged(small, 2), 2);
    Drawing large(small.w * times, small.h * times);
    for (int y = 0; y < small.h; ++y)
        for (int x = 0; x < small.w; ++x) {
            const auto near = [&](int dx, int dy) { return small.get(x + dx, y + dy); };
            const int8_t own = near(0, 0), up = near(0, -1), down = near(0, 1), left = near(-1, 0), right = near(1, 0);
            // Equal neighbours on opposite sides mean a straight edge or a flat area, where
            // rounding would do damage.
            const bool plain = up == down || left == right;
            const auto put = [&](int dx, int dy, bool rounded, int8_t colour) {
                large.set(x * times + dx, y * times + dy, !plain && rounded ? colour : own);
            };
            const bool ul = left == up, ur = up == right, dl = left == down, dr = down == right;
            const int last = times - 1;
            // When trebling, the middle of a side changes only if a corner beside it is rounded
            // and the pixel diagonally across the other way differs from its own.
            if (times == 3) {
                put(1, 1, false, own);
                put(1, 0, (ul && own != near(1, -1)) || (ur && own != near(-1, -1)), up);
                put(0, 1, (ul && own != near(-1, 1)) || (dl && own != near(-1, -1)), left);
                put(2, 1, (ur && own != near(1, 1)) || (dr && own != near(1, -1)), right);
                put(1, 2, (dl && own != near(1, 1)) || (dr && own != near(-1, 1)), down);
            }
            put(0, 0, ul, left);
            put(last, 0, ur, right);
            put(0, last, dl, left);
            put(last, last, dr, right);
        }
    return large;
}
