// Quicksave and quickload: one slot, in memory and in the file QUICK of the game's own folder.
#include <algorithm>

#include "base/digest.h"
#include "games/doruvidez/doru_acts.h"

namespace doru {

namespace {
constexpr std::string_view SIGNATURE = "TGQUICK1";
}  // namespace

bool DoruActs::shell_quicksave_on() { return options && options->is_on("quicksave"); }

bool DoruActs::shell_quick_key(int code) {
    if (!shell_quicksave_on()) return false;
    if (code == KEY_F7)
        _quicksave();
    else
        _quickload();
    return true;
}

void DoruActs::_quicksave() {
    if (!shell_in_level) return _quick_say("Quicksave works in a level");
    if (!_quick_confirm("Quicksave (Y/N)?")) return;
    _quick = {level, play_state_bytes()};
    _quick_say(_quick_write() ? "Game quicksaved" : "Quicksaved for this run only");
}

void DoruActs::_quickload() {
    // All that can be wrong is found before the running game is left.
    if (const std::string why = _quick_read(); !why.empty()) return _quick_say(why);
    if (!_quick_confirm("Quickload (Y/N)?")) return;
    _quick_restore = true;
    if (shell_in_level && level == _quick.level) return;  // the level loop takes it over at the end of this frame

    shell_warp = _quick.level;
    if (shell_in_level) {
        LevelDone = ex_shellwarp;
    } else if (!shell_playing) {
        shell_menu_go = "new";  // the title's menu starts a game, whose world map obeys the warp
        forcemenu = true;
    }
}

bool DoruActs::_quick_confirm(const std::string &question) {
    if (!options->is_on("quicksave_confirm")) return true;
    _open_window(int(question.size()) + 1, 1, question);
    const int code = _quick_wait_key({KEY_Y, KEY_ENTER, KEY_CTRL, KEY_N, KEY_ESC, KEY_ALT});
    return code == KEY_Y || code == KEY_ENTER || code == KEY_CTRL;
}

void DoruActs::_quick_say(const std::string &text) {
    constexpr int QUESTION = 17;  // the answer covers it
    _open_window(std::max(QUESTION, int(text.size()) + 1), 1, text);
    _quick_wait_key();
}

// Waits for one of the keys (any, when none are named) to go down and up again.
int DoruActs::_quick_wait_key(const std::vector<int> &codes) {
    const auto pressed = [&] {
        for (int code = 1; code < 128; ++code)
            if (new_key(code) && (codes.empty() || std::ranges::find(codes, code) != codes.end())) return code;
        return 0;
    };
    int code = 0;
    while (!(code = pressed())) WaitVBL(1);
    while (keydown[code]) WaitVBL(1);
    ClearKeys();
    return code;
}

void DoruActs::_quick_apply() {
    _quick_restore = false;
    const bool god = cheatmode;  // as the other cheats: the player's switch, not the saved game's
    restore_play_state(_quick.state);
    cheatmode = god;
    lasttimecount = timecount;                           // the question at saving took time that isn't play time
    for (uint32_t &generation : draw_gen) ++generation;  // nobody glides from where he was to where he is now
    if (shell_in_level) _set_palette(lightson ? 3 : 1);
}

// False when it will be gone with this run.
bool DoruActs::_quick_write() {
    ByteWriter file;
    file.text(SIGNATURE);
    file.u16(uint16_t(_quick.level));
    file.u32(crc32_of(_quick.state));
    file.bytes(_quick.state);
    return user_files.write("QUICK." + data->ext, file.data) && !user_files.folder.empty();
}

// What was saved in this run, else the file's; otherwise why there is none.
std::string DoruActs::_quick_read() {
    if (_quick.level) return "";
    const UserFiles::File &file = user_files.read("QUICK." + data->ext);
    if (file.unreadable()) return "The quicksave can't be read";
    if (!file.whole()) return "No quicksave yet";
    ByteReader in(file.bytes);
    const bool known = in.text(SIGNATURE.size()) == SIGNATURE;
    const int number = in.u16();
    const uint32_t crc = in.u32();
    const ByteView state = in.take(in.left());
    if (!known || !in.ok() || crc32_of(state) != crc) return "The quicksave is damaged";
    if (number < 1 || number > NUMLEVELS || !fits_play_state(state)) return "Quicksave of another version";
    _quick = {number, Bytes(state.begin(), state.end())};
    return "";
}

}  // namespace doru
