// The world map of Zuvu 3: Ravora swims her course and carries Zuvu, teleporters, and his ship.
#include "base/text.h"
#include "games/doruvidez/doru_texts.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

namespace {
// Runs what is special on the world map. Ravora follows info values in map plane 1 from tile to
// tile, with ravoracount as the frames left until she chooses again. ravorastate is zero while she
// swims alone: _ravora_touch raises it when Zuvu gets on, and _ravora_land clears it when he
// steers at a landing tile. _spawn_ravora has to set her fields before _update_ravora uses them,
// and _note_warp has to record the teleporters before CheckMapZuvuTiles can send Zuvu from one to
// another.
constexpr int COURSE = 0x2000, COURSE_AFTER_WAIT = 0x2100, LANDING = 0x2200;  // info values
constexpr int SHIP = 20, TELEPORTER = 0x0F00;
constexpr int REST = 30;  // map frames between getting off and on again
}  // namespace

void DoruZuvu3::_spawn_ravora() {
    const int x = mapwwide / 2;
    int y = 0;
    while (y < mapheight && GETTILE(x, y, 1) != COURSE) ++y;
    // Without a course tile in the middle column her fields stay as they were.
    if (y == mapheight) return;
    ravoracooldown = 0;
    ravorastate = 0;
    ravoraoldtilex = x;
    ravoraoldtiley = y;
    ravorax = TILE_TO_GLOBAL(x);
    ravoray = TILE_TO_GLOBAL(y);
    ravoraxmove = -RAVORASPEED;
    ravoraymove = 0;
    ravorashape = S.RAVORALD1SPR;
    ravoracount = RAVORAMOVES;
}

void DoruZuvu3::_update_ravora(Obj &zuvu) {
    if (ravoracount <= RAVORAMOVES) {  // more: she waits
        ravorax += ravoraxmove;
        ravoray += ravoraymove;
    }
    _ravora_shape();
    // Chosen after the shape is set, so a new way shows in her picture one frame later.
    if (--ravoracount == 0) _ravora_choose_way();
    if (!ravorastate) return;
    _ravora_land(zuvu);
    _ravora_scroll();
}

void DoruZuvu3::_ravora_shape() {
    const bool up = ravoraymove < 0;
    // There are pictures for diagonals alone, so straight ways borrow one: up uses up-left, down
    // uses down-right, left and right use the lower ones.
    const bool right = ravoraxmove > 0 || (ravoraxmove == 0 && ravoraymove > 0);
    if (ravorastate)
        ravorashape = up ? right ? S.KESSIEUR1SPR : S.KESSIEUL1SPR : right ? S.KESSIERD1SPR : S.KESSIELD1SPR;
    else
        ravorashape = up ? right ? S.RAVORAUR1SPR : S.RAVORAUL1SPR : right ? S.RAVORARD1SPR : S.RAVORALD1SPR;
}

// The first neighbour on the course, column by column, that isn't the tile she came from.
void DoruZuvu3::_ravora_choose_way() {
    ravoracount = RAVORAMOVES;
    const int here_x = GLOBAL_TO_TILE(ravorax), here_y = GLOBAL_TO_TILE(ravoray);
    for (int x = here_x - 1; x <= here_x + 1; ++x) {
        for (int y = here_y - 1; y <= here_y + 1; ++y) {
            const int info = GETTILE(x, y, 1);
            if (info != COURSE && info != COURSE_AFTER_WAIT) continue;
            // Leaving out the last tile keeps her from turning back. If nothing else is found, her
            // moves stay the same and she swims straight on.
            if ((x == here_x && y == here_y) || (x == ravoraoldtilex && y == ravoraoldtiley)) continue;
            // A diagonal step has full speed on both axes and so takes as many frames as a
            // straight one.
            ravoraxmove = (x - here_x) * RAVORASPEED;
            ravoraymove = (y - here_y) * RAVORASPEED;
            ravoraoldtilex = here_x;
            ravoraoldtiley = here_y;
            // She moves in the last RAVORAMOVES of these 130 frames and waits during those before.
            if (info == COURSE_AFTER_WAIT) ravoracount = 130;
            return;
        }
    }
}

void DoruZuvu3::_ravora_land(Obj &zuvu) {
    static constexpr struct {
        int x, y;
    } WAYS[] = {{0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}};
    const int dir = ControlPlayer(1).dir;
    // Must come before the lookup, as WAYS holds just the eight real directions.
    if (dir == nodir) return;
    const auto &way = WAYS[dir];
    if (GETTILE(GLOBAL_TO_TILE(ravorax) + way.x, GLOBAL_TO_TILE(ravoray) + way.y, 1) != LANDING) return;
    ravorastate = 0;
    zuvu.x = ravorax + TILE_TO_GLOBAL(way.x);
    zuvu.y = ravoray + TILE_TO_GLOBAL(way.y);
    ravoracooldown = REST;
    if (fix_on("k3_ravora_double")) _ravora_shape();  // else he is seen on her back and on the shore for a frame
}

