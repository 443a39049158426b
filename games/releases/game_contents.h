// What is in a game, asked the same way of all seven: its sprites, tiles, levels and sounds. The asset suite, the level
// maker and the secret finder look at a release through this and ask for its family only where the games' rules differ.
//
//     const GameContentsPtr contents = load_contents(found, &error);  // games/engines.h
//     contents->tile(contents->tile_plane, 5)
//
// Nothing of it changes, and any thread may ask.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "games/formats/chunk_archive.h"
#include "games/formats/packed_data.h"
#include "games/releases/game_data.h"
#include "games/releases/level_cell.h"

// How a tile acts. An edge is 0 when it stops nothing, else as the game stores it: 1 is flat, higher ones are slopes and
// special floors.
struct TileTraits {
    int top = 0, right = 0, bottom = 0, left = 0;
    int use = 0;            // what it does, in its family's own numbers; 0: nothing
    bool in_front = false;  // drawn over sprites
    int next = 0;           // the tile that its animation or a switch turns it into; itself when there is none
    int time = 0;           // until then, in the game's own terms; 0: it doesn't move by itself
    bool operator==(const TileTraits &) const = default;

    bool solid() const { return top || right || bottom || left; }
    bool only_top() const { return top && !right && !bottom && !left; }
};

struct LevelSlot {
    int number = 0;
    std::string name;  // "" in Zuvu 1-3
};

struct GameLevel {
    int width = 0, height = 0;  // tiles
    std::string name;
    std::vector<Words> plane;  // width x height words each, row by row

    bool has(LevelCell cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height; }
    // What tells a level from any other: its words, its size and the number that it plays as. 64 hexadecimal digits.
    std::string fingerprint(int number) const;
};

// The files that hold a game's levels, as a release has them and as the level maker hands them to a play-test: one a level,
// or a table and an archive for all.
struct LevelFiles {
    std::map<std::string, Bytes> levels;  // Zuvu 1-3, by name: "LEVEL01.CK1"
    Bytes maphead, gamemaps;              // the other games
    std::string maps_name;                // what the archive is called, for messages
    HuffDict dict{};                      // of Dere Zavazo's maps
};

// One of the two is empty, or both: there is no such sound.
struct GameSound {
    std::vector<uint16_t> speaker;  // a divisor for each tick of 1/140 s, 0 is silence
    Bytes adlib;                    // a chunk, see games/engine/effect_player.h
};

class GameContents {
public:
    static constexpr int TILE = 16, SMALL_TILE = 8;  // pixels
    static constexpr int NONE = -1;

    GameContents(GameDataPtr release, int tile_plane);
    virtual ~GameContents() = default;

    const GameDataPtr release;
    const KnownGame &game;
    const int tile_plane;    // the plane of a level whose tiles have edges: 0 in Zuvu 1-3, else 1, before a background
    const int marker_plane;  // the one behind it: Zuvu, creatures, items, platforms, and where switches and doors lead

    // Sprites. Their keys are those that asset packs and filters see: `sprite_count` numbers from `first_sprite` on.
    virtual int first_sprite() const = 0;
    virtual int sprite_count() const = 0;
    virtual ImageRecord sprite(int key) const = 0;  // as the filters left it; empty: there is none
    std::string sprite_name(int key) const { return release->stage.name_of(key); }
    int sprite_key(std::string_view name) const;  // NONE: no sprite has that name

    // Tiles of 16 x 16 pixels, plane by plane of a level. Those over a background are see-through in places; 0 is none.
    virtual int tile_count(int plane) const = 0;  // 0: the plane holds something else
    virtual ImageRecord tile(int plane, int number) const = 0;
    virtual TileTraits traits(int plane, int number) const = 0;  // of a number that no tile has: none

    // What menus and windows are made of
    virtual int small_tile_count(bool masked) const = 0;
    virtual ImageRecord small_tile(int number, bool masked) const = 0;
    virtual std::vector<FontRecord> fonts() const { return {}; }

    virtual std::vector<LevelSlot> levels() const = 0;  // world maps among them
    virtual std::optional<GameLevel> load_level(int number, ErrorText error = nullptr) const = 0;
    virtual LevelFiles level_files() const = 0;

    virtual GameSound sound(const std::string &name) const = 0;  // "ZUVULANDSND", in Zuvu 4-6 "SOUND_ZUVULAND"
};
using GameContentsPtr = std::shared_ptr<const GameContents>;

// For the two families whose levels are maps: their tables say of each background tile how long it stands and how many
// tiles further the next one is, and of each tile before it four edges, that step, its use and that time.
TileTraits traits_of_tables(ByteView tables, int back_tiles, int front_tiles, int plane, int number);
std::optional<GameLevel> level_of_map(std::optional<MapRecord> map);
