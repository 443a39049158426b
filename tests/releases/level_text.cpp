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
        } else if (into) {
            letter(file, line, *into);
        } else {
            errors.push_back(file + ": \"" + line + "\" stands in no landscape");
        }
    }
}

// "LETTER TILE [top|bottom|left|right|also TILE] [wide] [bridge DX DY] [ACTOR or number]"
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
        } else if (words[i] == "also" && more) {
            letter.also.push_back(words[++i]);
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

// The same cell always draws the same lot, 0 to 23.
static uint32_t lot_of(int x, int y) {
    uint32_t lot = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u;
    lot = (lot ^ lot >> 13) * 1274126177u;
    return (lot ^ lot >> 16) % 24;
}

// "use LANDSCAPE", "letter ...", "size W H LETTER", then "map" or "map at X Y" and the grid.
Level Legend::level(const std::string &file, const std::string &text, const ArtBook &art) {
    Landscape scene;
    std::vector<std::string> grid;
    int border = 2, from_x = 0, from_y = 0;
    bool in_map = false;
    for (const std::string &raw : split(text, '\n')) {
        const std::string line = without_end(raw);
        const std::vector<std::string> words = words_of(line);
        if (!words.empty() && words[0] == "map" && (words.size() == 1 || words.size() == 4)) {
            in_map = true;
            from_x = from_y = 0;
            if (words.size() == 4) {
                from_x = std::max(0, std::atoi(words[2].c_str()) - border);
                from_y = std::max(0, std::atoi(words[3].c_str()) - border);
            }
        } else if (in_map) {
            if (line.empty()) continue;
            if (int(grid.size()) <= from_y) grid.resize(from_y + 1);
            if (grid[from_y].size() < from_x + line.size()) grid[from_y].resize(from_x + line.size(), ' ');
            for (size_t i = 0; i < line.size(); ++i)
                if (line[i] != ' ') grid[from_y][from_x + i] = line[i];
            ++from_y;
        } else if (words.empty() || words[0] == "//") {
            continue;
        } else if (words[0] == "use" && words.size() == 2 && landscapes.count(words[1])) {
            scene = landscapes[words[1]];
        } else if (words[0] == "border" && words.size() == 2) {
            border = std::atoi(words[1].c_str());
        } else if (words[0] == "size" && words.size() == 4) {
            grid.assign(std::atoi(words[2].c_str()) - 2 * border,
                        std::string(std::atoi(words[1].c_str()) - 2 * border, words[3][0]));
        } else if (words[0] == "letter") {
            letter(file, line.substr(line.find("letter") + 7), scene);
        } else {
            errors.push_back(file + ": what is \"" + line + "\"?");
        }
    }

    size_t widest = 0;
    for (const std::string &row : grid) widest = std::max(widest, row.size());
    for (std::string &row : grid) {  // a short row goes on with its last letter
        const auto last = scene.letters.find(row.empty() ? ' ' : row.back());
        row.resize(widest, last == scene.letters.end() || last->second.info ? ' ' : row.back());
    }
    const int inner_w = int(widest), inner_h = int(grid.size());
    const auto name_at = [&](int x, int y) {
        if (x < 0 || y < 0 || y >= inner_h || grid[y].size() <= size_t(x) || grid[y][x] == ' ') return std::string("~");
        const auto found = scene.letters.find(grid[y][x]);
        return found == scene.letters.end() ? std::string("~") : found->second.tile;
    };
    const auto tile_at = [&](int x, int y) {
        const std::string name = name_at(std::clamp(x, 0, inner_w - 1), std::clamp(y, 0, inner_h - 1));
        return art.tile(name == "~" ? scene.background : name);
    };
    Level level;
    level.w = inner_w + 2 * border, level.h = inner_h + 2 * border;
    level.tiles.resize(size_t(level.w) * level.h);
    level.info.resize(level.tiles.size());
    if (inner_w == 0 || inner_h == 0) {
        errors.push_back(file + ": no map in it");
        return level;
    }
    const auto put = [&](int x, int y, int number) {
        if (x >= 0 && y >= 0 && x < level.w && y < level.h) level.tiles[size_t(y) * level.w + x] = uint16_t(number);
    };
    const auto solid = [&](int x, int y) {
        const TileArt *tile = tile_at(x, y);
        return tile && tile->north && tile->south;
    };
    std::string unknown;
    Letter nowhere;
    nowhere.tile = "~";
    // Large things are stamped after the ground, so that they cover what lies under them.
    for (int pass = 0; pass < 2; ++pass)
        for (int y = 0; y < inner_h; ++y)
            for (int x = 0; x < inner_w; ++x) {
                const char sign = size_t(x) < grid[y].size() ? grid[y][x] : ' ';
                const auto found = scene.letters.find(sign);
                const Letter letter = found == scene.letters.end() ? nowhere : found->second;
                if (found == scene.letters.end() && sign != ' ' && unknown.find(sign) == std::string::npos)
                    unknown += sign;
                const TileArt *tile = tile_at(x, y);
                if (!tile) {
                    if (pass == 0)
                        errors.push_back(text_format("%s: no tile \"%s\" for '%c'", file, name_at(x, y), sign));
                    continue;
                }
                const bool large = tile->columns * tile->rows > 1;
                if (pass == 0) {
                    std::string other;
                    const auto open = [&](const std::string &edge, int dx, int dy) {
                        return !edge.empty() && !solid(x + dx, y + dy) && name_at(x + dx, y + dy) != letter.tile;
                    };
                    if (open(letter.top, 0, -1))
                        other = letter.top;
                    else if (open(letter.bottom, 0, 1))
                        other = letter.bottom;
                    else if (open(letter.left, -1, 0))
                        other = letter.left;
                    else if (open(letter.right, 1, 0))
                        other = letter.right;
                    if (const uint32_t lot = lot_of(x, y); other.empty() && lot < letter.also.size())
                        other = letter.also[lot];
                    if (!other.empty()) {
                        tile = art.tile(other);
                        if (!tile) errors.push_back(file + ": no tile \"" + other + "\"");
                    }
                    const TileArt *ground = large ? art.tile(scene.background) : tile;
                    if (ground) put(x + border, y + border, ground->numbers[0]);
                    const TileArt *below = tile_at(x, y + 1);
                    const bool stands = tall.count(letter.info) && y > 0 && below && below->north;
                    const size_t at = size_t(y + border - stands) * level.w + x + border;
                    if (letter.info) level.info[at] = uint16_t(letter.info);
                    if (letter.info && letter.wide) level.info[at + 1] = uint16_t(letter.info);
                } else if (large &&
                           !(tile->rows > 1 && y > 0 && x < int(grid[y - 1].size()) && grid[y - 1][x] == sign)) {
                    // What has ground under its letter stands on it; everything else hangs from its letter.
                    const TileArt *below = tile_at(x, y + 1);
                    const int top = y + 1 < inner_h && below && below->north ? y - tile->rows + 1 : y;
                    for (int row = 0; row < tile->rows; ++row)
                        for (int column = 0; column < tile->columns; ++column)
                            if (top + row >= 0 && top + row < inner_h && x + column < inner_w)
                                put(x + column + border, top + row + border,
                                    tile->numbers[row * tile->columns + column]);
                }
            }
    if (!unknown.empty()) errors.push_back(file + ": letters without a meaning: " + unknown);

    // The screen never shows the outermost cells; they go on as the map ends.
    for (int y = 0; y < level.h; ++y)
        for (int x = 0; x < level.w; ++x) {
            const int near_x = std::clamp(x, border, border + inner_w - 1);
            const int near_y = std::clamp(y, border, border + inner_h - 1);
            if (near_x != x || near_y != y) put(x, y, level.tile(near_x, near_y));
        }
    return level;
}
