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

    // A creature has three marks in a row: it is there on every difficulty, from Normal on, or only on Hard.
    template <class Episode>
    struct Creature {
        int first_mark;
        void (Episode::*spawn)(int tileX, int tileY);
        Name lump;
    };
    template <class Episode, size_t COUNT>  // whether the mark is one of theirs
    bool spawn_creature(const Creature<Episode> (&creatures)[COUNT], int mark, int tileX, int tileY) {
        for (const Creature<Episode> &creature : creatures) {
            const int first = creature.first_mark;
            if (mark < first || mark > first + 2) continue;
            if (spawns(mark, first + 1, first + 2)) {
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
};

}  // namespace vedezu
