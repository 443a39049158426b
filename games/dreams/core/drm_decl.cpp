// The release and its PC.
#include "games/dreams/core/drm_decl.h"

#include <algorithm>

#include "base/digest.h"
#include "base/text.h"

namespace dreams {

// Binds a game to its release, sets up the PC's timing from that release's costs, hashes the state
// of play and looks up switches. Data must be initialised before costs, which refers into it. The
// hash covers whatever play_state streams, and as that is virtual, derived classes widen it.
DrmDecl::DrmDecl(std::shared_ptr<const DreamsData> release)
    : LaterGame("Dreams"),
      data(std::move(release)),
      current_gamever_int(data->version.id == "e193" ? 193 : 100),
      costs(data->costs) {}

void DrmDecl::prepare_machine() {
    vm->set_cycles(20000);
    vm->vbl_period = 17024400;
    vm->vga_access_units = costs.vga;
    vm->timer_offset = costs.pitphase;
}

uint64_t DrmDecl::state_hash() {
    ByteWriter out;
    StateStream stream(out);
    play_state(stream);
    return hash64(out.data);
}

void DrmDecl::play_state(StateStream &s) { s.numbers(sd_timeCount, us_randomIndex), SD_Tics::state(s); }

// Whatever stands before the first letter counts as a switch's sign, and a switch may go on behind its name.
int DrmDecl::US_CheckParm(std::string_view parameter, std::span<const std::string_view> names) {
    const auto is_letter = [](char c) { return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
    // Both sides go to upper case and only the beginning must match: "-Compat" finds "comp" as
    // "COMPAT" starts with "COMP". The first fitting name wins, so a name must stand before any
    // shorter one that begins it. An empty name ends the list.
    const std::string text = upper_case(std::string(std::ranges::find_if(parameter, is_letter), parameter.end()));
    for (size_t i = 0; i < names.size() && !names[i].empty(); ++i)
        if (text.starts_with(upper_case(std::string(names[i])))) return int(i);
    return -1;
}

bool DrmDecl::US_ParmPresent(std::string_view name) const {
    return std::ranges::any_of(main_argv, [&](const std::string &argument) {
        return US_CheckParm(argument, {&name, 1}) == 0;
    });
}

}  // namespace dreams
