// What Zuvu 4, 5 and 6 have in common as episodes: who comes into a level, by the marks in its info plane.
//
// An episode's scanInfoLayer looks at its own marks first, and leaves the others to spawn_shared:
//
//     scan_marks([this](int mark, int x, int y) {
//         if (!spawn_creature(CREATURES, mark, x, y)) spawn_shared(mark, x, y);
//     });
#pragma once

#include <functional>

#include "games/vedezu/flow/gal_menu.h"

namespace vedezu {

class GalEpisode : public GalMenu {
public:
    using GalMenu::GalMenu;

    MemoryLayout mm_layout() const override;

    void scan_marks(const std::function<void(int mark, int tileX, int tileY)> &spawn);
    void spawn_shared(int mark, int tileX, int tileY);  // Zuvu, scroll blocks, platforms, items
    void _spawn_platform(int mark, int tileX, int tileY);

    // A creature has a mark for every difficulty, one for Normal and Hard, and one for Hard alone: three in a row, or any.
    template <class Episode>
    struct Creature {
        using Spawn = void (Episode::*)(int tileX, int tileY);
        constexpr Creature(int first_mark, Spawn spawn, Name lump)
            : Creature(first_mark, first_mark + 1, first_mark + 2, spawn, lump) {}
        constexpr Creature(int always, int normal, int hard, Spawn spawn, Name lump)
            : always(always), normal(normal), hard(hard), spawn(spawn), lump(lump) {}
        int always, normal, hard;
        Spawn spawn;
        Name lump;
    };
    template <class Episode, size_t COUNT>  // whether the mark is one of theirs
    bool spawn_creature(const Creature<Episode> (&creatures)[COUNT], int mark, int tileX, int tileY) {
        for (const Creature<Episode> &creature : creatures) {
            if (mark != creature.always && mark != creature.normal && mark != creature.hard) continue;
            if (spawns(mark, creature.normal, creature.hard)) {
                (static_cast<Episode *>(this)->*creature.spawn)(tileX, tileY);
                CA_MARKLUMP(creature.lump);
            }
            return true;
        }
        return false;
    }

    // Shots, splinters, smoke: gone far from the screen. When there is no room for more objects, whoever makes one goes on
    // without it.
    CK_object &new_by_product(int type, int posX, int posY, int layer = 0);

    // Before a talk (gal_game_talk.cpp). CA_DownLevel after it brings the level's pictures back.
    void begin_talk(std::initializer_list<Name> pictures);
    void zuvu_thinks(std::string_view text, int down = 12);  // he says it with one face, and then makes another
};

}  // namespace vedezu
