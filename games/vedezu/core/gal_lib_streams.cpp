// Files in memory, read and written item by item as the DOS program did it.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

Bytes GalLib::FS_Read(int /*size*/, int /*nmemb*/, FS_File & /*file*/) { not_ported("FS_Read"); }

int GalLib::FS_Write(ByteView /*from*/, int /*size*/, int /*nmemb*/, FS_File & /*file*/) { not_ported("FS_Write"); }

std::vector<uint16_t> GalLib::FS_ReadInt16LE(int /*count*/, FS_File & /*file*/) { not_ported("FS_ReadInt16LE"); }

std::vector<uint32_t> GalLib::FS_ReadInt32LE(int /*count*/, FS_File & /*file*/) { not_ported("FS_ReadInt32LE"); }

int GalLib::FS_WriteInt16LE(std::span<const uint16_t> /*values*/, FS_File & /*file*/) { not_ported("FS_WriteInt16LE"); }

int GalLib::FS_WriteInt32LE(std::span<const uint32_t> /*values*/, FS_File & /*file*/) { not_ported("FS_WriteInt32LE"); }

std::vector<bool> GalLib::FS_ReadBoolFrom16LE(int /*count*/, FS_File & /*file*/) { not_ported("FS_ReadBoolFrom16LE"); }

int GalLib::FS_WriteBoolTo16LE(const std::vector<bool> & /*values*/, FS_File & /*file*/) {
    not_ported("FS_WriteBoolTo16LE");
}

}  // namespace vedezu
