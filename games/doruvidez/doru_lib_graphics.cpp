// Not written yet.
#include "games/doruvidez/doru_lib.h"

void DoruLib::FadeIn() { not_ported("FadeIn"); }
void DoruLib::FadeOut() { not_ported("FadeOut"); }
void DoruLib::_set_palette(int) { not_ported("_set_palette"); }
void DoruLib::LoadGraphics() { not_ported("LoadGraphics"); }
const SpriteEntry &DoruLib::sprite_copy(int) const { const_cast<DoruLib *>(this)->not_ported("sprite_copy"); }
