// The table of sprites on the play screen.
#include <algorithm>
#include <utility>

#include "base/log.h"
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

// Hands out the entries of a table of fixed size and keeps those in use in one list per layer.
// Setup fills the free list from the back, so that the first entry is handed out first. Adding a
// sprite takes a free entry or updates the caller's own, and removing it gives the entry back.
// When a sprite moves or goes, its old rectangle is queued as an eraser unless to_draw is still
// set. Objects that hold numbers instead of pointers reach the same two routines through a
// conversion.
void GalRF::RFL_SetupSpriteTable() {
    for (auto &layer : rf_layers) layer.clear(), layer.reserve(rf_spriteTable.size());
    rf_freeSprites.clear();
    for (size_t i = rf_spriteTable.size(); i-- > 0;) rf_freeSprites.push_back(&rf_spriteTable[i]);
    rf_spriteErasers.reserve(rf_spriteTable.size());
}

RF_SpriteDrawEntry *GalRF::RF_AddSpriteDraw(RF_SpriteDrawEntry *entry, int unitX, int unitY, int chunk, bool allWhite,
                                            int zLayer) {
    if (chunk == 0 || s16(chunk) == -1) return RF_RemoveSpriteDraw(entry);
    const ChunkPtr picture = CA_GetGrChunk(chunk, false);
    if (!picture || !picture->width[0]) return RF_RemoveSpriteDraw(entry);

    zLayer = std::clamp(zLayer, 0, PRIORITIES - 1);
    auto &layer = rf_layers[size_t(zLayer)];
    // Must come before the fields are overwritten, as the eraser takes the old rectangle from
    // them.
    if (entry && !entry->to_draw) RF_PlaceEraser(*entry);
    const bool in_place = entry && entry->zLayer == zLayer && std::ranges::find(layer, entry) != layer.end();
    if (!in_place) {
        // An entry that changes layers is kept and moved. One that is in no layer any more,
        // because it was removed, isn't reused: a free one is taken.
        if (!entry || !std::erase(rf_layers[size_t(entry->zLayer)], entry)) {
            if (rf_freeSprites.empty()) {  // whoever places it tries again
                if (!std::exchange(rf_toldOfCrowd, true))
                    log_line("RF_AddSpriteDraw: No free spots in spritearray: some sprites aren't drawn");
                return nullptr;
            }
            entry = rf_freeSprites.back();
            rf_freeSprites.pop_back();
            entry->gen = ++draw_gen;
        }
        layer.insert(layer.begin(), entry);
    }

    const SpriteInfo &info = VH_GetSpriteTableEntry(chunk - ca_gfxInfoE.offSprites);
    entry->ux = unitX + info.originX, entry->uy = unitY + info.originY;
    const int x = RF_UnitToPixel(entry->ux);
    // Pixel 13 gives x = 8 and shift 2, as shifts go in steps of two pixels. A picture with two or
    // four shifts then has px = 12.
    entry->shift = vl_noPan ? 0 : u8((x & 7) / 2);
    entry->x = x & ~7, entry->y = RF_UnitToPixel(entry->uy);
    entry->sw = picture->width[entry->shift] * 8, entry->sh = info.height;
    entry->px = entry->x;
    if (info.shifts == 2 && entry->shift >= 2) entry->px += 4;
    if (info.shifts == 4) entry->px += 2 * entry->shift;
    entry->chunk = s16(chunk), entry->zLayer = s16(zLayer);
    entry->maskOnly = allWhite;
    entry->to_draw = true;
    return entry;
}

RF_SpriteDrawEntry *GalRF::RF_RemoveSpriteDraw(RF_SpriteDrawEntry *entry) {
    if (entry && std::erase(rf_layers[size_t(entry->zLayer)], entry)) {
        if (!entry->to_draw) RF_PlaceEraser(*entry);
        rf_freeSprites.push_back(entry);
    }
    return nullptr;
}

void GalRF::RF_PlaceEraser(const RF_SpriteDrawEntry &entry) {
    rf_spriteErasers.push_back({entry.x, entry.y, entry.sw, entry.sh});
}

// ---- Sprites as numbers in an object's `user` words

static constexpr int DOS_BYTES = 32;  // of an entry

int16_t GalRF::RF_AddSpriteDrawUsing16BitOffset(int16_t handle, int unitX, int unitY, int chunk, bool allWhite,
                                                int zLayer) {
    // The caller must store the number returned: it is 0 when the sprite was removed or no entry
    // was free.
    RF_SpriteDrawEntry *const entry = RF_ConvertSpriteArray16BitOffsetToPtr(handle);
    return s16(RF_ConvertSpriteArrayPtrTo16BitOffset(RF_AddSpriteDraw(entry, unitX, unitY, chunk, allWhite, zLayer)));
}

int16_t GalRF::RF_RemoveSpriteDrawUsing16BitOffset(int16_t handle) {
    RF_RemoveSpriteDraw(RF_ConvertSpriteArray16BitOffsetToPtr(handle));
    return 0;
}

int GalRF::RF_ConvertSpriteArrayPtrTo16BitOffset(const RF_SpriteDrawEntry *entry) const {
    return entry ? u16((entry - rf_spriteTable.data()) * DOS_BYTES + CK_INT("ck_exe_spriteArrayOffset", 0)) : 0;
}

RF_SpriteDrawEntry *GalRF::RF_ConvertSpriteArray16BitOffsetToPtr(int handle) {
    // The subtraction wraps at 16 bits, so numbers stored as negative words work too: with an
    // offset of 40000, entry 3 is 40096, kept as -25440, and gives 96 / 32 = 3 again. A distance
    // between two entries or past the table gives null.
    const int distance = u16(handle - CK_INT("ck_exe_spriteArrayOffset", 0));
    const bool is_handle =
        u16(handle) && distance % DOS_BYTES == 0 && distance / DOS_BYTES < int(rf_spriteTable.size());
    return is_handle ? &rf_spriteTable[size_t(distance / DOS_BYTES)] : nullptr;
}

}  // namespace vedezu
