// Finds what a level hides: places and items that Zuvu can reach though they look solid, empty or lie out of view. It
// floods the level twice, once as the game treats it and once as it looks.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "games/releases/game_contents.h"
#include "games/secrets/level_items.h"

struct SecretOptions {
    double fore_opaque = 0;  // the share of a front tile's pixels from which it hides an open cell; 0: none does
    int body_h = 2;          // cells, 1 to 4
    bool gravity = true;     // also by jumping and falling
    int jump = -1;           // cells, 0 to 16; -1: the game's own
    int drift = 8;           // cells sideways in the air, 0 to 16
    std::optional<bool> edges;
    int near = 16, near_empty = 24;  // pixels by which pictures may differ and still look alike
    int min_area = 1;
};

struct SecretRegion {
    enum Kind { AREA, SHORTCUT, DENT, WAY_UP };
    Kind kind = AREA;
    // Each is y x width + x. `cells` are passages, which look solid or lie out of view, and areas, which look open but seem
    // out of reach. Platforms are floors that can't be seen; they belong to no cells.
    std::vector<int> cells, passages, areas, platforms;
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0;  // both corners belong to it
    int contacts = 0;                    // stretches where it touches what is plainly reachable
    std::vector<std::string> contents;   // its items
};
const char *kind_name(SecretRegion::Kind kind);  // "area", "shortcut", "dent", "way up"

// By cell: 0 or 1.
struct LevelAnalysis {
    int width = 0, height = 0;
    std::string name;
    LevelCell start = NO_CELL;
    Bytes real, lookalike, offscreen, invisible;
    Bytes reach_real, reach_visual, reach_gravity, reach_gravity_visual;  // the last two empty without gravity
    Bytes secret;
    std::vector<SecretRegion> regions;
    std::vector<LevelItem> items;
    Words tiles;  // of the plane with edges
};

class SecretFinder {
public:
    // None: the level can't be read, or its family has rules of its own (dreams_secrets.h).
    static std::optional<LevelAnalysis> analyse(const GameContents &contents, int level, SecretOptions options = {},
                                                ErrorText error = nullptr);
    // Of Zuvu 1-6. Some levels are maps by their number.
    static LevelAnalysis analyse(const GameContents &contents, const GameLevel &level, int number,
                                 SecretOptions options = {});
};
