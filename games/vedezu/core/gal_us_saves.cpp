// The files of saved games, and what is known of them before they are loaded.
#include "games/vedezu/core/gal_us.h"

namespace vedezu {

void GalUS::US_GetSavefiles() { not_ported("US_GetSavefiles"); }

std::string GalUS::US_GetSavefileName(int /*index*/) { not_ported("US_GetSavefileName"); }

std::string GalUS::FS_AdjustExtension(const std::string & /*filename*/) const {
    const_cast<GalUS *>(this)->not_ported("FS_AdjustExtension");
}

std::optional<GalLib::FS_File> GalUS::FS_OpenUserFile(const std::string & /*fileName*/) {
    not_ported("FS_OpenUserFile");
}

bool GalUS::FS_CloseFile(const std::string & /*fileName*/, const FS_File & /*file*/, ErrorText /*error*/) {
    not_ported("FS_CloseFile");
}

bool GalUS::remove(const std::string & /*fileName*/, ErrorText /*error*/) { not_ported("remove"); }

}  // namespace vedezu
