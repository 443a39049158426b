// The score box in the corner of the view, or the sign that a demo plays.
#include "games/vedezu/play/gal_act.h"

namespace vedezu {

void GalAct::CK_UpdateScoreBox(CK_object & /*scorebox*/) { not_ported("CK_UpdateScoreBox"); }

void GalAct::CK_ScoreBoxDrawTile8(int /*tile*/, std::span<uint8_t> /*planes*/, int /*column*/, int /*row*/,
                                  int /*width*/, int /*height*/) {
    not_ported("CK_ScoreBoxDrawTile8");
}

void GalAct::CK_ScoreBoxForget() { not_ported("CK_ScoreBoxForget"); }

void GalAct::CK_DemoSignSpawn() { not_ported("CK_DemoSignSpawn"); }

void GalAct::CK_DemoSign(CK_object & /*obj*/) { not_ported("CK_DemoSign"); }

}  // namespace vedezu
