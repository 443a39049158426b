// The DOS program's memory: what is free decides which chunks stay in the cache.
#include "games/dreams/core/drm_ca.h"

namespace dreams {

// What lies free of the first 640 KiB, in paragraphs of 16 bytes: the rest of the program's data segment, and all behind it.
void DrmCA::MM_Startup() {
    constexpr int PROGRAM = 419, SEGMENT = 65536 / 16;
    const int last = for_maker() ? DosMemory::END : 40959;  // a level of the maker's may have one of each creature
    constexpr int STACK = 544, FOR_THE_RUNTIME = 1024;      // bytes
    const bool first = current_gamever_int == 100;
    const int data_at = PROGRAM + (first ? 8760 : 9128);
    const int data_end = (first ? 60038 : 59854) + 516;  // bytes in the segment
    const int heap = data_end + 4;                       // the first free byte
    const int near_bytes = ((65472 - data_end - STACK) & 0xFFF0) - (16 - heap % 16) - FOR_THE_RUNTIME;
    const int far_at = data_at + SEGMENT, far_bytes = (last - far_at - 1) * 16 - 12;

    mainmem = near_bytes + far_bytes;
    mm.start({{data_at + (heap + 15) / 16, near_bytes / 16}, {far_at + 1, far_bytes / 16}});
    mm.get({MemoryKey::BUFFER}, BUFFERSIZE);
}

bool DrmCA::_take_big_buffer(int bytes) { return bytes > BUFFERSIZE && mm.get({MemoryKey::BIG_BUFFER}, bytes); }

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

void DrmCA::_memory_gone(MemoryKey key) {
    const size_t number = size_t(key.number);
    if (key.kind == MemoryKey::GRAPHICS) ca_graphChunks[number] = nullptr;
    if (key.kind == MemoryKey::AUDIO) CA_audio[number] = nullptr;
    if (key.kind == MemoryKey::MAP_HEADER) mapheaderseg[number].reset();
    if (key.kind == MemoryKey::MAP_PLANE) mapsegs[number].clear(), mapwidth = mapheight = 0;
}

}  // namespace dreams
