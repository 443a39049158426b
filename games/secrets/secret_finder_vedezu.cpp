// Levels of Zuvu 4-6 as models of their cells: their doors, gates, bridges, lifts and the places where the view stops.
#include <algorithm>
#include <set>
#include <tuple>

#include "games/secrets/cell_model.h"
#include "games/secrets/secret_finder.h"
#include "games/vedezu/play/ck_constants.h"

namespace {

using C = vedezu::CK_Constants;

// Marks of the info plane. Others name a place: its column and its row, a byte each.
enum Mark {
    ZUVU_RIGHT = 1,
    ZUVU_LEFT = 2,
    ZUVU_ON_MAP = 3,
    STOPS_ROWS = 25,     // the view doesn't pass this row ...
    STOPS_COLUMNS = 26,  // but in Zuvu 5, where one comes back from Durura there
    PLATFORM_UP = 27,
    PLATFORM_RIGHT = 28,
    PLATFORM_DOWN = 29,
    PLATFORM_LEFT = 30,
    PLATFORM_FALLS = 32,
    PLATFORM_ON_TRACK = 36,  // and the next three: where it sets out to
    ZUVU_SWIMS = 42,         // in Zuvu 4
    PURPLE_ON_TRACK = 80,    // Zuvu 5 has a second kind of all of these
    PURPLE_UP = 84,
};
constexpr int PLATFORM_WIDTH = 3, DIRECTIONS = 4;
constexpr int LONGEST_TRACK = 4000;

// The column is the high byte and the row the low one: 2565 is 10 * 256 + 5, so column 10, row 5.
LevelCell place_of(int mark) { return {mark >> 8, mark & 255}; }

// From every place where the view can stand: it keeps two lines away from the level's ends, and a stop in its way holds it.
std::vector<bool> _seen_lines(int lines, int view, const std::vector<int> &stops) {
    std::vector<bool> seen(size_t(lines), false);
    const int half = view / 2, furthest = lines - view - 2;
    // The maximum gives a level smaller than the view one position too.
    for (int wanted = 2; wanted <= std::max(2, furthest); ++wanted) {
        int first = wanted;
        for (const int stop : stops) {
            if (stop < wanted || stop > wanted + view) continue;
            // A stop in the nearer half puts the view just past it, one further on puts it just
            // before. With a stop at 10 and a view of 13, wanted 5 starts at 11, while wanted 3
            // starts at -3 and ends at 9. The stop's own line is in neither.
            first = stop <= wanted + half ? stop + 1 : stop - view;
            break;
        }
        int last = first + view - 1;
        // Between two cells it shows a part of one more.
        if (first == wanted && wanted < furthest && std::ranges::find(stops, wanted + view) == stops.end()) ++last;
        // A stop can push the view over either end of the level, hence the limits.
        for (int line = std::max(first, 0); line <= std::min(last, lines - 1); ++line) seen[size_t(line)] = true;
    }
    return seen;
}

// Fills a CellModel step by step. tiles() has to run first, because it assigns the sides that
// gem_doors() clears and bridges() narrows. Contents, level and options are held by reference and
// must outlive the builder.
class Builder {
public:
    Builder(const GameContents &contents, const GameLevel &level, const SecretOptions &options)
        : model(level.width, level.height), contents(contents), level(level), options(options) {}

    CellModel model;

    void tiles() {
        each_cell([&](int x, int y) {
            const int number = front(x, y);
            const size_t cell = model.at(x, y);
            // The picture is stored before the test for an empty front tile, so background cells
            // have one too.
            model.pic[cell] = picture(level.plane[0][cell], number);
            if (!number) return;
            const Front &tile = front_tile(number);
            model.drawn[cell] = tile.drawn * 2 >= PIXELS;
            // A pole leaves here before any sides are set: it can be climbed but stops nobody.
            if (tile.traits.use == C::MF_Pole) {
                model.climb[cell] = 1;
                return;
            }
            constexpr int FAINT_PIXELS = 12;
            model.sides[cell] = uint8_t(tile.sides);
            // Faint is a floor with only a top and hardly anything drawn, at most 12 pixels.
            model.faint[cell] = tile.sides == CellModel::TOP && tile.drawn <= FAINT_PIXELS;
            // A tile that stops nothing but is drawn in front counts once it covers the wanted
            // share of its pixels; a fore_opaque of 0 or less turns this off.
            model.extra[cell] = !tile.sides && tile.traits.in_front && options.fore_opaque > 0 &&
                                tile.drawn >= options.fore_opaque * PIXELS;
        });
    }

