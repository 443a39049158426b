// The table of sprites on the play screen.
#include "games/vedezu/core/gal_rf.h"

namespace vedezu {

void GalRF::RFL_SetupSpriteTable() { not_ported("RFL_SetupSpriteTable"); }

RF_SpriteDrawEntry *GalRF::RF_AddSpriteDraw(RF_SpriteDrawEntry *entry, int /*unitX*/, int /*unitY*/, int /*chunk*/,
                                            bool /*allWhite*/, int /*zLayer*/) {
    return entry;  // still to be written
}

RF_SpriteDrawEntry *GalRF::RF_RemoveSpriteDraw(RF_SpriteDrawEntry * /*entry*/) {
    return nullptr;
}  // still to be written

void GalRF::RF_PlaceEraser(const RF_SpriteDrawEntry & /*entry*/) { not_ported("RF_PlaceEraser"); }

int16_t GalRF::RF_AddSpriteDrawUsing16BitOffset(int16_t /*handle*/, int /*unitX*/, int /*unitY*/, int /*chunk*/,
                                                bool /*allWhite*/, int /*zLayer*/) {
    return 0;
}  // still to be written

int16_t GalRF::RF_RemoveSpriteDrawUsing16BitOffset(int16_t /*handle*/) { return 0; }  // still to be written

int GalRF::RF_ConvertSpriteArrayPtrTo16BitOffset(const RF_SpriteDrawEntry * /*entry*/) const {
    const_cast<GalRF *>(this)->not_ported("RF_ConvertSpriteArrayPtrTo16BitOffset");
}

RF_SpriteDrawEntry *GalRF::RF_ConvertSpriteArray16BitOffsetToPtr(int /*handle*/) {
    not_ported("RF_ConvertSpriteArray16BitOffsetToPtr");
}

}  // namespace vedezu
