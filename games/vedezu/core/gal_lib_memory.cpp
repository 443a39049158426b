// The DOS program's memory: what is free decides which chunks stay in the cache.
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

GalLib::MemoryLayout GalLib::mm_layout() const {
    return {.data_segment = {16180, 238},
            .conventional = {16523, 24435},
            .high = {53249, 8191},
            .intro_screen = {8583, 250}};
}

void GalLib::MM_Startup() {}  // still to be written

void GalLib::MM_ShowMemory() { not_ported("MM_ShowMemory"); }

DosMemory::Rules GalLib::_memory_rules() {
    return {.quit = [this](const std::string &why) { Quit(why); },
            .gone = [this](MemoryKey key) { _memory_gone(key); },
            .in_use = [this] { return _sound_in_memory(); },
            .moving = {},
            .spend = [this](int64_t units) { cost(units); }};
}

void GalLib::_memory_gone(MemoryKey /*key*/) {}  // still to be written

std::vector<MemoryUse> GalLib::memory_report() const { return {}; }  // still to be written

}  // namespace vedezu
