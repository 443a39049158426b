// Turrets in the walls of Zuvu 3, which fire to the east or down.
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

void DoruZuvu3::SpawnTurret(int x, int y, Fn think) {
    _new_machine(POBJ_TURRET, think, TILE_TO_GLOBAL(x), TILE_TO_GLOBAL(y));
}

// A shot every 400 tics. It has no contact of its own and flies on through what it hits.
Obj *DoruZuvu3::_turret_shot(PObj &pob, int shape) {
    pob.temp[1] += tics;
    if (pob.temp[1] < 400) return nullptr;
    pob.temp[1] -= 400;
    PlaySound(SND.TANKFIRESND);
    Obj &shot = _new_object(enemyshotobj, 0, 0, shape, Fn::TankShotThink, Fn::NullContact);
    shot.x = pob.x;
    shot.y = pob.y;
    return &shot;
}

void DoruZuvu3::TurretEThink(PObj &pob) {
    Obj *shot = _turret_shot(pob, S.TANKSHOTSPR);
    if (!shot) return;
    shot->xspeed = 400;
    shot->y += PIXEL_TO_GLOBAL(3);
}

void DoruZuvu3::TurretSThink(PObj &pob) {
    Obj *shot = _turret_shot(pob, S.VTANKSHOTSPR);
    if (!shot) return;
    shot->yspeed = 400;
    shot->x += PIXEL_TO_GLOBAL(4);
}

void DoruZuvu3::TankShotThink() { ShotThink(); }

}  // namespace doru
