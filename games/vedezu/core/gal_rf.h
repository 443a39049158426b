// The Zuvu 4-6 engine's refresh manager: the scrolling play screen, its animated tiles and its sprites.
//
// A tile buffer holds the tiles under the view. A refresh copies what changed of it to the screen surface, draws the
// sprites over it, presents the frame, and says how many tics it took.
#pragma once

#include "games/engine/scroll_list.h"
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// One animation of the map: all cells that show the same one share it.
struct RF_AnimTileTimer {
    uint16_t tileNumber = 0;   // what it shows now; bit 15: a foreground tile
    uint16_t tileInSight = 0;  // and what its cells show, which may stand still
    int16_t timeToSwitch = 0;
    uint16_t tileWithSound = 0;      // Zuvu 6: on this tile ...
    int16_t sound = -1;              // ... it plays this; -1: nothing
    int16_t numOfOnScreenTiles = 0;  // ... while one of its cells is in the tile buffer
};

struct RF_OnscreenAnimTile {
    int16_t tileX = 0, tileY = 0;  // a cell in the tile buffer
    uint16_t tile = 0;             // last written there
    uint8_t plane = 0;
    uint8_t timerIndex = 0;
};

// A sprite on the play screen. Whoever placed it holds the pointer, and gives it back to move or to remove it.
struct RF_SpriteDrawEntry {
    int16_t chunk = 0, zLayer = 0;
    int x = 0, y = 0;       // map pixels: the picture's corner; x is a multiple of 8
    int px = 0;             // where its visible part begins
    int sw = 0, sh = 0;     // pixels
    uint8_t shift = 0;      // which of the four copies
    bool maskOnly = false;  // its shape in white: it was hit
    bool to_draw = false;   // placed anew since it was drawn last
    int ux = 0, uy = 0;     // map units
    uint32_t gen = 0;       // grows with each new user of the entry, so that views don't glide from one to the other
};

// ---- The parts of its state

struct RF_View {
    uint16_t rf_scrollXUnit = 0, rf_scrollYUnit = 0;  // the corner of the visible picture
    int rf_scrollXMinUnit = 0, rf_scrollYMinUnit = 0, rf_scrollXMaxUnit = 0, rf_scrollYMaxUnit = 0;
    int rf_mapWidthTiles = 0, rf_mapHeightTiles = 0;
    std::vector<int> rf_horzScrollBlocks, rf_vertScrollBlocks;  // columns and rows that the view never crosses

    void state(GalStream &s) { s.numbers(rf_scrollXUnit, rf_scrollYUnit); }  // the rest follows from the map
};

struct RF_Tiles {
    VL_Surface rf_tileBuffer;  // whoever draws into it calls lists.spoil(0): draw lists don't tell of that
    std::array<uint8_t, GalConstants::RF_BUFFER_SIZE> rf_dirtyBlocks{};  // see RFL_MarkBlockDirty; a ring:
    int rf_dirtyBufferOffset = 0;                                        // where its first row begins
    std::vector<RF_AnimTileTimer> rf_animTileTimers;
    std::vector<RF_OnscreenAnimTile> rf_onscreenAnimTiles;
    bool rf_tilesStandStill = false;

    void state(GalStream &s) {
        for (RF_AnimTileTimer &timer : rf_animTileTimers) s.numbers(timer.tileNumber, timer.timeToSwitch);
    }
};

struct RF_Sprites {
    std::array<RF_SpriteDrawEntry, GalConstants::RF_MAX_SPRITETABLEENTRIES> rf_spriteTable;
    std::array<std::vector<RF_SpriteDrawEntry *>, GalConstants::PRIORITIES>
        rf_layers;                                     // the last one placed comes first
    std::vector<RF_SpriteDrawEntry *> rf_freeSprites;  // the next one is the last
    std::vector<PictureArea> rf_spriteErasers;         // map pixels to be painted over at the next refresh
    uint32_t draw_gen = 0;
    bool rf_toldOfCrowd = false;  // the log knows that sprites were left out

    void state(GalStream &s) {
        for (std::vector<RF_SpriteDrawEntry *> &layer : rf_layers)
            for (RF_SpriteDrawEntry *sprite : layer) s.numbers(sprite->chunk, sprite->ux, sprite->uy);
    }
};

class GalRF : public GalLib, public RF_View, public RF_Tiles, public RF_Sprites {
public:
    using GalLib::GalLib;

    // gal_rf_tiles.cpp: the tile buffer, and where the view may go
    void RF_Startup();
    void RF_Shutdown();
    void RF_NewMap();
    void RF_SetScrollBlock(int tileX, int tileY, bool vertical);  // vertical: a row
    void RF_RepositionLimit(int scrollXunit, int scrollYunit);
    void RF_Reposition(int scrollXunit, int scrollYunit);
    void RFL_SmoothScrollLimit(int scrollXdelta, int scrollYdelta);
    void RF_SmoothScroll(int scrollXdelta, int scrollYdelta);
    void RFL_NewRowHorz(bool bottom);
    void RFL_NewRowVert(bool right);
    void RF_RenderTile16(int x, int y, int tile);   // into a block of the tile buffer
    void RF_RenderTile16m(int x, int y, int tile);  // over it
    bool _in_buffer(int tileX, int tileY) const;
    void _draw_cell(int tileX, int tileY);  // a cell of the map into its block; outside the map all is black
    // A block: 0 clean, 1 its tiles changed, 2 an eraser passed over it, 3 a sprite was drawn on it
    void RFL_MarkBlockDirty(int x, int y, int value) override;
    int RFL_IsBlockDirty(int x, int y) const override;

