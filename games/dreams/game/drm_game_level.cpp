// A new game, and maps that come into play.
#include "games/dreams/game/drm_game.h"

namespace dreams {

void DrmGame::NewGame() { not_ported("NewGame"); }
void DrmGame::ResetGame() { not_ported("ResetGame"); }
void DrmGame::SetupGameLevel(bool /*loadnow*/) { not_ported("SetupGameLevel"); }
void DrmGame::ScanInfoPlane() { not_ported("ScanInfoPlane"); }
void DrmGame::PatchWorldMap() { not_ported("PatchWorldMap"); }
void DrmGame::FadeAndUnhook() { not_ported("FadeAndUnhook"); }
std::string DrmGame::levelnames(int /*map*/) const { return ""; }

}  // namespace dreams
