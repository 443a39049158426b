// A release's files, and what the episode's variable files say of them.
#include "games/vedezu/data/gal_data.h"

namespace vedezu {

bool GalData::load_game(const ReleaseFiles & /*files*/, const std::string & /*vars_folder*/) {
    return {};
}  // still to be written

}  // namespace vedezu
