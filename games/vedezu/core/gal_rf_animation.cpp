// Animated tiles: one timer for all cells that show the same animation. The info plane tells which one, in the DOS
// program's own numbers, so that saved games hold what they hold there.
#include <algorithm>

#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

static constexpr int FRONT = 0x8000;  // in a tag: a foreground tile

int GalRF::_next_tile(int tag) const {
    const int tile = tag & ~FRONT, step = tag & FRONT ? TI_ForeAnimTile(tile) : TI_BackAnimTile(tile);
    return (tag & FRONT) | ((tile + step) & ~FRONT);
}

int GalRF::_tile_time(int tag) const {
    const int tile = tag & ~FRONT;
    return tag & FRONT ? TI_ForeAnimTime(tile) : TI_BackAnimTime(tile);
}

int GalRF::RFL_ConvertAnimTileTimerIndexTo16BitOffset(int timer) const {
    return u16(CK_INT("ck_exe_animTileSize", 4) * timer + CK_INT("ck_exe_animTilesOffset", 0));
}

int GalRF::RFL_ConvertAnimTileTimer16BitOffsetToIndex(int offset) const {
    const int size = std::max(CK_INT("ck_exe_animTileSize", 4), 1);
    const int distance = u16(offset - CK_INT("ck_exe_animTilesOffset", 0));
    return distance % size == 0 && size_t(distance / size) < rf_animTileTimers.size() ? distance / size : -1;
}

// ---- A new level

int GalRF::_start_timer(int tag) {
    const auto known = std::ranges::find(rf_animTileTimers, tag, &RF_AnimTileTimer::tileNumber);
    if (known == rf_animTileTimers.end()) {
        if (rf_animTileTimers.size() == RF_MAX_ANIMTILETIMERS) return -1;
        rf_animTileTimers.push_back({.tileNumber = u16(tag), .timeToSwitch = s16(_tile_time(tag))});
        return int(rf_animTileTimers.size()) - 1;
    }
    return int(known - rf_animTileTimers.begin());
}

// Marks the tiles of the map for the cache, with all that they turn into, and starts the timers.
void GalRF::RF_MarkTileGraphics() {
    static constexpr struct { int tag, sound; } SOUNDS[] = {{FRONT | 2152, 58}, {FRONT | 2208, 59}};  // of Zuvu 6
    rf_animTileTimers.clear();
    bool too_many = false;
    size_t timer = 0;  // the last one started or found: tiles without a time of their own give their sounds to it

    const auto mark = [&](int tag) {
        CA_MarkGrChunk((tag & FRONT ? ca_gfxInfoE.offTiles16m : ca_gfxInfoE.offTiles16) + (tag & ~FRONT));
    };
    const auto give_sound = [&](int tag) {
        if (ck_currentEpisode_ep != EP_CK6 || timer >= rf_animTileTimers.size()) return;
        for (const auto &known : SOUNDS)
            if (known.tag == tag)
                rf_animTileTimers[timer].tileWithSound = u16(tag), rf_animTileTimers[timer].sound = s16(known.sound);
    };
    for (const int plane : {0, 1}) {
        for (size_t cell = 0; cell < CA_mapPlanes[size_t(plane)].size(); ++cell) {
            const int tag = (CA_mapPlanes[size_t(plane)][cell] & ~FRONT) | (plane ? FRONT : 0);
            mark(tag);
            if (_next_tile(tag) == tag) continue;
            if (_tile_time(tag)) {
                const size_t known = rf_animTileTimers.size();
                const int started = _start_timer(tag);
                if (started < 0) {
                    too_many = true;
                    continue;
                }
                timer = size_t(started);
                CA_mapPlanes[2][cell] = u16(RFL_ConvertAnimTileTimerIndexTo16BitOffset(started));
                if (timer < known) continue;  // its tiles are marked
            }
            give_sound(tag);
            int steps = 0;
            for (int next = _next_tile(tag), before = tag; next != before && next != tag;
                 before = next, next = _next_tile(next)) {
                mark(next);
                give_sound(next);
                if (++steps > RF_MAX_ANIM_LOOP)
                    Quit(
                        text_format("RF_MarkTileGraphics: Unending %s animation", plane ? "foreground" : "background"));
            }
        }
    }
    if (too_many) log_line("RF_MarkTileGraphics: Too many unique animations: some tiles stand still");
}

// ---- The animated cells in the tile buffer

