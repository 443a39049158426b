// The records that all of play works with: objects, their actions, and the game that goes on from level to level.
//
// The members of CK_object and CK_GameState have the widths of the DOS program and of its saved games; what is stored
// into them wraps. each_word() goes through them in a saved game's order, for saving, loading and hashing alike.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "games/vedezu/core/gal_state.h"

namespace vedezu {

class GalCK;
struct CK_object;
struct RF_SpriteDrawEntry;

// An engine routine that action rows can name (see CK_ACT_AddFunction). The row keeps the entry: whoever wants to know
// which routine it names compares entries.
struct CK_Routine {
    using Think = void (GalCK::*)(CK_object &obj);  // also draws
    using Collide = void (GalCK::*)(CK_object &obj, CK_object &other);

    std::string_view name;
    Think think = nullptr;  // one of the two
    Collide collide = nullptr;
};

// A row of the episode's ACTION file: what an object does for a while, and what comes next.
struct CK_action {
    std::string name;
    int chunkLeft = 0, chunkRight = 0;  // sprites, by the way it faces; 0: the object keeps its own, -1: none
    int type = 0;                       // AT_
    bool protectAnimation = false;      // may end in the frame in which it began
    bool stickToGround = false;         // follows floors and slopes down
    int timer = 0;                      // tics; 0: it never ends by time
    int velX = 0, velY = 0;             // map units, by tic or by step, in the object's directions
    const CK_Routine *think = nullptr, *collide = nullptr, *draw = nullptr;
    const CK_action *next = nullptr;  // none: the object is removed
    int compatDosPointer = 0;         // what saved games call it
};

// A hit box: edges and the middle between left and right, in map units and in tiles.
struct CK_objPhysData {
    uint16_t unitX1 = 0, unitY1 = 0, unitX2 = 0, unitY2 = 0, unitXmid = 0;
    uint16_t tileX1 = 0, tileY1 = 0, tileX2 = 0, tileY2 = 0, tileXmid = 0;

    template <class Take>
    void each_word(Take &&take) {
        for (uint16_t *word :
             {&unitX1, &unitY1, &unitX2, &unitY2, &unitXmid, &tileX1, &tileY1, &tileX2, &tileY2, &tileXmid})
            take(*word);
    }
};

struct CK_objPhysDataDelta {
    int16_t unitX1 = 0, unitY1 = 0, unitX2 = 0, unitY2 = 0, unitXmid = 0;
};

// Whatever moves. `obj = {}` clears it; a copy shares action, sprite and links.
struct CK_object {
    int16_t type = 0;              // CT_
    int16_t active = 0;            // OBJ_
    bool visible = false;          // to be drawn again
    int16_t clipped = 0;           // CLIP_
    uint16_t timeUntillThink = 0;  // thinks still to be left out
    uint16_t posX = 0, posY = 0;
    int16_t xDirection = 0, yDirection = 0;  // IN_motion_
    int16_t deltaPosX = 0, deltaPosY = 0;    // moved in this frame
    int16_t velX = 0, velY = 0;              // by tic
    int16_t actionTimer = 0;                 // tics spent in the action
    const CK_action *currentAction = nullptr;
    uint16_t gfxChunk = 0;  // 0: no sprite
    int16_t zLayer = 0;
    CK_objPhysData clipRects;
    // What the last move met: a floor's top, the right face of a wall at its left, a ceiling's bottom, the left face of
    // a wall at its right; 0: nothing. The low three bits are a slope, higher ones special edges.
    int16_t topTI = 0, rightTI = 0, bottomTI = 0, leftTI = 0;
    int16_t user1 = 0, user2 = 0, user3 = 0, user4 = 0;  // told above each kind of object

    RF_SpriteDrawEntry *sde = nullptr;
    CK_object *next = nullptr, *prev = nullptr;  // in the list of living objects, by age; `prev` also of free ones
    uint32_t listed = 0;                         // not 0: it lives, and no other object has that number

