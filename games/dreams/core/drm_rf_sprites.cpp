// Sprites on the play screen.
#include <algorithm>

#include "games/dreams/core/drm_rf.h"

namespace dreams {

// Hands out the slots of spritearray and keeps them linked by priority, for the refresh to draw. A
// move first queues the old place for erasing, then sets the new one and asks for a drawing on
// both pages. This must run before sprites are placed; it doesn't reset pointers that users still
// hold.
void DrmRF::RFL_InitSpriteList() {
    for (auto &sprites : prioritystart) sprites.clear(), sprites.reserve(MAXSPRITES);
    for (auto &blocks : eraselist) blocks.clear(), blocks.reserve(MAXSPRITES);
    spritefreeptr.clear();
    // Filled backwards, so that slot 0 is handed out first.
    for (size_t i = spritearray.size(); i-- > 0;) spritefreeptr.push_back(&spritearray[i]);
}

// Each page forgets it where it has it.
void DrmRF::_erase_sprite(const spritelisttype &sprite) {
    const eraseblocktype block{sprite.screenx, sprite.screeny, sprite.width, sprite.height};
    // An updatecount of 2 means neither page has it yet; 1, only the displayed one, as the pages
    // were swapped after drawing; 0, both.
    if (sprite.updatecount < 2) eraselist[size_t(screenpage)].push_back(block);
    if (sprite.updatecount < 1) eraselist[size_t(otherpage)].push_back(block);
}

void DrmRF::RF_PlaceSprite(spritelisttype *&user, int globalx, int globaly, int spritenumber, int priority) {
    if (!spritenumber) return RF_RemoveSprite(user);
    if (user) {
        // This must come before the fields change, as it reads the old place and size.
        _erase_sprite(*user);
    } else {
        if (spritefreeptr.empty()) Quit("RF_PlaceSprite: No free spots in spritearray!");
        user = spritefreeptr.back();
        spritefreeptr.pop_back();
        *user = {.priority = -1, .gen = ++draw_gen};
    }
    if (user->priority != priority) {
        if (user->priority >= 0) std::erase(prioritystart[size_t(user->priority)], user);
        auto &sprites = prioritystart[size_t(priority)];
        sprites.insert(sprites.begin(), user);
        user->priority = priority;
    }

    const SpriteInfo &info = spritetable(spritenumber);
    const ChunkPtr picture = CA_GetGrChunk(spritenumber);
    user->ux = uint16_t(globalx + info.originX), user->uy = uint16_t(globaly + info.originY);
    const int x = user->ux >> G_P_SHIFT;
    // For x = 21 the byte column is 2 and the rest 5, which picks copy 2.
    user->shift = (x & 7) / 2;
    user->screenx = int16_t(x >> 3), user->screeny = int16_t(user->uy >> G_P_SHIFT);
    // Without a picture the width is 0, and RFL_UpdateSprites passes over the sprite.
    user->width = picture ? int16_t(picture->width[size_t(user->shift)]) : int16_t(0);
    user->height = int16_t(info.height);
    user->grseg = spritenumber;
    user->updatecount = 2;
}

void DrmRF::RF_RemoveSprite(spritelisttype *&user) {
    if (!user) return;
    _erase_sprite(*user);
    std::erase(prioritystart[size_t(user->priority)], user);
    spritefreeptr.push_back(user);
    // The slot may go to another user at once, so this one must not keep the pointer.
    user = nullptr;
}

}  // namespace dreams
