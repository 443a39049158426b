// --tool=secrets_doru: tiles of Zuvu 1-3 that look alike and act differently, and maps that mark them.
#include <algorithm>
#include <map>

#include "base/files.h"
#include "harness/level_tools.h"

namespace {

// Compares the pictures of the tiles that stand in the levels and pairs scenery with its nearest
// look-alike of other walls. Deceptions does this once over all levels, so a tile gets the same
// verdict on every map. secrets_doru prints and saves the pairs; then map_of draws one text map
// per level, asks Deceptions for the letter of each cell and lists the deceptive cells below the
// drawing.
constexpr int ALL_WALLS = 15, START = 255;

// A tile that looks like another one of other walls.
struct Deceptive {
    const char *kind = "";     // FAKE: open, and looks walled. HIDDEN: the reverse. ODD: other walls than it seems
    int like = 0, pixels = 0;  // that differ
};

class Deceptions {
public:
    Deceptions(const GameContents &contents, const NumberedLevels &levels, int most_pixels, bool any)
        : contents(contents) {
        // Keyed by tile, so a picture is fetched once however many cells show it, and tiles that
        // stand in no level can't become anybody's twin.
        std::map<int, Bytes> pictures;
        for (const auto &[number, level] : levels)
            for (const int tile : level.plane[0])
                if (tile < contents.tile_count(0) && !pictures.contains(tile))
                    pictures[tile] = contents.tile(0, tile).pixels;
        for (const auto &[tile, picture] : pictures) {
            const int use = contents.traits(0, tile).use;
            // This holds for the deceiver alone: the tile it looks like may have any use.
            if (use > 0 || use < -2) continue;  // only scenery deceives
            // Starts one past the limit, so that "nothing found" and "too different" end in the
            // same test below. With a limit of 40 it starts at 41: a twin with 40 differing pixels
            // gets in, one with 41 doesn't.
            Deceptive nearest{"", 0, most_pixels + 1};
            for (const auto &[other, other_picture] : pictures) {
                // Equal walls deceive nobody, and this also keeps a tile from being its own twin.
                // Without `any`, two walled tiles aren't compared either, so ODD can't come up.
                if (walls(other) == walls(tile) || (!any && walls(other) && walls(tile))) continue;
                int pixels = 0;
                for (size_t i = 0; i < picture.size(); ++i) pixels += picture[i] != other_picture[i];
                // Strictly less: of equally near tiles the one with the lowest number stays, as
                // the map is walked in order.
                if (pixels < nearest.pixels) nearest = {"", other, pixels};
            }
            if (nearest.pixels > most_pixels) continue;
            nearest.kind = !walls(tile) ? "FAKE" : !walls(nearest.like) ? "HIDDEN" : "ODD";
            tiles[tile] = nearest;
        }
    }

    int walls(int tile) const {
        // A number past the tile set has no traits to ask for and counts as walled on all sides.
        return tile < contents.tile_count(0) ? wall_digits(contents.traits(0, tile)) : ALL_WALLS;
    }

    std::string report() const {
        std::string lines;
        for (const auto &[tile, twin] : tiles)
            lines +=
                text_format("tile %d (walls %d intile %d) looks like %d (walls %d intile %d): %d px differ -> %s\n",
                            tile, walls(tile), contents.traits(0, tile).use, twin.like, walls(twin.like),
                            contents.traits(0, twin.like).use, twin.pixels, twin.kind);
        return lines;
    }

    // The letters of a tile's use come first, then what its walls are; deceptions and markers stand over both.
    char letter(int tile, int marker) const {
        if (marker) return marker == START ? 'S' : 'm';
        const int sides = walls(tile);
        // Deceptive tiles have a use from -2 to 0, so this takes no letter away from USES, only
        // the comma and the wall signs.
        if (const auto found = tiles.find(tile); found != tiles.end())
            return found->second.kind[0] == 'F' ? 'F' : found->second.kind[0] == 'O' ? 'o' : sides == 15 ? 'H' : 'h';
        // By what it does: it hurts, doors, points, things to carry off, exits.
        constexpr std::string_view USES = " ^DDDD****$    apEkkkk  W  Aa";
        const int use = tile < contents.tile_count(0) ? contents.traits(0, tile).use : 0;
        // The use is the index: 17 gives 'E'. A blank, as at 12, leaves the choice to the walls.
        if (use > 0 && use < int(USES.size()) && USES[size_t(use)] != ' ') return USES[size_t(use)];
        if (use < 0 && !sides) return ',';
        // 15, 1 and 0 have signs of their own, so the digits run from '2' to 'e'.
        return sides == ALL_WALLS ? '#' : sides == 1 ? '=' : sides ? "0123456789abcdef"[sides] : '.';
    }

    const GameContents &contents;
    std::map<int, Deceptive> tiles;
};

std::string map_of(const GameLevel &level, const Deceptions &deceptions, int &deceptive_cells) {
    const bool has_markers = level.plane.size() > 1;
    std::string map = ruler(0, level.width - 1) + "\n", list;
    for (int y = 0; y < level.height; ++y) {
        map += text_format("%3d ", y);
        for (int x = 0; x < level.width; ++x) {
            const size_t cell = size_t(y * level.width + x);
            const int tile = level.plane[0][cell];
            map += deceptions.letter(tile, has_markers ? level.plane[1][cell] : 0);
            const auto found = deceptions.tiles.find(tile);
            // Skips the list only, as the letter is drawn by now. A deceptive tile under a marker
            // shows the marker's letter but is still listed and counted.
            if (found == deceptions.tiles.end()) continue;
            const auto &[kind, like, pixels] = found->second;
            list += text_format("%d,%d t%d %s(like %d, %dpx)\n", x, y, tile, kind, like, pixels);
            ++deceptive_cells;
        }
        map += "\n";
    }
    return map + "\n" + list;
}

}  // namespace

int secrets_doru(const GameContents &contents, const ToolOptions &options) {
    const auto levels = all_levels(contents);
    const std::string out = levels ? out_folder(options, ".") : "";
    if (out.empty()) return 1;
    const Deceptions deceptions(contents, *levels, options.whole("near", 40), options.has("any"));
    const std::string report = deceptions.report(), game = contents.game.id;
    std::fputs(report.c_str(), stdout);
    bool fine = save_text(join_path(out, game + "_twins.txt"), report.empty() ? "\n" : report);
    for (const auto &[number, level] : *levels) {
        int cells = 0;
        const std::string map = map_of(level, deceptions, cells);
        // A failed save makes the exit code 1 but doesn't keep the other levels from being
        // written.
        fine &= save_text(join_path(out, text_format("%s_level%02d.txt", game, number)), map);
        say("level %d: %d deceptive cells", number, cells);
    }
    return fine ? 0 : 1;
}

int run_secrets_doru(const ToolOptions &options) {
    return run_with_game(options, "zuvu1", {GameFamily::DORUVIDEZ}, secrets_doru);
}