    // A gate of equal tiles opens, and so do the two cells below it.
    void gem_doors() {
        each_mark([&](int x, int y, int mark) {
            const int use = use_at(x, y);
            const LevelCell gate = place_of(mark);
            // The keyholder's own mark names the top cell of its gate.
            if (use < C::MF_KeyholderA || use > C::MF_KeyholderD || !mark || !level.has(gate)) return;
            int end = gate.y;
            while (end < model.h && front(gate.x, end) == front(gate.x, gate.y)) ++end;
            // After the search, end is the first row past the gate. A gate on rows 4 to 6 gives
            // end 7, and rows 4 to 8 are opened, or fewer at the level's bottom.
            for (int row = gate.y; row <= std::min(end + 1, model.h - 1); ++row) {
                model.shown[model.at(gate.x, row)] = 1;
                model.sides[model.at(gate.x, row)] = 0;
            }
        });
    }

    // What a lever makes of a bridge is its other state. Only what stops Zuvu in both of them counts.
    void bridges() {
        each_mark([&](int x, int y, int mark) {
            const LevelCell bridge = place_of(mark);
            if (use_at(x, y) != C::MF_BridgeSwitch || !mark || !level.has(bridge)) return;
            // The upper row begins at the named cell, the lower one a column further left where
            // there is one.
            one_row_of_bridge(bridge.x, bridge.y);
            if (bridge.y + 1 < model.h) one_row_of_bridge(std::max(bridge.x - 1, 0), bridge.y + 1);
        });
    }

    void platforms() {
        const bool purple = contents.game.episode == 5, tracks = contents.game.episode != 4;
        // Collected in a pass of its own, since a lever may come later in the level than the
        // platform whose path it frees.
        std::set<LevelCell> switched;  // stops that a lever takes away
        each_mark([&](int x, int y, int mark) {
            const int use = use_at(x, y);
            if ((use == C::MF_SwitchOff || use == C::MF_SwitchOn) && mark) switched.insert(place_of(mark));
        });
        // The bounds test comes first: it ends the searches below at the level's edge and keeps
        // info() from reading outside.
        const auto passes = [&](int x, int y) {
            return level.has({x, y}) && (info(x, y) != C::INFO_BLOCK || switched.contains({x, y}));
        };
        each_mark([&](int x, int y, int mark) {
            // Brings the second kind to the numbers of the first: 85 becomes 85 - 84 + 27 = 28, a
            // platform that sets out to the right.
            if (purple && mark >= PURPLE_UP && mark < PURPLE_UP + DIRECTIONS) mark += PLATFORM_UP - PURPLE_UP;
            // The path starts as the platform's own three cells and grows both ways, as it turns
            // round at a block. From column 5 with blocks at 2 and 12, it covers columns 3 to 11.
            int left = x, right = x + PLATFORM_WIDTH - 1, top = y, bottom = y;
            if (mark == PLATFORM_RIGHT || mark == PLATFORM_LEFT) {
                while (passes(left - 1, y)) --left;
                while (passes(right + 1, y)) ++right;
            } else if (mark == PLATFORM_UP || mark == PLATFORM_DOWN) {
                while (passes(x, top - 1)) --top;
                while (passes(x, bottom + 1)) ++bottom;
            } else if (mark != PLATFORM_FALLS) {
                if (tracks && mark >= PLATFORM_ON_TRACK && mark < PLATFORM_ON_TRACK + DIRECTIONS)
                    track({x, y}, mark - PLATFORM_ON_TRACK);
                if (purple && mark >= PURPLE_ON_TRACK && mark < PURPLE_ON_TRACK + DIRECTIONS)
                    track({x, y}, mark - PURPLE_ON_TRACK);
                // Tracks have marked their own cells by now, and other marks are no platforms. A
                // falling platform gets past this and marks just the cells where it hangs.
                return;
            }
            for (int row = top; row <= bottom; ++row) carries(left, right, row);
        });
    }

