/*
 * Fits a picture into the control's box in one of two ways. A title is resampled to the exact
 * pixel size that it takes on screen: shares_of works out which source pixels each target pixel
 * covers, and scaled applies that first across, then down. Without a title, draw_disk paints a
 * small disk from a character map, and the canvas enlarges it. draw makes either texture when it
 * first needs it and keeps it; each setter drops the one that its change makes stale and asks for
 * a redraw.
 */
#include "shell/title_picture.h"

#include <algorithm>
#include <cmath>
#include <string_view>

#include "games/releases/known_games.h"
#include "shell/look/pixel_font_data.h"
#include "shell/look/tova_theme.h"

// ---- Sizes

namespace {
struct Share {
    int from;
    std::vector<float> parts;  // of the source pixels from there on; their sum is 1
};
}  // namespace

// Target pixel i covers the source from i * step to (i + 1) * step, and each source pixel counts
// by how much of that stretch it fills. From 3 pixels to 2 the step is 1.5: the first takes 2/3 of
// pixel 0 and 1/3 of pixel 1, the second 1/3 of pixel 1 and 2/3 of pixel 2.
static std::vector<Share> shares_of(int from, int to) {
    std::vector<Share> shares;
    const double step = double(from) / to;
    for (int i = 0; i < to; ++i) {
        const double begin = i * step, end = std::min<double>(begin + step, from);
        // The 1e-6 absorbs rounding: a begin just under a whole number would start one pixel
        // early, and an end just over one would add a sliver of the next.
        Share share{std::min(int(begin + 1e-6), from - 1), {}};
        for (int at = share.from; at < from && at < end - 1e-6; ++at)
            share.parts.push_back(float((std::min(end, at + 1.0) - std::max(begin, double(at))) / (end - begin)));
        shares.push_back(std::move(share));
    }
    return shares;
}

// Squares of the values stand close to the light that they give, so thin bright lines on dark ground keep their weight.
Picture scaled(const Picture &picture, int w, int h) {
    Picture result(w, h);
    if (picture.empty() || result.empty()) return result;
    const auto across = shares_of(picture.w, w), down = shares_of(picture.h, h);
    std::vector<float> narrow(size_t(w) * size_t(picture.h) * 3);
    float *out = narrow.data();
    for (int y = 0; y < picture.h; ++y)
        for (const Share &share : across) {
            const uint8_t *in = picture.at(share.from, y);
            for (const float part : share.parts) {
                // Black and white in equal parts give 65025 / 2, whose root is 180; a plain mean
                // of the values would give 128.
                for (int c = 0; c < 3; ++c) out[c] += part * float(in[c]) * float(in[c]);
                in += 4;
            }
            out += 3;
        }
    std::vector<float> row(size_t(w) * 3);
    for (int y = 0; y < h; ++y) {
        std::ranges::fill(row, 0.f);
        const Share &share = down[size_t(y)];
        for (size_t i = 0; i < share.parts.size(); ++i) {
            const float *in = &narrow[(size_t(share.from) + i) * row.size()];
            for (size_t x = 0; x < row.size(); ++x) row[x] += share.parts[i] * in[x];
        }
        for (int x = 0; x < w; ++x) {
            uint8_t *to = result.at(x, y);
            for (int c = 0; c < 3; ++c) to[c] = uint8_t(std::lround(std::sqrt(row[size_t(x * 3 + c)])));
            to[3] = 255;
        }
    }
    return result;
}

// ---- The disk

