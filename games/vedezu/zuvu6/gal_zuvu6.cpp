// Zuvu 6: which objects a level's info plane asks for.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

// The base class registers its routines first, then the episode's sources add their tables. A
// source with a new table needs its call here, or action rows can't name its routines.
void GalZuvu6::add_all_routines() {
    GalEpisode::add_all_routines();
    add_story_routines();
    add_map_routines();
    add_ride_routines();
    add_drog_routines();
    add_nospike_routines();
    add_walker_routines();
    add_hopper_routines();
    add_floater_routines();
    add_common_routines();
}

void GalZuvu6::CK6_ScanInfoLayer() {
    static constexpr Creature<GalZuvu6> CREATURES[] = {
        {4, &GalZuvu6::CK6_SpawnDrog, "LUMP_DROG"},
        {18, &GalZuvu6::CK6_SpawnFleex, "LUMP_FLEEX"},
        {41, &GalZuvu6::CK6_SpawnBobba, "LUMP_BOBBA"},
        {47, &GalZuvu6::CK6_SpawnNospike, "LUMP_NOSPIKE"},
        {50, &GalZuvu6::CK6_SpawnGik, "LUMP_GIK"},
        {70, &GalZuvu6::CK6_SpawnOrbatrix, "LUMP_ORBATRIX"},
        {73, &GalZuvu6::CK6_SpawnBipship, "LUMP_BIPSHIP"},
        {76, &GalZuvu6::CK6_SpawnFlect, "LUMP_FLECT"},
        {79, &GalZuvu6::CK6_SpawnBlorb, "LUMP_BLORB"},
        {82, &GalZuvu6::CK6_SpawnCeilick, "LUMP_CEILICK"},
        {85, &GalZuvu6::CK6_SpawnDrogguard, "LUMP_DROGGUARD"},
        {102, &GalZuvu6::CK6_SpawnBabobba, "LUMP_BABOBBA"},
    };
    scan_marks([this](int mark, int x, int y) {
        // A mark that the creature table takes goes no further, so _spawn_other sees only the
        // rest.
        if (!spawn_creature(CREATURES, mark, x, y)) _spawn_other(mark, x, y);
    });
}

void GalZuvu6::_spawn_other(int mark, int x, int y) {
    constexpr int DROGLETS = 7, WITH_GEMS = 11, CLIFFS = 15, TRACKS = 36, STATIONS = 44, GUNS = 53, PADS = 105;
    constexpr int MAPS_SCORE_BOX = 175;  // the chunk by its number, whatever its name is
    // The range is half open: among(DROGLETS, 8) holds for marks 7 to 14.
    const auto among = [mark](int first, int count) { return mark >= first && mark < first + count; };
    if (among(DROGLETS, 8)) {
        // The offset from 0 to 7 holds the colour in its remainder by 4, and 4 more for a gem.
        // Mark 12 gives kind 5: colour 1, the lump at LUMP_RDROGLET + 1, and, being at least 11,
        // the gems' graphics as well.
        CK6_SpawnDroglet(x, y, mark - DROGLETS);
        CA_MarkLumpNeeded(CK_INT("LUMP_RDROGLET", 0) + (mark - DROGLETS) % 4);
        if (mark >= WITH_GEMS) CA_MARKLUMP("LUMP_KEYGEMS");
    } else if (among(CLIFFS, 2)) {
        CK6_SpawnMapCliff(x, y, mark - CLIFFS);
    } else if (among(21, 4)) {
        CK6_SpawnVadez(x, y);
        CA_MARKLUMP("LUMP_VADEZ");
    } else if (among(STATIONS, 2)) {
        CK6_SpawnSatelliteLoading(x, y, mark - STATIONS);
    } else if (among(GUNS, 4)) {
        CK_TurretSpawn(x, y, mark - GUNS);
        CA_MARKLUMP("LUMP_LASER");
    } else if (mark == 88) {
        CK6_SpawnGrabbiter(x, y);
    } else if (mark == 89) {
        CK6_SpawnSatellite(x, y);
    } else if (mark == 99) {
        CK6_SpawnRope(x, y);
        CA_MARKLUMP("LUMP_HOOK");
    } else if (mark == 100) {
        CK6_SpawnSandwich(x, y);
        CA_MARKLUMP("LUMP_SANDWICH");
    } else if (mark == 101) {
        CK6_SpawnPasscard(x, y);
        CA_MARKLUMP("LUMP_PASSCARD");
    } else if (among(PADS, 2)) {
        CK6_SpawnRocket(x, y, mark - PADS);
    } else {
        // Mark 3 and the track marks 36 to 39 only need extra graphics here; the object itself is
        // left to spawn_shared, which also gets every mark that no branch above has taken.
        if (mark == 3) CA_MarkGrChunk(MAPS_SCORE_BOX);
        if (among(TRACKS, 4)) CA_MARKLUMP("LUMP_BIPSQUISHED");  // who drives it
        spawn_shared(mark, x, y);
    }
}

}  // namespace vedezu
