#include "tests/releases/level_text.h"

#include <algorithm>

#include "base/text.h"

static std::string without_end(const std::string &line) {
    const size_t end = line.find_last_not_of(" \r");
    return end == std::string::npos ? "" : line.substr(0, end + 1);
}

// "actor NAME NUMBER [tall]", "landscape NAME background TILE [like OTHER]", and a line a letter.
void Legend::read(const std::string &file, const std::string &text) {
    Landscape *into = nullptr;
    std::set<char> given;  // in the landscape under way; those that it is like can be given anew
    for (const std::string &raw : split(text, '\n')) {
        const std::string line = without_end(raw);
        if (line.empty() || line.substr(0, 2) == "//") continue;
        const std::vector<std::string> words = words_of(line);
        if (words[0] == "actor" && words.size() >= 3) {
            actors[words[1]] = std::atoi(words[2].c_str());
            if (words.back() == "tall") tall.insert(actors[words[1]]);
        } else if (words[0] == "landscape" && words.size() >= 4) {
            into = &landscapes[words[1]];
            if (words.size() == 6 && words[4] == "like") *into = landscapes[words[5]];
            into->background = words[3];
            given.clear();
        } else if (into) {
            if (words[0].size() == 1 && !given.insert(words[0][0]).second)
                errors.push_back(file + ": the letter of \"" + line + "\" is taken");
            letter(file, line, *into);
        } else {
            errors.push_back(file + ": \"" + line + "\" stands in no landscape");
        }
    }
}

// "LETTER TILE [top|bottom|left|right|alone|also TILE] [wide] [bridge DX DY] [to LETTER] [on TILE] [ACTOR or number]"
void Legend::letter(const std::string &file, const std::string &line, Landscape &into) {
    const std::vector<std::string> words = words_of(line);
    if (words.size() < 2 || words[0].size() != 1) {
        errors.push_back(file + ": \"" + line + "\" is no letter");
        return;
    }
    Letter letter;
    letter.tile = words[1];
    for (size_t i = 2; i < words.size(); ++i) {
        const bool more = i + 1 < words.size();
        if (words[i] == "top" && more) {
            letter.top = words[++i];
        } else if (words[i] == "bottom" && more) {
            letter.bottom = words[++i];
        } else if (words[i] == "left" && more) {
            letter.left = words[++i];
        } else if (words[i] == "right" && more) {
            letter.right = words[++i];
        } else if (words[i] == "alone" && more) {
            letter.alone = words[++i];
        } else if (words[i] == "also" && more) {
            letter.also.push_back(words[++i]);
        } else if (words[i] == "on" && more) {
            letter.on = words[++i];
        } else if (words[i] == "to" && more) {
            letter.to = words[++i][0];
        } else if (words[i] == "wide") {
            letter.wide = true;
        } else if (words[i] == "bridge" && i + 2 < words.size()) {
            letter.info = (std::atoi(words[i + 1].c_str()) & 255) | (std::atoi(words[i + 2].c_str()) & 255) << 8;
            i += 2;
        } else if (actors.count(words[i])) {
            letter.info = actors[words[i]];
        } else if (isdigit(uint8_t(words[i][0]))) {
            letter.info = int(std::strtol(words[i].c_str(), nullptr, 0));
        } else {
            errors.push_back(file + ": what is \"" + words[i] + "\"?");
        }
    }
    into.letters[words[0][0]] = letter;
}

