// The debug keys: F10 and a letter.
#include "games/vedezu/play/gal_play.h"

namespace vedezu {

bool GalPlay::CK_DebugKeys() { not_ported("CK_DebugKeys"); }

void GalPlay::CK_CountActiveObjects() { not_ported("CK_CountActiveObjects"); }

void GalPlay::CK_DebugMemory() { not_ported("CK_DebugMemory"); }

void GalPlay::CK_BeginDemoRecord() { not_ported("CK_BeginDemoRecord"); }

void GalPlay::CK_EndDemoRecord() { not_ported("CK_EndDemoRecord"); }

std::optional<int> GalPlay::_ask_number(std::string_view /*prompt*/, int /*width*/) { not_ported("_ask_number"); }

}  // namespace vedezu
