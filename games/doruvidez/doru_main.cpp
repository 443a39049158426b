// Start and end of a game, and what the host asks about it.
#include "games/doruvidez/doru_main.h"

#include <algorithm>

#include "base/log.h"

namespace doru {

// Starts a game, ends it and answers the host's questions about it. main() loads the tile tables
// and graphics, starts the random numbers, sound, keyboard and controls, and then hands over to
// after_startup, a chosen level or the demo loop. SNDstarted and KBDstarted record which interrupt
// handlers are in place, so shut_down() undoes just those and can follow a start that broke off.
// The reports take Zuvu's place from slot 0 of objlist, divided by TILEGLOBAL to give tiles.
void DoruMain::apply_dosbox_timing() {
    vm->set_cycles(dosbox_timing.cycles);
    vm->vbl_period = dosbox_timing.vbl_period;
    vm->timer_offset = dosbox_timing.timer_offset;
}

// The player's keys and sound are kept unless something went wrong.
void DoruMain::shut_down() {
    if (quit_message.empty() && KBDstarted) {
        if (!SaveCtrls()) log_error("The game's controls could not be saved in " + user_files.folder);
        const Bytes &screen = data->endscrn;
        // Takes 4000 bytes after the first 7, a text screen of 80 by 25 cells with two bytes each.
        // A shorter block leaves no exit screen.
        if (screen.size() >= 4007) exit_textScreen.assign(screen.begin() + 7, screen.begin() + 4007);
    }
    if (KBDstarted) vm->int9 = nullptr;
    if (SNDstarted) ShutdownSound();
    KBDstarted = SNDstarted = false;
}

void DoruMain::main() {
    _load_tileinfo();
    LoadGraphics();
    // Needs both steps above: nexttile from the tile tables and numtiles from the graphics.
    _make_tile_anim();
    InitRndT(true);
    InitRnd(true);
    StartupSound();
    SNDstarted = true;
    vm->int9 = [this] { Int9ISR(); };
    KBDstarted = true;
    LoadCtrls();
    // Player 1 starts on the keyboard whatever mode the controls file held.
    playermode[1] = keyboard;
    screencenterx = SCREENWIDTH / 2 - 1;
    cyclespeed = 7;
    timecount = lasttimecount = 0;
    if (after_startup)
        after_startup();
    else if (play_level >= 0)
        shell_play_level(play_level);
    else
        DemoLoop();
}

// Six tables one after the other. Their vectors have a place for every number that a map can hold.
void DoruMain::_load_tileinfo() {
    const Bytes &block = data->tileinfo;
    // Six tables of two bytes make 12 bytes a tile. With 100 tiles, nexttile starts at 0 and
    // intile at 200, since `at` runs on from table to table.
    const size_t count = std::min<size_t>(block.size() / 12, 65536);
    size_t at = 0;
    for (auto *table : {&nexttile, &intile, &northwall, &eastwall, &southwall, &westwall}) {
        table->assign(65536, 0);
        for (size_t tile = 0; tile < count; ++tile, at += 2) (*table)[tile] = int16_t(word_at(block, at));
    }
}

// Tiles move in groups of `nexttile`: each shows the group's members in turn, starting with itself.
void DoruMain::_make_tile_anim() {
    tile_anim.assign(4 * MAXTILES, 0);
    const int count = std::min(numtiles, MAXTILES);
    for (int first = 0; first < count;) {
        const int group = nexttile[first];
        // Any other group size is passed over one tile at a time, and its entries stay 0.
        if (group != 1 && group != 2 && group != 4) {
            ++first;
            continue;
        }
        // In a group of 4 that starts at tile 8, tile 9 shows 9, 10, 11 and 8. Groups of 1 and 2
        // repeat to fill the four steps.
        for (int member = 0; member < group && first + member < MAXTILES; ++member)
            for (int step = 0; step < 4; ++step)
                tile_anim[step * MAXTILES + first + member] = uint16_t(32 * (first + (member + step) % group));
        first += group;
    }
}

FrameNotes DoruMain::frame_notes() {
    FrameNotes notes;
    const ShownLists::Display shown{vm->card.display_start, vm->card.atc[EgaCard::ATR_PELPAN] & 7};
    if (draw_capture) _tell_list(notes, shown);
    if (shell_in_level) {
        notes.level = shell_level;
        notes.zuvu_x = double(objlist[0].x) / TILEGLOBAL;
        notes.zuvu_y = double(objlist[0].y) / TILEGLOBAL;
    }
    return notes;
}

PlayedLevel DoruMain::played_level() const {
    // A level that was skipped doesn't count as won, even if it ended as completed or warped.
    const bool won = (LevelDone == ex_completed || LevelDone == ex_warped) && !level_skipped;
    return {won, double(objlist[0].x) / TILEGLOBAL, double(objlist[0].y) / TILEGLOBAL};
}

std::vector<MemoryUse> DoruMain::memory_report() const {
    const auto *const list = static_cast<const DoruDrawList *>(lists.newest());
    // Before any list has been drawn, newest() may give null, which counts as 0 bytes.
    const size_t one_list =
        list ? sizeof *list + list->grid.capacity() * 2 + list->world.capacity() * sizeof(list->world[0]) : 0;
    const size_t release = data->latch_planes.capacity() + data->sprite_planes.capacity() + data->tiles.capacity() +
                           data->exe_image.capacity();
    return {{"engine", sizeof *this + MAXOBJECTS * sizeof(Obj) + 6 * 65536 * sizeof(int16_t)},
            {"shifted sprites", tables->egasprites.capacity()},
            {"release", release},
            {"draw lists", 2 * one_list}};
}

}  // namespace doru
