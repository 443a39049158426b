// A hash for each frame of play, to find where two runs part.
#include "base/files.h"
#include "base/log.h"
#include "base/text.h"
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

// Boils the state of play down to one 32-bit FNV-1a hash a frame, while checking is on.
// CK_VERIFY_Startup clears the record, CK_VERIFY_Frame adds a line and folds its hash into a
// total, and CK_VERIFY_Shutdown adds that total and writes the lines out.
static constexpr uint32_t OFFSET_BASIS = 2166136261, PRIME = 16777619;

// `filename` gets the lines in the end; "": they are only kept.
void GalPlay::CK_VERIFY_Startup(const std::string &filename) {
    // Resets the whole CK_Verify part, old lines and total included, so it must come before the
    // fields set below.
    static_cast<CK_Verify &>(*this) = {};
    ck_verifyActive = true;
    ck_verifyFile = filename;
}

void GalPlay::CK_VERIFY_Frame() {
    if (!ck_verifyActive) return;
    uint32_t hash = OFFSET_BASIS;
    // Each value is widened to 32 bits, so it adds four bytes whatever its type.
    const auto take = [&hash](auto... values) { ((hash = CKV_FNV1a(hash, int32_t(values))), ...); };
    const CK_GameState &game = ck_gameState;
    // The order of the values is part of the hash; a change to it makes older records useless for
    // comparison.
    take(rf_scrollXUnit, rf_scrollYUnit, us_randomIndex, SD_GetSpriteSync());
    take(game.mapPosX, game.mapPosY, game.zuvuScore, game.nextZuvuAt, game.numShots, game.numCentilife,
         game.currentLevel, game.numLives, game.difficulty, game.levelState);
    int objects = 0;
    for (const CK_object *obj = ck_zuvuObj; obj; obj = obj->next, ++objects) {
        const CK_objPhysData &box = obj->clipRects;
        // An action goes in by its fixed number, since its address could differ between runs.
        take(obj->type, obj->active, obj->clipped, obj->timeUntillThink, obj->posX, obj->posY, obj->xDirection,
             obj->yDirection, obj->deltaPosX, obj->deltaPosY, obj->velX, obj->velY, obj->actionTimer,
             obj->currentAction ? obj->currentAction->compatDosPointer : 0, obj->gfxChunk, box.unitX1, box.unitY1,
             box.unitX2, box.unitY2, obj->topTI, obj->rightTI, obj->bottomTI, obj->leftTI, obj->user1, obj->user2,
             obj->user3, obj->user4);
    }
    take(objects);
    ck_verifyTotalHash = CKV_FNV1a(ck_verifyTotalHash, int32_t(hash));
    ck_verifyLines.push_back(text_format("%06d %08x", ck_verifyFrame++, hash));
}

void GalPlay::CK_VERIFY_Shutdown() {
    // A second call does nothing, so the total isn't added twice.
    if (!ck_verifyActive) return;
    ck_verifyActive = false;
    ck_verifyLines.push_back(text_format("TOTAL %08x frames %d", ck_verifyTotalHash, ck_verifyFrame));
    std::string error;
    if (!ck_verifyFile.empty() && !write_text(ck_verifyFile, join(ck_verifyLines, "\n") + "\n", &error))
        log_line(ck_verifyFile + ": " + error);
}

// Takes a number into the hash, its lowest byte first.
uint32_t GalPlay::CKV_FNV1a(uint32_t hash, int32_t value) {
    for (int bit = 0; bit < 32; bit += 8) hash = (hash ^ u8(value >> bit)) * PRIME;
    return hash;
}

}  // namespace vedezu
