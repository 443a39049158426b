// What a saved game holds behind its header: the game's state, the map as it is now, and all objects.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

bool GalGame::CK_SaveGame(FS_File & /*file*/) { not_ported("CK_SaveGame"); }

bool GalGame::CK_LoadGame(FS_File & /*file*/, bool /*fromMenu*/) { not_ported("CK_LoadGame"); }

}  // namespace vedezu
