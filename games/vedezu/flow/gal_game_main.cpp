// The game's start, the round of title, story, demos and high scores, and the end.
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

void GalGame::main() { not_ported("main"); }

void GalGame::shut_down() {}  // still to be written

void GalGame::CK_MainBody() { not_ported("CK_MainBody"); }

void GalGame::CK_InitGame() { not_ported("CK_InitGame"); }

void GalGame::CK_DemoLoop() { not_ported("CK_DemoLoop"); }

void GalGame::CK_ShutdownAll() { not_ported("CK_ShutdownAll"); }

}  // namespace vedezu
