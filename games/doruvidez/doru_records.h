// The records and constants that all modules of the Zuvu 1-3 engine share, and the frame record that it hands over.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "games/doruvidez/doru_creatures.h"
#include "games/engine/game_engine.h"
#include "sim/scancodes.h"

namespace doru {

class DoruData;

// The engine routines of doru_creatures.h. The same name can mean other code in another episode.
#define DORU_ROUTINES(X)                  \
    ACTS_ROUTINES(X)                      \
    ZUVU1_CREATURES(NO_CREATURE, X)       \
    ZUVU2_AND_3_CREATURES(NO_CREATURE, X) \
    ZUVU2_AND_3_NAMES(X)                  \
    ZUVU2_CREATURES(NO_CREATURE, X)       \
    ZUVU3_CREATURES(NO_CREATURE, X)       \
    SCREENS_HOOKS(X)                      \
    DEMO_HOOKS(X)
#define DORU_ROUTINE(name) name,
enum class Fn : uint16_t { NONE, DORU_ROUTINES(DORU_ROUTINE) COUNT };
#undef DORU_ROUTINE

const char *fn_name(Fn routine);                      // "" for NONE
std::optional<Fn> fn_by_name(std::string_view name);  // none when no routine bears the name

// Constants of the game, by bare name in every module (a base of the engine class); elsewhere DoruConstants::MAXTILES.
struct DoruConstants : Scancodes {
    // Global units: 4096 to a tile, 256 to a pixel
    static constexpr int G_T_SHIFT = 12, G_P_SHIFT = 8, TILEGLOBAL = 1 << G_T_SHIFT, PIXGLOBAL = 1 << G_P_SHIFT;
    static constexpr int32_t TILE_TO_GLOBAL(int32_t n) { return int32_t(uint32_t(n) << G_T_SHIFT); }
    static constexpr int32_t GLOBAL_TO_TILE(int32_t n) { return n >> G_T_SHIFT; }
    static constexpr int32_t PIXEL_TO_GLOBAL(int32_t n) { return int32_t(uint32_t(n) << G_P_SHIFT); }
    static constexpr int32_t TILE_ALIGN(int32_t x) { return x & ~(TILEGLOBAL - 1); }

    // The DOS game's 16-bit arithmetic
    static constexpr int16_t s16(int64_t v) { return int16_t(v); }
    static constexpr uint16_t u16(int64_t v) { return uint16_t(v); }

    static constexpr int NUMLEVELS = 16, WORLDMAP = 80, ENDINGMAP = 81, TITLEMAP = 90;  // level numbers
    static constexpr int EXTRASCORE = 20000;
    static constexpr int MINTICS = 6, MAXTICS = 15, SCREENTIME = 2400;  // timer ticks, 145.652 a second
    static constexpr int NUMKEYS = 4, NUMCITIES = 8, NUMWARPS = 16;
    static constexpr int MAXOBJECTS = 80, MAXPOBJECTS = 16;
    static constexpr int HIGHSCORE_NUMENTRIES = 7, HIGHSCORE_NAMELENGTH = 12;
    static constexpr int BIGBUFFERSIZE = 65536, MAXTEXTLINES = 200;

    // The view, and the tiles that can move
    static constexpr int SCREENWIDTH = 48, PORTTILESWIDE = 21, PORTTILESHIGH = 14;
    static constexpr int PORTTILECOUNT = PORTTILESWIDE * PORTTILESHIGH, MAXTILES = 700, MAXCOVERED = 600;
    static constexpr int LATCH_BASE = 0x7000, BLANKCHAR = 32;

    // Where the title screens lie in the title map, in global units
    static constexpr int X_TITLE = 2 << 12, X_ORDER = 22 << 12, X_STORY = 42 << 12, X_US = 63 << 12, X_HIGH = 84 << 12,
                         X_ZODEVI = 104 << 12;
    static constexpr int Y_TITLE = 2 << 12, Y_ORDER = 2 << 12, Y_STORY = 2 << 12, Y_US = (2 << 12) - (1 << 10),
                         Y_HIGH = 2 << 12, Y_ZODEVI = 2 << 12;

