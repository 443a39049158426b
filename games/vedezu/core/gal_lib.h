// The Zuvu 4-6 engine's ground floor: the release and its episode, machine time, the cache and its DOS memory, and drawing
// up to the picture that the card shows.
//
// One engine object is one running game. Its class chain is GalLib, GalRF, GalIO, GalUS (here in core/), GalCK, GalAct,
// GalPlay (play/), GalGame, GalMenu, GalEpisode (flow/), then GalZuvu4, GalZuvu5 or GalZuvu6. A lower module calls a
// higher one through a virtual, declared in the first class that calls it.
//
// games/engine/dos_game.h tells how time passes and how a game ends, gal_state.h how state is kept, names.h how a routine gets
// what the episode's files say.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "games/engine/dos_memory.h"
#include "games/engine/later_game.h"
#include "games/engine/shown_lists.h"
#include "games/formats/packed_data.h"
#include "games/vedezu/core/gal_constants.h"
#include "games/vedezu/core/gal_state.h"
#include "games/vedezu/data/gal_data.h"
#include "games/vedezu/data/names.h"

namespace vedezu {

// What work cost the DOS program, in machine time: cost(costs.grbyte, bytes). All nothing until the game starts up.
struct GalCosts {
    int64_t grbyte = 0, grexp = 0;      // a graphics chunk read, by stored and by expanded byte (tiles only)
    int64_t sprchunk = 0, sprbyte = 0;  // a sprite, and each byte of its shifted copies
    int64_t levelload = 0, musicload = 0, audiobyte = 0;
    int64_t clearbyte = 0, clearvideo = 0;
    int64_t tile16 = 0, tile16m = 0, repos = 0;  // drawn into the tile buffer; the view moved at once
    int64_t swtables = 0, swrow = 0, swpixel = 0, swstart = 0, picbyte = 0;  // story and title
    int64_t rlewword = 0;                                                    // a map word saved
};

// A drawing surface: a colour number for each pixel, row by row.
struct VL_Surface {
    VL_Surface() = default;
    VL_Surface(int w, int h) : w(w), h(h), pixels(size_t(w) * size_t(h)) {}
    uint8_t *at(int x, int y) { return pixels.data() + y * w + x; }
    const uint8_t *at(int x, int y) const { return pixels.data() + y * w + x; }

    int w = 0, h = 0;
    Bytes pixels;
};

using Palette = std::array<uint8_t, 17>;  // 16 registers and the border

// ---- The parts of its state

struct SD_Times {
    int32_t sd_lastTimeCount = 0;  // at the last frame
    uint16_t sd_SpriteSync = 0;    // tics of this frame

    void state(GalStream &s) { s.numbers(sd_lastTimeCount, sd_SpriteSync); }
};

struct CA_Map {
    int ca_mapOn = -1;  // the map that is loaded
    int ca_mapWidth = 0, ca_mapHeight = 0;
    std::string ca_mapName;
    std::array<Words, 3> CA_mapPlanes;  // background, foreground, info

    void state(GalStream &s) {
        s.numbers(ca_mapOn, ca_mapWidth, ca_mapHeight);
        for (Words &plane : CA_mapPlanes) s.words(plane);
    }
};

struct CA_Cache {
    std::vector<uint8_t> ca_lumpsNeeded;  // 1: the level needs that lump of chunks
    std::set<int> ca_missingChunks;       // the log has told of them,
    std::set<uint64_t> ca_missingLumps;   // and of these, by the key of their names
};

struct VL_Video {
    VL_Surface vl_mainScreen;                        // ... and usually the one that is drawn on:
    VL_Surface *vl_screen = nullptr;                 // none before the start and after the end
    int vl_scrollXpixels = 0, vl_scrollYpixels = 0;  // where on it the visible 320 x 200 begin
    bool vl_noPan = false;                           // the horizontal one stays as it is
    uint8_t vl_mapMask = 15;                         // the colour bits that the _PM routines write
    uint32_t vl_lastFrameTime = 0;                   // the time count at the last VL_Present
    int vl_shownPage = 0;                            // of the card
    Palette vl_adapterPalette{0, 1, 2, 3, 4, 5, 6, 7, 24, 25, 26, 27, 28, 29, 30, 31, 0};  // what the card has
    uint8_t vl_border_color = 0;                                                           // kept through fades
    bool vl_screenFaded = false;                                                           // black: play's keys wait
    int vh_lastMeasuredHeight = 0;

