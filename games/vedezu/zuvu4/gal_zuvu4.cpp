// Zuvu 4: which objects a level's info plane asks for.
#include "games/vedezu/zuvu4/gal_zuvu4.h"

namespace vedezu {

// Turns the numbers of a level's info plane into objects, and collects the routines that action
// rows may name. CK4_ScanInfoLayer passes each mark along a chain: the creature table, the values
// that come in fours, the special cases, and last spawn_shared. The first handler to return true
// ends the chain, so true means that the number is dealt with, even if no object came of it.
// Spawning and marking go together here: whoever places an object also marks the graphics it
// needs.
void GalZuvu4::add_all_routines() {
    GalEpisode::add_all_routines();
    add_map_routines();
    add_swimmer_routines();
    add_walker_routines();
    add_hopper_routines();
    add_bird_routines();
    add_floater_routines();
    add_rogue_routines();
    add_fish_routines();
    add_thing_routines();
}

static constexpr int NEVER = -1;

void GalZuvu4::CK4_ScanInfoLayer() {
    // The first three columns are info numbers by difficulty, as in FOURS below: 5, 49 and 50 all
    // bring a berkeloid. The bluebird has none for easy.
    static constexpr Creature<GalZuvu4> CREATURES[] = {
        {4, NEVER, NEVER, &GalZuvu4::CK4_SpawnCouncilMember, "LUMP_ORACLEMEMBER"},
        {5, 49, 50, &GalZuvu4::CK4_SpawnBerkeloid, "LUMP_BERKELOID"},
        {6, NEVER, NEVER, &GalZuvu4::CK4_SpawnRiraviz, "LUMP_RIRAVIZ"},
        {7, 51, 52, &GalZuvu4::CK4_SpawnWormmouth, "LUMP_WORMMOUTH"},
        {8, 45, 46, &GalZuvu4::CK4_SpawnSkypest, "LUMP_SKYPEST"},
        {9, NEVER, NEVER, &GalZuvu4::CK4_SpawnCloud, "LUMP_CLOUD"},
        {12, NEVER, NEVER, &GalZuvu4::CK4_SpawnBounder, "LUMP_BOUNDER"},
        {14, 47, 48, &GalZuvu4::CK4_SpawnLick, "LUMP_LICK"},
        {15, 87, 88, &GalZuvu4::CK4_SpawnGulpfish, "LUMP_GULPFISH"},
        {16, NEVER, NEVER, &GalZuvu4::CK4_SpawnSchoolfish, "LUMP_SCHOOLFISH"},
        {17, 23, 24, &GalZuvu4::CK4_SpawnSprite, "LUMP_SPRITE"},
        {18, NEVER, NEVER, &GalZuvu4::CK4_SpawnSmirky, "LUMP_ANCIENT"},
        {19, NEVER, NEVER, &GalZuvu4::CK4_SpawnMimrock, "LUMP_MIMROCK"},
        {20, 73, 74, &GalZuvu4::CK4_SpawnArachnut, "LUMP_ARACHNUT"},
        {21, NEVER, NEVER, &GalZuvu4::CK4_SpawnMushroom, "LUMP_MUSHROOM"},
        {22, 43, 44, &GalZuvu4::CK4_SpawnSlug, "LUMP_SLUG"},
        {32, NEVER, NEVER, &GalZuvu4::CK_SpawnFallPlat, "LUMP_PLATFORM"},
        {NEVER, 77, 78, &GalZuvu4::CK4_SpawnBird, "LUMP_BLUEBIRD"},
    };
    scan_marks([this](int info, int x, int y) {
        if (!spawn_creature(CREATURES, info, x, y) && !_spawn_with_direction(info, x, y) && !_spawn_other(info, x, y))
            spawn_shared(info, x, y);
    });
}

bool GalZuvu4::_spawn_other(int info, int x, int y) {
    // In the chain above, 69 would be a mine that points up, so it goes straight to spawn_shared.
    constexpr int STUNNER_IF_FEW = 69;  // as the others' levels have it
    switch (info) {
        case 42:
            CK4_SpawnScubaZuvu(x, y);
            CK_DemoSignSpawn();
            CA_MarkGrChunk(CK_CHUNKNUM("SPR_SCOREBOX"));
            CA_MARKLUMP("LUMP_SCUBAZUVU");
            return true;
        case 10:
        case 11:
            info == 10 ? CK4_SpawnFoot(x, y) : CK4_SpawnInchworm(x, y);
            CA_MARKLUMP("LUMP_INCHWORM");
            // Relies on the puff's chunks having consecutive numbers.
            for (int chunk = CK_CHUNKNUM("SPR_EATERPUFF1"); chunk <= CK_CHUNKNUM("SPR_EATERPUFF3"); ++chunk)
                CA_MarkGrChunk(chunk);
            return true;
        case 13:
            CK4_SpawnEgg(x, y);
            CA_MARKLUMP("LUMP_EGG");
            // CK4_EggCol makes a bluebird during play, and the level may have no bluebird of its
            // own to mark its graphics.
            CA_MARKLUMP("LUMP_BLUEBIRD");
            return true;
        case 33: CK4_SpawnZerivuz(x, y); return true;
        case 34: spawn_shared(STUNNER_IF_FEW, x, y); return true;
        case 35:
            CK4_SpawnWetsuit(x, y);
            CA_MarkGrChunk(CK_CHUNKNUM("SPR_SCUBAGEAR"));
            return true;
        // Only graphics, no object.
        case 75: CA_MARKLUMP("LUMP_ZUVUMOON"); return true;
        // True without spawning anything keeps 36 to 40 away from spawn_shared.
        default: return info >= 36 && info <= 40;  // platforms that only the others have
    }
}

// Values that come in fours: up, right, down, left.
bool GalZuvu4::_spawn_with_direction(int info, int x, int y) {
    // Each number is the first of four in a row. 81 lies in 79 to 82, so it is a dart gun with
    // direction 2, down.
    static constexpr struct {
        int easy, normal, hard;
        void (GalZuvu4::*spawn)(int tileX, int tileY, int direction);
        Name lump;
    } FOURS[] = {
        {27, NEVER, NEVER, &GalZuvu4::CK4_SpawnAxisPlatform, "LUMP_PLATFORM"},
        {53, 79, 83, &GalZuvu4::CK4_SpawnDartGun, "LUMP_POISONDART"},
        {69, NEVER, NEVER, &GalZuvu4::CK4_SpawnMine, "LUMP_MINE"},
    };
    for (const auto &entry : FOURS) {
        for (const int first : {entry.easy, entry.normal, entry.hard}) {
            // Without the test for NEVER, -1 would open a range of its own and catch the numbers 0
            // to 2.
            if (first == NEVER || info < first || info >= first + 4) continue;
            // A number that this difficulty leaves out is still used up, and no later handler sees
            // it.
            if (!spawns(first, entry.normal, entry.hard)) return true;
            (this->*entry.spawn)(x, y, info - first);
            CA_MARKLUMP(entry.lump);
            return true;
        }
    }
    return false;
}

}  // namespace vedezu
