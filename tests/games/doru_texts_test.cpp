// Every text fits the window that is drawn for it.
#include "games/doruvidez/doru_texts.h"

#include <gtest/gtest.h>

#include "base/text.h"

namespace doru {

// The sizes of the windows are written down in this table, so it has to be changed along with a
// window or with the number of lines in a text.
TEST(DoruTexts, FitTheirWindows) {
    const struct {
        const char *key;
        // The width is a limit in characters, but the number of lines has to match exactly:
        // "z3.finale.end" needs two lines of at most 10 each.
        size_t width, lines;
    } windows[] = {
        {"about", 37, 13},        {"z1.finale.1", 36, 4},   {"z1.finale.2", 22, 3},   {"z1.finale.3", 22, 3},
        {"z1.finale.4", 22, 4},   {"z1.finale.5", 22, 2},   {"z1.finale.6", 24, 3},   {"z1.finale.7", 22, 1},
        {"z1.finale.8", 22, 1},   {"z1.finale.9", 24, 5},   {"z1.finale.10", 19, 1},  {"z1.order", 44, 18},
        {"z1.message.2", 21, 7},  {"z1.message.6", 21, 7},  {"z1.message.9", 21, 7},  {"z1.message.10", 21, 7},
        {"z1.message.11", 21, 4}, {"z1.message.12", 21, 7}, {"z1.message.15", 21, 6}, {"z2.elder.8", 22, 8},
        {"z2.elder.10", 22, 11},  {"z2.finale.1", 31, 6},   {"z2.finale.2", 31, 5},   {"z2.finale.3", 24, 3},
        {"z2.finale.4", 24, 7},   {"z2.finale.5", 24, 4},   {"z2.finale.6", 11, 1},   {"z2.finale.7", 19, 1},
        {"z2.order", 38, 16},     {"z3.boss.1", 5, 1},      {"z3.boss.2", 12, 1},     {"z3.boss.3", 18, 1},
        {"z3.boss.4", 38, 5},     {"z3.boss.5", 38, 5},     {"z3.boss.6", 31, 2},     {"z3.boss.7", 33, 4},
        {"z3.boss.8", 34, 1},     {"z3.boss.9", 37, 3},     {"z3.ship.1", 31, 4},     {"z3.ship.2", 30, 3},
        {"z3.ship.3", 32, 4},     {"z3.ship.4", 31, 4},     {"z3.finale.1", 38, 4},   {"z3.finale.2", 38, 3},
        {"z3.finale.3", 38, 3},   {"z3.finale.4", 12, 1},   {"z3.finale.end", 10, 2}, {"z3.order", 40, 17},
    };
    for (const auto &window : windows) {
        const std::string text(doru_text(window.key));
        std::vector<std::string> lines = split(text, '\n');
        // After a final line break split() leaves an empty part, so "a\nb\n" gives three parts and
        // counts as two lines. Only one part is dropped: a further blank line still counts.
        if (!lines.empty() && lines.back().empty()) lines.pop_back();  // some end with a line break
        EXPECT_EQ(lines.size(), window.lines) << window.key;
        // size() counts bytes, so a character stored in several bytes would take up more of the
        // width.
        for (const std::string &line : lines) EXPECT_LE(line.size(), window.width) << window.key << ": " << line;
    }
}

}  // namespace doru
