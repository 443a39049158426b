// What the tiles under Zuvu do to him and he to them: items, doors, switches, bridges and lights.
#include "games/doruvidez/doru_acts.h"

namespace doru {

namespace {
constexpr int EMPTY = 143, EMPTY_OUTSIDE = 276;  // the blank tiles of Zuvu 1 and 2
constexpr int BRIDGE = 270, LIGHT_SWITCH = 271, LEVER = 480, LEVER_FLIPPED = 493, TUVAZUS_BUTTON = 479;
constexpr int ITEM_GROUP = 13;  // Zuvu 3 draws each item over every background, thirteen tiles a background
// Indexed by kind - TILE_POINTS, so the order is fixed by the tile kinds: TILE_POINTS + 3 gives
// 1000.
constexpr int ITEM_SCORES[] = {500, 100, 200, 1000, 5000};
}  // namespace

void DoruActs::PlayerCheckTiles() {
    const Obj &zuvu = objlist[0];
    if (zuvu.think == Fn::ZuvuDead) return;
    // Cleared before each scan, so it holds only while a switch lies under his hitbox.
    buttontouched = false;
    // Both ends of the hitbox count. Each tile is read when its turn comes, not beforehand:
    // OpenDoor blanks both halves and uses up the key, so the lower half must already read as
    // blank when the scan gets there, or he would be pushed back from the door he has just opened.
    for (int x = GLOBAL_TO_TILE(zuvu.left); x <= GLOBAL_TO_TILE(zuvu.right); ++x)
        for (int y = GLOBAL_TO_TILE(zuvu.top); y <= GLOBAL_TO_TILE(zuvu.bottom); ++y)
            _touch_tile(x, y, GETTILE(x, y, 0));
}

void DoruActs::_touch_tile(int x, int y, int tile) {
    Obj &zuvu = objlist[0];
    const int kind = intile[tile];
    const auto take = [&](int sound, int blank) {
        PlaySound(sound);
        SETTILE(x, y, 0, blank);
    };
    // The parts count in Zuvu 1 only; elsewhere the tile stays and nothing happens.
    const auto take_part = [&](bool &part) {
        if (episode != 1) return;
        part = true;
        GivePoints(10000);
        take(SND.GOTPARTSND, EMPTY);
    };
    switch (kind) {
        case TILE_HURTS: HurtZuvu(); break;
        case TILE_DOOR:
        case TILE_DOOR + 1:
        case TILE_DOOR + 2:
        case TILE_DOOR + 3:
            // Door and card kinds count through the same four keys. Without the key he is aligned
            // to a tile: from his own x when he moves right, else from one tile further right,
            // which sets him back to the side he came from.
            if (gamestate.keys[kind - TILE_DOOR])
                OpenDoor(x, y);
            else
                zuvu.x = TILE_ALIGN(zuvu.xmove > 0 ? zuvu.x : zuvu.x + TILEGLOBAL);
            break;
        case TILE_POINTS:
        case TILE_POINTS + 1:
        case TILE_POINTS + 2:
        case TILE_POINTS + 3:
        case TILE_POINTS + 4:
            GivePoints(ITEM_SCORES[kind - TILE_POINTS]);
            take(SND.GOTBONUSSND, _blank_for(tile, ITEM));
            break;
        case TILE_JOYSTICK: take_part(gamestate.gotJoystick); break;
        case TILE_BATTERY: take_part(gamestate.gotBattery); break;
        case TILE_VACUUM: take_part(gamestate.gotVacuum); break;
        case TILE_EVERCLEAR: take_part(gamestate.gotEverclear); break;
        case TILE_RAYGUN:
            gamestate.ammo += 5;
            take(SND.GOTITEMSND, _blank_for(tile, AMMUNITION));
            break;
        case TILE_POGO:
            gamestate.gotPogo = true;
            take(SND.GOTITEMSND, _blank_for(tile, AMMUNITION));
            break;
        case TILE_EXIT:
            // Jumping or pogoing past an exit doesn't count. As think changes below, a second exit
            // tile in the same scan fails this test too, and the sound starts once.
            if (zuvu.think != Fn::ZuvuWalk) break;
            PlaySound(SND.LVLDONESND);
            zuvu.think = Fn::ZuvuExit;
            zuvu.contact = Fn::NullContact;
            zuvu.temp1 = x + 2;
            zuvu.temp2 = y;
            break;
        case TILE_CARD:
        case TILE_CARD + 1:
        case TILE_CARD + 2:
        case TILE_CARD + 3:
            gamestate.keys[kind - TILE_CARD] = true;
            take(SND.GETCARDSND, _blank_for(tile, CARD));
            break;
        case TILE_MESSAGE:
            ShowMessage();
            // The tile has to go once it is read, since the scan comes round again every frame.
            SETTILE(x, y, 0, episode != 1 ? EMPTY : level == 11 ? 434 : 315);
            break;
        case TILE_SWITCH:
        case TILE_SWITCH_2:
        case TILE_SWITCH_3:
            // The switch is only noted here; ToggleSwitch works from this position. With several
            // under him, the last one scanned counts.
            buttontouched = true;
            switchxtile = x;
            switchytile = y;
            break;
        case TILE_WARP: LevelDone = ex_warped; break;
        case TILE_ANKH:
            if (episode != 3) break;
            // Time adds up: 300 left and a new ankh make 1700.
            ankhtime += 1400;
            take(SND.ANKHSND, _blank_for(tile, ITEM));
            break;
        case TILE_SHOT:
            if (episode != 3) break;
            ++gamestate.ammo;
            take(SND.GOTITEMSND, _blank_for(tile, AMMUNITION));
            break;
    }
}

int DoruActs::_blank_for(int tile, ItemRule rule) const {
    // The first tile of a group is its bare background: 200 / 13 is 15, and 15 * 13 gives 195.
    if (episode == 3) return tile / ITEM_GROUP * ITEM_GROUP;
    if (rule == ITEM) return tile < 305 ? EMPTY : EMPTY_OUTSIDE;
    if (rule == AMMUNITION && episode == 2 && tile > 305) return EMPTY_OUTSIDE;
    return EMPTY;
}

// A door is two tiles high and is met at either of them. It leaves the map at once; DoorThink draws it sinking.
void DoruActs::OpenDoor(int x, int y) {
    PlaySound(SND.DOOROPENSND);
    const int kind = intile[GETTILE(x, y, 0)];
    // If the tile above is of the same kind, he met the lower half, and the door starts one row
    // higher.
    const int top = intile[GETTILE(x, y - 1, 0)] == kind ? y - 1 : y;
    PObj &door = _new_machine(POBJ_OPENDOOR, Fn::DoorThink, TILE_TO_GLOBAL(x), TILE_TO_GLOBAL(top));
    // All tiles are read before the map is blanked below. temp[4] is the door's upper half,
    // temp[3] and temp[2] are the two tiles beneath the door.
    door.temp[2] = GETTILE(x, top + 3, 0);
    door.temp[3] = GETTILE(x, top + 2, 0);
    door.temp[4] = GETTILE(x, top, 0);
    gamestate.keys[kind - TILE_DOOR] = false;
    // Zuvu 3 has no single blank tile, so the background is taken from the left neighbour.
    const int behind = episode == 3 ? GETTILE(x - 1, top, 0) : EMPTY;
    SETTILE(x, top, 0, behind);
    SETTILE(x, top + 1, 0, behind);
}

void DoruActs::DoorThink(PObj &pob) {
    pob.temp[1] += tics;
    // A pixel every 5 tics. At 165 tics it would be 33: the record is freed, and the door is drawn
    // a last time at 32.
    int sunk = pob.temp[1] / 5;
    if (sunk > 32) {
        sunk = 32;
        pob.type = POBJ_NOTHING;
    }
    RF_PlaceTile(pob.x, pob.y + PIXEL_TO_GLOBAL(sunk), pob.temp[4]);
    RF_PlaceTile(pob.x, pob.y + TILEGLOBAL + PIXEL_TO_GLOBAL(sunk), pob.temp[4] + 1);
    RF_PlaceTile(pob.x, pob.y + 2 * TILEGLOBAL, pob.temp[3]);  // the floor hides the sunk part
    RF_PlaceTile(pob.x, pob.y + 3 * TILEGLOBAL, pob.temp[2]);
}

void DoruActs::ToggleSwitch() {
    PlaySound(SND.CLICKSND);
    if (GETTILE(switchxtile + 3, switchytile + 5, 0) == TUVAZUS_BUTTON) return _tuvazus_switch();

    const int tile = GETTILE(switchxtile, switchytile, 0);
    if (tile == LIGHT_SWITCH) return lightson ? TurnLightsOff() : TurnLightsOn();
    // `tile` still holds what was there before, so the next line doesn't flip the lever straight
    // back.
    if (tile == LEVER) SETTILE(switchxtile, switchytile, 0, LEVER_FLIPPED);
    if (tile == LEVER_FLIPPED) SETTILE(switchxtile, switchytile, 0, LEVER);

    // Two signed bytes, the column offset in the low one and the row offset in the high one:
    // 0xFE03 means 3 columns right and 2 rows up.
    const int offset = GETTILE(switchxtile, switchytile, 1);
    const int x = switchxtile + int8_t(offset), y = switchytile + int8_t(offset >> 8);
    for (int slot = 0; slot < pobjcount; ++slot) {
        PObj &pob = pobjlist[slot];
        if (pob.type == POBJ_NOTHING || pob.x != x || pob.y != y) continue;
        // Only the think changes, the length in temp[4] stays: a bridge switched while it is still
        // growing shrinks from where it has got to.
        pob.think = pob.think == Fn::BridgeRemove ? Fn::BridgeCreate : Fn::BridgeRemove;
        return;
    }
    PObj &bridge = _new_machine(POBJ_BRIDGE, Fn::BridgeCreate, x, y);
    bridge.temp[2] = westwall[GETTILE(x + 1, y, 0)] ? -1 : 1;  // the way it grows
    // Growth goes on only over tiles equal to this one, and BridgeRemove puts it back.
    bridge.temp[3] = GETTILE(x, y, 0);
}

// The switch that fires the Tuvazus ray at Earth.
void DoruActs::_tuvazus_switch() {
    const int32_t still_x = originx, still_y = originy;
    const Obj &zuvu = objlist[0];
    for (int frame = 0; frame < 79; ++frame) {
        RF_Clear();
        // Each shake starts from the saved origin, so the shifts don't add up and carry the view
        // away.
        originx = still_x - PIXEL_TO_GLOBAL(Rnd(64) - 32);
        originy = still_y - PIXEL_TO_GLOBAL(Rnd(64) - 32);
        draw_owner = OWNER_ZUVU;
        RF_PlaceSprite(zuvu.x, zuvu.y, zuvu.shapenum);
        draw_owner = OWNER_NONE;
        RF_Refresh();
    }
    ExpWin(5, 1);
    Print("Oops.");
    WaitVBL(100);
    LevelDone = ex_tuvazus;
}

void DoruActs::TurnLightsOff() {
    lightson = false;
    WaitVBL(1);
    _set_palette(1);
}

void DoruActs::TurnLightsOn() {
    lightson = true;
    WaitVBL(1);
    _set_palette(3);
}

// Bridges grow and shrink a tile every 12 tics. temp: timer, way, the tile they cover, length.
void DoruActs::BridgeCreate(PObj &pob) {
    pob.temp[1] += tics;
    if (pob.temp[1] < 12) return;
    // The remainder is kept for an even pace: 15 tics leave 3 for the next tile.
    pob.temp[1] -= 12;
    // temp[4] is signed, negative for a bridge that grows left, and points one past the last tile
    // laid.
    const int end = pob.x + pob.temp[4];
    if (GETTILE(end, pob.y, 0) == pob.temp[3]) {
        SETTILE(end, pob.y, 0, BRIDGE);
        pob.temp[4] += pob.temp[2];
    } else {
        pob.think = Fn::NullPThink;  // complete; the record stays for the switch to find
    }
}

void DoruActs::BridgeRemove(PObj &pob) {
    pob.temp[1] += tics;
    if (pob.temp[1] < 12) return;
    pob.temp[1] -= 12;
    // Stepping back comes first, because temp[4] lies one past the end. With three tiles laid to
    // the right it goes 2, 1, 0, then -1, where no bridge is found and the record is freed; the
    // next use of the switch makes a new one.
    pob.temp[4] -= pob.temp[2];
    const int end = pob.x + pob.temp[4];
    if (GETTILE(end, pob.y, 0) == BRIDGE)
        SETTILE(end, pob.y, 0, pob.temp[3]);
    else
        pob.type = POBJ_NOTHING;
}

}  // namespace doru
