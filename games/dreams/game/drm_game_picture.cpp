// 1.93's title picture.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::LoadLIBShape() { not_ported("LoadLIBShape"); }
void DrmGame::FreeShape() { not_ported("FreeShape"); }
void DrmGame::UnpackEGAShapeToScreen(int /*x*/, int /*y*/) { not_ported("UnpackEGAShapeToScreen"); }
void DrmGame::MoveGfxDst(int /*x*/, int /*y*/) { not_ported("MoveGfxDst"); }

}  // namespace dreams
