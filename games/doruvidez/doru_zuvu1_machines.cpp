// Ice cannons, and the chain that holds a stone block over the last Doruvide.
#include "games/doruvidez/doru_zuvu1.h"

namespace doru {

// Runs two hazards as machines: cannons that shoot iceballs on a shared clock, and a block that
// drops tile by tile. A cannon keeps its direction in temp[1] and its last beat in temp[2]; each
// iceball flies until MoveObon reports a wall, then breaks into four chunks. A shot at the chain
// starts BlockFall and kills one Doruvide in the same call, so the death does not wait for the
// block.
void DoruZuvu1::SpawnCannon(int x, int y, int direction) {
    _new_machine(POBJ_CANNON, Fn::CannonThink, x, y).temp[1] = direction;
}

// All cannons fire on the same beat, every 128 tics; far ones keep it silently.
void DoruZuvu1::CannonThink(PObj &pob) {
    const int beat = ticks16() >> 7;
    if (beat == pob.temp[2]) return;
    // The beat is stored before the view test, so a cannon that comes into view in mid-beat waits
    // for the next one instead of firing at once.
    pob.temp[2] = beat;
    if (pob.x <= ox - 4 || pob.x >= ox + 24 || pob.y <= oy - 4 || pob.y >= oy + 14) return;
    PlaySound(SND.CANNONFIRESND);
    SpawnIceball(TILE_TO_GLOBAL(pob.x), TILE_TO_GLOBAL(pob.y), pob.temp[1]);
}

void DoruZuvu1::SpawnIceball(int32_t x, int32_t y, int direction) {
    // Indexed by direction: 0 up and right, 1 up, 2 down, 3 up and left; the mask below keeps
    // other values inside the table.
    static constexpr struct { int xspeed, yspeed; } WAYS[] = {{200, -200}, {0, -200}, {0, 200}, {-200, -200}};
    Obj &ball = _new_object(iceballobj, 0, 0, S.ICESHOTSPR, Fn::IceballThink, Fn::IceballContact);
    ball.x = direction == 0 ? x + TILEGLOBAL : x;
    ball.y = y;
    ball.xspeed = WAYS[direction & 3].xspeed;
    ball.yspeed = WAYS[direction & 3].yspeed;
}

void DoruZuvu1::IceballThink() {
    if (!MoveObon()) return;
    obon.obclass = nothing;
    for (const int xspeed : {300, -300})
        for (const int yspeed : {300, -300}) _spawn_chunk(obon.x, obon.y, xspeed, yspeed);
    PlaySound(SND.CHUNKSMASHSND);
}

void DoruZuvu1::IceballContact(Obj &ob, Obj &hit) {
    if (hit.obclass == zuvuobj) ob.think = Fn::RemoveThink;
}

void DoruZuvu1::_spawn_chunk(int32_t x, int32_t y, int xspeed, int yspeed) {
    Obj &chunk = _new_object(icechunkobj, 0, 0, S.ICECHUNKSPR, Fn::IcechunkThink, Fn::NullContact);
    chunk.x = x;
    chunk.y = y;
    chunk.xspeed = xspeed;
    chunk.yspeed = yspeed;
}

void DoruZuvu1::IcechunkThink() {
    obon.temp1 += tics;
    if (obon.temp1 > 60) {
        obon.obclass = nothing;
        return;
    }
    DoGravity();
    obon.xmove += obon.xspeed * tics;  // through walls
    obon.ymove += obon.yspeed * tics;
}

void DoruZuvu1::SpawnChain(int x, int y) { _new_object(chainobj, x, y, S.CHAINSPR, Fn::NullThink, Fn::ChainContact); }

void DoruZuvu1::TouchChain(Obj &, Obj &) {}

void DoruZuvu1::ChainContact(Obj &ob, Obj &hit) {
    if (hit.obclass != shotobj) return;
    // From here the chain is a splash without a contact routine, so a second shot can't start
    // another block.
    ob.think = Fn::ShotSplash;
    ob.contact = Fn::NullContact;
    ob.temp1 = 0;
    ob.shapenum = _splash_shape();

    _new_machine(POBJ_BLOCKFALL, Fn::BlockFall, GLOBAL_TO_TILE(ob.x), GLOBAL_TO_TILE(ob.y) + 1);

    // Slot 0 is Zuvu. The search runs from the top, so the doruvideobj in the highest slot dies
    // and the others live.
    for (int slot = numobj - 1; slot > 0; --slot) {
        if (objlist[slot].obclass != doruvideobj) continue;
        _die(objlist[slot], S.DORUDIE1SPR, 6, SND.DORUSCREAMSND);
        return;
    }
}

// Nine tiles wide, two high, with a gap above: drawn a row lower every 32 tics, four times.
void DoruZuvu1::BlockFall(PObj &pob) {
    const int beat = ticks16() / 32;
    if (beat == pob.temp[2]) return;
    pob.temp[2] = beat;
    static constexpr int ROWS[3][3] = {
        {155, 155, 155}, {476, 477, 478}, {489, 490, 491}};  // left end, middle, right end
    for (int row = 0; row < 3; ++row)
        for (int column = -4; column <= 4; ++column)
            SETTILE(pob.x + column, pob.y + row, 0, ROWS[row][column == -4 ? 0 : column == 4 ? 2 : 1]);
    // With the chain in row 5, pob.y starts at 6; four passes blank rows 6 to 9 and leave the
    // block in rows 10 and 11.
    ++pob.y;
    if (++pob.temp[1] == 4) pob.type = POBJ_NOTHING;
}

}  // namespace doru
