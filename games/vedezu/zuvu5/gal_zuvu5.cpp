// Zuvu 5: which objects a level's info plane asks for.
#include "games/vedezu/zuvu5/gal_zuvu5.h"

namespace vedezu {

// Registers the routines that Zuvu 5's action rows can name, and fills a level from the marks in
// its info plane. The scan offers each mark to the table of creatures, then to the episode's
// machines, and last to what the episodes share; the first that takes it ends the search. Fuses
// are counted during the scan, and on the world map the doors are set after it.
void GalZuvu5::add_all_routines() {
    GalEpisode::add_all_routines();
    add_map_routines();
    add_machine_routines();
    add_mine_routines();
    add_walker_routines();
    add_flier_routines();
    add_hunter_routines();
}

void GalZuvu5::CK5_ScanInfoLayer() {
    static constexpr Creature<GalZuvu5> CREATURES[] = {
        {4, &GalZuvu5::CK5_SpawnSparky, "LUMP_SPARKY"},         {7, &GalZuvu5::CK5_SpawnMine, "LUMP_MINE"},
        {10, &GalZuvu5::_spawn_slice_up, "LUMP_SLICESTAR"},     {13, &GalZuvu5::CK5_SpawnRobo, "LUMP_ROBORED"},
        {16, &GalZuvu5::CK5_SpawnSpirogrip, "LUMP_SPIROGRIP"},  {19, &GalZuvu5::CK5_SpawnSliceDiag, "LUMP_SLICESTAR"},
        {22, &GalZuvu5::_spawn_slice_across, "LUMP_SLICESTAR"}, {42, &GalZuvu5::CK5_SpawnAmpton, "LUMP_AMPTON"},
        {71, &GalZuvu5::CK5_SpawnVolte, "LUMP_VOLTEFACE"},      {74, &GalZuvu5::CK5_SpawnShelly, "LUMP_SHELLEY"},
        {77, &GalZuvu5::CK5_SpawnSpindred, "LUMP_SPINDRED"},    {88, &GalZuvu5::CK5_SpawnMaster, "LUMP_MASTER"},
        {99, &GalZuvu5::CK5_SpawnVizaduri, "LUMP_VIZADURI"},    {102, &GalZuvu5::CK5_SpawnShocksund, "LUMP_SHOCKSHUND"},
        {105, &GalZuvu5::CK5_SpawnSphereful, "LUMP_SPHEREFUL"},
    };
    // Must come before the scan, in which _spawn_fuse counts up from here.
    ck_gameState.ck5_fusesRemaining() = 0;
    scan_marks([this](int mark, int x, int y) {
        if (!spawn_creature(CREATURES, mark, x, y) && !_spawn_machine(mark, x, y)) spawn_shared(mark, x, y);
    });
    if (on_world_map()) _set_map_doors();
}

// True means that the mark is dealt with, even when nothing was spawned; false passes it on to
// spawn_shared.
bool GalZuvu5::_spawn_machine(int mark, int tileX, int tileY) {
    constexpr int MAP_ZUVU = 3, FROM_DURURA = 26, FUSE = 41, GUNS = 45, KEYCARD = 70, KEYCARD_ITEM = 12,
                  PURPLE_TRACK = 80, PURPLE_AXIS = 84, DURURA = 124, DOOR_TO_DURURA = 125;
    const bool teleported = ck_gameState.levelState == LS_TeleportToDurura;
    if (mark == MAP_ZUVU && teleported) return true;  // he arrives at another place of the map:
    if (mark == FROM_DURURA) {
        if (teleported) CK5_MapZuvuTeleSpawn(tileX, tileY);
    } else if (mark == FUSE) {
        _spawn_fuse(tileX, tileY);
    } else if (mark >= GUNS && mark < GUNS + 12) {  // four for each difficulty: up, right, down, left
        const int direction = (mark - GUNS) % 4;
        // The check gets the first mark of a group of four. Mark 54 is 9 after GUNS, so its
        // direction is 1, right, and 53 is checked, the start of the third group.
        if (!spawns(mark - direction, GUNS + 4, GUNS + 8)) return true;
        CK_TurretSpawn(tileX, tileY, direction);
        CA_MARKLUMP("LUMP_LASER");
    } else if (mark == KEYCARD) {
        CK_SpawnItem(tileX, tileY, KEYCARD_ITEM);
        CA_MARKLUMP("LUMP_KEYCARD");
    } else if (mark >= PURPLE_TRACK && mark < PURPLE_AXIS + 4) {
        // Marks 80 to 83 are platforms on a track, 84 to 87 those on an axis: 86 gives direction
        // 2.
        if (mark < PURPLE_AXIS)
            CK_SpawnGoPlat(tileX, tileY, mark - PURPLE_TRACK, true);
        else
            CK_SpawnAxisPlatform(tileX, tileY, mark - PURPLE_AXIS, true);
        CA_MARKLUMP("LUMP_PURPLEPLAT");
    } else if (mark == DURURA) {
        CK5_SpawnDurura(tileX, tileY);
        CA_MARKLUMP("LUMP_DURURA");
    } else if (mark == DOOR_TO_DURURA) {
        CA_MARKLUMP("LUMP_TELEPORT");
    } else {
        return false;
    }
    return true;
}

void GalZuvu5::_spawn_fuse(int tileX, int tileY) {
    constexpr int QED_CORNERS = 4;
    int16_t &fuses = ck_gameState.ck5_fusesRemaining();
    if (ck_gameState.currentLevel == QED_LEVEL) {
        // Set and not added to, so the number is four however many marks the level has.
        fuses = QED_CORNERS;
        CK5_QEDSpawn(tileX, tileY);
    } else {
        ++fuses;
    }
    CA_MARKLUMP("LUMP_FUSE");
}

}  // namespace vedezu
