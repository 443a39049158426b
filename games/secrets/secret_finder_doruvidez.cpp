// Levels of Zuvu 1-3 as models of their cells.
#include <map>

#include "games/doruvidez/doru_records.h"
#include "games/secrets/cell_model.h"
#include "games/secrets/secret_finder.h"

// Fills the model from plane 0, takes the start from the marker plane and settles the options that
// depend on the game or the level. The options change in place, so callers must use them only
// afterwards.
CellModel doruvidez_model(const GameContents &contents, const GameLevel &level, int number, SecretOptions &options) {
    using C = doru::DoruConstants;
    constexpr int BEFORE_SPRITES = -1, ZUVU = 255, JUMP = 7;
    CellModel model(level.width, level.height);
    model.edges = true;
    const int count = contents.tile_count(0);
    const Bytes black(256, 0);
    std::map<int, int> keys;
    const Words &tiles = level.plane[0];
    for (size_t cell = 0; cell < tiles.size(); ++cell) {
        const int tile = tiles[cell];
        const auto [key, is_new] = keys.try_emplace(tile);
        // A tile's picture is fetched and given its key at its first cell; later cells reuse the
        // key.
        if (is_new) key->second = model._key(tile < count ? contents.tile(0, tile).pixels : black);
        model.pic[cell] = key->second;
        const TileTraits traits = contents.traits(0, tile);
        // Numbers past the last tile have no picture: they get the black one and are closed on all
        // sides.
        if (tile >= count) {
            model.sides[cell] = CellModel::ALL;
        } else if (traits.use >= C::TILE_DOOR && traits.use <= C::TILE_LAST_DOOR) {
            // The mark keeps judge() from taking a door for a hidden passage if its picture is
            // also used for walls.
            model.shown[cell] = 1;
        } else {
            model.sides[cell] = uint8_t(CellModel::sides_of(traits));
            model.extra[cell] = options.fore_opaque > 0 && !model.sides[cell] && traits.use == BEFORE_SPRITES;
        }
    }
    const size_t markers = size_t(contents.marker_plane);
    // Without a marker plane the loop doesn't run and the start keeps the model's default.
    for (size_t cell = 0; markers < level.plane.size() && cell < tiles.size(); ++cell)
        if (level.plane[markers][cell] == ZUVU) {
            model.start = {int(cell) % model.w, int(cell) / model.w};
            break;
        }
    if (number == C::WORLDMAP) options.body_h = 1, options.gravity = false;
    if (options.jump < 0) options.jump = JUMP;
    return model;
}
