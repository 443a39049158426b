// Saved games: nine slots of 92 bytes, in the DOS game's own form.
#include "base/text.h"
#include "games/doruvidez/doru_screens.h"

namespace doru {

// Saves the running game into a numbered slot file and loads one back. SaveMenu gets a slot,
// copies the world map position into gamestate and writes its bytes; RestoreMenu reads a slot's
// bytes into gamestate and sets restoredGame. Both ask through _ask_slot, which takes the answer
// from a list of the shell when options is set and otherwise from a key in the DOS window, and
// gives 1 to 9, or 0 for leaving.
std::string DoruScreens::_slot_name(int slot) const { return text_format("SAVED%d.%s", slot, data->ext); }

static constexpr const char *UNREADABLE = "That game can't be read\nat the moment!:";

void DoruScreens::SaveMenu() {
    if (!canSave) {
        _open_window(22, 3, "You can SAVE the game\nONLY on the World Map!\n    press a key:");
        return Ack();
    }
    const int slot = _slot_to_save();
    if (!slot) return;
    // The position on the world map is kept outside gamestate, so it has to be copied in before
    // to_bytes; otherwise the file would hold an older one.
    gamestate.worldoriginx = worldCamX;
    gamestate.worldoriginy = worldCamY;
    gamestate.worldx = worldzuvux;
    gamestate.worldy = worldzuvuy;
    if (!user_files.write(_slot_name(slot), gamestate.to_bytes()))
        return _notice(22, 2, "The game could not\nbe saved!");
    _notice(29, 3, "You can continue this game\nfrom the Main Menu next time\nyou play. Press a key:");
}

// 1 to 9, asked again until the player agrees to overwrite what is there; 0: not saved.
int DoruScreens::_slot_to_save() {
    while (true) {
        const int slot = _ask_slot("Which game position\ndo you want to save?\n    1-9 or ESC:", 20, false);
        if (!slot) return 0;
        const UserFiles::File &there = user_files.read(_slot_name(slot));
        // Has to come before the test for a whole file, or a slot that can't be read would count
        // as free and be written without a question.
        if (there.unreadable()) {
            _notice(25, 2, UNREADABLE);
            continue;
        }
        if (!there.whole()) return slot;
        const int answer =
            options ? _shell_pick("That game position\nalready exists!\nOverwrite it?:", 20, {"Yes", "No"}, "YN", 1)
                    : _overwrite_by_key();
        // Both ways of asking give 0 for Yes, 1 for No and a negative number for leaving. A 1
        // falls through, and the slot is asked for again.
        if (answer < 0) return 0;
        if (answer == 0) return slot;
    }
}

int DoruScreens::_overwrite_by_key() {
    _open_window(20, 3, "That game position\nalready exists!\nOverwrite it?:");
    while (true) {
        switch (Get() & 255) {
            case 'Y':
            case 'y': return 0;
            case 'N':
            case 'n': return 1;
            case CHAR_ESCAPE: return -1;
        }
    }
}

int DoruScreens::_ask_slot(const std::string &question, int width, bool loading) {
    int character;
    if (options) {
        character = _shell_slot_pick(question, width, loading);
    } else {
        _open_window(width, loading ? 2 : 3, question);
        do character = Get() & 255;
        while (character != CHAR_ESCAPE && (character < '1' || character > '9'));
    }
    // Both branches end with a character: '7' gives slot 7, Escape gives 0.
    return character == CHAR_ESCAPE ? 0 : character - '0';
}

int DoruScreens::_shell_slot_pick(const std::string &question, int width, bool loading) {
    std::vector<std::string> rows;
    std::vector<int> empty;
    int newest = 0;
    // Below zero, so that even a file with time 0 becomes the newest. Of equal times the lower
    // slot wins.
    int64_t newest_time = -1;
    for (int slot = 1; slot <= 9; ++slot) {
        std::string what = "Empty";
        const UserFiles::File &file = user_files.read(_slot_name(slot));
        if (file.unreadable()) {
            what = "Can't be read";
        } else if (file.whole()) {
            // A GameState of its own, so that listing the slots leaves the running game alone.
            GameState saved;
            what = saved.from_bytes(file.bytes) ? text_format("Score %d", saved.score) : "Incompatible";
            if (file.modified > newest_time) {
                newest = slot - 1;
                newest_time = file.modified;
            }
        } else {
            empty.push_back(slot - 1);
        }
        rows.push_back(text_format("%d  %s", slot, what));
    }
    // Rows count from 0. Loading starts on the newest file, saving on the first empty slot, or on
    // row 0 when all are taken.
    const int start = loading ? newest : empty.empty() ? 0 : empty.front();
    const int row = _shell_pick(question, width, rows, "123456789", start, loading ? empty : std::vector<int>());
    return row < 0 ? CHAR_ESCAPE : '1' + row;
}

bool DoruScreens::RestoreMenu() {
    while (true) {
        const int slot = _ask_slot("  Continue Which Game?\n       1-9 or ESC:", 25, true);
        if (!slot) return false;
        const UserFiles::File &file = user_files.read(_slot_name(slot));
        // The only way out with true; after a notice the loop asks for a slot again.
        if (file.whole() && gamestate.from_bytes(file.bytes)) return restoredGame = true;
        _notice(25, 2,
                file.unreadable() ? UNREADABLE
                : file.whole()    ? "That file is incompatible\nwith this verion of CK:"  // spelled as in the DOS game
                                  : "  That game hasn't\n  been saved yet!:");
    }
}

}  // namespace doru