    void view() {
        std::vector<int> rows, columns;
        each_mark([&](int x, int y, int mark) {
            if (mark == STOPS_ROWS) rows.push_back(y);
            if (mark == STOPS_COLUMNS && contents.game.episode != 5) columns.push_back(x);
        });
        constexpr int SCREEN_ROWS = 13, SCREEN_COLUMNS = 20;
        const std::vector<bool> seen_rows = _seen_lines(model.h, SCREEN_ROWS, rows);
        const std::vector<bool> seen_columns = _seen_lines(model.w, SCREEN_COLUMNS, columns);
        const auto holds = [](const std::vector<int> &lines, int line) {
            return std::ranges::find(lines, line) != lines.end();
        };
        each_cell([&](int x, int y) {
            // A cell is seen only if both its row and its column are.
            if (seen_rows[size_t(y)] && seen_columns[size_t(x)]) return;
            // Unseen cells on the line of a stop itself are told apart from all the others.
            model.unseen[model.at(x, y)] =
                holds(rows, y) || holds(columns, x) ? CellModel::BEHIND_A_STOP : CellModel::NEVER_SEEN;
        });
    }

    void doors() {
        each_mark([&](int x, int y, int mark) {
            const int use = use_at(x, y);
            if ((use != C::MF_Door && use != C::MF_KeycardDoor) || !mark) return;
            // The mark names where the feet arrive, but links hold the head, as the search for
            // reach moves heads. With feet on row 12 and a body of 2, the head is on row 11. This
            // needs the final body_h.
            const LevelCell feet = place_of(mark), head{feet.x, feet.y - options.body_h + 1};
            if (level.has(head)) model.links[int(model.at(x, y))] = head;
        });
    }

    int info(int x, int y) const { return level.plane[size_t(contents.marker_plane)][model.at(x, y)]; }

private:
    static constexpr int PIXELS = GameContents::TILE * GameContents::TILE;

    // What is worked out once for a front tile; sides already has the special floors turned into
    // full blocks.
    struct Front {
        TileTraits traits;
        int sides = 0, drawn = 0;  // pixels
        Bytes pixels, cover;
    };

    template <class Each>
    void each_cell(Each each) {
        for (int y = 0; y < model.h; ++y)
            for (int x = 0; x < model.w; ++x) each(x, y);
    }
    template <class Each>
    void each_mark(Each each) {
        // Cells whose info is 0 are passed over, so callbacks always get a mark.
        each_cell([&](int x, int y) {
            if (const int mark = info(x, y)) each(x, y, mark);
        });
    }

    int front(int x, int y) const { return level.plane[size_t(contents.tile_plane)][model.at(x, y)]; }
    int use_at(int x, int y) { return front_tile(front(x, y)).traits.use; }

    // The reference stays valid while more tiles are added, because a std::map doesn't move its
    // entries. one_row_of_bridge() relies on this when it holds two at once.
    const Front &front_tile(int number) {
        const auto [known, is_new] = fronts.try_emplace(number);
        Front &tile = known->second;
        if (!is_new) return tile;
        ImageRecord image = contents.tile(contents.tile_plane, number);
        tile.traits = contents.traits(contents.tile_plane, number);
        // Slopes and other special floors count as full blocks.
        tile.sides = tile.traits.top > 1 ? int(CellModel::ALL) : CellModel::sides_of(tile.traits);
        // Must be counted before the cover is moved out of the image below.
        tile.drawn = int(std::ranges::count(image.cover, 1));
        tile.pixels = std::move(image.pixels), tile.cover = std::move(image.cover);
        return tile;
    }

