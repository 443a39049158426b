// Not written yet.
#include "games/doruvidez/doru_main.h"

void DoruMain::apply_dosbox_timing() { not_ported("apply_dosbox_timing"); }
void DoruMain::run() { not_ported("run"); }
void DoruMain::main() { not_ported("main"); }
void DoruMain::_load_tileinfo() { not_ported("_load_tileinfo"); }
void DoruMain::_make_tile_anim() { not_ported("_make_tile_anim"); }
FrameNotes DoruMain::frame_notes() { not_ported("frame_notes"); }
PlayedLevel DoruMain::played_level() const { const_cast<DoruMain *>(this)->not_ported("played_level"); }
std::vector<MemoryUse> DoruMain::memory_report() const { const_cast<DoruMain *>(this)->not_ported("memory_report"); }
