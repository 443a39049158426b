// Saved games, and F8 and F9.
#include "games/dreams/game/drm_game.h"

namespace dreams {

Bytes DrmGame::SaveGame() { not_ported("SaveGame"); }
bool DrmGame::LoadGame(ByteView /*body*/) { not_ported("LoadGame"); }
void DrmGame::shell_quick_key(int /*scancode*/) { not_ported("shell_quick_key"); }

}  // namespace dreams
