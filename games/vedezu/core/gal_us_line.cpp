// A typed line: names, and the numbers that debug keys ask for. Pads type as well.
#include "games/typed_line.h"
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

namespace {

// While it lives, pads and touch controls send letters instead of the game's controls.
class TextEntry {
public:
    TextEntry(GameEngine &engine, bool on) : entry(engine.shell_text_entry) { entry = on; }
    // Sets the flag to false whatever it was before, so two of these must not overlap.
    ~TextEntry() { entry = false; }
    TextEntry(const TextEntry &) = delete;
    TextEntry &operator=(const TextEntry &) = delete;

private:
    std::atomic<bool> &entry;
};

// What is on the screen now. It has to be remembered exactly, because drawing the same again is
// what removes it.
struct Shown {
    std::string text;
    bool with_cursor = false;
    int cursor = 0;
    bool operator==(const Shown &) const = default;
};

}  // namespace

bool GalUS::US_LineInput(int x, int y, std::string &text, bool escok, int maxchars, int maxwidth) {
    const auto narrow = [this, maxwidth](const std::string &line) {
        // A maxwidth of 0 sets no limit; otherwise the line must stay below it, not reach it.
        return !maxwidth || VH_MeasurePropString(line, us_printFont).w < maxwidth;
    };
    TypedLine line(text, {.escape = escok, .pad = options != nullptr, .characters = maxchars, .narrow = narrow});

    Shown shown;
    const auto draw = [&](const std::string &letters) {
        VHB_DrawPropString(letters, x, y, us_printFont, us_printColour);
    };
    const auto show = [&](const Shown &now) {  // what is drawn a second time vanishes
        if (now == shown) return;
        // The old cursor goes first, at the place it was drawn for, then the old text, then the
        // new.
        if (shown.with_cursor) USL_XORICursor(x, y, shown.text, shown.cursor);
        if (now.text != shown.text) draw(shown.text), draw(now.text);
        if (now.with_cursor) USL_XORICursor(x, y, now.text, now.cursor);
        shown = now;
        VH_UpdateScreen();
    };

    const TextEntry entry(*this, options != nullptr);
    // Drops a key pressed before the line opened, so that it isn't typed into it.
    in_lastKeyScanned = 0, in_lastASCII = 0;
    while (line.state() == TypedLine::TYPING) {
        IN_PumpEvents();
        line.type(std::exchange(in_lastKeyScanned, uint8_t(0)), std::exchange(in_lastASCII, char(0)));
        const bool with_cursor = line.cursor_shows(SD_GetTimeCount());
        // A hidden cursor counts as position 0, so moving it while it is hidden causes no redraw.
        show({line.text(), with_cursor, with_cursor ? line.cursor() : 0});
    }
    const bool accepted = line.state() == TypedLine::ACCEPTED;
    // Takes the cursor away in both cases; accepted text stays on the screen, while cancelled text
    // is erased and the caller's string is left alone.
    show({accepted ? line.text() : ""});
    if (accepted) text = line.text();
    IN_ClearKeysDown();
    return accepted;
}

}  // namespace vedezu
