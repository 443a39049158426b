// Rectangles and textures: the part of drawing that no back end changes.
#include "platform/canvas.h"

#include <algorithm>

// Rectangles that don't meet give a width or height of 0, never a negative one: 0 to 10 and 20 to
// 30 give left 20 and width 0.
Rect Rect::meet(const Rect &other) const {
    const float left = std::max(x, other.x), top = std::max(y, other.y);
    return {left, top, std::max(0.0f, std::min(right(), other.right()) - left),
            std::max(0.0f, std::min(bottom(), other.bottom()) - top)};
}

// At least one pixel each way. The format's value is also its number of bytes a pixel, and all
// rows up to `h` count as changed at first.
Texture::Texture(int width, int height, Format channels, bool smoothed)
    : w(std::max(width, 1)),
      h(std::max(height, 1)),
      format(channels),
      smooth(smoothed),
      pixels(size_t(w) * h * channels),
      dirty_to(h) {}

Texture::Texture(const Picture &picture, bool smoothed) : Texture(picture.w, picture.h, RGBA8, smoothed) {
    update(picture.rgba);
}

Texture::~Texture() = default;

void Texture::update(ByteView content) { update_rows(0, h, content); }

void Texture::update_rows(int first, int count, ByteView content) {
    // Rows outside the texture are dropped along with their content: `first` -2 and `count` 5
    // write rows 0 to 2 and skip two rows of the input.
    const int from = std::clamp(first, 0, h), to = std::clamp(first + count, from, h);
    const size_t row = size_t(w) * format, skipped = size_t(from - first) * row;
    // Must come before the copy: past this check `content.size() - skipped` can't wrap. Content
    // that is too short fills only what it reaches.
    if (from == to || skipped >= content.size()) return;
    if (pixels.empty()) pixels.resize(row * h);
    std::copy_n(content.begin() + skipped, std::min(content.size() - skipped, row * (to - from)),
                pixels.begin() + from * row);
    // An empty range is replaced, else the old one grows to span both: rows 2 to 4 and 8 to 9
    // become 2 to 9.
    const bool clean = dirty_from >= dirty_to;
    dirty_from = clean ? from : std::min(dirty_from, from);
    dirty_to = clean ? to : std::max(dirty_to, to);
}

Picture Canvas::read_back(const Texture &texture) {
    Picture picture(texture.w, texture.h);
    const uint8_t *from = texture.pixels.data();
    for (size_t at = 0; at + 4 <= picture.rgba.size() && !texture.pixels.empty(); at += 4, from += texture.format) {
        const bool whole = texture.format == Texture::RGBA8;
        // Two channels are grey and alpha, a single one is opaque grey. Without pixels the loop
        // doesn't run and the picture stays as it was made.
        const uint8_t alpha = whole ? from[3] : texture.format == Texture::RG8 ? from[1] : 255;
        const uint8_t color[4] = {from[0], whole ? from[1] : from[0], whole ? from[2] : from[0], alpha};
        std::copy_n(color, 4, &picture.rgba[at]);
    }
    return picture;
}
