/*
 * Gives textures their places on the GPU, sends changed rows there and takes the places back.
 * place() keeps a fitting place or makes one, in a page through find_room() and settle() or as a
 * texture of its own, and marks all rows as new for upload() to send. A dying place only adds
 * itself to the list in `returns`, which collect() empties where the GL context is current. Places
 * and GlTextures own that list together, so a place may outlive the GlTextures.
 */
#include "platform/gl_textures.h"

#include <epoxy/gl.h>

#include <algorithm>

// Sides of the first shared page and of those that follow: the first picture shouldn't wait for a large one.
static constexpr int FIRST_PAGE = 1024, PAGE = 2048;
static constexpr int LARGEST = 512;  // side of the largest texture that shares one

// Copies just the GlReturns::Place part into the list. No GL call is made here, as the thread may
// have no context.
GlPlace::~GlPlace() {
    if (!returns) return;
    std::lock_guard lock(returns->mutex);
    returns->places.push_back(*this);
}

static unsigned new_texture(int w, int h, Texture::Format format, bool smooth) {
    unsigned name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    // Sharp textures are read texel by texel, whatever the filter; shaders may ask for a mix.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smooth ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    const GLint stored = format == Texture::R8 ? GL_R8 : format == Texture::RG8 ? GL_RG8 : GL_RGBA8;
    const GLenum given = format == Texture::R8 ? GL_RED : format == Texture::RG8 ? GL_RG : GL_RGBA;
    glTexImage2D(GL_TEXTURE_2D, 0, stored, w, h, 0, given, GL_UNSIGNED_BYTE, nullptr);
    return name;
}

GlTextures::GlTextures() : returns(std::make_shared<GlReturns>()) {}

GlTextures::~GlTextures() {
    collect();
    for (const Page &page : pages) glDeleteTextures(1, &page.texture);
}

GlPlace &GlTextures::place(const Texture &texture, bool alone) {
    auto *known = static_cast<GlPlace *>(texture.gpu.get());
    // A texture that stands alone also serves callers who would accept a page, but not the other
    // way round.
    if (known && known->returns == returns && !known->lost() && !(alone && known->in_page)) return *known;

    auto place = std::make_unique<GlPlace>();
    place->returns = returns;
    place->losses = returns->losses;
    place->w = texture.w;
    place->h = texture.h;
    if (!alone && !texture.smooth && texture.w <= LARGEST && texture.h <= LARGEST) {
        find_room(*place);
    } else {
        place->texture = new_texture(texture.w, texture.h, texture.format, texture.smooth);
        // Straight colours would bleed out of see-through texels when they are blended with their neighbours.
        place->premultiplied = texture.smooth && texture.format == Texture::RGBA8;
    }
    texture.dirty_from = 0;
    texture.dirty_to = texture.h;
    GlPlace &made = *place;
    texture.gpu = std::move(place);
    return made;
}

void GlTextures::find_room(GlPlace &place) {
    place.in_page = true;
    for (Page &page : pages)
        if (settle(page, place)) return;
    const int side = pages.empty() ? FIRST_PAGE : PAGE;
    pages.push_back({new_texture(side, side, Texture::RGBA8, false), side});
    // A new page has room for certain: textures that share have sides of at most 512, and the
    // smallest page has 1024.
    settle(pages.back(), place);
}

// Textures stand on shelves as high as the first one put there; returned places go to the next of their size.
bool GlTextures::settle(Page &page, GlPlace &place) {
    const auto put = [&](int x, int y) {
        place.texture = page.texture;
        place.x = x;
        place.y = y;
        ++page.occupants;
        return true;
    };
    const auto same = std::find_if(page.free.begin(), page.free.end(),
                                   [&](const auto &old) { return old.w == place.w && old.h == place.h; });
    if (same != page.free.end()) {
        const auto [x, y] = std::pair(same->x, same->y);
        page.free.erase(same);
        return put(x, y);
    }
    // A shelf may be higher than the texture by a quarter and two rows: one 16 high goes on
    // shelves of 16 to 22. `used` is the width filled so far, and so the x of the next texture.
    for (Shelf &shelf : page.shelves)
        if (shelf.h >= place.h && shelf.h <= place.h + place.h / 4 + 2 && shelf.used + place.w <= page.side) {
            shelf.used += place.w;
            return put(shelf.used - place.w, shelf.y);
        }
    if (page.bottom + place.h > page.side) return false;
    page.shelves.push_back({page.bottom, place.h, place.w});
    page.bottom += place.h;
    return put(0, page.bottom - place.h);
}

void GlTextures::collect() {
    std::vector<GlReturns::Place> gone;
    {
        std::lock_guard lock(returns->mutex);
        gone.swap(returns->places);
    }
    for (const auto &place : gone) {
        if (!place.in_page) {
            glDeleteTextures(1, &place.texture);
            continue;
        }
        for (Page &page : pages) {
            if (page.texture != place.texture) continue;
            page.free.push_back(place);
            // An empty page forgets its shelves and free places, which joins the scraps into whole
            // room again. The GL texture stays in use.
            if (--page.occupants == 0) page = {page.texture, page.side};
        }
    }
}

void GlTextures::upload(const Texture &texture, GlPlace &place) {
    const int first = texture.dirty_from, rows = texture.dirty_to - first;
    texture.dirty_from = texture.dirty_to = 0;
    if (rows <= 0 || texture.pixels.empty()) return;

    // A format's value is also its bytes per pixel: to reach row 3 of an RG8 texture 10 wide, 3 *
    // 10 * 2 = 60 bytes are skipped.
    const uint8_t *from = &texture.pixels[size_t(first) * texture.w * texture.format];
    const size_t count = size_t(texture.w) * rows;
    GLenum given = texture.format == Texture::R8 ? GL_RED : texture.format == Texture::RG8 ? GL_RG : GL_RGBA;
    if (texture.format != Texture::RGBA8 && place.in_page) {  // pages have four channels
        converted.assign(count * 4, 0);
        for (size_t i = 0; i < count; ++i) {
            converted[i * 4] = from[i * texture.format];
            if (texture.format == Texture::RG8) converted[i * 4 + 1] = from[i * 2 + 1];
            converted[i * 4 + 3] = 255;
        }
        from = converted.data();
        given = GL_RGBA;
    } else if (place.premultiplied) {
        converted.resize(count * 4);
        // `i | 3` is the alpha byte of the same pixel (5 gives 7), and the 127 rounds to the
        // nearest: 200 at alpha 128 becomes 25727 / 255 = 100.
        for (size_t i = 0; i < count * 4; ++i)
            converted[i] = i % 4 == 3 ? from[i] : uint8_t((from[i] * from[i | 3] + 127) / 255);
        from = converted.data();
    }
    glBindTexture(GL_TEXTURE_2D, place.texture);
    // Rows are packed without gaps. At the default of 4, an R8 row 5 wide would be taken for 8
    // bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, place.x, place.y + first, texture.w, rows, given, GL_UNSIGNED_BYTE, from);
    if (texture.smooth) glGenerateMipmap(GL_TEXTURE_2D);
}

TexturePtr GlTextures::make_target(int w, int h, bool smooth) {
    auto texture = std::make_shared<Texture>(w, h, Texture::RGBA8, smooth);
    // Shaders write multiplied colours, so the flag is set whatever place() chose. `dirty_to` has
    // to be cleared after this call, which marks all rows as new.
    place(*texture, true).premultiplied = true;
    texture->pixels = {};
    texture->dirty_to = 0;
    return texture;
}
