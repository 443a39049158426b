// A hash for each frame of play, to find where two runs part.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

void GalPlay::CK_VERIFY_Startup(const std::string & /*filename*/) { not_ported("CK_VERIFY_Startup"); }

void GalPlay::CK_VERIFY_Frame() { not_ported("CK_VERIFY_Frame"); }

void GalPlay::CK_VERIFY_Shutdown() { not_ported("CK_VERIFY_Shutdown"); }

uint32_t GalPlay::CKV_FNV1a(uint32_t /*hash*/, int32_t /*value*/) { return {}; }  // still to be written

}  // namespace vedezu
