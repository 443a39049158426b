// Quicksave and quickload: one slot, in memory and in the file QUICK of the game's own folder.
#include <algorithm>

#include "base/digest.h"
#include "base/files.h"
#include "games/doruvidez/doru_acts.h"

namespace doru {

namespace {
constexpr std::string_view SIGNATURE = "TGQUICK1";
constexpr uint64_t LARGEST_FILE = 1 << 20;
}  // namespace

bool DoruActs::shell_quicksave_on() { return options && options->is_on("quicksave"); }

bool DoruActs::shell_quick_key(int code) {
    if (!shell_quicksave_on()) return false;
    ClearKeys();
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
    if (!_quick.level) _quick_read();
    if (!_quick.level) return _quick_say("No quicksave yet");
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
    ExpWin(int(question.size()) + 1, 1);
    Print(question);
    const int code = _quick_wait_key({KEY_Y, KEY_ENTER, KEY_CTRL, KEY_N, KEY_ESC, KEY_ALT});
    return code == KEY_Y || code == KEY_ENTER || code == KEY_CTRL;
}

void DoruActs::_quick_say(const std::string &text) {
    constexpr int QUESTION = 17;  // the answer covers it
    ExpWin(std::max(QUESTION, int(text.size()) + 1), 1);
    Print(text);
    _quick_wait_key();
}

// Waits for one of the keys (any, when none are named) to go down and up again.
int DoruActs::_quick_wait_key(const std::vector<int> &codes) {
    const auto pressed = [&] {
        for (int code = 1; code < 128; ++code)
            if (keydown[code] && (codes.empty() || std::ranges::find(codes, code) != codes.end())) return code;
        return 0;
    };
    ClearKeys();
    int code = 0;
    while (!(code = pressed())) WaitVBL(1);
    while (keydown[code]) WaitVBL(1);
    ClearKeys();
    return code;
}

void DoruActs::_quick_apply() {
    _quick_restore = false;
    if (!restore_play_state(_quick.state)) {  // nothing changed: it isn't one of this episode
        _quick = {};
        return;
    }
    for (uint32_t &generation : draw_gen) ++generation;  // nobody glides from where he was to where he is now
    if (shell_in_level) _set_palette(lightson ? 3 : 1);
}

std::string DoruActs::_quick_path() const { return save_dir.empty() ? "" : join_path(save_dir, "QUICK." + data->ext); }

bool DoruActs::_quick_write() {
    if (save_dir.empty()) return false;
    ByteWriter file;
    file.text(SIGNATURE);
    file.u16(uint16_t(_quick.level));
    file.u32(crc32_of(_quick.state));
    file.bytes(_quick.state);
    return write_file(_quick_path(), file.data);
}

// A damaged file counts as none.
void DoruActs::_quick_read() {
    if (save_dir.empty()) return;
    const auto file = read_file(_quick_path(), LARGEST_FILE);
    if (!file) return;
    ByteReader in(*file);
    const bool known = in.text(SIGNATURE.size()) == SIGNATURE;
    const int number = in.u16();
    const uint32_t crc = in.u32();
    const ByteView state = in.take(in.left());
    if (!known || !in.ok() || number < 1 || number > NUMLEVELS || crc32_of(state) != crc) return;
    _quick = {number, Bytes(state.begin(), state.end())};
}

}  // namespace doru
