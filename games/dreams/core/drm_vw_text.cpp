// Letters, by exclusive or.
#include "games/dreams/core/drm_vw.h"

namespace dreams {

TextSize DrmVW::VW_MeasurePropString(std::string_view /*text*/) { return {}; }
int DrmVW::VW_DrawPropString(std::string_view /*text*/, int /*px*/, int /*py*/) { not_ported("VW_DrawPropString"); }

}  // namespace dreams
