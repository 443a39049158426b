// Finds what a level hides: places and items that Zuvu can reach though they look solid, empty or lie out of view. It floods the
// level twice, once as the game treats it and once as it looks.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

#include "games/game_contents.h"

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
    std::vector<int> cells, passages, areas, platforms;  // y x width + x
    int x0 = 0, y0 = 0, x1 = 0, y1 = 0;                  // both corners belong to it
    int contacts = 0;                                    // stretches where it touches what is plainly reachable
    std::vector<std::string> contents;                   // its items
};
const char *kind_name(SecretRegion::Kind kind);  // "area", "shortcut", "dent", "way up"

struct LevelItem {
    enum State { UNREACHED, OPEN, SECRET };
    int cell = 0;
    std::string name;
    State state = UNREACHED;
};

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
    enum Side { TOP = 1, BOTTOM = 2, LEFT = 4, RIGHT = 8, ALL = 15 };

    // secret_finder.cpp. None: the level can't be read, or its family has rules of its own (dreams_secrets.h).
    static std::optional<LevelAnalysis> analyse(const GameContents &contents, int level, SecretOptions options = {},
                                                ErrorText error = nullptr);

private:
    // What a level is, and what it looks like, cell by cell
    struct CellModel {
        LevelCell start = NO_CELL;
        std::map<int, LevelCell> links;  // from a cell to where a body's top is taken
        bool drop_through = false, fore_walls = false, edges = false;
        Bytes sides, climb, shown, extra, movers, faint, drawn, unseen;
        std::vector<std::string> pic;  // alike for cells that look alike
    };
    struct Solidity {
        Bytes vsides, vclimb, real, lookalike, invisible, offscreen, pole_down;
    };
    struct Movement {
        int w, h, body_h, jump, drift;
        const std::map<int, LevelCell> &links;
        bool drop, gravity;
        const Bytes &movers;
    };

    // secret_finder_vedezu.cpp: levels of Zuvu 4-6 as such models
    static CellModel vedezu_model(const GameContents &contents, const GameLevel &level, SecretOptions &options);
    static std::vector<LevelItem> vedezu_items(const GameContents &contents, const GameLevel &level);

    // secret_finder_doruvidez.cpp: those of Zuvu 1-3
    static CellModel doruvidez_model(const GameContents &contents, const GameLevel &level, SecretOptions &options);
    static std::vector<LevelItem> doruvidez_items(const GameContents &contents, const GameLevel &level);

    // secret_finder_looks.cpp: what looks solid or empty
    static CellModel _blank(int w, int h);
    static std::string _key(ByteView pixels);
    static bool _plain(const std::string &key) { return key.starts_with("u"); }
    static bool _blocky(int sides) { return sides & (BOTTOM | LEFT | RIGHT); }
    static Bytes _seen_lines(int lines, int view, const std::vector<int> &blocks);
    using Pictures = std::unordered_set<std::string>;
    static Pictures _near_pics(const Pictures &candidates, const Pictures &targets, int limit);
    static Solidity _solidity(int w, int h, CellModel &model, const SecretOptions &options);

    // secret_finder_reach.cpp: where a body gets to, and what that makes of the level
    static LevelAnalysis _analyse(int w, int h, CellModel model, const SecretOptions &options);
    static LevelCell _start_spot(int w, int h, const Bytes &sides, LevelCell marker, int body_h);
    static Bytes _reach(const Movement &movement, const Bytes &sides, const Bytes &climb, LevelCell start);
    static std::vector<SecretRegion> _regions(int w, int h, const Bytes &secret, const Bytes &seen,
                                              const Bytes &looks_solid, const Bytes &invisible, int min_area);
    static int _stretches(int w, const std::vector<int> &cells);
    static void _fill_contents(LevelAnalysis &analysis, std::vector<LevelItem> items);
};
