// The DOS program's memory: what is free decides which chunks stay in the cache.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

void DrmCA::MM_Startup() { not_ported("MM_Startup"); }
std::vector<MemoryUse> DrmCA::memory_report() const { return {}; }

DosMemory::Rules DrmCA::_memory_rules() {
    const bool first = current_gamever_int == 100;
    return {.quit = [this](const std::string &why) { Quit(why); },
            .out_of_memory =
                first ? "MM_GetPtr: Out of memory!" : "Out of memory!  Please make sure you have enough free memory.",
            .names_blocks = false,
            .tells_of_freed = true,
            .search_cost = costs.mmscan,
            .move_cost = costs.mmmove,
            .gone = [this](MemoryKey key) { _memory_gone(key); },
            .moving = [this](bool on) { vm->card.bios_set_border(on ? WHITE : BLACK); },
            .spend = [this](int64_t units) { cost(units); }};
}

void DrmCA::_memory_gone(MemoryKey /*key*/) {}

}  // namespace dreams
