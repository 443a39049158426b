/*
 * Packs pictures into pages 2,048 texels wide, in rows from the top, and makes a texture of each
 * page. `add` gets a place from `room` and writes texels into the page's bytes; `finish` hands
 * those to the texture and drops them, so `change` works on the texture and only after `finish`. A
 * texel holds either a colour number, with its cover and recolour code and an alpha of 255, or
 * real colours with an alpha of 128 or 0.
 */
#include "render/image_sheet.h"

#include <algorithm>

ImageSheet::Image ImageSheet::room(int w, int h) {
    if (w <= 0 || h <= 0 || w > SIDE || h > SIDE) return {};
    const auto fits = [&](Page &page) {
        // The test also moves the place on: at x = 2040 a picture 16 wide goes to x = 0, below the
        // highest picture of the row.
        if (page.x + w > SIDE) page.x = 0, page.y += page.row, page.row = 0;
        return page.y + h <= SIDE;
    };
    if (pages.empty() || !fits(pages.back())) pages.emplace_back();
    Page &page = pages.back();
    const Image image{int(pages.size()) - 1, {float(page.x), float(page.y), float(w), float(h)}, w, h};
    page.x += w;
    page.row = std::max(page.row, h);
    // A page grows only as far down as its rows reach. Growing may move the bytes, so a pointer
    // from `texel` holds only until the next `room`.
    page.texels.resize(std::max(page.texels.size(), size_t(page.y + page.row) * SIDE * 4));
    return image;
}

uint8_t *ImageSheet::texel(const Image &image, int x, int y) {
    return &pages[size_t(image.page)].texels[((size_t(image.part.y) + y) * SIDE + size_t(image.part.x) + x) * 4];
}

static void set_texel(uint8_t *to, uint8_t color, bool drawn) {
    to[0] = color;
    to[1] = drawn ? 255 : 0;
    to[2] = 0;
    to[3] = 255;
}

ImageSheet::Image ImageSheet::add(int w, int h, ByteView pixels, ByteView cover) {
    if (w <= 0 || h <= 0 || pixels.size() < size_t(w) * h) return {};
    const Image image = room(w, h);
    if (image.page < 0) return {};
    for (int i = 0; i < w * h; ++i)
        set_texel(texel(image, i % w, i / w), pixels[i], cover.size() <= size_t(i) || cover[i]);
    return image;
}

ImageSheet::Image ImageSheet::add(const ImageRecord &image, const ImageRecord &filtered) {
    const Picture &other = filtered.image;
    // Without a replacement, or without room for it, the original pixels are added below.
    if (Image made; !other.rgba.empty() && (made = room(other.w, other.h)).page >= 0) {
        for (int i = 0; i < other.w * other.h; ++i) {
            const uint8_t *from = &other.rgba[size_t(i) * 4];
            uint8_t *to = texel(made, i % other.w, i / other.w);
            std::copy_n(from, 3, to);
            to[3] = from[3] >= 128 ? 128 : 0;
        }
        // `part` keeps the replacement's own size, while `w` and `h` are the original's, so it
        // fills the same game pixels with finer detail.
        made.w = image.w, made.h = image.h;
        return made;
    }
    const Image made = add(image.w, image.h, image.pixels, image.cover);
    // Recolour codes count only when there is exactly one for each pixel.
    if (made.page >= 0 && filtered.slots.size() == size_t(image.w) * image.h)
        for (int i = 0; i < image.w * image.h; ++i) texel(made, i % image.w, i / image.w)[2] = filtered.slots[i];
    return made;
}

void ImageSheet::finish() {
    for (Page &page : pages) {
        if (page.texture) continue;
        page.texture = std::make_shared<Texture>(SIDE, int(page.texels.size() / (SIDE * 4)), Texture::RGBA8);
        page.texture->update(page.texels);
        page.texels = {};
    }
}

void ImageSheet::change(const Image &image, const ImageRecord &to) {
    if (image.page < 0 || to.w != image.w || to.h != image.h || to.pixels.size() < size_t(to.w) * to.h) return;
    Texture &texture = *pages[size_t(image.page)].texture;
    const int left = int(image.part.x), top = int(image.part.y), w = int(image.part.w), h = int(image.part.h);
    const size_t row = size_t(texture.w) * 4;
    // Whole rows are copied and written back, so the neighbours to the left and right keep their
    // texels.
    Bytes rows(&texture.pixels[top * row], &texture.pixels[top * row] + h * row);
    for (int i = 0; i < w * h; ++i) {  // a replacement picture is finer than what it stood for
        // Takes the nearest source pixel: in a part 32 wide that stands for 16 pixels, x = 5 reads
        // column 2.
        const int x = i % w, y = i / w, at = y * to.h / h * to.w + x * to.w / w;
        set_texel(&rows[y * row + size_t(left + x) * 4], to.pixels[size_t(at)],
                  to.cover.empty() || to.cover[size_t(at)]);
    }
    texture.update_rows(top, h, rows);
}
