// Where textures live on the GPU. Small sharp ones share large pages, so that a screen full of tiles, letters and
// frames is drawn in one go; large or smooth ones stand alone.
#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "platform/canvas.h"

// Space and textures whose owners are gone (on whatever thread), until the GPU may free them.
struct GlReturns {
    struct Place {
        unsigned texture = 0;
        bool in_page = false;
        int x = 0, y = 0, w = 0, h = 0;
    };
    std::mutex mutex;
    std::vector<Place> places;
    int losses = 0;  // how often the GPU has lost all pixels
};

struct GlPlace : Texture::Gpu, GlReturns::Place {
    ~GlPlace() override;
    bool lost() const override { return losses != returns->losses; }
    std::shared_ptr<GlReturns> returns;
    int losses = 0;              // those before this place was made
    bool premultiplied = false;  // its colours are multiplied by their alpha
    uint64_t last_drawn = 0;     // number of the submission that draws it last
};

class GlTextures {
public:
    GlTextures();
    ~GlTextures();
    void lose_pixels() { ++returns->losses; }  // the GPU has: each texture gets a new place when it is next drawn

    // The texture's place, without its new rows. `alone`: not in a shared page, as the samplers of shaders need it.
    GlPlace &place(const Texture &texture, bool alone = false);
    void upload(const Texture &texture, GlPlace &place);  // its new rows
    TexturePtr make_target(int w, int h, bool smooth);    // to draw into
    void collect();                                       // frees what was returned; nothing drawn may be waiting

private:
    struct Shelf {
        int y, h, used;
    };
    struct Page {
        unsigned texture = 0;
        int side = 0;
        int bottom = 0;     // of the lowest shelf
        int occupants = 0;  // at none it starts afresh
        std::vector<Shelf> shelves{};
        std::vector<GlReturns::Place> free{};
    };

    bool settle(Page &page, GlPlace &place);
    void find_room(GlPlace &place);

    std::shared_ptr<GlReturns> returns;
    std::vector<Page> pages;
    Bytes converted;  // rows in the form the GPU takes
};
