// Not written yet.
#include "games/doruvidez/doru_demo.h"

void DoruDemo::DoFinale() { not_ported("DoFinale"); }
void DoruDemo::_finale_one() { not_ported("_finale_one"); }
void DoruDemo::TypeText(std::string_view) { not_ported("TypeText"); }
void DoruDemo::EraseWindow() { not_ported("EraseWindow"); }
