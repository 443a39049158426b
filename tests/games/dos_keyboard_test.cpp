// The keyboard of the later games, and lines that are typed on it.
#include "games/engine/dos_keyboard.h"

#include <gtest/gtest.h>

#include "games/engine/typed_line.h"
#include "sim/scancodes.h"

TEST(DosKeyboard, TypesAsAPcDoes) {
    // A byte below 128 is a key going down, and the same code plus 128 is its release, so 30 and
    // 158 are one stroke of A. In the second row 170 releases Shift (42), and the next 30 types a
    // small letter. In the third, Shift turns the letter back under Caps Lock, while 2 and 26 give
    // their shifted signs. 224 is a prefix and no key. The two 83s, with it and without, type one
    // \177 between them.
    const struct {
        std::vector<int> bytes;
        std::string typed;
        int held;  // afterwards, 0: none
    } cases[] = {
        {{30, 158}, "a", 0},
        {{42, 30, 170, 30, 2}, "Aa1", 30},
        {{58, 186, 30, 42, 30, 2, 26}, "Aa!{", 42},  // Caps Lock turns letters only
        {{224, 28, 224, 53, 224, 83, 83}, "\r/\177", 83},
        {{71, 76, 74, 98, 116}, "75-", 116},  // the shell's own codes type nothing
        {{40, 41, 43, 54, 40, 41, 43}, "'`\\\"~|", 54},
    };
    for (const auto &c : cases) {
        DosMachine vm;
        // Shift and Caps Lock are remembered from one interrupt to the next, so each case needs a
        // keyboard of its own.
        DosKeyboard keyboard;
        std::array<uint8_t, 128> keydown{};
        std::string typed;
        for (const int byte : c.bytes) {
            vm.port60 = uint8_t(byte);
            const DosKeyboard::Press press = keyboard.interrupt(vm, keydown);
            // Releases and the prefix 224 are no presses and report 0.
            EXPECT_EQ(press.scancode, byte < 128 ? byte : 0);
            if (press.character) typed += press.character;
        }
        EXPECT_EQ(typed, c.typed);
        EXPECT_TRUE(!c.held || keydown[size_t(c.held)]) << c.held;
    }
    DosMachine vm;
    std::array<uint8_t, 128> keydown{};
    // 225 sets the pause flag alone. It counts as no press in keydown, so the array stays all
    // zero.
    vm.port60 = 225;
    EXPECT_TRUE(DosKeyboard().interrupt(vm, keydown).pause);
    EXPECT_EQ(keydown, (std::array<uint8_t, 128>{}));
}

TEST(DosKeyboard, NamesItsKeys) {
    // "?" stands for a code without a name, and also for one outside the table, such as 200 or -1.
    // A name is not what the key types: 40 types an apostrophe but is called by its shifted sign,
    // and 41 types a backquote but has no name.
    const std::pair<int, std::string> names[] = {{1, "Esc"}, {13, "+"},   {28, "Enter"}, {40, "\""},  {41, "?"},
                                                 {50, "M"},  {68, "F10"}, {72, "Up"},    {83, "Del"}, {88, "F12"},
                                                 {100, "?"}, {200, "?"},  {-1, "?"}};
    for (const auto &[key, name] : names) EXPECT_EQ(DosKeyboard::key_name(key), name) << key;
}

// Lets a case list mix both kinds: a character literal takes the first constructor and leaves
// scancode 0, a scan code takes the second and may bring its character along.
struct Key : Scancodes {
    Key(char character) : character(character) {}
    Key(int scancode, char character = 0) : scancode(scancode), character(character) {}
    int scancode = 0;
    char character = 0;
};

TEST(TypedLine, DoesWhatKeysSay) {
    // Asked before a character is added: "abc" gives 30, which is below 35, so "d" still goes in.
    // "abcd" gives 40, so "e" is refused.
    const auto narrow = [](const std::string &text) { return text.size() * 10 < 35; };
    // Backspace at the start and Del or Right at the end do nothing. Digits that come with the
    // keypad's codes are refused, but its minus is taken, and a tab is not. Pad moves write
    // letters only under the pad rule. A start text of 130 characters is cut to 127, and then
    // nothing more fits.
    const struct {
        std::string start;
        TypedLine::Rules rules;
        std::vector<Key> keys;
        std::string text;
        TypedLine::State state;
    } cases[] = {
        {"", {}, {'a', 'c', Key::KEY_LEFT, 'b', Key::KEY_END, 'd'}, "abcd", TypedLine::TYPING},
        {"", {.characters = 2}, {'a', 'b', 'c', Key::KEY_ENTER}, "ab", TypedLine::ACCEPTED},
        {"", {.narrow = narrow}, {'a', 'b', 'c', 'd', 'e'}, "abcd", TypedLine::TYPING},
        {"abc", {}, {Key::KEY_HOME, Key::KEY_BACKSPACE, Key::KEY_DEL, Key::KEY_ENTER}, "bc", TypedLine::ACCEPTED},
        {"abc", {}, {Key::KEY_BACKSPACE, Key::KEY_DEL, Key::KEY_RIGHT, 'x'}, "abx", TypedLine::TYPING},
        {"a", {}, {{Key::KEY_UP, '8'}, {Key::KEY_PGDN, '3'}, {76, '5'}, {74, '-'}, '\t'}, "a-", TypedLine::TYPING},
        {"a", {.escape = false}, {{Key::KEY_ESC, '\33'}}, "a", TypedLine::TYPING},
        {"a", {}, {{Key::KEY_ESC, '\33'}}, "a", TypedLine::GIVEN_UP},
        {"", {}, {PadTextEntry::UP}, "", TypedLine::TYPING},
        {"", {.pad = true}, {PadTextEntry::UP, PadTextEntry::RIGHT, PadTextEntry::DOWN}, "AZ", TypedLine::TYPING},
        {std::string(130, 'a'), {}, {'b'}, std::string(127, 'a'), TypedLine::TYPING},
    };
    for (const auto &c : cases) {
        TypedLine line(c.start, c.rules);
        for (const Key &key : c.keys) line.type(key.scancode, key.character);
        EXPECT_EQ(line.text(), c.text);
        EXPECT_EQ(line.state(), c.state) << c.text;
    }
}

TEST(TypedLine, BlinksAndShowsItsCursorAfterAKey) {
    TypedLine line("ab", {});
    std::string seen;
    for (uint32_t now = 0; now < 80; ++now) {
        if (now == 50) line.type(Scancodes::KEY_LEFT, 0);
        const bool shows = line.cursor_shows(now);
        // Notes changes only, so "101" means shown, hidden once, shown again. The cursor shows up
        // to 35 and is hidden from 36 to 49. The key at 50 brings it back at once, and it stays
        // through 79.
        if (seen.empty() || (seen.back() == '1') != shows) seen += shows ? '1' : '0';
        if (now == 35 || now == 50) {
            EXPECT_TRUE(shows);
        } else if (now == 36 || now == 49) {
            EXPECT_FALSE(shows);
        }
    }
    EXPECT_EQ(seen, "101");
}
