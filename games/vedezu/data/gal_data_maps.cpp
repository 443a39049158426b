// The levels.
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

bool GalData::has_map(int /*map*/) const { return {}; }  // still to be written

std::optional<MapRecord> GalData::load_map(int /*map*/, ErrorText /*error*/) const {
    return {};
}  // still to be written

std::array<std::pair<int, int>, 3> GalData::map_plane_sizes(int /*map*/) const { return {}; }  // still to be written

bool GalData::use_maps(const Bytes & /*maphead*/, const Bytes & /*gamemaps*/) { return {}; }  // still to be written

}  // namespace vedezu
