// Demos: the game plays itself.
#include <algorithm>

#include "base/text.h"
#include "games/vedezu/flow/gal_game.h"

namespace vedezu {

// 0: there is none, or the owner's list of numbers doesn't tell where.
int GalGame::_demo_chunk(int demoNumber) const {
    const int first = CK_CHUNKNUM("DEMOSTART"), chunk = first + demoNumber;
    return first && demoNumber >= 0 && data->chunk_start(chunk) >= 0 ? chunk : 0;
}

void GalGame::CK_PlayDemo(int demoNumber) {
    _run_demo(demoNumber);
    CK_HandleDemoKeys();
}

// The level, a byte that isn't used, how many bytes follow, and the pairs that gal_io_demos explains.
void GalGame::_run_demo(int demoNumber) {
    constexpr size_t HEADER = 4;
    const int chunk = _demo_chunk(demoNumber);
    if (!chunk) return;
    const Bytes demo = _take_chunk(chunk);
    if (demo.size() < HEADER) Quit(text_format("Demo %d is damaged", demoNumber));
    if (!data->has_map(demo[0])) return;  // the owner's list says that something else is a demo

    const Meanwhile<CK_Cheats> no_cheats(*this, {});  // with them Zuvu would go other ways than the demo's keys expect
    TableMemory buffer(mm);
    buffer.take(int64_t(demo.size() - HEADER));
    CK_NewGame();
    ck_gameState.currentLevel = demo[0];
    IN_DemoStartPlaying(ByteView(demo).subspan(HEADER, std::min<size_t>(word_at(demo, 2), demo.size() - HEADER)));
    CK_LoadLevel(true, false);
    if (ck_inHighScores) CK_OverlayHighScores();
    CK_PlayLoop();
    IN_DemoStopPlaying();
    IN_DemoFreeBuffer();
    CA_ClearMarks();
}

}  // namespace vedezu