    // The picture of the last frame of play, and where on the screen surface it was: tells what was drawn over it since.
    // Empty unless the host wants draw lists.
    Bytes vl_playPicture;
    int vl_playXpixels = 0, vl_playYpixels = 0;

    void state(GalStream &s) { s.numbers(vl_screenFaded); }  // play asks for nothing else
};

class GalLib : public LaterGame, public GalConstants, public SD_Times, public CA_Map, public CA_Cache, public VL_Video {
public:
    explicit GalLib(int episode);  // EP_CK4 to EP_CK6

    // gal_lib.cpp: the release and its episode, and small services
    void use_data(std::shared_ptr<const GalData> release);  // before run()
    void prepare_machine() override;
    int CK_INT(Name name, int or_else) const { return vars.integer(name, or_else); }
    int rand();  // the C library's, 0 to 32767: only for the title's fade
    uint64_t state_hash() override;
    virtual void play_state(GalStream &s) {  // each class adds its parts to those below it
        s.number(sd_timeCount), SD_Times::state(s), CA_Map::state(s), VL_Video::state(s);
    }
    static GalCosts timing_defaults();

    std::shared_ptr<const GalData> data;
    EpisodeVars vars;
    GfxInfo ca_gfxInfoE;             // of the release, at hand
    const int ck_currentEpisode_ep;  // EP_CK4 to EP_CK6
    GalCosts costs;
    uint32_t rand_seed = 1;

    int SD_GetSpriteSync() const { return sd_SpriteSync; }  // the frame's tics
    int32_t SD_GetLastTimeCount() const { return sd_lastTimeCount; }
    void SD_SetSpriteSync(int tics) { sd_SpriteSync = uint16_t(tics); }
    void SD_SetLastTimeCount(uint32_t count) { sd_lastTimeCount = int32_t(count); }
    void SD_WaitTick() { poll(); }

    // gal_lib_memory.cpp: the DOS program's memory. Ask `mm` directly: mm.get({MemoryKey::GRAPHICS, chunk}, bytes)
    struct MemoryLayout {  // in paragraphs
        DosMemory::Region data_segment, conventional, high, intro_screen;
    };
    virtual MemoryLayout mm_layout() const;  // Zuvu 5 and 6 have their own
    void MM_Startup();
    void MM_Shutdown() { mm.stop(); }
    void MM_ShowMemory();
    DosMemory::Rules _memory_rules();
    void _memory_gone(MemoryKey key);  // thrown out: its data is forgotten
    bool _in_memory(MemoryKey key) const;
    std::vector<MemoryUse> memory_report() const override { return _cache_report(CA_mapPlanes); }
    DosMemory mm{_memory_rules()};
    int mm_mainmem = 0, mm_emsmem = 0, mm_xmsmem = 0;  // bytes, for the memory screen

    // gal_lib_cache.cpp: graphics chunks
    void CA_Startup();
    void CA_CacheGrChunk(int chunk);
    ChunkPtr CA_GetGrChunk(int chunk, bool required = true);  // cached if it wasn't; none only when it isn't required:
                                                              // the log tells that once
    void CA_EnsureGrChunk(int chunk);
    void CA_LockGrChunk(int chunk);
    void CA_CacheMarks(const std::string &title);  // "": without the loading box
    void cache_marks_again() override { CA_CacheMarks(""); }
    void CA_SetGrPurge();
    void CA_SetAllPurge();
    bool _is_size_table(int chunk) const;  // those stay in memory for good, apart from the other chunks
    int64_t _chunk_memory(int chunk, size_t expanded) const;  // bytes that it took in the DOS program

    // gal_lib_lumps.cpp: groups of chunks that a level needs together
    void CA_InitLumps(int numLumps);
    void CA_ClearLumps();
    void CA_MarkLumpNeeded(int lump);
    void CA_MARKLUMP(Name name);
    void CA_MarkAllLumps();  // their chunks, by the episode's lists lumpStarts and lumpEnds
    void _mark_chunks_of(int lump);

    // gal_lib_maps.cpp: the map, and what its tiles do
    void CA_CacheMap(int map);
    int CA_GetMapWidth() const { return ca_mapWidth; }
    int CA_GetMapHeight() const { return ca_mapHeight; }
    int CA_TileAtPos(int x, int y, int plane) const;
    void CA_SetTileAtPos(int x, int y, int plane, int value);
    bool on_map(int x, int y) const { return x >= 0 && y >= 0 && x < ca_mapWidth && y < ca_mapHeight; }

