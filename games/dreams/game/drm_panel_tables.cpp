// All items.
#include "games/dreams/game/drm_panel.h"

namespace dreams {

DrmPanel::DrmPanel(std::shared_ptr<const DreamsData> release) : DrmUS(std::move(release)) { _build_panels(); }

void DrmPanel::_build_panels() {}

}  // namespace dreams
