// What Zuvu finds on the world map of Zuvu 1: his ship, which tells what it lacks, and teleporters.
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

// Answers the info values Zuvu meets on the world map, opening the ship window or moving him
// between two warpspots. A teleport plays tile frames at the old spot, lets _arrive move Zuvu and
// the camera together, plays frames again at the new spot and then holds until the buttons are up.
// WarpToSecretLevel loads the map itself and then goes through the same arrival steps.
static constexpr int SHIP = 20, TELEPORTER = 32;  // info values

bool DoruZuvu1::CheckMapZuvuTiles(int num, Obj &ob, int spotX, int spotY) {
    if (num == SHIP) return _ship_window(), true;
    if (!(num & TELEPORTER)) return false;
    // Bits 0-1 hold the target plus one, bits 2-3 the source plus one: 38 is 32 + 4 + 2, from spot
    // 0 to spot 1. A zero field gives -1, which exists() turns down.
    const int to = (num & 3) - 1, from = (num >> 2 & 3) - 1;
    const auto exists = [](int spot) { return spot >= 0 && spot < int(warpspots.size()); };
    if (!exists(to) || !exists(from)) return false;
    _teleport(from, to, ob, spotX, spotY);
    return true;
}

void DoruZuvu1::_ship_window() {
    _open_window(20, 8, "Your ship is missing\nthese parts:\n\n\n\n\n");
    Print("    GO GET THEM!\n");
    Print("   press a ");
    Print(playermode[1] == keyboard ? "key:" : "button:");
    const bool got[] = {gamestate.gotJoystick, gamestate.gotBattery, gamestate.gotVacuum, gamestate.gotEverclear};
    // sy now stands on the prompt line, so sy - 4 reaches back into the blank lines left for the
    // parts; another printed line would shift the tiles.
    for (int part = 0; part < 4; ++part)
        if (!got[part]) DrawTile(leftedge + 3 + 4 * part, (sy - 4) * 8, 321 + part);
    WaitVBL(15);
    Ack();
    RF_ForceRefresh();
}

void DoruZuvu1::_teleport(int from, int to, Obj &ob, int spotX, int spotY) {
    PlaySound(SND.TELEPORTSND);
    // Shared by both calls below, so the second animation goes on from the step where the first
    // stopped.
    int step = 0;
    _teleport_frames(spotX, spotY, warpspots[from].kind, step);
    const WarpSpot &there = warpspots[to];
    _arrive(there, ob);
    _teleport_frames(GLOBAL_TO_TILE(there.x), GLOBAL_TO_TILE(there.y), there.kind, step);
    _stand_until_released(ob);
}

void DoruZuvu1::_arrive(const WarpSpot &spot, Obj &zuvu) {
    zuvu.x = oldx = worldzuvux = spot.x;
    zuvu.y = oldy = worldzuvuy = spot.y;
    // Zuvu lands 9 tiles from the left edge and 3 from the top: a spot at tile (30, 20) puts the
    // origin at (21, 17).
    originx = worldCamX = spot.x - TILE_TO_GLOBAL(9);
    originy = worldCamY = spot.y - TILE_TO_GLOBAL(3);
    ox = GLOBAL_TO_TILE(originx);
    oy = GLOBAL_TO_TILE(originy);
}

void DoruZuvu1::_teleport_frames(int x, int y, int kind, int &step) {
    for (int frame = 0; frame < 16; ++frame) {
        RF_Clear();
        RF_ForceRefresh();
        // A step lasts two frames, so 16 frames run twice through the four tiles before the
        // resting tile is set.
        if (frame % 2 == 0) step = (step + 1) % 4;
        SETTILE(x, y, 0, (kind ? 342 : 338) + step);
        RF_Refresh();
    }
    SETTILE(x, y, 0, kind ? 99 : 325);
}

void DoruZuvu1::_stand_until_released(const Obj &zuvu) {
    ControlRecord c;
    do {
        RF_Clear();
        c = ControlPlayer(1);
        RF_PlaceSprite(zuvu.x, zuvu.y, zuvu.shapenum);
        RF_Refresh();
        HandleUserKeys();
        DoFkeys();
    } while (c.button1 || c.button2);
}

void DoruZuvu1::WarpToSecretLevel() {
    constexpr int SECRET = 2;  // of warpspots
    const WarpSpot &spot = warpspots[SECRET];
    ReadLevel(WORLDMAP);
    PlaySound(SND.TELEPORTSND);
    Obj &zuvu = objlist[0];
    zuvu.xmove = zuvu.ymove = zuvu.xspeed = zuvu.yspeed = 0;
    zuvu.shapenum = S.MAPZUVUD1SPR;
    _arrive(spot, zuvu);
    RF_Clear();
    RF_ForceRefresh();
    RF_Refresh();
    FadeIn();
    int step = 0;
    _teleport_frames(GLOBAL_TO_TILE(spot.x), GLOBAL_TO_TILE(spot.y), spot.kind, step);
    _stand_until_released(zuvu);
    worldCamX = originx;
    worldCamY = originy;
}

}  // namespace doru
