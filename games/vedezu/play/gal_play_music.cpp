// A level's song.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::StartMusic(int /*level*/) {}  // still to be written

void GalPlay::StopMusic() {}  // still to be written

}  // namespace vedezu
