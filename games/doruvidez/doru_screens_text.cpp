// The text viewer: the release's long texts, joined to paragraphs, broken anew for its window, and scrolled.
#include <algorithm>

#include "games/doruvidez/doru_screens.h"

namespace doru {

namespace {
// Turns a DOS text into lines for a window and lets the player scroll them. PrepareText joins the
// lines to paragraphs, GetLineOffsets stores where each new line starts and how long it is in
// line_offsets, and DrawTextLines draws from that table. DrawTextScreen has to run before any
// scrolling, because it fills the table and the window's fields; ShowText calls it first, then
// moves the shown rows in screen memory and draws just the line that comes in.
constexpr int END_OF_TEXT = 26, LINE_END = 13, FORCED_LINE_END = 31, GREY_MARK = '~';
// Columns 5 to 42 lie inside the frame, which gives the 38.
constexpr int LEFT = 4, RIGHT = 43, WIDTH = 38;  // the frame's columns, and the text's width
constexpr DoruScreens::TextLine END_MARK{65535, 65535};
}  // namespace

// DOS text breaks every line. A single break becomes a blank; two in a row end a paragraph and stay.
Bytes DoruScreens::PrepareText(const Bytes &text) {
    if (text.empty()) Quit("Missing a text file!");
    Bytes out = text;
    // Past the end this gives END_OF_TEXT, so looking two bytes ahead needs no check of its own.
    const auto at = [&](size_t i) { return i < out.size() ? int(out[i]) : END_OF_TEXT; };
    for (size_t i = 0; at(i) != END_OF_TEXT; ++i) {
        // A 31 followed by 13 10 ends up as 13 and a blank: two bytes, as many as GetLineOffsets
        // steps over at a line end.
        if (out[i] == FORCED_LINE_END) {
            out[i] = LINE_END;
        } else if (out[i] == LINE_END && at(i + 2) == LINE_END) {
            while (at(i + 2) == LINE_END) i += 2;
            // With 13 10 13 10 from index 0 the loop goes to 2 and this to 3, so the whole run
            // stays and the search goes on at 4.
            ++i;  // the last line feed
        } else if (out[i] == LINE_END) {
            out[i] = ' ';
            // Closes the gap of the line feed. The size of out stays the same; a 26 that ends the
            // text moves down too, and reading stops at its first copy.
            if (i + 2 < out.size()) std::copy(out.begin() + i + 2, out.end(), out.begin() + i + 1);
        }
    }
    return out;
}

// Fills line_offsets; the number of lines before the last one.
int DoruScreens::GetLineOffsets(const Bytes &text, int width, int maxlines) {
    const auto at = [&](size_t i) { return i < text.size() ? int(text[i]) : END_OF_TEXT; };
    size_t start = 0;
    int lines = 0;
    while (lines < maxlines) {
        TextLine &line = line_offsets[lines];
        line.start = uint16_t(start);
        int length = 0;
        while (length < width && at(start + length) != END_OF_TEXT && at(start + length) != LINE_END) ++length;
        // The last line: the mark goes behind it, and the result is its index, so three lines give
        // 2.
        if (length < width && at(start + length) == END_OF_TEXT) {
            line.length = uint16_t(length);
            line_offsets[lines + 1] = END_MARK;
            return lines;
        }
        if (length < width) {
            // The line end counts in the length, and DrawTextLines takes it off again. "Ab" 13 10
            // is stored with length 3, and the next line starts 4 bytes on.
            line.length = uint16_t(length + 1);
            start += length + 2;
        } else {
            while (length >= 0 && at(start + length) != ' ') --length;
            // The search began at the byte just after a full line, so a word that exactly fills
            // the width stays whole. With the last blank at 35 the line has 35 characters and the
            // next starts at 36, past the blank; with no blank it is cut at 38 and nothing is
            // skipped.
            line.length = uint16_t(length < 0 ? width : length);
            start += length < 0 ? width : length + 1;
        }
        ++lines;
    }
    // The text was too long for the table: its last entry gives way to the mark.
    line_offsets[maxlines - 1] = END_MARK;
    return lines;
}

void DoruScreens::DrawTextLines(int x, int y, const Bytes &text, int first, int numlines) {
    for (int row = y; row < y + numlines; ++row, ++first) {
        const TextLine line = line_offsets[std::clamp(first, 0, MAXTEXTLINES)];
        if (line.start == END_MARK.start && line.length == END_MARK.length) return;
        size_t from = line.start, to = std::min<size_t>(from + line.length, text.size());
        if (to > from && text[to - 1] == LINE_END) --to;
        // A leading '~' isn't drawn but turns its line grey, by the glyphs 128 higher: 'A', 65,
        // becomes 193.
        const int grey = to > from && text[from] == GREY_MARK ? 128 : 0;
        if (grey) ++from;
        int column = x;
        for (; from < to; ++from) DrawChar(column++, row * 8, (text[from] + grey) & 255);
        // Blanks up to the frame wipe what a longer line left there.
        if (column < RIGHT) CharBar(column, row, RIGHT - 1, row, BLANKCHAR + grey);
    }
}

void DoruScreens::DrawTextWindow() {
    DrawWindow(LEFT, textWindowMinY, RIGHT, textWindowMaxY);
    const int hint = textWindowMaxY + 1;
    DrawChar(LEFT, hint * 8, 4);
    DrawTextEx(true, LEFT + 1, hint, "       ESC to Exit / \x0f \x13 to Read      ");
    DrawChar(RIGHT, hint * 8, 4);
    DrawChar(LEFT, (hint + 1) * 8, 1);
    CharBar(LEFT + 1, hint + 1, RIGHT - 1, hint + 1, 2);
    DrawChar(RIGHT, (hint + 1) * 8, 3);
    DrawTextLines(textWindowX, textWindowMinY + 1, *textdataPtr, 0, textVisibleLines);
}

void DoruScreens::DrawTextScreen(const Bytes &text, int minY, int maxY) {
    textVisibleLines = maxY - minY - 1;
    text_lines = GetLineOffsets(text, WIDTH, MAXTEXTLINES);
    textdataPtr = &text;
    textWindowMinY = minY;
    textWindowMaxY = maxY;
    // The hook takes no arguments and reads the fields set above, so they must be set first. Only
    // the address of the text is kept.
    _draw_both(Fn::DrawTextWindow);
}

void DoruScreens::ShowText(const Bytes &text, int minY, int maxY) {
    ClearKeys();
    DrawTextScreen(text, minY, maxY);
    const MenuKeys menu(*this);
    const int visible = textVisibleLines;
    int top = 0;
    const auto draw_line = [&](int line, int row) { DrawTextLines(textWindowX, row, text, line, 1); };
    const auto turn_page = [&](int to, int key) {
        top = to;
        DrawTextLines(textWindowX, minY + 1, text, top, visible);
        while (keydown[key]) poll();
    };
    WaitVBL(8);
    while (true) {
        const ControlRecord c = _menu_controls();
        if (keydown[KEY_UP] || c.dir == north) {
            if (top > 0) {
                ScrollTextWindow(minY + 1, maxY - 1, 1);
                draw_line(--top, minY + 1);
                WaitVBL(2);
            }
        } else if (keydown[KEY_DOWN] || c.dir == south) {
            if (top <= text_lines - visible && top <= MAXTEXTLINES - visible) {
                ScrollTextWindow(minY + 1, maxY - 1, 0);
                draw_line(++top + visible - 1, maxY - 1);
                WaitVBL(2);
            }
        }
        // A page moves one line less than the window shows, so one line stays in view for the
        // reader.
        if (new_key(KEY_PGUP)) turn_page(std::max(0, top - visible + 1), KEY_PGUP);
        if (new_key(KEY_PGDN))
            turn_page(top + 2 * visible < text_lines ? top + visible - 1 : std::max(0, text_lines - visible + 1),
                      KEY_PGDN);
        if (new_key(KEY_ESC) || c.button1 || c.button2) break;
        poll();
    }
    _wait_buttons_up();
    ClearKeys();
}

// Moves the rows between by one character row: up (0) or down (1), whole lines of the page that is shown.
void DoruScreens::ScrollTextWindow(int minY, int maxY, int dir) {
    const int rows = (maxY - minY) * 8;
    const auto line = [&](int row) { return seg_addr(pages.screenseg, (minY * 8 + row) * SCREENWIDTH); };
    EGAlatch();
    if (dir == 0) return vm->card.latch_copy(line(0), SCREENWIDTH, line(8), SCREENWIDTH, SCREENWIDTH, rows);
    // Copying down has to begin at the bottom: from the top, each line would overwrite one that is
    // still to be copied eight lines later.
    for (int row = rows - 1; row >= 0; --row)
        vm->card.latch_copy(line(row + 8), SCREENWIDTH, line(row), SCREENWIDTH, SCREENWIDTH, 1);
}

void DoruScreens::ShowStoryText() {
    FadeOut();
    _look_at(X_STORY, Y_STORY);
    RF_Refresh();
    FadeIn();
    ShowText(storytxtPtr, 0, 16);
    FadeOut();
}

void DoruScreens::ShowHelpText() {
    const int32_t x = originx, y = originy;
    originx = TILE_ALIGN(x);  // the frame sits on the grid of tiles
    originy = TILE_ALIGN(y);
    ShowText(helptextPtr, 1, 20);
    originx = x;
    originy = y;
}

}  // namespace doru