// e edge, b body, l label, o a hole; '.' see-through.
static constexpr std::string_view DISK[] = {
    ".eeeeeeeeeeeeeeeeeeeeeee.",  //
    "ebbbbbbbbbbbbbbbbbbbbbbbe",  //
    "ebbbbbbbbbbbbbbbbbbbbbbbe",  //
    "ebblllllllllllllllbbbbbbe",  //
    "ebblllllllllllllllbbbbbee",  //
    "ebblllllllllllllllbbbbbe.",  //
    "ebblllllllllllllllbbbbbe.",  //
    "ebblllllllllllllllbbbbbee",  //
    "ebblllllllllllllllbbbbbbe",  //
    "ebblllllllllllllllbbbbbbe",  //
    "ebblllllllllllllllbbbbbbe",  //
    "ebblllllllllllllllbbbbbbe",  //
    "ebbbbbbbbbbbbbbbbbbbbbbbe",  //
    "ebbbbbbbbbbbbbbbbbbbbbbbe",  //
    "ebbbbbbbbbeeeeebbbbbbbbbe",  //
    "ebbbbbbbbeoooooebbbbbbbbe",  //
    "ebbbbbbbbeoooooebbbbbbbbe",  //
    "ebbbbbbbbeoooooebbbbbbbbe",  //
    "ebbbbbbbbbeeeeebbbbbbbbbe",  //
    "ebbbbbbbbbbbbbbbbbbbbbbbe",  //
    "ebbbbbbbbbbbobbbbbbbbbbbe",  //
    "ebbbbbbbbbbooobbbbbbbbbbe",  //
    "ebbbbbbbbbbooobbbbbbbbbbe",  //
    "ebbbbbbbbbbbbbbbbbbbbbbbe",  //
    ".eeeeeeeeeeeeeeeeeeeeeee.",  //
};
constexpr int DISK_SIDE = 25, LABEL_X = 3, LABEL_Y = 3, LABEL_W = 15;

static Picture draw_disk(const std::string &id, bool here) {
    const Color edge = TovaTheme::ega(here ? 7 : 8), body = here ? TovaTheme::ega(8) : Color{20, 20, 44};
    const Color label = here ? TovaTheme::accent(id) : TovaTheme::dark_of(TovaTheme::accent(id));
    Picture picture(DISK_SIDE, DISK_SIDE);
    const auto put = [&](int x, int y, Color color) { std::copy_n(&color.r, 4, picture.at(x, y)); };
    for (int y = 0; y < DISK_SIDE; ++y)
        for (int x = 0; x < DISK_SIDE; ++x) {
            const char cell = DISK[y][size_t(x)];
            put(x, y, cell == 'e' ? edge : cell == 'b' ? body : cell == 'l' ? label : cell == 'o' ? BLACK : CLEAR);
        }
    const std::string written = known_game(id) ? known_game(id)->initials : "";
    // The last letter needs no gap after it, hence the + 1: n letters take n * (W + 1) - 1 pixels.
    int left = LABEL_X + (LABEL_W - int(written.size()) * (PixelFontData::W + 1) + 1) / 2;
    for (const char letter : written) {
        const auto *glyph = PixelFontData::glyph(char32_t(letter));
        for (int y = 0; glyph && y < PixelFontData::BASE; ++y)
            for (int x = 0; x < PixelFontData::W; ++x)
                if (glyph->rows[size_t(y)][size_t(x)] == '#') put(left + x, LABEL_Y + 1 + y, BLACK);
        left += PixelFontData::W + 1;
    }
    return picture;
}

// ---- The control

void TitlePicture::set_picture(Picture picture) {
    title = std::move(picture);
    // draw compares sizes only, so a new title of the same size would otherwise go on showing the
    // old texture.
    fitted = nullptr;
    redraw();
}

void TitlePicture::set_here(bool yes) {
    if (here == yes) return;
    here = yes;
    disk = nullptr;
    redraw();
}

void TitlePicture::draw(Canvas &canvas) {
    const Rect &room = box();
    const auto centred = [&](float w, float h) {
        return Rect{room.x + std::floor((room.w - w) / 2), room.y + std::floor((room.h - h) / 2), w, h};
    };
    if (title.empty()) {
        // The 3 extra pixels leave a margin. In a room of 100 by 60 at scale 1, 60 / 28 gives 2
        // whole times, so the disk is 50 by 50 at offset 25, 5.
        const float most = 4 * float(style().scale), side = DISK_SIDE + 3;
        const float times = std::min(most, std::floor(std::min(room.w, room.h) / side));
        if (times < 1) return;
        if (!disk) disk = std::make_shared<Texture>(draw_disk(id, here));
        return canvas.picture(*disk, centred(DISK_SIDE * times, DISK_SIDE * times));
    }
    const float times = std::min(room.w / float(title.w), room.h / float(title.h));
    // The 0.01 saves a pixel when rounding leaves a product just under a whole number. A title of
    // 320 by 200 in a room of 200 by 150 has times 0.625 and becomes 200 by 125.
    const int w = int(float(title.w) * times + 0.01f), h = int(float(title.h) * times + 0.01f);
    if (w < 1 || h < 1) return;
    if (!fitted || fitted->w != w || fitted->h != h) fitted = std::make_shared<Texture>(scaled(title, w, h));
    canvas.picture(*fitted, centred(float(w), float(h)));
}
