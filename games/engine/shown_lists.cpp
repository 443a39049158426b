/*
 * A frame waits after drawn() until present() puts it in front of the last four, and tell() picks
 * the one that the display has taken by now. Covers are kept in pixels of the level, so those of
 * frames with different corners can be joined, and only tell() moves them back to the picture.
 */
#include "games/engine/shown_lists.h"

#include <algorithm>

PictureArea PictureArea::with(const PictureArea &other) const {
    // An empty area would stretch the result to its own corner. {10, 10, 20, 20} with {50, 0, 10,
    // 10} gives {10, 0, 50, 30}.
    if (empty() || other.empty()) return empty() ? other : *this;
    const int left = std::min(x, other.x), top = std::min(y, other.y);
    return {left, top, std::max(x + w, other.x + other.w) - left, std::max(y + h, other.y + other.h) - top};
}

PictureArea PictureArea::on_picture() const {
    const int left = std::max(x, 0), top = std::max(y, 0);
    // An area wholly outside gets size 0, not a negative one.
    return {left, top, std::max(std::min(x + w, 320) - left, 0), std::max(std::min(y + h, 200) - top, 0)};
}

void ShownLists::drawn(std::shared_ptr<const DrawList> list, int x, int y, int page, const Area &over) {
    // A second frame before present() replaces the first, which is then never told of.
    waiting = Frame{std::move(list), x, y, page, over.moved(x, y), {}, -1};
}

void ShownLists::present(const Display &display, int64_t vbl, bool elsewhere) {
    // The oldest comes to the front, to be overwritten.
    std::ranges::rotate(got, got.end() - 1);
    Frame &now = got.front();
    if (waiting) {
        last = std::move(*waiting);
        waiting.reset();
        const Page &page = pages[size_t(last.page)];
        // What was drawn on this page earlier still lies there, so the new frame inherits it.
        last.over = last.over.with(page.over);
        if (page.spoilt) last.list = nullptr;
        now = last;
    } else {
        now = last;
        // The last frame itself keeps its list, for the display may come back to it.
        if (elsewhere) now.list = nullptr;
    }
    now.display = display;
    now.vbl = vbl;
}

void ShownLists::cover(const Area &area) {
    const Area in_level = area.moved(got.front().x, got.front().y);
    for (Page &page : pages) page.over = page.over.with(in_level);
    // It must be here too, since present() copies this frame when no new one waits.
    last.over = last.over.with(in_level);
    for (Frame &frame : got) frame.over = frame.over.with(in_level);
}

void ShownLists::spoil(int page) { pages[size_t(page)].spoilt = true; }

void ShownLists::painted_whole(int page) { pages[size_t(page)] = {}; }

void ShownLists::forget() {
    pages = {};
    last = {};
    got = {};
    waiting.reset();
}

void ShownLists::replace_newest(const std::shared_ptr<const DrawList> &list) {
    // A copy, because the loop changes the front frame while the others are still compared with
    // it.
    const std::shared_ptr<const DrawList> old = got.front().list;
    if (last.list == old) last.list = list;
    for (Frame &frame : got)
        if (frame.list == old) frame.list = list;
}

void ShownLists::tell(FrameNotes &notes, const Display &display, int64_t vbl) const {
    // A frame presented at retrace 100 counts from 101 on. The newest comes first, so the first
    // match is the one shown.
    const auto shown = std::ranges::find_if(got, [vbl](const Frame &frame) { return frame.vbl < vbl; });
    if (shown == got.end() || !shown->list || shown->display != display) return;
    const Area over = shown->over.moved(-shown->x, -shown->y).on_picture();
    if (over.w * over.h > most) return;
    notes.list = shown->list;
    if (!over.empty())
        notes.overlay_x = over.x, notes.overlay_y = over.y, notes.overlay_w = over.w, notes.overlay_h = over.h;
}