    int TI_BackAnimTime(int tile) const { return back_info(0, tile); }
    int TI_BackAnimTile(int tile) const { return int8_t(back_info(1, tile)); }  // steps to the next tile
    int TI_ForeTop(int tile) const { return fore_info(0, tile); }
    int TI_ForeRight(int tile) const { return fore_info(1, tile); }
    int TI_ForeBottom(int tile) const { return fore_info(2, tile); }
    int TI_ForeLeft(int tile) const { return fore_info(3, tile); }
    int TI_ForeAnimTile(int tile) const { return int8_t(fore_info(4, tile)); }
    int TI_ForeMisc(int tile) const { return fore_info(5, tile); }  // bit 7: hides sprites
    int TI_ForeAnimTime(int tile) const { return fore_info(6, tile); }

    // gal_lib_streams.cpp: files in memory, as the DOS program reads and writes them
    struct FS_File {
        Bytes data;
        size_t pos = 0;
    };
    Bytes FS_Read(int size, int nmemb, FS_File &file);  // whole items only
    int FS_Write(ByteView from, int size, int nmemb, FS_File &file);
    std::vector<uint16_t> FS_ReadInt16LE(int count, FS_File &file);
    std::vector<uint32_t> FS_ReadInt32LE(int count, FS_File &file);
    int FS_WriteInt16LE(std::span<const uint16_t> values, FS_File &file);
    int FS_WriteInt32LE(std::span<const uint32_t> values, FS_File &file);
    std::vector<bool> FS_ReadBoolFrom16LE(int count, FS_File &file);
    int FS_WriteBoolTo16LE(const std::vector<bool> &values, FS_File &file);

    // gal_lib_surface.cpp: fills and copies. Everything is cut at the surface
    void VL_SurfaceRect(VL_Surface &dst, int x, int y, int w, int h, int colour);
    void VL_SurfaceRect_PM(VL_Surface &dst, int x, int y, int w, int h, int colour, int mapmask);
    void VL_ScreenRect(int x, int y, int w, int h, int colour);
    void VL_ScreenRect_PM(int x, int y, int w, int h, int colour);
    void VL_ClearScreen(int colour);
    void VL_SurfaceToSurface(const VL_Surface &src, VL_Surface &dst, int x, int y, int sx, int sy, int sw, int sh);
    void VL_SurfaceToScreen(const VL_Surface &src, int x, int y, int sx, int sy, int sw, int sh);
    void VL_SurfaceToSelf(VL_Surface &surface, int x, int y, int sx, int sy, int sw, int sh);
    void VL_ScrollScreen(int x, int y);

    // gal_lib_blits.cpp: the games' planar pictures onto surfaces. w and h in pixels
    void VL_UnmaskedToSurface(ByteView planes, VL_Surface &dest, int x, int y, int w, int h);
    void VL_UnmaskedToScreen(ByteView planes, int x, int y, int w, int h);
    void VL_MaskedBlitToSurface(ByteView planes, VL_Surface &dest, int x, int y, int w, int h);
    void VL_MaskedBlitToScreen(ByteView planes, int x, int y, int w, int h);
    void VL_1bppToScreen_PM(ByteView bits, int x, int y, int w, int h, int colour);
    void VL_1bppXorWithScreen(ByteView bits, int x, int y, int w, int h, int colour);
    void VL_1bppInvBlitToScreen(ByteView bits, int x, int y, int w, int h, int colour);

    // gal_lib_present.cpp: what is drawn reaches the card
    void VL_Startup();
    void VL_ResizeScreen(int w, int h);
    void VL_Shutdown();
    void VL_Present();                                   // the frame's end: shows the screen, waits for the retrace
    void VL_ShowRows(int y0, int y1, int colour = -1);   // at once; a colour from 0 on fills them on the card
    void VL_ShowPixels(std::span<const int> positions);  // at once, with their neighbours in a byte; y x 320 + x
    void VL_ClearVideo();
    void VL_SetScrollCoords(int x, int y);
    int VL_GetTics(int wait);     // since the last VL_Present; waits until there are so many
    void VL_DelayTics(int tics);  // retraces
    FrameNotes frame_notes() override;
    void _write_row(int page, int y, const uint8_t *pixels);  // of the visible picture
    const uint8_t *_window_row(int y, std::span<uint8_t, VL_EGAVGA_GFX_WIDTH> made) const;
    void _remember_play_picture();                        // a frame of play is about to be presented
    std::optional<PictureArea> _drawn_over_play() const;  // since then; none: something else is shown
    ShownLists lists{320 * 200 * 6 / 10};