// "use LANDSCAPE", "letter ...", "size W H LETTER", "put X Y TILE", then "map" or "map at X Y" and the rows.
Legend::Plan Legend::plan(const std::string &file, const std::string &text) {
    Plan plan;
    int x = 0, y = 0;  // where the next row goes
    bool in_map = false;
    for (const std::string &raw : split(text, '\n')) {
        const std::string line = without_end(raw);
        const std::vector<std::string> words = words_of(line);
        const auto number = [&](size_t word) { return std::atoi(words[word].c_str()); };
        if (!words.empty() && words[0] == "map" && (words.size() == 1 || words.size() == 4)) {
            in_map = true;
            x = words.size() == 4 ? std::max(0, number(2) - plan.border) : 0;
            y = words.size() == 4 ? std::max(0, number(3) - plan.border) : 0;
        } else if (in_map) {
            if (line.empty()) continue;
            if (int(plan.rows.size()) <= y) plan.rows.resize(size_t(y) + 1);
            std::string &row = plan.rows[size_t(y++)];
            if (row.size() < x + line.size()) row.resize(x + line.size(), ' ');
            for (size_t i = 0; i < line.size(); ++i)
                if (line[i] != ' ') row[x + i] = line[i];
        } else if (words.empty() || words[0] == "//") {
            continue;
        } else if (words[0] == "use" && words.size() == 2 && landscapes.count(words[1])) {
            plan.scene = landscapes[words[1]];
        } else if ((words[0] == "name" || words[0] == "song") && words.size() > 1) {
            (words[0] == "name" ? plan.name : plan.song) = strip(line.substr(line.find(words[0]) + 4));
        } else if (words[0] == "border" && words.size() == 2) {
            plan.border = number(1);
        } else if (words[0] == "put" && words.size() == 4) {
            plan.puts.push_back({number(1), number(2), words[3]});
        } else if (words[0] == "size" && words.size() == 4) {
            plan.rows.assign(number(2) - 2 * plan.border, std::string(number(1) - 2 * plan.border, words[3][0]));
        } else if (words[0] == "letter") {
            letter(file, line.substr(line.find("letter") + 7), plan.scene);
        } else {
            errors.push_back(file + ": what is \"" + line + "\"?");
        }
    }
    return plan;
}

namespace {

// The same cell always draws the same lot, 0 to 23.
uint32_t lot_of(int x, int y) {
    uint32_t lot = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u;
    lot = (lot ^ lot >> 13) * 1274126177u;
    return (lot ^ lot >> 16) % 24;
}

// Chooses the tiles of a map. Places are those of the map, without the border.
class LevelBuilder {
public:
    LevelBuilder(const Landscape &scene, std::vector<std::string> map, int border, const ArtBook &art,
                 const std::set<int> &tall, const std::vector<PutTile> &puts)
        : scene(scene), rows(std::move(map)), border(border), art(art), tall(tall), puts(puts) {
        for (const std::string &row : rows) w = std::max(w, int(row.size()));
        h = int(rows.size());
        for (std::string &row : rows) {  // a short one goes on with its last letter
            const Letter *last = row.empty() ? nullptr : letter(row.back());
            row.resize(size_t(w), !last || last->info ? ' ' : row.back());
        }
        level.w = w + 2 * border, level.h = h + 2 * border;
        level.tiles.resize(size_t(level.w) * level.h);
        level.info.resize(level.tiles.size());
        if (art.layers) level.back.resize(level.tiles.size());
    }

    Level build() {
        if (w == 0 || h == 0) {
            errors.push_back("no map in it");
            return level;
        }
        for (int y = 0; y < h; ++y)
            for (int x = 0; x < w; ++x) put_ground(x, y);
        // Large things come after the ground, so that they cover what lies under them.
        for (int y = 0; y < h; ++y)
            for (int x = 0; x < w; ++x) put_large_thing(x, y);
        fill_border();
        for (const PutTile &one : puts) put_there(one);
        if (art.layers) fill_back();
        return level;
    }

    std::vector<std::string> errors;

private:
    const Letter *letter(char sign) const {
        const auto found = scene.letters.find(sign);
        return found == scene.letters.end() ? nullptr : &found->second;
    }
    std::string name_at(int x, int y) const {
        const Letter *found = x < 0 || y < 0 || x >= w || y >= h ? nullptr : letter(rows[size_t(y)][size_t(x)]);
        return found ? found->tile : "~";
    }
    const TileArt *tile_at(int x, int y) const {
        static const TileArt NOTHING = [] {
            TileArt nothing;
            nothing.numbers = {0};
            return nothing;
        }();
        const std::string name = name_at(std::clamp(x, 0, w - 1), std::clamp(y, 0, h - 1));
        if (art.layers && name == "~") return &NOTHING;
        return art.tile(name == "~" ? scene.background : name);
    }
    bool floor_below(int x, int y) const {
        const TileArt *below = tile_at(x, y + 1);
        return below && below->north;
    }
    // In Zuvu 4-6 a number of the layer behind stands in the front one until fill_back().
    static constexpr int BACK = 0x8000;
    static int number_of(const TileArt &tile, size_t piece = 0) {
        return tile.back ? tile.numbers[piece] | BACK : tile.numbers[piece];
    }
    void put(int x, int y, int number) {
        x += border, y += border;
        if (x >= 0 && y >= 0 && x < level.w && y < level.h) level.tiles[size_t(y) * level.w + x] = uint16_t(number);
    }

