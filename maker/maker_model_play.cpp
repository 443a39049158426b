// Trying a level out: it is written as the game itself would have it, and a copy of the found game plays it.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "games/engines.h"
#include "maker/doru_levels.h"
#include "maker/maker_model.h"

std::optional<LevelFiles> MakerModel::files(const ZuvuLevel &wanted) {
    LevelFiles written;
    if (game->family == GameFamily::DORUVIDEZ) {
        std::string why;
        Bytes bytes = DoruLevels::write(wanted, &why);
        if (bytes.empty()) return fail(why), std::nullopt;
        written.levels[DoruLevels::file_name(wanted.number, game->extension)] = std::move(bytes);
        return written;
    }
    if (!original(wanted.number)) return has_slot(doc_name, wanted.number), std::nullopt;
    std::optional<ZuvuLevel> &slot = ted_maps.maps[size_t(wanted.number)];
    std::optional<ZuvuLevel> own = std::exchange(slot, wanted);
    std::optional<LevelFiles> all = ted_maps.write();
    slot = std::move(own);
    if (!all) fail(ted_maps.error);
    return all;
}

// His start takes the place of the mark that was there, and in a wall he is stuck. Where he can't be, the nearest cell serves
// that keeps away from creatures, spikes and the level's frame: he would be dead, or out, before the player has looked.
LevelCell MakerModel::place_near(LevelCell wanted) const {
    constexpr int ASIDE = 3;  // columns, and rows
    if (!parts) return wanted;
    const int tiles = parts->tile_plane(), marks = parts->marker_plane();
    const int head = family().start_height - 2;  // rows from his mark; his feet are below
    const auto kills = [&](LevelCell cell) {
        return parts->use_of(tiles, level->get_word(tiles, cell)) == categories::HAZARDS;
    };
    const auto is_air = [&](LevelCell cell) {
        const TileTraits tile = parts->props(level->get_word(tiles, cell));
        return level->has(cell) && (!tile.solid() || tile.only_top()) && !kills(cell);
    };
    const auto has_room = [&](LevelCell cell) {
        const int mark = level->get_word(marks, cell);
        return (mark == 0 || is_start_marker(*game, mark)) && is_air(cell + LevelCell{0, head}) &&
               is_air(cell + LevelCell{0, head + 1});
    };
    const auto is_safe = [&](LevelCell cell) {
        return std::ranges::none_of(
            box(cell - LevelCell{ASIDE - 1, ASIDE}, cell + LevelCell{ASIDE - 1, ASIDE}),
            [&](LevelCell at) { return kills(at) || parts->is_object(level->get_word(marks, at)); });
    };
    const int last_column = level->width - 2 - NEW_FRAME;  // beyond it the level would be left at once
    if (wanted.x <= last_column && has_room(wanted)) return wanted;
    LevelCell best = wanted;
    const int farthest = level->width + level->height;
    int least = 2 * farthest;
    for (const LevelCell cell : box({NEW_FRAME, NEW_FRAME}, {last_column, level->height - 1 - NEW_FRAME})) {
        int far = std::abs(cell.x - wanted.x) + std::abs(cell.y - wanted.y);
        if (far >= least || !has_room(cell)) continue;
        if (!is_safe(cell)) far += farthest;  // only where a level has nothing better
        if (far < least) best = cell, least = far;
    }
    return best;
}

std::optional<FoundGame> MakerModel::play_request(const std::string &title, LevelCell at) {
    if (!level) return fail("no level"), std::nullopt;
    end_stroke();
    if (const CopyUse use = use_of(found); !use.playable) return fail(use.why_not), std::nullopt;
    if (const std::string why = contents->release->why_not_played(); !why.empty()) return fail(why), std::nullopt;
    if (level->number < family().first_slot || level->number > family().last_slot)
        return fail(text_format("The game can't start level %d directly.", level->number)), std::nullopt;
    const LevelCell least = family().least_size, most = family().most_size;
    if (level->width < least.x || level->height < least.y || level->width > most.x || level->height > most.y)
        return fail(text_format("The game can't play a level of %dx%d tiles.", level->width, level->height)),
               std::nullopt;

    std::optional<LevelFiles> written;
    if (level->has(at)) {
        ZuvuLevel from_there = *level;
        place_start(*game, from_there, place_near(at));
        written = files(from_there);
    } else if (start_at() == NO_CELL) {
        fail("Zuvu has nowhere to start: place his start first");
    } else {
        written = files(*level);
    }
    if (!written) return std::nullopt;

    FoundGame request = found;
    if (!title.empty()) request.title = title;
    request.play_level = level->number;
    request.maker_files = std::move(written->levels);
    request.maker_maphead = std::move(written->maphead);
    request.maker_gamemaps = std::move(written->gamemaps);
    return request;
}

// Half a tile to the right of the place that the game has for him and a tile down, he is in the middle.
void MakerModel::note_place(double x, double y) {
    constexpr double NEAR = 0.2;  // tiles
    if (!level || (x == 0 && y == 0) || trail.size() >= TRAIL_MAX) return;
    const TrailPoint point{float(x + 0.5), float(y + 1)};
    if (!level->has({int(std::floor(point.x)), int(std::floor(point.y))})) return;
    if (trail.empty() || std::hypot(point.x - trail.back().x, point.y - trail.back().y) >= NEAR) trail.push_back(point);
}

bool MakerModel::note_play(const PlayedLevel &end, bool from_start) {
    if (end.completed && from_start) cleared_hash = fingerprint();
    return end.completed;
}
