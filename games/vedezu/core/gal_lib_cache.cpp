// Graphics chunks come into the cache, at the price that they had on a PC, and go out of it.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::CA_Startup() { not_ported("CA_Startup"); }

void GalLib::CA_CacheGrChunk(int /*chunk*/) {}  // still to be written

ChunkPtr GalLib::CA_GetGrChunk(int /*chunk*/, bool /*required*/) { not_ported("CA_GetGrChunk"); }

void GalLib::CA_EnsureGrChunk(int /*chunk*/) { not_ported("CA_EnsureGrChunk"); }

void GalLib::CA_LockGrChunk(int /*chunk*/) { not_ported("CA_LockGrChunk"); }

void GalLib::CA_MarkGrChunk(int /*chunk*/) {}  // still to be written

void GalLib::CA_ClearMarks() { not_ported("CA_ClearMarks"); }

void GalLib::CA_CacheMarks(const std::string & /*title*/) { not_ported("CA_CacheMarks"); }

void GalLib::CA_UpLevel() { not_ported("CA_UpLevel"); }

void GalLib::CA_DownLevel() { not_ported("CA_DownLevel"); }

void GalLib::CA_SetGrPurge() { not_ported("CA_SetGrPurge"); }

void GalLib::CA_SetAllPurge() { not_ported("CA_SetAllPurge"); }

int64_t GalLib::_chunk_memory(int /*chunk*/) const { const_cast<GalLib *>(this)->not_ported("_chunk_memory"); }

}  // namespace vedezu