    // What the letter's tile becomes at the edge of solid ground, or now and then; "" for itself.
    std::string other_tile(const Letter &letter, int x, int y) const {
        const struct {
            const std::string &tile;
            int dx, dy;
        } sides[] = {{letter.top, 0, -1}, {letter.bottom, 0, 1}, {letter.left, -1, 0}, {letter.right, 1, 0}};
        const auto open = [&](int dx, int dy) {
            const TileArt *beside = tile_at(x + dx, y + dy);
            const bool wall = beside && (beside->sham || (beside->north && beside->south));
            return !wall && name_at(x + dx, y + dy) != letter.tile;
        };
        if (!letter.alone.empty() && open(-1, 0) && open(1, 0)) return letter.alone;
        for (const auto &[tile, dx, dy] : sides)
            if (!tile.empty() && open(dx, dy)) return tile;
        const uint32_t lot = lot_of(x, y);
        return lot < letter.also.size() && !beside_walls(x, y) ? letter.also[lot] : "";
    }

    // Air within two cells of a wall or a floor: a star there would look as if it belonged to them.
    bool beside_walls(int x, int y) const {
        const auto air = [&](int column, int row) {
            const TileArt *tile = tile_at(column, row);
            return tile && !tile->north;
        };
        if (!air(x, y)) return false;
        for (const int away : {-2, -1, 1, 2})
            if (!air(x + away, y) || !air(x, y + away)) return true;
        return false;
    }

    void put_ground(int x, int y) {
        const char sign = rows[size_t(y)][size_t(x)];
        const Letter *found = letter(sign);
        if (!found && sign != ' ') errors.push_back(text_format("'%c' has no meaning", sign));
        const TileArt *tile = tile_at(x, y);
        if (!tile) {
            errors.push_back(text_format("no tile \"%s\" for '%c'", name_at(x, y), sign));
            return;
        }
        const std::string ground = art.layers ? "" : scene.background;
        if (is_large(*tile) && art.layers) return put_mark(x, y, *found);
        const std::string other = is_large(*tile) ? ground : found ? other_tile(*found, x, y) : "";
        if (!other.empty()) tile = art.tile(other);
        if (!tile) errors.push_back("no tile \"" + other + "\"");
        if (tile) put(x, y, number_of(*tile));
        if (found) put_mark(x, y, *found);
    }

    void put_mark(int x, int y, const Letter &letter) {
        const int mark = letter.to ? place_of(letter.to) : letter.info;
        if (!mark) return;
        const bool stands = tall.count(mark) && y > 0 && floor_below(x, y);
        const size_t at = size_t(y + border - stands) * level.w + x + border;
        level.info[at] = uint16_t(mark);
        if (letter.wide) level.info[at + 1] = uint16_t(mark);
    }
    int place_of(char sign) {
        for (int y = 0; y < h; ++y)
            if (const size_t x = rows[size_t(y)].find(sign); x != std::string::npos)
                return int(x + size_t(border)) << 8 | (y + border);
        errors.push_back(text_format("'%c' is nowhere on the map", sign));
        return 0;
    }

