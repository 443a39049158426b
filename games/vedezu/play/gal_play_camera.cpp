// Where the view stands, and where around it objects are awake.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_CentreCamera(CK_object & /*obj*/) { not_ported("CK_CentreCamera"); }

void GalPlay::CK_MapCamera(CK_object & /*zuvu*/) { not_ported("CK_MapCamera"); }

void GalPlay::CK_NormalCamera(CK_object & /*zuvu*/) { not_ported("CK_NormalCamera"); }

void GalPlay::_update_active_area() { not_ported("_update_active_area"); }

}  // namespace vedezu