void DoruZuvu3::_ravora_scroll() {
    // follow wants an object and Ravora isn't one, so her place and moves are lent to a temporary.
    Obj ravora;
    ravora.x = ravorax;
    ravora.y = ravoray;
    ravora.xmove = ravoraxmove;
    ravora.ymove = ravoraymove;
    follow(ravora);
}

void DoruZuvu3::_place_ravora(int anim) {
    draw_owner = OWNER_RAVORA;
    RF_PlaceSprite(ravorax, ravoray, ravorashape + (anim & 2) / 2);
    draw_owner = OWNER_NONE;
}

void DoruZuvu3::_ravora_touch(Obj &ob) {
    if (ravorastate) return;
    if (ravoracooldown) {
        // Counted here, below the test for riding, so the rest runs while he is ashore: 30 calls
        // are refused after a landing.
        --ravoracooldown;
        return;
    }
    const SpriteEntry &shape = sprite_copy(S.RAVORALD1SPR * 4);
    // The sprite's width is in units of 8 pixels, its height in pixels. Zuvu's own point is
    // tested, not his whole box, and the edges count as inside.
    const int32_t right = ravorax + PIXEL_TO_GLOBAL(shape.w * 8), bottom = ravoray + PIXEL_TO_GLOBAL(shape.h);
    if (ob.x < ravorax || ob.x > right || ob.y < ravoray || ob.y > bottom) return;
    PlaySound(SND.CRYSTALSND);
    ++ravorastate;
    ravoracooldown = REST;
}

void DoruZuvu3::_clear_warps() {
    for (Warp &warp : warps) warp.to = 0;
}

// The second hex digit from the right is the teleporter's own number, the last one its target:
// 0x0F12 is number 1 and leads to 2.
void DoruZuvu3::_note_warp(int info, int x, int y) { warps[info >> 4 & 15] = {x, y, info & 15}; }

bool DoruZuvu3::CheckMapZuvuTiles(int num, Obj &ob, int, int) {
    const int kind = num & 0xFF00;
    if (num == SHIP)
        _ship_message();
    else if (kind == COURSE || kind == COURSE_AFTER_WAIT || kind == LANDING)
        return true;
    else if ((num & TELEPORTER) == TELEPORTER)
        _warp(num >> 4 & 15, num & 15, ob);
    else
        return false;
    return true;
}

void DoruZuvu3::_ship_message() {
    _open_window(32, 6, doru_text(text_format("z3.ship.%d", Rnd(3) + 1)));
    sx = leftedge;
    // Fixed from the top of the window, so the length of the message doesn't move the prompt.
    sy = window.win_yl + 5;
    Print("\n         press a ");
    Print(playermode[1] == keyboard ? "key:" : "button:");
    Ack();
    RF_ForceRefresh();
}

void DoruZuvu3::_warp(int from, int to, Obj &ob) {
    const Warp &there = warps[to];
    if (!there.x && !there.y) return;  // the map has no such place
    int anim = teleport_anim0;
    _warp_tiles(warps[from].x, warps[from].y, anim);
    // Puts the target ten columns from the left edge, or uses 2 near the map's border: column 25
    // gives 15, column 8 gives 2. It must precede the second effect, which is to be seen there.
    originx = TILE_TO_GLOBAL(there.x < 10 ? 2 : there.x - 10);
    originy = TILE_TO_GLOBAL(there.y < 6 ? 2 : there.y - 6);
    _warp_tiles(there.x, there.y, anim);
    ob.x = TILE_TO_GLOBAL(there.x);
    ob.y = TILE_TO_GLOBAL(there.y);
}

void DoruZuvu3::_warp_tiles(int x, int y, int &anim) {
    for (int round = 0; round < 2; ++round) {
        PlaySound(SND.TELEPORTSND);
        for (int tile = 130; tile <= 133; ++tile) {
            SETTILE(x, y, 0, tile);
            RF_Clear();
            // anim is passed on by reference, so her paddling goes on unbroken from the first
            // place to the second.
            _place_ravora(anim++);
            RF_Refresh();
            WaitVBL(4);
        }
    }
    SETTILE(x, y, 0, 134);
}

}  // namespace doru