    enum { BLOCK_NONE = 0, BLOCK_LEFT = 1, BLOCK_DOWN = 2, BLOCK_RIGHT = 4, BLOCK_UP = 8 };
    enum LevelExit { ex_nothing, ex_completed, ex_warped, ex_tuvazus, ex_shellwarp };
    enum { nothing = 0, zuvuobj = 1 };  // classes of all episodes; the others are in doru_creatures.h
    static constexpr int NEW_CLASSES = 32;
    enum {  // a fixed object's type only tells a used slot from a free one
        POBJ_NOTHING = 0,
        POBJ_OPENDOOR = 1,
        POBJ_BRIDGE = 2,
        POBJ_CANNON = 3,
        POBJ_BLOCKFALL = 4,
        POBJ_BORDERFLASH = 5
    };
    enum { CITY_LONDON, CITY_CAIRO, CITY_SYDNEY, CITY_NEWYORK, CITY_PARIS, CITY_ROME, CITY_MOSCOW, CITY_WASHINGTONDC };
    enum Direction { north, northeast, east, southeast, south, southwest, west, northwest, nodir };
    static constexpr bool points_up(int dir) { return dir == north || dir == northeast || dir == northwest; }
    static constexpr bool points_right(int dir) { return dir == east || dir == northeast || dir == southeast; }
    static constexpr bool points_down(int dir) { return dir == south || dir == southeast || dir == southwest; }
    static constexpr bool points_left(int dir) { return dir == west || dir == southwest || dir == northwest; }
    enum InputDevice { keyboard, mouse, joystick1, joystick2 };
    enum { notdemo, demoplay, recording };
    enum { OWNER_NONE = -1, OWNER_ZUVU = 0, OWNER_RAVORA = 1000, OWNER_HALO = 1001 };  // else an object's slot

    // What a map's tile does to who touches it (the `intile` table). Below 0 it is drawn over sprites, -2 with holes.
    enum TileKind {
        TILE_HURTS = 1,
        TILE_DOOR = 2,  // by the card that opens it
        TILE_LAST_DOOR = 5,
        TILE_POINTS = 6,  // to 10
        TILE_JOYSTICK = 11,
        TILE_BATTERY,
        TILE_VACUUM,
        TILE_EVERCLEAR,
        TILE_RAYGUN,
        TILE_POGO,
        TILE_EXIT,
        TILE_CARD = 18,
        TILE_LAST_CARD = 21,
        TILE_MESSAGE = 22,
        TILE_SWITCH,
        TILE_WARP,
        TILE_SWITCH_2,
        TILE_SWITCH_3,
        TILE_ANKH,
        TILE_SHOT
    };

    enum { CHAR_ENTER = 13, CHAR_ESCAPE = 27 };
};

// A moving object. Slot 0 is Zuvu.
struct Obj {
    int32_t obclass = 0;                               // 0: a free slot
    bool active = false;                               // awake
    int32_t x = 0, y = 0;                              // the sprite's top left corner, global units
    int32_t left = 0, top = 0, right = 0, bottom = 0;  // hit box, edges included; left 0: none yet
    int32_t xmove = 0, ymove = 0;                      // of this frame
    int32_t xspeed = 0, yspeed = 0;                    // per tic
    int32_t health = 0;
    int32_t baseshape = 0, shapenum = 0;
    int32_t temp1 = 0, temp2 = 0, temp3 = 0, temp4 = 0;
    Fn think = Fn::NONE, contact = Fn::NONE;

    void clear() { *this = Obj(); }
};

// A fixed object: a door, a bridge, a machine.
struct PObj {
    int32_t x = 0, y = 0;            // tiles or global units, as its think takes them
    int32_t type = 0;                // POBJ_NOTHING: a free slot
    std::array<int32_t, 13> temp{};  // counted from 1
    Fn think = Fn::NONE;

