// Measuring, breaking and drawing texts with a bitmap font.
#include "platform/ui/font.h"

#include <algorithm>
#include <cmath>
#include <functional>

// Reads UTF-8 text one character at a time to measure, draw, shorten and break it with one set of
// glyph widths. Those are in font units, and `size` is the whole number of pixels that a unit
// takes. A character without a glyph is `box` units wide in measuring and drawing alike, and shows
// as a hollow frame.
constexpr std::string_view ELLIPSIS = "\u2026";

char32_t next_character(std::string_view text, size_t &at) {
    const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    const uint8_t first = byte(at);
    // The high bits of the first byte tell how many follow; -1 stands for a byte that can't begin
    // a character. With E2 80 A6, E2 >> 4 is 14, so two follow; the mask leaves 2, and six bits
    // from each of the others make 0x2026.
    const int more = first < 0x80 ? 0 : first >> 5 == 6 ? 1 : first >> 4 == 14 ? 2 : first >> 3 == 30 ? 3 : -1;
    char32_t character = more > 0 ? first & (0x3F >> more) : first;
    for (int i = 1; i <= more; ++i) {
        // Also true at the end of the text, where byte() gives 0. Only the first byte is passed
        // then, so the next call reads on right behind it and `at` still moves forward.
        if (byte(at + i) >> 6 != 2) {
            ++at;
            return 0xFFFD;
        }
        character = character << 6 | (byte(at + i) & 0x3F);
    }
    at += 1 + std::max(more, 0);
    return more < 0 ? 0xFFFD : character;
}

size_t count_characters(std::string_view text) {
    size_t count = 0;
    for (size_t at = 0; at < text.size(); ++count) next_character(text, at);
    return count;
}

float BitmapFont::advance(char32_t character) const {
    const auto glyph = glyphs.find(character);
    return glyph == glyphs.end() ? box : glyph->second.advance;
}

float BitmapFont::width(std::string_view text, int size) const {
    float widest = 0, sum = 0;
    for (size_t at = 0; at < text.size();) {
        const char32_t character = next_character(text, at);
        sum = character == '\n' ? 0 : sum + advance(character);
        widest = std::max(widest, sum);
    }
    return widest * float(size);
}

void BitmapFont::draw(Canvas &canvas, Point top_left, std::string_view text, int size, Color color) const {
    const float unit = float(size);
    float x = std::floor(top_left.x);
    const float y = std::floor(top_left.y);
    for (size_t at = 0; at < text.size();) {
        const char32_t character = next_character(text, at);
        const auto found = glyphs.find(character);
        if (found == glyphs.end()) {
            const Rect hollow = {x, y + unit, (box - 1) * unit, (line - 4) * unit};
            canvas.outline_rect(hollow, color, unit);
            x += box * unit;
            continue;
        }
        const Glyph &glyph = found->second;
        if (character != ' ')
            canvas.picture(*texture,
                           {x + glyph.dx * unit, y + glyph.dy * unit, glyph.source.w * unit, glyph.source.h * unit},
                           glyph.source, color);
        x += glyph.advance * unit;
    }
}

std::string BitmapFont::cut(std::string_view text, int size, float room) const {
    if (width(text, size) <= room) return std::string(text);
    // With characters and ellipsis 6 pixels wide and a room of 30, 24 are left and four characters
    // stay. In a room narrower than the ellipsis `end` stays 0 and the ellipsis stands alone.
    const float left = room - width(ELLIPSIS, size);
    float sum = 0;
    size_t end = 0;
    for (size_t at = 0; at < text.size();) {
        sum += advance(next_character(text, at)) * float(size);
        if (sum > left) break;
        end = at;
    }
    while (end > 0 && text[end - 1] == ' ') --end;
    return std::string(text.substr(0, end)) + std::string(ELLIPSIS);
}

std::string BitmapFont::elide_middle(const std::string &text, int size, float room) const {
    if (width(text, size) <= room) return text;
    std::vector<size_t> starts;  // of the characters
    for (size_t at = 0; at < text.size(); next_character(text, at)) starts.push_back(at);
    // One entry more, for the end of the text, so that shortened(0) finds an empty tail there.
    starts.push_back(text.size());
    const size_t count = starts.size() - 1;
    // A third of the kept characters stands in front and the rest behind: of 7, 2 and 5.
    const auto shortened = [&](size_t kept) {
        return text.substr(0, starts[kept / 3]) + std::string(ELLIPSIS) +
               text.substr(starts[count - (kept - kept / 3)]);
    };
    // The search halves the range between them. `too_many` starts as a count that can't fit, since
    // the whole text is too wide already; 0 is taken to fit without being measured.
    size_t fits = 0, too_many = count;
    while (fits + 1 < too_many) {
        const size_t middle = (fits + too_many) / 2;
        (width(shortened(middle), size) <= room ? fits : too_many) = middle;
    }
    return shortened(fits);
}

// One paragraph, broken at blanks; a word that is wider than the line is broken inside. Three blanks part what belongs
// together ("Move: arrows   Play: Enter"): a line ends there unless that leaves more than half of it empty.
static void wrap_paragraph(std::string_view text, float limit, const std::function<float(char32_t)> &advance,
                           std::vector<std::string> &lines) {
    size_t start = 0, blank = std::string_view::npos;
    float sum = 0;
    const auto line_end = [&](size_t here) {
        // A line from 0 that overflows at 30 ends at three blanks found at 15 or later. If they
        // stand at 10, the last single blank counts, and without one the word is broken at 30.
        const size_t part = text.substr(0, here).rfind("   ");
        if (part != std::string_view::npos && part >= start + (here - start) / 2) return part;
        return blank != std::string_view::npos ? blank : here;
    };
    for (size_t at = 0; at < text.size();) {
        const size_t here = at;
        const char32_t character = next_character(text, at);
        if (character == ' ' && here > start) blank = here;
        sum += advance(character);
        // Blanks may hang over the limit, and the first character of a line stays even when it is
        // too wide: each line takes at least one, so the loop ends.
        if (sum <= limit || here == start || character == ' ') continue;
        const size_t end = line_end(here);
        size_t trimmed = end;
        while (trimmed > start && text[trimmed - 1] == ' ') --trimmed;
        lines.emplace_back(text.substr(start, trimmed - start));
        start = end;
        while (start < text.size() && text[start] == ' ') ++start;
        // The break may lie before `here`; what stands between is measured again for the new line.
        at = start;
        blank = std::string_view::npos;
        sum = 0;
    }
    lines.emplace_back(text.substr(start));
}

std::vector<std::string> BitmapFont::wrap(std::string_view text, int size, float room) const {
    std::vector<std::string> lines;
    const float limit = room / float(size);
    const auto advance_of = [this](char32_t character) { return advance(character); };
    // With `<=` an empty text gives one empty line, and a newline at the very end gives one more.
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find('\n', start), text.size());
        wrap_paragraph(text.substr(start, end - start), limit, advance_of, lines);
        start = end + 1;
    }
    return lines;
}

std::vector<std::string> BitmapFont::wrap(std::string_view text, int size, float width, size_t most) const {
    std::vector<std::string> lines = wrap(text, size, width);
    if (lines.size() <= most) return lines;
    // The line alone fits, so cut() would leave it whole; joined with the next one there is
    // something to shorten. `most` has to be at least 1.
    lines[most - 1] = cut(lines[most - 1] + " " + lines[most], size, width);
    lines.resize(most);
    return lines;
}
