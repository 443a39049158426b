// Dere Zavazo's ground floor: its release, and what its program asks of the PC beyond DosGame and LaterGame.
//
// One engine object is one running game, 1.00 or 1.93. Its class chain is DrmDecl, DrmCA, DrmIO, DrmVW, DrmRF (here in
// core/), DrmUS, DrmPanel, DrmObj, DrmGame (game/), then DreamsGame (actors/). A lower module calls a higher one through a
// virtual, declared in the first class that calls it.
//
// games/engine/dos_game.h tells how time passes and how a game ends; later_game.h beside it has keys, sounds, texts and random
// numbers; drm_constants.h the numbers that all modules share. State stands in parts, each a base of the class that works with
// it. A part's state() lists what decides how play goes on, for the hash that tells whether two runs are alike.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/meanwhile.h"
#include "games/dreams/core/drm_constants.h"
#include "games/dreams/data/dreams_data.h"
#include "games/engine/later_game.h"
#include "games/engine/state_stream.h"
#include "sim/scancodes.h"

namespace dreams {

// How fast play goes.
struct SD_Tics {
    uint16_t tics = 0;          // of this frame: MINTICS to MAXTICS
    int32_t lasttimecount = 0;  // the time count at its end

    void state(StateStream &s) { s.numbers(tics, lasttimecount); }
};

class DrmDecl : public LaterGame, public Scancodes, public SD_Tics {
public:
    explicit DrmDecl(std::shared_ptr<const DreamsData> release);

    const std::shared_ptr<const DreamsData> data;
    const int current_gamever_int;       // 100 or 193
    const DrmCosts &costs;               // cost(costs.grbyte, bytes)
    std::vector<std::string> main_argv;  // the DOS program's switches, set before run()
    uint8_t fontcolor = F_BLACK;

    // drm_decl.cpp: the release and its PC
    void prepare_machine() override;
    uint64_t state_hash() override;
    virtual void play_state(StateStream &s);  // each class adds its parts to those below it
    static int US_CheckParm(std::string_view parameter, std::span<const std::string_view> names);  // -1: none of them
    bool US_ParmPresent(std::string_view name) const;

    // drm_decl_card.cpp: the card's registers. Its memory is drawn on directly: vm->card.write_plane(...)
    void BE_ST_SetScreenStartAddress(int crtc);  // from the next retrace on
    void BE_ST_EGASetLineWidth(int widthInBytes);
    void BE_ST_EGASetPelPanning(int panning);
    void BE_ST_SetScreenMode(int mode);  // EgaCard::MODE_TEXT or MODE_EGA
};

}  // namespace dreams