    // gal_rf_replace.cpp: the map changes while it is played
    void RF_ReplaceTiles(std::span<const int> tiles, int plane, int dstX, int dstY, int width, int height);
    void RF_ReplaceTile(int tile, int plane, int x, int y);                                     // just one
    void RF_ReplaceTileBlock(int srcx, int srcy, int destx, int desty, int width, int height);  // all three planes

    // gal_rf_animation.cpp: animated tiles. The info plane tells the timer of an animated cell, as under DOS
    void RF_MarkTileGraphics();
    void RFL_SetupOnscreenAnimList();
    void _stop_tiles();  // all that are in sight, until the next RF_Reposition
    void RFL_CheckForAnimTile(int tileX, int tileY);
    void RFL_RemoveAnimRect(int tileX, int tileY, int tileW, int tileH);
    void RFL_RemoveAnimCol(int tileX);
    void RFL_RemoveAnimRow(int tileY);
    template <class Left>
    void _remove_anim_tiles(Left left);  // those of which it says so
    void RFL_AnimateTiles();
    int RFL_ConvertAnimTileTimerIndexTo16BitOffset(int timer) const;
    int RFL_ConvertAnimTileTimer16BitOffsetToIndex(int offset) const;  // -1 for a value that names no timer in use
    int _next_tile(int tag) const;  // of its animation. Tags have bit 15 set for foreground tiles
    int _tile_time(int tag) const;  // tics that it shows
    int _start_timer(int tag);      // or finds the one that shows this tile; -1: there are too many
    int _timer_at(int tileX, int tileY, int plane) const;  // of an animated cell; -1: it has none
    int _tile_to_show(int tileX, int tileY, int plane) const;
    void _advance(RF_AnimTileTimer &timer);

    // gal_rf_sprites.cpp: the table of sprites
    void RFL_SetupSpriteTable();
    // Places, moves or re-pictures a sprite; chunk 0 or -1 removes it. The caller keeps the result as its entry.
    RF_SpriteDrawEntry *RF_AddSpriteDraw(RF_SpriteDrawEntry *entry, int unitX, int unitY, int chunk, bool allWhite,
                                         int zLayer);
    RF_SpriteDrawEntry *RF_RemoveSpriteDraw(RF_SpriteDrawEntry *entry);  // none, to be kept likewise
    void RF_PlaceEraser(const RF_SpriteDrawEntry &entry);
    // An object's second sprite is kept in one of its `user` words, as a number that DOS would have there; 0: none
    int16_t RF_AddSpriteDrawUsing16BitOffset(int16_t handle, int unitX, int unitY, int chunk, bool allWhite,
                                             int zLayer);
    int16_t RF_RemoveSpriteDrawUsing16BitOffset(int16_t handle);  // 0
    int RF_ConvertSpriteArrayPtrTo16BitOffset(const RF_SpriteDrawEntry *entry) const;
    RF_SpriteDrawEntry *RF_ConvertSpriteArray16BitOffsetToPtr(int handle);  // none for what is no handle

    // gal_rf_refresh.cpp: a frame
    void RF_Refresh();
    void RF_ForceRefresh();  // after something was drawn over the play screen
    void RFL_UpdateTiles();
    void RFL_ProcessSpriteErasers();
    void RFL_DrawSpriteList();
    void RFL_RenderForeTiles();
    void RFL_CalcTics();  // waits for the frame's end, and measures it

    int in_demoState = IN_Demo_Off;  // gal_io_demos: a demo's frames are all equally long
    enum class DrawHook { NONE, STATUS_WINDOW, FADE } rf_drawFunc = DrawHook::NONE;  // called after the sprites
    void RF_SetDrawFunc(DrawHook hook) { rf_drawFunc = hook; }

    // gal_rf_capture.cpp: the draw list beside the card's picture
    std::shared_ptr<ScrollList> _capture_draw_list();  // none unless the host wants lists
    void _note_frame(const PictureArea &window);       // its list, for the next present; `window` lies over it

    void play_state(GalStream &s) override {
        GalLib::play_state(s);
        RF_View::state(s), RF_Tiles::state(s), RF_Sprites::state(s);
    }

    // Filled in by the modules above; each says where.
    virtual void CK_ScrollStatusWindow() {}                  // gal_play_status: DrawHook::STATUS_WINDOW
    virtual int _status_window_bottom() const { return 0; }  // gal_play_status: the last row that it covers, meanwhile
    virtual void CK_UpdateFadeDrawing() {}                   // gal_game_level: DrawHook::FADE
    // gal_play_loop: what play alone knows of a frame: `stepped` and the score box's slot
    virtual void _complete_draw_list(ScrollList &) const {}
};

}  // namespace vedezu
