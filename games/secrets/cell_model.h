// A level as the secret finder sees it, cell by cell: what the game makes of it, and what it looks like.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "games/releases/game_contents.h"

struct SecretOptions;

// By cell: y x width + x.
struct CellModel {
    // What stops a body that moves into a cell. TOP alone is a floor that can be jumped through.
    enum Side { TOP = 1, BOTTOM = 2, LEFT = 4, RIGHT = 8, ALL = 15 };
    static bool _blocky(int sides) { return sides & (BOTTOM | LEFT | RIGHT); }
    static int sides_of(const TileTraits &tile) {
        return (tile.top ? TOP : 0) | (tile.bottom ? BOTTOM : 0) | (tile.left ? LEFT : 0) | (tile.right ? RIGHT : 0);
    }

    CellModel(int width, int height);

    const int w, h;
    LevelCell start = NO_CELL;
    std::map<int, LevelCell> links;  // doors: who stands in the cell can get there; the place is that of his head
    bool drop_through = false;       // Zuvu can drop through floors
    bool fore_walls = false;         // what looks like a wall hides a way only where a tile before Zuvu shows it
    bool edges = false;              // a side stops a body by itself; else one makes the whole cell a wall

    enum Unseen : uint8_t { SEEN, NEVER_SEEN, BEHIND_A_STOP };  // the view never goes on where it is stopped

    Bytes sides;
    Bytes climb;                 // 1: a pole
    Bytes shown;                 // 1: a door that opens before the player's eyes
    Bytes extra;                 // 1: open, and covered by a tile in front of Zuvu
    Bytes movers;                // 1: something may carry him here
    Bytes faint;                 // 1: a floor of hardly any pixel
    Bytes drawn;                 // 1: its front tile paints half of it or more
    std::vector<Unseen> unseen;  // whether the view ever shows it
    std::vector<int> pic;        // its picture's key

    // Pictures of 16 x 16 colours. Cells that look alike have the same key.
    int _key(const Bytes &pixels);
    bool _plain(int key) const { return plain[size_t(key)]; }  // all of one colour
    std::vector<Bytes> pictures;

    bool has(LevelCell cell) const { return cell.x >= 0 && cell.y >= 0 && cell.x < w && cell.y < h; }
    size_t at(int x, int y) const { return size_t(y) * size_t(w) + size_t(x); }

private:
    std::map<Bytes, int> keys;
    std::vector<bool> plain;
};

// secret_finder_vedezu.cpp, secret_finder_doruvidez.cpp. World maps change the options: nobody jumps there.
CellModel vedezu_model(const GameContents &contents, const GameLevel &level, SecretOptions &options);
CellModel doruvidez_model(const GameContents &contents, const GameLevel &level, int number, SecretOptions &options);

// secret_finder_looks.cpp: the level as it looks, and where that isn't what it is. By cell, 0 or 1 but for the sides.
struct CellLooks {
    Bytes vsides, vclimb;  // as one would think
    Bytes real;            // 1: solid
    Bytes lookalike;       // open, and looks solid or lies out of view
    Bytes offscreen;
    Bytes invisible;  // a floor that looks like nothing
    Bytes pole_down;  // a pole that goes on where it seems to end in a wall
};
CellLooks looks_of(CellModel &model, const SecretOptions &options);

// secret_finder_reach.cpp: which cells a body covers that sets out from `start`, where its head is.
struct Movement {
    int body_h, jump, drift;  // cells
    bool gravity;
};
LevelCell _start_spot(const CellModel &model, int body_h);  // the marker's, or near it where the body fits in
Bytes _reach(const CellModel &model, const Movement &movement, const Bytes &sides, const Bytes &climb, LevelCell start);
