// All pictures of one game in as few textures as can be, so that a whole scene goes out in one draw call. GAME_IMAGES
// draws them.
#pragma once

#include <vector>

#include "games/formats/asset_stage.h"
#include "platform/canvas.h"

class ImageSheet {
public:
    struct Image {
        int page = -1;     // none: an empty picture
        Rect part;         // of the page
        int w = 0, h = 0;  // in game pixels
    };

    // `filtered` is what the sprite filters made of it: recolour codes, or another picture to show in its place.
    Image add(const ImageRecord &image, const ImageRecord &filtered = {});
    Image add(int w, int h, ByteView pixels, ByteView cover = {});  // no cover: every pixel is drawn
    void finish();                                                  // no more to come: now they can be drawn
    void change(const Image &image, const ImageRecord &to);         // of the same size: the game redrew it

    const Texture &texture(const Image &image) const { return *pages[size_t(image.page)].texture; }

private:
    static constexpr int SIDE = 2048;  // what every GPU takes
    struct Page {
        Bytes texels;               // until finish()
        int x = 0, y = 0, row = 0;  // where the next one goes, and how high its row is
        TexturePtr texture;
    };

    Image room(int w, int h);
    uint8_t *texel(const Image &image, int x, int y);

    std::vector<Page> pages;
};