    // The landscape's background goes on from cell to cell when it is a picture of many.
    void fill_back() {
        for (int y = 0; y < level.h; ++y)
            for (int x = 0; x < level.w; ++x) {
                const size_t at = size_t(y) * level.w + x;
                if (level.tiles[at] & BACK) {
                    level.back[at] = level.tiles[at] & ~BACK;
                    level.tiles[at] = 0;
                    continue;
                }
                const Letter *found =
                    letter(rows[size_t(std::clamp(y - border, 0, h - 1))][size_t(std::clamp(x - border, 0, w - 1))]);
                const std::string &name = found && !found->on.empty() ? found->on : scene.background;
                const TileArt *behind = art.tile(name);
                if (behind)
                    level.back[at] =
                        uint16_t(behind->numbers[size_t(y % behind->rows * behind->columns + x % behind->columns)]);
                else
                    errors.push_back("no tile \"" + name + "\"");
            }
    }

    static bool is_large(const TileArt &tile) { return tile.columns * tile.rows > 1; }

    // What has ground under its letter stands on it; everything else hangs from its letter.
    void put_large_thing(int x, int y) {
        const TileArt *tile = tile_at(x, y);
        if (!tile || !is_large(*tile)) return;
        const size_t column = size_t(x), row = size_t(y);
        if (tile->rows > 1 && y > 0 && rows[row - 1][column] == rows[row][column])
            return;  // the one above reaches here
        const int top = y + 1 < h && floor_below(x, y) ? y - tile->rows + 1 : y;
        for (int down = 0; down < tile->rows; ++down)
            for (int across = 0; across < tile->columns; ++across)
                if (top + down >= 0 && top + down < h && x + across < w) {
                    put(x + across, top + down, number_of(*tile, size_t(down * tile->columns + across)));
                    // Each cell of a door or an entrance knows where it leads.
                    const Letter *found = letter(rows[row][column]);
                    const bool leads = found && (found->to || (art.layers && found->info > 255));
                    if (leads) put_mark(x + across, top + down, *found);
                }
    }

    // What the program expects at a place of its own, often in the border.
    void put_there(const PutTile &one) {
        const TileArt *tile = art.tile(one.tile);
        if (!tile) return errors.push_back("no tile \"" + one.tile + "\"");
        for (int piece = 0; piece < tile->columns * tile->rows; ++piece)
            put(one.x - border + piece % tile->columns, one.y - border + piece / tile->columns,
                number_of(*tile, size_t(piece)));
    }

    // The screen never shows the outermost cells: a rim of one tile that stands nowhere else, and within it the map
    // goes on as it ends. In Zuvu 4-6 that would let him jump over everything above the picture, so the sky is closed.
    void fill_border() {
        const TileArt *rim = art.tile("rim");
        for (int y = -border; y < h + border; ++y)
            for (int x = -border; x < w + border; ++x) {
                const int near_x = std::clamp(x, 0, w - 1), near_y = std::clamp(y, 0, h - 1);
                const bool last = x == -border || y == -border || x == w + border - 1 || y == h + border - 1;
                const TileArt *end = tile_at(near_x, near_y);
                const bool above_sky = art.layers && y < 0 && end && !end->south;
                if (rim && (last || above_sky))
                    put(x, y, number_of(*rim));
                else if (near_x != x || near_y != y)
                    put(x, y, beyond(near_x, near_y));
            }
    }

    // A wall at the map's edge is thicker than the map shows: its side isn't repeated.
    int beyond(int x, int y) const {
        const int shown = level.tile(x + border, y + border);
        const Letter *found = letter(rows[size_t(y)][size_t(x)]);
        if (!found) return shown;
        for (const std::string &side : {found->left, found->right})
            if (const TileArt *tile = art.tile(side); tile && number_of(*tile) == shown)
                return number_of(*art.tile(found->tile));
        return shown;
    }

    const Landscape &scene;
    std::vector<std::string> rows;
    const int border;
    const ArtBook &art;
    const std::set<int> &tall;
    const std::vector<PutTile> &puts;
    int w = 0, h = 0;
    Level level;
};

}  // namespace

Level Legend::level(const std::string &file, const std::string &text, const ArtBook &art) {
    const Plan given = plan(file, text);
    LevelBuilder builder(given.scene, given.rows, given.border, art, tall, given.puts);
    Level level = builder.build();
    level.name = given.name, level.song = given.song;
    for (const std::string &error : builder.errors) errors.push_back(file + ": " + error);
    return level;
}
