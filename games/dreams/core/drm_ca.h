// Dere Zavazo's memory and cache managers: pictures, sounds and the level come into memory when the game asks for them, and
// leave it when DOS had no more room.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "games/dreams/core/drm_decl.h"
#include "games/engine/dos_memory.h"
#include "games/formats/packed_data.h"

namespace dreams {

struct maptype {
    uint16_t width = 0, height = 0;  // tiles
    std::string name;
};

// Memory that isn't a chunk's: mm.get({MemoryKey::SCREEN, HELP_TEXT}, bytes)
enum ScreenMemory { HELP_TEXT, HELP_LINES, CURSOR_SAVE, SAVED_GAME, TITLE_FILE, TITLE_SHAPE, TITLE_READER };

// ---- The parts of its state

struct CA_Map {
    int mapon = -1;  // the map that is loaded
    uint16_t mapwidth = 0, mapheight = 0;
    std::array<Words, 3> mapsegs;  // background, foreground, info; row by row

    void state(StateStream &s) {
        s.numbers(mapon, mapwidth, mapheight);
        for (Words &plane : mapsegs) s.words(plane);
    }
};

struct CA_Cache {
    std::array<std::string, 8> titleptr;     // by level, of the loading window; "": without one
    int oldsoundmode = SoundModes::sdm_Off;  // whose effects are loaded
    std::array<std::optional<maptype>, NUMMAPS> mapheaderseg;
};

class DrmCA : public DrmDecl, public CA_Map, public CA_Cache {
public:
    using DrmDecl::DrmDecl;
    static constexpr int BUFFERSIZE = 4096;  // what comes from the disk goes through it

    // drm_ca_memory.cpp: the DOS program's memory. Ask `mm` directly: mm.get({MemoryKey::GRAPHICS, chunk}, bytes)
    void MM_Startup();
    void MM_Shutdown() { mm.stop(); }
    std::vector<MemoryUse> memory_report() const override { return _cache_report(mapsegs); }
    DosMemory::Rules _memory_rules();
    void _memory_gone(MemoryKey key);  // thrown out: its data is forgotten
    int mainmem = 0;                   // bytes, for the start-up screen
    bool _take_big_buffer(int bytes);  // for what is larger than BUFFERSIZE; true: free it afterwards
    DosMemory mm{_memory_rules()};

    // drm_ca_graphics.cpp: pictures
    void CA_Startup();
    void CA_CacheGrChunk(int chunk);    // marks it, too
    ChunkPtr CA_GetGrChunk(int chunk);  // cached if it wasn't; none where the release has none
    void CAL_ReadGrChunk(int chunk);
    void CAL_CacheSprite(int chunk, ByteView planes);
    void CA_LockGrChunk(int chunk);
    const SpriteInfo &spritetable(int chunk) const;  // any number gives an entry, here and below
    const PictureSize &pictable(int chunk) const;    // of masked pictures as well

    // drm_ca_marks.cpp: everything that is marked, with the loading window and its thermometer
    void CA_CacheMarks(const std::string &title, bool cachedownlevel = false);
    void cache_marks_again() override { CA_CacheMarks(std::string(titleptr[ca_levelnum]), true); }

    // drm_ca_sounds.cpp: effects come into the cache
    void CA_CacheAudioChunk(int chunk);
    void CA_LoadAllSounds();  // the effects of the sound mode
    int _sound_chunk(int sound) const override;

    // drm_ca_map.cpp: the map, and what its tiles do
    void CA_CacheMap(int map);
    int map_at(int plane, int x, int y) const {  // 0 outside
        return on_map(x, y) ? mapsegs[size_t(plane)][size_t(y * mapwidth + x)] : 0;
    }
    void set_map_at(int plane, int x, int y, int value) {
        if (on_map(x, y)) mapsegs[size_t(plane)][size_t(y * mapwidth + x)] = uint16_t(value);
    }
    bool on_map(int x, int y) const { return x >= 0 && y >= 0 && x < mapwidth && y < mapheight; }
    int tinf(TileTable table, int tile) const {  // 0 for tiles that there aren't
        const int tiles = table < NORTHWALL ? int(NUMTILE16) : int(NUMTILE16M);
        return tile < 0 || tile >= tiles ? 0 : data->map_header()[size_t(table + tile)];
    }
    int fore_tinf(TileTable table, int x, int y) const { return tinf(table, map_at(1, x, y)); }

    void play_state(StateStream &s) override { DrmDecl::play_state(s), CA_Map::state(s); }

    // Filled in by the modules above; each says where.
    virtual void VWB_DrawTile8(int /*x*/, int /*y*/, int /*tile*/) {}            // drm_vw_buffered
    virtual void VWB_Vlin(int /*y1*/, int /*y2*/, int /*x*/, int /*colour*/) {}  // drm_vw_buffered
};

}  // namespace dreams