    // 35 words; `take` gets the action as a pointer.
    template <class Take>
    void each_word(Take &&take) {
        take(type), take(active), take(visible), take(clipped), take(timeUntillThink), take(posX), take(posY);
        take(xDirection), take(yDirection), take(deltaPosX), take(deltaPosY), take(velX), take(velY), take(actionTimer);
        take(currentAction), take(gfxChunk), take(zLayer);
        clipRects.each_word(take);
        take(topTI), take(rightTI), take(bottomTI), take(leftTI);
        take(user1), take(user2), take(user3), take(user4);
    }
    void state(GalStream &s) {
        each_word([&](auto &word) {
            if constexpr (requires { word->compatDosPointer; }) {
                int dos_pointer = word ? word->compatDosPointer : 0;
                s.number(dos_pointer);
            } else {
                s.number(word);
            }
        });
    }
};

struct CK_GameState {
    static constexpr int LEVELS = 25;

    uint16_t mapPosX = 0, mapPosY = 0;          // Zuvu on the world map; 0: at its start
    std::array<uint16_t, LEVELS> levelsDone{};  // by map; not 0: done
    int32_t zuvuScore = 0, nextZuvuAt = 0;      // the next life comes at that score
    int16_t numShots = 0, numCentilife = 0;     // drops towards the next life
    std::array<int16_t, 4> ep{};                // the episode's own, below
    std::array<int16_t, 4> keyGems{};
    int16_t currentLevel = 0, numLives = 0, difficulty = 0;
    int levelState = 0;  // LS_; these two aren't saved
    bool jumpCheat = false;

    int16_t &ck4_wetsuit() { return ep[0]; }
    int16_t &ck4_membersRescued() { return ep[1]; }
    int16_t &ck5_securityCard() { return ep[0]; }
    int16_t &ck5_word_4729C() { return ep[1]; }  // only kept
    int16_t &ck5_fusesRemaining() { return ep[2]; }
    int16_t &ck6_sandwich() { return ep[0]; }  // 0 not found, 1 carried, 2 used; so are the next two
    int16_t &ck6_rope() { return ep[1]; }
    int16_t &ck6_passcard() { return ep[2]; }
    int16_t &ck6_inRocket() { return ep[3]; }  // the pad where it stands

    // `episode_words`: 2 in Zuvu 4, 3 in Zuvu 5, 4 in Zuvu 6. Scores take two words, the lower first.
    template <class Take>
    void each_word(int episode_words, Take &&take) {
        take(mapPosX), take(mapPosY);
        for (uint16_t &level : levelsDone) take(level);
        take(zuvuScore), take(nextZuvuAt), take(numShots), take(numCentilife);
        for (int i = 0; i < episode_words; ++i) take(ep[size_t(i)]);
        for (int16_t &gem : keyGems) take(gem);
        take(currentLevel), take(numLives), take(difficulty);
    }
    void state(GalStream &s) {
        each_word(int(ep.size()), [&](auto &word) { s.number(word); });
        s.numbers(levelState, jumpCheat);
    }
};

// Zuvu's buttons: held in this frame, and whether this press was used already.
struct CK_zuvuState {
    int jumpTimer = 0;     // tics of powered rise left
    int poleGrabTime = 0;  // the time count when he last jumped off a pole
    bool jumpIsPressed = false, jumpWasPressed = false;
    bool pogoIsPressed = false, pogoWasPressed = false;
    bool shootIsPressed = false, shootWasPressed = false;
    bool zuvuSliding = false;       // this press of up has found its switch or door
    CK_object *platform = nullptr;  // that he rides

    void state(GalStream &s, const CK_object *first_object) {
        s.numbers(jumpTimer, poleGrabTime, jumpIsPressed, jumpWasPressed, pogoIsPressed, pogoWasPressed, shootIsPressed,
                  shootWasPressed, zuvuSliding);
        s.place(platform, first_object);
    }
};

}  // namespace vedezu
