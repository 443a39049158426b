// Lumps: groups of chunks that a level needs together.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

void GalLib::CA_InitLumps(int /*numLumps*/) { not_ported("CA_InitLumps"); }

void GalLib::CA_ClearLumps() { not_ported("CA_ClearLumps"); }

void GalLib::CA_MarkLumpNeeded(int /*lump*/) {}  // still to be written

void GalLib::CA_MARKLUMP(Name /*name*/) {}  // still to be written

void GalLib::CA_MarkAllLumps() { not_ported("CA_MarkAllLumps"); }

}  // namespace vedezu