    // gal_lib_palette.cpp: colours and fades
    void VL_SetPaletteAndBorderColor(const Palette &palette);
    void VL_SetPaletteFromArray(std::span<const int32_t> colours);  // 16; the border stays
    void VL_ColorBorder(int colour);
    void VL_SetDefaultPalette();
    void VL_FadeToBlack();
    void VL_FadeFromBlack(bool flip = true);

    // gal_lib_draw.cpp: chunks, lines and texts on the screen surface
    const PictureSize &VH_GetBitmapTableEntry(int bitmap) const;  // counted from the first chunk of their kind, here
    const PictureSize &VH_GetMaskedBitmapTableEntry(int bitmap) const;
    const SpriteInfo &VH_GetSpriteTableEntry(int sprite) const;  // and here. Any number gives an entry
    using Size = TextSize;
    Size VH_MeasurePropString(std::string_view text, int font);
    void VH_Plot(int x, int y, int colour);
    void VH_HLine(int x1, int x2, int y, int colour);
    void VH_VLine(int y1, int y2, int x, int colour);
    void VH_Bar(int x, int y, int w, int h, int colour);
    void VH_DrawTile8(int x, int y, int tile);
    void VH_DrawTile8M(int x, int y, int tile);
    void VH_DrawBitmap(int x, int y, int chunk);
    void VH_DrawMaskedBitmap(int x, int y, int chunk);
    void VH_DrawSprite(int x, int y, int chunk);
    void VH_DrawShiftedSprite(int x, int y, int chunk, int shift);
    void VH_DrawShiftedSpriteMask(int x, int y, int chunk, int shift, int colour);
    void VH_DrawPropString(std::string_view text, int x, int y, int font, int colour);
    void VH_UpdateScreen() { VL_ShowRows(0, VL_EGAVGA_GFX_HEIGHT); }

    // gal_lib_draw_play.cpp: the same over the play view, until the next refresh
    bool VH_MarkUpdateBlock(int x1px, int y1px, int x2px, int y2px);  // false: nothing of it can be seen
    void VHB_DrawTile8(int x, int y, int tile);
    void VHB_DrawTile8M(int x, int y, int tile);
    void VHB_DrawBitmap(int x, int y, int chunk);
    void VHB_DrawSprite(int x, int y, int chunk);
    void VHB_HLine(int x1, int x2, int y, int colour);
    void VHB_VLine(int y1, int y2, int x, int colour);
    void VHB_Bar(int x, int y, int w, int h, int colour);
    void VHB_DrawPropString(std::string_view text, int x, int y, int font, int colour);

    // Filled in by the modules above; each says where.
    virtual void RFL_MarkBlockDirty(int /*x*/, int /*y*/, int /*value*/) {}  // gal_rf_tiles
    virtual int RFL_IsBlockDirty(int /*x*/, int /*y*/) const { return 0; }   // gal_rf_tiles
    virtual void CK_BeginCacheBox(const std::string &, int) {}               // gal_game_loading: title, chunks to come
    virtual void CK_UpdateCacheBox() {}                                      // gal_game_loading: before each chunk
    virtual void CK_FinishCacheBox() {}                                      // gal_game_loading

protected:
    int _sound_chunk(int sound) const override {
        return sound + (sd_soundMode == sdm_AdLib ? data->aud.startAdlibSounds : data->aud.startPCSounds);
    }
    void draw_bar(int x, int y, int w, int h, int colour) override { VHB_Bar(x, y, w, h, colour); }
    void draw_masked_tile8(int x, int y, int tile) override { VHB_DrawTile8M(x, y, tile); }
    void show_drawn() override { VH_UpdateScreen(); }

private:
    // The tables of tile information follow one another, a byte for each tile. A tile number one too high reads the
    // first byte of the next table, as ever.
    int info_byte(int table_start, int tile, int count) const {
        const size_t at = size_t(table_start + tile);
        return tile < 0 || tile > count || at >= data->tileinfo.size() ? 0 : data->tileinfo[at];
    }
    int back_info(int table, int tile) const {
        return info_byte(table * ca_gfxInfoE.numTiles16, tile, ca_gfxInfoE.numTiles16);
    }
    int fore_info(int table, int tile) const {
        return info_byte(2 * ca_gfxInfoE.numTiles16 + table * ca_gfxInfoE.numTiles16m, tile, ca_gfxInfoE.numTiles16m);
    }
};

}  // namespace vedezu
