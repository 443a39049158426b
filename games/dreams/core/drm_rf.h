// Dere Zavazo's refresh manager: the play screen that scrolls over the map, its animated tiles and its sprites.
//
// A master page holds the tiles alone. A refresh copies what changed of it to the page that isn't shown, draws the sprites
// there, brings it to the display, and says how many tics the frame took.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "games/dreams/core/drm_vw.h"
#include "games/engine/scroll_list.h"

namespace dreams {

// An animation of the map: all tiles that show the same one share it.
struct tiletype {
    uint16_t current = 0;  // the tile now; bit 15: a masked one
    int16_t count = 0;     // tics to the next step
};

// An animated tile in the view.
struct animtiletype {
    uint16_t x = 0, y = 0;
    uint16_t tile = 0;  // last put there
    uint8_t mapplane = 0;
    int chain = 0;  // one that there isn't: it stands still
};

// A sprite on the play screen. Whoever placed it holds the pointer.
struct spritelisttype {
    int16_t screenx = 0, screeny = 0;  // on the map: byte column and line
    int16_t width = 0, height = 0;     // bytes, lines
    int grseg = 0, shift = 0;          // its chunk, and which of the copies
    int priority = 0;
    int updatecount = 0;  // pages on which it must still be drawn
    int ux = 0, uy = 0;   // global units, with its origin
    uint32_t gen = 0;     // grows with each new user of the slot, so that views don't glide from one to the other
};

struct eraseblocktype {
    int16_t screenx = 0, screeny = 0, width = 0, height = 0;
};

// ---- The parts of its state

struct RF_View {
    uint16_t originxglobal = 0, originyglobal = 0;  // the view's corner
    int originxtile = 0, originytile = 0;           // the same in tiles
    uint16_t originxmin = 0, originymin = 0, originxmax = 0, originymax = 0;

    void state(StateStream &s) { s.numbers(originxglobal, originyglobal); }  // the rest follows from it and the map
};

struct RF_Tiles {
    std::array<uint16_t, 3> screenstart{};  // page 0, page 1, the master page
    int screenpage = 0, otherpage = 1;      // the displayed one, and the one that is drawn
    std::array<int, 2> updatestart{};  // where each page's map of changed blocks begins now: it moves with the view
    std::vector<uint16_t> tilecache;   // by tile: where the master page has it; 0: nowhere
    std::vector<tiletype> allanims;
    std::vector<animtiletype> animhead;
    uint32_t refreshes = 0;
    bool compatability = false;  // the switch "comp": pages are moved before they reach the end of the card's memory

    void state(StateStream &s) {
        for (tiletype &chain : allanims) s.numbers(chain.current, chain.count);
    }
};

struct RF_Sprites {
    std::array<spritelisttype, MAXSPRITES> spritearray;
    std::array<std::vector<spritelisttype *>, PRIORITIES> prioritystart;  // the last one linked is drawn first
    std::vector<spritelisttype *> spritefreeptr;                          // the next one is the last
    std::array<std::vector<eraseblocktype>, 2> eraselist;                 // by page
    uint32_t draw_gen = 0;
};

class DrmRF : public DrmVW, public RF_View, public RF_Tiles, public RF_Sprites {
public:
    using DrmVW::DrmVW;

    // drm_rf_view.cpp: where the view is
    void RF_Startup();
    void RF_NewMap();
    void RF_NewPosition(int x, int y);
    void RF_Scroll(int x, int y);
    void RFL_CalcOriginStuff(int x, int y);
    void RFL_NewRow(int column, int row, int columns, int rows);  // cells of the map that came into view ...
    void RFL_OldRow(int column, int row, int columns, int rows);  // ... and that left it
    void _reset_updates(int page);

    // drm_rf_tiles.cpp: tiles on the master page, and those that move
    void RF_MarkTileGraphics();
    int _chain_of(int tile);  // bit 15: a masked one
    void RFL_NewTile(int block);
    void _old_tile(int x, int y);  // what the master page has of this cell goes
    ChunkPtr _tile_picture(int plane, int tile);
    void RFL_CheckForAnimTile(int x, int y);
    int _chain_at(int x, int y) const;  // of a moving tile there; it may be one that there isn't
    int _tile_to_show(int plane, int x, int y) const;
    void RFL_RemoveAnimsOnX(int x);
    void RFL_RemoveAnimsOnY(int y);
    void RFL_AnimateTiles();

    // drm_rf_sprites.cpp: sprites on the play screen
    void RFL_InitSpriteList();
    void _erase_sprite(const spritelisttype &sprite);
    // Places, moves or re-pictures the user's sprite; chunk 0 removes it. He keeps it in `user`.
    void RF_PlaceSprite(spritelisttype *&user, int globalx, int globaly, int spritenumber, int priority);
    void RF_RemoveSprite(spritelisttype *&user);

    // drm_rf_refresh.cpp: a frame
    void RF_Refresh();
    void RF_ForceRefresh();  // after something was drawn over the play screen
    void RFL_EraseBlocks();
    void RFL_UpdateSprites();
    void RFL_MaskForegroundTiles();
    void RFL_CalcTics();                       // waits for the frame's end, and measures it
    void (DrmRF::*refreshvector)() = nullptr;  // called after the sprites

    // drm_rf_capture.cpp: the draw list beside the card's picture
    std::shared_ptr<ScrollList> _capture_draw_list();  // none unless the host wants lists

    void play_state(StateStream &s) override { DrmVW::play_state(s), RF_View::state(s), RF_Tiles::state(s); }

    // drm_game_play: what play alone knows of a frame: `stepped` and `score_box`
    virtual void _complete_draw_list(ScrollList &) const {}
};

}  // namespace dreams