void GalRF::RFL_SetupOnscreenAnimList() {
    rf_onscreenAnimTiles.clear();
    // Both tiles of every cell, and of the row and the column that come in before others go.
    rf_onscreenAnimTiles.reserve(2 * (RF_BUFFER_WIDTH_TILES + 1) * (RF_BUFFER_HEIGHT_TILES + 1));
    for (RF_AnimTileTimer &timer : rf_animTileTimers) timer.numOfOnScreenTiles = 0;
}

void GalRF::_stop_tiles() {
    RFL_SetupOnscreenAnimList();
    rf_tilesStandStill = true;
}

// A tile that came into a cell without a timer stands still.
int GalRF::_timer_at(int tileX, int tileY, int plane) const {
    const int tag = (CA_TileAtPos(tileX, tileY, plane) & ~FRONT) | (plane ? FRONT : 0);
    if (!_tile_time(tag) || _next_tile(tag) == tag) return -1;
    return RFL_ConvertAnimTileTimer16BitOffsetToIndex(CA_TileAtPos(tileX, tileY, 2));
}

void GalRF::RFL_CheckForAnimTile(int tileX, int tileY) {
    if (!on_map(tileX, tileY)) return;
    for (const int plane : {0, 1}) {
        const int timer = _timer_at(tileX, tileY, plane);
        if (timer < 0) continue;
        ++rf_animTileTimers[size_t(timer)].numOfOnScreenTiles;
        rf_onscreenAnimTiles.push_back(
            {s16(tileX), s16(tileY), u16(CA_TileAtPos(tileX, tileY, plane)), u8(plane), u8(timer)});
    }
}

// Outside the buffer the map keeps old tiles: a wide view shows there what the buffer would.
int GalRF::_tile_to_show(int tileX, int tileY, int plane) const {
    const int timer = _in_buffer(tileX, tileY) ? -1 : _timer_at(tileX, tileY, plane);
    return timer < 0 ? CA_TileAtPos(tileX, tileY, plane) : rf_animTileTimers[size_t(timer)].tileInSight & ~FRONT;
}

template <class Left>
void GalRF::_remove_anim_tiles(Left left) {
    std::erase_if(rf_onscreenAnimTiles, [&](const RF_OnscreenAnimTile &cell) {
        if (!left(cell)) return false;
        --rf_animTileTimers[cell.timerIndex].numOfOnScreenTiles;
        return true;
    });
}

void GalRF::RFL_RemoveAnimRect(int tileX, int tileY, int tileW, int tileH) {
    _remove_anim_tiles([=](const RF_OnscreenAnimTile &cell) {
        return cell.tileX >= tileX && cell.tileX < tileX + tileW && cell.tileY >= tileY && cell.tileY < tileY + tileH;
    });
}

void GalRF::RFL_RemoveAnimCol(int tileX) {
    _remove_anim_tiles([=](const RF_OnscreenAnimTile &cell) { return cell.tileX == tileX; });
}

void GalRF::RFL_RemoveAnimRow(int tileY) {
    _remove_anim_tiles([=](const RF_OnscreenAnimTile &cell) { return cell.tileY == tileY; });
}

// ---- Every frame

// A long frame makes several steps, and each that leads to the tile with the sound plays it. An animation whose tiles
// all have no time stands still.
void GalRF::_advance(RF_AnimTileTimer &timer) {
    timer.timeToSwitch = s16(timer.timeToSwitch - SD_GetSpriteSync());
    const uint16_t tile = timer.tileNumber;
    for (int timeless = 0; timer.timeToSwitch <= 0;) {
        timer.tileNumber = u16(_next_tile(timer.tileNumber));
        const int time = _tile_time(timer.tileNumber);
        timer.timeToSwitch = s16(timer.timeToSwitch + time);
        timeless = time ? 0 : timeless + 1;
        if (timeless > RF_MAX_ANIM_LOOP) {
            timer.tileNumber = tile, timer.timeToSwitch = INT16_MAX;
            return;
        }
        if (timer.numOfOnScreenTiles && timer.sound >= 0 && timer.tileNumber == timer.tileWithSound)
            SD_PlaySound(timer.sound);
    }
}

void GalRF::RFL_AnimateTiles() {
    for (RF_AnimTileTimer &timer : rf_animTileTimers) {
        _advance(timer);
        if (!rf_tilesStandStill) timer.tileInSight = timer.tileNumber;
    }
    for (RF_OnscreenAnimTile &cell : rf_onscreenAnimTiles) {
        const int tile = rf_animTileTimers[cell.timerIndex].tileNumber & ~FRONT;
        if (tile == cell.tile) continue;
        cell.tile = u16(tile);
        CA_SetTileAtPos(cell.tileX, cell.tileY, cell.plane, tile);
        _draw_cell(cell.tileX, cell.tileY);
    }
}

}  // namespace vedezu
