// The draw list: what a refresh shows in terms of the level's tiles and the game's sprites, for views that draw the
// frame in another size, wider, or between two frames.
#include <algorithm>

#include "games/doruvidez/doru_lib.h"

namespace doru {

void DoruLib::note_overlay(int x, int y) {
    for (PageNotes &page : page_notes) {
        if (!page.overlaid || page.w == 0) {
            page.x = x, page.y = y, page.w = page.h = 8;
        } else {
            const int right = std::max(page.x + page.w, x + 8), bottom = std::max(page.y + page.h, y + 8);
            page.x = std::min(page.x, x), page.y = std::min(page.y, y);
            page.w = right - page.x, page.h = bottom - page.y;
        }
        page.overlaid = true;
    }
}

void DoruLib::_capture_draw_list() {
    PageNotes &page = page_notes[EGApage];
    if (page.forced) {
        page.forced = page.overlaid = false;
        page.x = page.y = page.w = page.h = 0;
    }
    new_list.reset();
    if (!draw_capture) return;

    new_list = std::make_shared<DoruDrawList>();
    DoruDrawList &list = *new_list;
    list.tables = tables;
    list.page = EGApage;
    list.t = vm->seconds();
    list.wide = std::clamp(wide_tiles, 0, 16);
    list.play = shell_in_level || shell_on_map || fading_in;
    list.xmin = originxmin >> G_P_SHIFT;
    list.xmax = (originxmax >> G_P_SHIFT) + 320;
    list.originx = originx, list.originy = originy;
    list.animtable = animtable;
    list.start = screenstart;
    list.pan = uint8_t(screenpan);
    list.level = level;
    list.reveal = cheat_revealSecrets;
    list.user = uservect;
    list.sprites = spritelist;
    list.tiles = tilelist;
    list.pics = piclist;
    list.world = sprite_world;
    const int columns = PORTTILESWIDE + 2 + 2 * list.wide, rows = PORTTILESHIGH + 2;
    const int left = (originx >> G_T_SHIFT) - 1 - list.wide, top = (originy >> G_T_SHIFT) - 1;
    list.grid.reserve(size_t(columns * rows));
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) list.grid.push_back(GETTILE(left + x, top + y, 0));
}

// What a hook drew stays on its page until the page is painted whole: no list tells of it.
void DoruLib::_user_left() {
    Fn &left = page_notes[EGApage].user_left;
    if (uservect != Fn::NONE) {
        left = uservect;
    } else if (left != Fn::NONE && new_list) {
        new_list->user = left;
        new_list->user_is_left = true;
    }
}

void DoruLib::finish_draw_list() {
    if (!new_list) return;
    new_list->written_vbl = vm->vbl_count;
    draw_list_prev = std::move(draw_list);
    draw_list = std::move(new_list);
}

// The list of the page that the display shows now, when nothing lies on that page that the list doesn't know.
void DoruLib::shown_list(FrameNotes &notes) {
    if (!draw_capture) return;
    const auto &list = draw_list && draw_list->written_vbl < vm->vbl_count ? draw_list : draw_list_prev;
    if (!list || list->written_vbl >= vm->vbl_count || list->start != vm->card.display_start) return;
    if (list->pan != (vm->card.atc[EgaCard::ATR_PELPAN] & 7) || list->user != Fn::NONE || !list->play) return;
    notes.list = list;
    const PageNotes &page = page_notes[list->page];
    if (page.overlaid)
        notes.overlay_x = page.x, notes.overlay_y = page.y, notes.overlay_w = page.w, notes.overlay_h = page.h;
}

}  // namespace doru
