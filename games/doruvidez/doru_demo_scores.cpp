// Not written yet.
#include "games/doruvidez/doru_demo.h"

void DoruDemo::_new_game_state() { not_ported("_new_game_state"); }
std::string DoruDemo::_scores_path() const { const_cast<DoruDemo *>(this)->not_ported("_scores_path"); }
void DoruDemo::_load_scores() { not_ported("_load_scores"); }
bool DoruDemo::_save_scores() { not_ported("_save_scores"); }
void DoruDemo::CheckHighScore() { not_ported("CheckHighScore"); }
