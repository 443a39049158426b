// Bitmap fonts: glyphs in one texture, drawn at whole multiples so that every font pixel is a square of screen pixels.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/canvas.h"

// The next character of a UTF-8 text from `at` on, which moves behind it; U+FFFD where the bytes are none.
char32_t next_character(std::string_view text, size_t &at);
size_t count_characters(std::string_view text);

class BitmapFont {
public:
    struct Glyph {
        Rect source;   // in the texture
        float dx = 0;  // from the pen to the glyph's left edge
        float dy = 0;  // from the top of the line to the glyph's top edge
        float advance = 0;
    };

    // Sizes in font pixels; a character without a glyph is a hollow box and takes `advance`.
    BitmapFont(TexturePtr texture, float line, float advance) : texture(std::move(texture)), line(line), box(advance) {}
    BitmapFont() : BitmapFont(nullptr, 11, 6) {}

    // `size` is the whole multiple that the text is drawn at.
    float width(std::string_view text, int size) const;
    float height(int size) const { return line * float(size); }
    void draw(Canvas &canvas, Point top_left, std::string_view text, int size, Color color) const;
    std::string cut(std::string_view text, int size, float width) const;  // ends in "…" when it had to be cut
    std::string elide_middle(const std::string &text, int size, float width) const;     // likewise: for paths
    std::vector<std::string> wrap(std::string_view text, int size, float width) const;  // keeps line breaks
    // No more lines than that: the last one ends in "…" when there would be.
    std::vector<std::string> wrap(std::string_view text, int size, float width, size_t most) const;

    TexturePtr texture;
    float line;
    float box;  // the advance of a character without a glyph
    std::unordered_map<char32_t, Glyph> glyphs;

private:
    float advance(char32_t character) const;
};
using FontPtr = std::shared_ptr<const BitmapFont>;