    void clear() { *this = PObj(); }
};

// The game that goes on from level to level, and a saved game as the DOS game writes it.
struct GameState {
    static constexpr size_t SIZE = 92;

    bool gotJoystick = false, gotVacuum = false, gotEverclear = false, gotPogo = false, gotBattery = false;
    std::array<bool, DoruConstants::NUMKEYS> keys{};
    std::array<bool, DoruConstants::NUMLEVELS> leveldone{};  // level n is entry n - 1
    int16_t lives = 0, ammo = 0;
    int32_t score = 0;
    int32_t worldx = 0, worldy = 0;              // Zuvu on the world map
    int32_t worldoriginx = 0, worldoriginy = 0;  // and the view
    std::array<int16_t, DoruConstants::NUMCITIES> citySaved{};
    int16_t spare = 0;  // carried along unchanged

    Bytes to_bytes() const;
    bool from_bytes(ByteView bytes);  // false, and unchanged, for any size but SIZE
};

struct HighScores {
    static constexpr size_t SIZE = 204;  // 203 are enough to read
    struct Row {
        int32_t score = 0;
        int16_t gotJoystick = 0, gotBattery = 0, gotEverclear = 0, gotVacuum = 0, citiesSaved = 0, spare = 0;
        std::string name;
    };
    std::array<Row, DoruConstants::HIGHSCORE_NUMENTRIES> rows;  // best first

    size_t place_of(int32_t score) const;  // below those that are equal; rows.size(): it earns none
    void add(const Row &row);

    Bytes to_bytes() const;
    bool from_bytes(ByteView bytes);  // false, and unchanged, when too short
};

struct ControlRecord {
    int dir = DoruConstants::nodir;
    bool button1 = false, button2 = false;  // jump, pogo
};

// One of a sprite's four pre-shifted copies (by 0, 2, 4 and 6 pixels), or a picture.
struct SpriteEntry {
    int w = 0, h = 0;                        // bytes, rows
    int shape = 0;                           // offset in each plane
    int32_t xl = 0, yl = 0, xh = 0, yh = 0;  // hit box around the sprite's corner, global units
};

// What a view needs besides the frame to draw a list. Made once, before the first list, and never changed.
struct DoruTables {
    std::shared_ptr<const DoruData> data;
    std::vector<uint16_t> tile_anim;  // step x MAXTILES + tile -> 32 x the tile shown
    std::vector<int16_t> intile;      // by tile number, 65,536 of them; below 0: drawn over sprites
    std::vector<SpriteEntry> spritetable;
    Bytes egasprites;  // colour planes 0-3, then the mask, spriteplanesize bytes each
    int spriteplanesize = 0;
};

// What one refresh of a level or the world map drew.
struct DoruDrawList : DrawList {
    // Page coordinates: the view's cells begin at byte column 4 and row 32.
    struct Placed {
        int16_t column = 0, row = 0;
        uint16_t number = 0;  // a sprite's copy (4 x sprite + shift), or a tile: bit 15 says masked
    };
    struct WorldSprite {
        int32_t x = 0, y = 0;  // global units
        int16_t shapenum = 0, owner = -1;
        bool shown = false;       // inside the 320-pixel view
        uint32_t generation = 0;  // of the owner: another number, another object
    };

    std::shared_ptr<const DoruTables> tables;
    int xmin = 0, xmax = 0;  // of the scrollable area, in pixels
    int32_t originx = 0, originy = 0;
    int animtable = 0;
    std::vector<uint16_t> grid;  // tile numbers, PORTTILESWIDE + 2 + 2 x wide to a row, PORTTILESHIGH + 2 rows
    std::vector<Placed> sprites, tiles, pics;
    std::vector<WorldSprite> world;
    int level = 0;
};

// Simulated work, in machine time.
struct DoruCosts {
    int64_t loadgraphics = 0, demoloop_load = 0, worldmap_load = 0;
    int64_t mapframe = 0, levelframe = 0;
    int64_t levelthink = 0, levelobject = 0, levelskip = 0;  // for each object
};

}  // namespace doru
