/*
 * Finds tiles that share a picture but act differently, and the cells of a level where that hides
 * something. twins() groups the level's tiles by look(), takes what most cells of a group do as
 * expected and labels the rest through why_fake(). cells() turns some of those labels into secrets
 * and traps and adds the items behind front tiles. Behaviour is compared as text, so why_fake()
 * depends on the very words that behaviour() writes.
 */
#include "games/secrets/dreams_secrets.h"

#include <algorithm>

#include "base/text.h"
#include "games/dreams/data/dreams_data.h"
#include "games/secrets/level_items.h"

// The edges 8 to 15. Those beyond are floors with a hole for a pole.
bool DreamsSecrets::kills(const TileTraits &tile) { return (tile.top & ~7) == 8; }

std::string DreamsSecrets::behaviour(int tile) const {
    const TileTraits traits = contents.traits(contents.tile_plane, tile);
    // One bit for each side with an edge: a tile with only a top and a bottom gives 1 + 4, "wall
    // 5". A pole is called a pole whatever its edges are.
    const int walls = (traits.top ? 1 : 0) | (traits.right ? 2 : 0) | (traits.bottom ? 4 : 0) | (traits.left ? 8 : 0);
    const std::string what = traits.use == dreams::TILE_POLE ? "pole" : walls ? text_format("wall %x", walls) : "open";
    return what + (kills(traits) ? " deadly" : "");
}

Bytes DreamsSecrets::look(int tile) const {
    constexpr uint8_t CLEAR = 16;
    ImageRecord image = contents.tile(contents.tile_plane, tile);
    // Pixels that aren't drawn all get one value, so tiles that differ only in the data beneath
    // them still compare as equal.
    for (size_t i = 0; i < image.pixels.size(); ++i)
        if (!image.cover[i]) image.pixels[i] = CLEAR;
    return std::move(image.pixels);
}

static TileFake why_fake(const std::string &really, const std::string &usual) {
    const bool kills = really.ends_with("deadly"), usually_kills = usual.ends_with("deadly");
    if (really.starts_with("pole")) return TileFake::POLE;
    if (really == "open" && usual.starts_with("wall")) return TileFake::OPEN;
    // A deadly wall among open tiles must not end here as solid; it falls through to the next test
    // and becomes DEADLY.
    if (really.starts_with("wall") && !kills && (usual == "open" || usual.starts_with("pole"))) return TileFake::SOLID;
    if (kills && !usually_kills) return TileFake::DEADLY;
    return usually_kills && !kills && really != "open" ? TileFake::SAFE : TileFake::OTHER;
}

std::vector<TileTwins> DreamsSecrets::twins(const GameLevel &level) const {
    std::vector<TileTwins> groups;
    std::map<Bytes, size_t> group_of;
    std::map<int, int> cells;
    for (const int tile : level.plane[size_t(contents.tile_plane)]) {
        // The count goes up for every cell, but only the first cell of a tile gets past this line,
        // so a tile joins its group once.
        if (tile < 1 || tile >= contents.tile_count(contents.tile_plane) || cells[tile]++) continue;
        const auto [group, is_new] = group_of.try_emplace(look(tile), groups.size());
        if (is_new) groups.emplace_back();
        groups[group->second].tiles.push_back(tile);
    }
    for (TileTwins &group : groups) {
        // What most of the cells do is what one expects.
        std::map<std::string, int> counts;
        // Tiles that act alike add up: two walls with 3 cells each outweigh one open tile with 5.
        // On a tie the behaviour met first in the level wins, since max_element keeps the first.
        for (const int tile : group.tiles) counts[behaviour(tile)] += cells[tile];
        const std::string usual =
            behaviour(*std::ranges::max_element(group.tiles, {}, [&](int tile) { return counts[behaviour(tile)]; }));
        for (const int tile : group.tiles) {
            const std::string really = behaviour(tile);
            if (really != usual) group.fakes[tile] = why_fake(really, usual);
        }
    }
    std::erase_if(groups, [](const TileTwins &group) { return group.fakes.empty(); });
    return groups;
}

// Tiles without a drawn pixel lie over whatever the background shows, so what they look like says nothing.
std::map<LevelCell, bool> DreamsSecrets::cells(const GameLevel &level) const {
    std::map<int, bool> tiles;
    for (const TileTwins &group : twins(level)) {
        const Bytes cover = contents.tile(contents.tile_plane, group.tiles[0]).cover;
        if (std::ranges::count(cover, 1) == 0) continue;
        for (const auto &[tile, fake] : group.fakes) {
            // Solid tiles count only as floors, with nothing but a top. Other solid ones, SAFE and
            // OTHER stay in twins() but mark no cell.
            const bool platform = fake == TileFake::SOLID && contents.traits(contents.tile_plane, tile).only_top();
            if (fake == TileFake::OPEN || fake == TileFake::POLE || platform) tiles[tile] = false;
            if (fake == TileFake::DEADLY) tiles[tile] = true;
        }
    }
    std::map<LevelCell, bool> found;
    const auto place = [&](int cell) { return LevelCell{cell % level.width, cell / level.width}; };
    const Words &front = level.plane[size_t(contents.tile_plane)];
    for (int cell = 0; cell < int(front.size()); ++cell)
        if (const auto fake = tiles.find(front[size_t(cell)]); fake != tiles.end()) found[place(cell)] = fake->second;
    // emplace() leaves an entry that is there already, so an item in a trap's cell doesn't turn
    // the trap into a plain secret.
    for (const LevelItem &item : hidden_items(contents, level)) found.emplace(place(item.cell), false);
    return found;
}
