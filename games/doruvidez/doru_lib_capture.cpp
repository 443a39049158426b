// The draw list: what a refresh shows in terms of the level's tiles and the game's sprites, for views that draw the
// frame in another size, wider, or between two frames.
#include <algorithm>

#include "games/doruvidez/doru_lib.h"

namespace doru {

std::shared_ptr<const DoruDrawList> DoruLib::_capture_draw_list() const {
    auto made = std::make_shared<DoruDrawList>();
    DoruDrawList &list = *made;
    list.tables = tables;
    list.t = vm->seconds();
    list.wide = std::clamp(wide_tiles, 0, 16);
    list.xmin = originxmin >> G_P_SHIFT;
    list.xmax = (originxmax >> G_P_SHIFT) + 320;
    list.originx = originx, list.originy = originy;
    list.animtable = animtable;
    list.level = level;
    list.sprites = spritelist;
    list.tiles = tilelist;
    list.pics = piclist;
    list.world = sprite_world;
    if (!list.wide) std::erase_if(list.world, [](const auto &sprite) { return !sprite.shown; });
    const int columns = PORTTILESWIDE + 2 + 2 * list.wide, rows = PORTTILESHIGH + 2;
    const int left = (originx >> G_T_SHIFT) - 1 - list.wide, top = (originy >> G_T_SHIFT) - 1;
    list.grid.reserve(size_t(columns * rows));
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) list.grid.push_back(GETTILE(left + x, top + y, 0));
    return made;
}

// Only levels and the world map are told by their lists, and what a hook draws is told by none.
void DoruLib::_frame_drawn(std::shared_ptr<const DoruDrawList> list) {
    if (uservect != Fn::NONE) lists.spoil(pages.EGApage);
    if (!shell_in_level && !shell_on_map && !fading_in) list = nullptr;
    lists.drawn(std::move(list), originx / PIXGLOBAL, originy / PIXGLOBAL, pages.EGApage);
}

// The player may choose another view while a menu lies over the last frame: its list is made, or made wider, then.
void DoruLib::_tell_list(FrameNotes &notes, const ShownLists::Display &shown) {
    const DrawList *const newest = lists.newest();
    if (newest && frame_stands && (newest == unmade.get() || newest->wide != std::clamp(wide_tiles, 0, 16)))
        lists.replace_newest(_capture_draw_list());
    lists.tell(notes, shown, vm->vbl_count);
    if (notes.list == unmade) notes.list = nullptr;
}

}  // namespace doru
