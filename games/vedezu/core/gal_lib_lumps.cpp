// Lumps: groups of chunks that a level needs together.
#include <algorithm>

#include "base/log.h"
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

// Forgets every mark; a negative number gives an empty list.
void GalLib::CA_InitLumps(int numLumps) { ca_lumpsNeeded.assign(size_t(std::max(numLumps, 0)), 0); }

void GalLib::CA_ClearLumps() { std::ranges::fill(ca_lumpsNeeded, 0); }

void GalLib::CA_MarkLumpNeeded(int lump) {
    if (lump >= 0 && size_t(lump) < ca_lumpsNeeded.size()) ca_lumpsNeeded[size_t(lump)] = 1;
}

void GalLib::CA_MARKLUMP(Name name) {
    const int lump = vars.integer(name, -1);
    // Each missing name is logged once, and not at all while there are no lumps. The -1 is then
    // ignored by CA_MarkLumpNeeded.
    if (lump < 0 && !ca_lumpsNeeded.empty() && ca_missingLumps.insert(name.key).second)
        log_line("Vedezu: the list of pictures has no " + std::string(name.text));
    CA_MarkLumpNeeded(lump);
}

// Turns lump marks into chunk marks, which CA_CacheMarks can then load.
void GalLib::CA_MarkAllLumps() {
    for (size_t lump = 0; lump < ca_lumpsNeeded.size(); ++lump)
        if (ca_lumpsNeeded[lump]) _mark_chunks_of(int(lump));
}

void GalLib::_mark_chunks_of(int lump) {
    const std::span<const int32_t> starts = vars.int_list("lumpStarts"), ends = vars.int_list("lumpEnds");
    // A lump counts only if both lists have an entry for it.
    if (lump < 0 || size_t(lump) >= std::min(starts.size(), ends.size())) return;
    // The end belongs to the lump: from 10 to 12 marks three chunks. Both ends are held within the
    // chunks that exist.
    const int last = std::min(ends[size_t(lump)], data->num_chunks() - 1);
    for (int chunk = std::max(starts[size_t(lump)], 0); chunk <= last; ++chunk) CA_MarkGrChunk(chunk);
}

}  // namespace vedezu