    // Lays the front tile over the background where its cover says so and takes the key of the
    // result. Each pair of tiles is composed once.
    int picture(int back, int number) {
        const auto [known, is_new] = pictures.try_emplace({back, number});
        if (!is_new) return known->second;
        Bytes pixels = contents.tile(0, back).pixels;
        // A background without an image is filled up with zeros, so the loop below can write every
        // pixel.
        pixels.resize(PIXELS);
        if (const Front &tile = front_tile(number); number && !tile.pixels.empty())
            for (size_t i = 0; i < PIXELS; ++i)
                if (tile.cover[i]) pixels[i] = tile.pixels[i];
        return known->second = model._key(pixels);
    }

    void one_row_of_bridge(int x, int y) {
        for (; x < model.w; ++x) {
            const int number = front(x, y);
            const Front &now = front_tile(number);
            // A tile that changes into itself is not part of the bridge and ends the row.
            if (now.traits.next == number) return;
            const Front &then = front_tile(now.traits.next);
            uint8_t &sides = model.sides[model.at(x, y)];
            // Keeps the sides that both states share. A floor present in only one of them is
            // dropped here, but the cell is then marked as a mover, which still lets a body stand
            // there.
            sides &= uint8_t(then.sides);
            if (!CellModel::_blocky(sides)) sides = 0;
            if (now.traits.top || then.traits.top) model.movers[model.at(x, y)] = 1;
        }
    }

    void carries(int left, int right, int y) {
        // Only the right end needs a limit: callers pass a left column and a row inside the level.
        for (int x = left; x <= std::min(right, model.w - 1); ++x) model.movers[model.at(x, y)] = 1;
    }

    // It follows the arrows.
    void track(LevelCell at, int direction) {
        // The home cell holds the platform's own mark, so the first direction comes from the
        // caller and is not read from there.
        const LevelCell home = at;
        std::set<std::pair<LevelCell, int>> passed;
        for (int step = 0; step < LONGEST_TRACK && level.has(at); ++step) {
            carries(at.x, at.x + PLATFORM_WIDTH - 1, at.y);
            const int arrow = info(at.x, at.y) - C::INFO_ARROWS;
            if (at != home && arrow >= 0 && arrow < int(C::ck_infoplaneArrowsX.size())) direction = arrow;
            // A cell may be crossed again in another direction; the same cell with the same
            // direction means the track has closed.
            if (!passed.insert({at, direction}).second) return;
            at = at + LevelCell{C::ck_infoplaneArrowsX[size_t(direction)], C::ck_infoplaneArrowsY[size_t(direction)]};
        }
    }

    const GameContents &contents;
    const GameLevel &level;
    const SecretOptions &options;
    std::map<int, Front> fronts;
    std::map<std::pair<int, int>, int> pictures;  // keys by tile of either plane
};

}  // namespace

// Builds the model and also settles the options: body_h, gravity and jump may be changed for the
// caller.
CellModel vedezu_model(const GameContents &contents, const GameLevel &level, SecretOptions &options) {
    constexpr int JUMP = 6;
    Builder builder(contents, level, options);
    CellModel &model = builder.model;
    // Goes row by row and ends at the first start mark; without one, start stays NO_CELL.
    for (int cell = 0; cell < model.w * model.h && model.start == NO_CELL; ++cell) {
        const LevelCell at{cell % model.w, cell / model.w};
        const int mark = builder.info(at.x, at.y);
        const bool swims = mark == ZUVU_SWIMS && contents.game.episode == 4, on_map = mark == ZUVU_ON_MAP;
        if (mark == ZUVU_RIGHT || mark == ZUVU_LEFT || swims || on_map) model.start = at;
        // Swimming and on the map, the body is one cell and nothing pulls it down. This has to be
        // set before doors() works out heads from body_h.
        if (swims || on_map) options.body_h = 1, options.gravity = false;
    }
    // A negative jump means that none was chosen; 0 is kept as a real value.
    if (options.jump < 0) options.jump = JUMP;
    model.drop_through = model.fore_walls = true;
    builder.tiles();
    builder.gem_doors();
    builder.doors();
    builder.view();
    builder.bridges();
    builder.platforms();
    // The model is a member of a local object, so without the move it would be copied.
    return std::move(builder.model);
}
