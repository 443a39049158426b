// Zuvu 6: which objects a level's info plane asks for.
#include "games/vedezu/zuvu6/gal_zuvu6.h"

namespace vedezu {

void GalZuvu6::add_all_routines() { GalEpisode::add_all_routines(); }

void GalZuvu6::CK6_ScanInfoLayer() { not_ported("CK6_ScanInfoLayer"); }

}  // namespace vedezu
