/*
 * Checks how a line of text is typed with four directions alone. Each case hands a text with its
 * cursor, a direction code and a predicate to Pad::press and compares the whole line that comes
 * back. The line goes in and comes out on every press, so the cases don't depend on their order.
 */
#include "base/pad_text_entry.h"

#include <gtest/gtest.h>

using Pad = PadTextEntry;
using Line = PadTextEntry::Line;

// GoogleTest uses this when a comparison fails, so that the message shows the text and the cursor.
static void PrintTo(const Line &line, std::ostream *out) { *out << '"' << line.text << "\" at " << line.cursor; }

TEST(PadTextEntry, TypesWithFourDirections) {
    // Three letters leave room for a fourth, four leave none.
    const auto up_to_four = [](const std::string &text) { return text.size() < 4; };
    const struct {
        const char *what;
        Line before;
        int code;
        Line after;
    } cases[] = {
        {"up begins with A", {"", 0}, Pad::UP, {"A", 0}},
        {"down begins with Z", {"", 0}, Pad::DOWN, {"Z", 0}},
        {"digits follow the letters", {"Z", 0}, Pad::UP, {"0", 0}},
        {"a blank follows the digits", {"9", 0}, Pad::UP, {" ", 0}},
        {"the list wraps forward", {"?", 0}, Pad::UP, {"A", 0}},
        {"the list wraps back", {"A", 0}, Pad::DOWN, {"?", 0}},
        {"small letters count as capitals", {"a", 0}, Pad::UP, {"B", 0}},
        {"an unknown letter begins anew", {"#", 0}, Pad::DOWN, {"Z", 0}},
        {"right reaches the place for a new letter", {"AB", 1}, Pad::RIGHT, {"AB", 2}},
        {"right goes no further", {"AB", 2}, Pad::RIGHT, {"AB", 2}},
        {"a new letter is added at the end", {"AB", 2}, Pad::UP, {"ABA", 2}},
        {"left deletes under the cursor", {"AB", 0}, Pad::LEFT, {"B", 0}},
        {"left deletes the last letter from the end", {"AB", 2}, Pad::LEFT, {"A", 1}},
        {"left on nothing", {"", 0}, Pad::LEFT, {"", 0}},
        {"a full line takes no more", {"ABCD", 4}, Pad::UP, {"ABCD", 4}},
        {"a full line still changes its letters", {"ABCD", 3}, Pad::UP, {"ABCE", 3}},
        {"other codes do nothing", {"AB", 1}, 28, {"AB", 1}},
        {"a cursor beyond the text stands at its end", {"A", 9}, Pad::LEFT, {"", 0}},
    };
    for (const auto &c : cases) EXPECT_EQ(Pad::press(c.before, c.code, up_to_four), c.after) << c.what;
    // Changing a letter asks the predicate as well: as it refuses everything here, A does not
    // become B.
    EXPECT_EQ(Pad::press({"AB", 0}, Pad::UP, [](const std::string &) { return false; }), (Line{"AB", 0}));
}
