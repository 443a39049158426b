// The DOS program's memory: what is free decides which chunks stay in the cache.
#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "base/text.h"
#include "games/vedezu/core/gal_lib.h"

namespace vedezu {

GalLib::MemoryLayout GalLib::mm_layout() const {
    return {.data_segment = {16180, 238},
            .conventional = {16523, 24435},
            .high = {53249, 8191},
            .intro_screen = {8583, 250}};
}

// With MMOFF in the program's environment there is no limit, and nothing ever leaves the cache.
void GalLib::MM_Startup() {
    if (std::getenv("MMOFF")) return;
    constexpr int EMS = 65536, EMS_PARAGRAPHS = EMS / 16;
    const MemoryLayout layout = mm_layout();
    const int first = layout.conventional.first;
    if (for_maker())  // a level may have one of each creature, which DOS had no room for
        mm.start({layout.data_segment, {first, DosMemory::LAST - first}});
    else
        mm.start({layout.data_segment, layout.conventional, layout.high});
    mm_mainmem = (layout.data_segment.length + layout.conventional.length) * 16;
    mm_emsmem = EMS;
    mm_xmsmem = (layout.high.length - EMS_PARAGRAPHS) * 16;
    mm.get({MemoryKey::BUFFER}, MM_BUFFERSIZE);
}

// A pixel for each paragraph: red is locked, purple may go, blue is in use, and white begins a block. With MMDUMP in the
// program's environment the blocks are also listed on its standard output.
void GalLib::MM_ShowMemory() {
    for (const DosMemory::Block &block : mm.blocks())
        if (std::getenv("MMDUMP"))
            std::puts(text_format("MMDUMP %x %x %d %s", block.start, block.length,
                                  int(block.locked) | (block.purge > 0 ? 2 : 0),
                                  block.key.kind == MemoryKey::FIXED ? "" : block.key.text())
                          .c_str());
    const auto draw = [&](int first, int end, int colour) {
        for (int i = first; i < std::min(end, VL_EGAVGA_GFX_WIDTH * VL_EGAVGA_GFX_HEIGHT); ++i)
            VH_Plot(vl_scrollXpixels + i % VL_EGAVGA_GFX_WIDTH, vl_scrollYpixels + i / VL_EGAVGA_GFX_WIDTH, colour);
    };
    int free = 0;
    for (const DosMemory::Block &block : mm.blocks()) {
        draw(free, block.start, 0);
        draw(block.start, block.end(), block.locked ? 12 : block.purge > 0 ? 5 : 9);
        draw(block.start, block.start + 1, 15);
        free = block.end();
    }
    VH_UpdateScreen();
}

DosMemory::Rules GalLib::_memory_rules() {
    return {.quit = [this](const std::string &why) { Quit(why); },
            .gone = [this](MemoryKey key) { _memory_gone(key); },
            .in_use = [this]() -> std::optional<MemoryKey> {
                if (!SD_SoundPlaying()) return {};
                return MemoryKey{MemoryKey::AUDIO, _sound_chunk(SD_SoundPlaying())};
            },
            .moving = [this](bool on) { vm->card.bios_set_border(on ? 15 : vl_adapterPalette[16]); },
            .spend = [this](int64_t units) { cost(units); }};
}

void GalLib::_memory_gone(MemoryKey key) {
    const size_t chunk = size_t(key.number);
    if (key.kind == MemoryKey::GRAPHICS && chunk < ca_graphChunks.size()) ca_graphChunks[chunk] = nullptr;
    if (key.kind == MemoryKey::AUDIO && chunk < CA_audio.size()) CA_audio[chunk] = nullptr;
}

bool GalLib::_in_memory(MemoryKey key) const {
    return std::ranges::find(mm.blocks(), key, &DosMemory::Block::key) != mm.blocks().end();
}

}  // namespace vedezu
