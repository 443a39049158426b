// A list to choose from, with icons; and a long text to read. Both scroll.
#include <algorithm>
#include <cmath>

#include "platform/ui/controls.h"
#include "platform/ui/text_in_box.h"
#include "platform/ui/ui.h"

// The rows inside the list's scroll area: only those in sight are drawn.
class ItemList::Rows : public Control {
public:
    explicit Rows(ItemList &list) : list(list) { pointer = true; }

    // Three font pixels are added to the line before scaling: a line of 11 at scale 2 gives rows
    // of (11 + 3) * 2 = 28 screen pixels.
    float row_height() const { return (style().font->height(1) + 3) * float(style().scale); }
    Rect row(int index) const { return {box().x, box().y + row_height() * float(index), box().w, row_height()}; }
    // Gives -1 outside the box and also below the last row, for the area may stretch its child to
    // fill the view: with 3 rows of 28, a point 100 down gives 3, which is no row.
    int row_at(Point point) const {
        const int index = int(std::floor((point.y - box().y) / row_height()));
        return box().has(point) && index < int(list.items_.size()) ? index : -1;
    }

    bool event(const Event &event) override {
        const int index = event.type >= Event::MOUSE_PRESS && event.type <= Event::MOUSE_MOVE ? row_at(event.at) : -1;
        if (event.type == Event::MOUSE_MOVE) {
            if (index != under_pointer) redraw();
            under_pointer = index;
            list.tell_cut_name(index);
            return true;
        }
        // A finger chooses when it leaves, for it may scroll instead.
        const Event::Type when = event.from_touch ? Event::MOUSE_RELEASE : Event::MOUSE_PRESS;
        if (event.type == when && event.button == 1 && index >= 0) {
            // Read before the choice changes: a click on row 2 and a quick second one on row 3
            // only choose row 3, as it wasn't chosen yet when the second came.
            const bool twice = ui()->clicks() == 2 && index == list.chosen_;
            list.player_chooses(index, false);  // it is in sight, and a double click must hit the same row
            if (twice && index == list.chosen_ && list.activated) list.activated(index);
        }
        return event.type == Event::MOUSE_PRESS || event.type == Event::MOUSE_RELEASE;
    }

    // Leaves 3 font pixels before the text, as draw_row does, and 2 behind it. tell_cut_name
    // judges by the same room as draw_row.
    float text_room(const Item &item) const { return box().w - icon_room(item) - 5 * float(style().scale); }

protected:
    float measure_width() override {
        const int size = style().scale;
        float widest = 0;
        for (const Item &item : list.items_)
            widest = std::max(widest, ink_width(style(), item.text, size) + icon_room(item));
        // The cap keeps one long name from widening the whole list.
        return std::min(widest + 6 * float(size), style().font->width("MMMMMMMMMMMM", size));
    }
    float measure_height(float) override { return row_height() * float(list.items_.size()); }

    void draw(Canvas &canvas) override {
        const Rect seen = list.area->box();
        // With rows of 28, scrolled by 70 in a view 100 high, first is 2 and end is int(170 / 28)
        // + 1 = 7, so rows partly in sight at either edge are drawn too.
        const int first = std::max(0, int((seen.y - box().y) / row_height()));
        const int end = std::min(int(list.items_.size()), int((seen.bottom() - box().y) / row_height()) + 1);
        for (int i = first; i < end; ++i) draw_row(canvas, i);
    }

private:
    float icon_room(const Item &item) const { return item.icon ? float((item.icon->w + 4) * style().scale) : 0; }

    void draw_row(Canvas &canvas, int index) const {
        const auto &look = style().list;
        const Item &item = list.items_[size_t(index)];
        const int size = style().scale;
        const float unit = float(size);
        const Rect all = row(index);
        const bool chosen = index == list.chosen_;
        // under_pointer keeps its last row when the pointer leaves, so hovered() has to confirm
        // it.
        if (chosen)
            canvas.fill_rect(all, look.selection);
        else if (index == under_pointer && hovered() && item.can_choose)
            canvas.fill_rect(all, look.hover);
        if (chosen && list.has_focus()) canvas.outline_rect(all, look.cursor, unit);
        float x = all.x + 3 * unit;
        if (item.icon) {
            const float w = float(item.icon->w) * unit, h = float(item.icon->h) * unit;
            canvas.picture(*item.icon, {x, all.y + std::floor((all.h - h) / 2), w, h});
            x += icon_room(item);
        }
        const Color plain = !item.can_choose ? look.off : item.color == CLEAR ? look.text : item.color;
        style().font->draw(canvas, {x, line_top(all, style(), size)},
                           style().font->cut(item.text, size, text_room(item)), size, chosen ? look.chosen : plain);
    }

    ItemList &list;
    int under_pointer = -1;
};

ItemList::ItemList() {
    focusable = pointer = true;
    area = &add<ScrollArea>();
    rows = &area->add<Rows>(*this);
}

void ItemList::set_items(std::vector<Item> items) {
    items_ = std::move(items);
    // The old index would point into other items. The choice is dropped without calling `changed`,
    // and offset 0 is valid whatever height the new rows turn out to have.
    chosen_ = -1;
    tooltip.clear();
    area->scroll_to(0);
    rows->relayout();
}

void ItemList::choose(int index) {
    // An index out of range, or of an item that can't be chosen, clears the choice. This never
    // calls `changed`; player_chooses does that.
    const bool fits = index >= 0 && index < int(items_.size()) && items_[size_t(index)].can_choose;
    chosen_ = fits ? index : -1;
    tell_cut_name(chosen_);
    redraw();
}

void ItemList::tell_cut_name(int index) {
    const Item *item = index >= 0 ? &items_[size_t(index)] : nullptr;
    const int size = style().scale;
    tooltip = item && style().font->width(item->text, size) > rows->text_room(*item) ? item->text : "";
}

void ItemList::scroll_to(int index) {
    // Rows get their places in the layout, so it has to be up to date before one is revealed. In
    // an empty list the index becomes 0, which is harmless as row() only calculates.
    if (ui()) ui()->layout();
    area->reveal(rows->row(std::clamp(index, 0, std::max(0, int(items_.size()) - 1))));
}

void ItemList::player_chooses(int index, bool scroll) {
    // The index must be valid here. Choosing the same row again doesn't call `changed`, and the
    // call comes last, when the list already shows the new choice.
    if (!items_[size_t(index)].can_choose || index == chosen_) return;
    choose(index);
    if (scroll) scroll_to(index);
    if (changed) changed(index);
}

// Over items that can't be chosen. At an end the press goes on to the next control, but a held key stays in the list.
bool ItemList::step(int by, bool repeat) {
    const int count = int(items_.size()), way = by < 0 ? -1 : 1;
    // Without a choice the walk starts just outside the list, so that its first step lands on the
    // last or the first row.
    int to = chosen_ < 0 ? (by < 0 ? count : -1) : chosen_;
    int best = chosen_;
    for (to += way; to >= 0 && to < count; to += way) {
        if (!items_[size_t(to)].can_choose) continue;
        best = to;
        // Rows that can't be chosen count towards the distance: 5 down from row 2 with row 7
        // barred ends on row 8. If the list ends earlier, `best` is the last row that could be
        // chosen on the way.
        if (std::abs(to - chosen_) >= std::abs(by) || chosen_ < 0) break;
    }
    if (best == chosen_) return repeat;
    player_chooses(best);
    return true;
}

// The next item that begins with it, as file lists do.
bool ItemList::jump_to_letter(int letter) {
    const int count = int(items_.size());
    for (int i = 1; i <= count; ++i) {
        // Starts behind the chosen row, wraps around and comes to that row last: of 5 rows with 3
        // chosen, the order is 4, 0, 1, 2, 3. An empty list never reaches the division.
        const int index = (std::max(chosen_, -1) + i) % count;
        const Item &item = items_[size_t(index)];
        if (!item.can_choose || item.text.empty() || std::toupper(uint8_t(item.text[0])) != letter) continue;
        player_chooses(index);
        return true;
    }
    return false;
}

bool ItemList::event(const Event &event) {
    const int many = int(items_.size());
    if (event.type == Event::KEY_PRESS) {
        // No two rows are `many` apart, so from a chosen row the walk runs on to the last fitting
        // one. The `true` makes the key count as handled even if nothing moves.
        if (event.key == KEY_HOME || event.key == KEY_END) return step(event.key == KEY_HOME ? -many : many, true);
        const bool letter = (event.key >= 'A' && event.key <= 'Z') || (event.key >= '0' && event.key <= '9');
        return letter && !event.ctrl && !event.alt && jump_to_letter(event.key);
    }
    if (event.type != Event::ACTION_PRESS) return false;
    // One row less than fits, so that a row of the old page stays in sight: 200 / 28 gives 7 whole
    // rows and a page of 6.
    const int page = std::max(1, int(area->box().h / rows->row_height()) - 1);
    switch (event.action) {
        case Event::UP: return step(-1, event.repeat);
        case Event::DOWN: return step(1, event.repeat);
        case Event::PAGE_UP: return step(-page, true);
        case Event::PAGE_DOWN: return step(page, true);
        case Event::ACCEPT:
            if (event.repeat || chosen_ < 0 || !activated) return false;
            activated(chosen_);
            return true;
        default: return false;
    }
}

void ItemList::focus_changed(bool has) {
    // What keys would do next must be seen. The rows stay where they are, for a click may be on its way to one.
    const int first = int(std::ceil(area->offset() / rows->row_height()));
    // Tries one row after another, as player_chooses leaves chosen_ at -1 for an item that can't
    // be chosen. The start is rounded up to a row whose top is in sight: offset 30 with rows of 28
    // starts at row 2.
    for (int i = first; has && chosen_ < 0 && i < int(items_.size()); ++i) player_chooses(i, false);
    if (has) tell_cut_name(chosen_);
}

// At the row's end, where it leaves the beginnings of the next names in sight.
Rect ItemList::tooltip_place() const {
    // The chosen row may be scrolled partly out of sight, so its place is cut to the list's box.
    const Rect row = chosen_ >= 0 ? rows->row(chosen_).meet(box()) : box();
    return {row.right(), row.y, 0, row.h};
}

float ItemList::measure_width() { return Control::measure_width() + 2 * style().list.frame.content; }

float ItemList::measure_height(float) { return rows->row_height() * 3 + 2 * style().list.frame.content; }

void ItemList::arrange() {
    place(*area, box().inset(style().list.frame.content));
    // Only after placing, since the room for a name depends on the width that the rows were given.
    tell_cut_name(chosen_);
}

void ItemList::draw(Canvas &canvas) {
    // Sizes use the content inset of `frame` in both states, so gaining the focus never shifts the
    // rows.
    const NinePatch &frame = has_focus() ? style().list.focus : style().list.frame;
    if (frame.texture) canvas.nine_patch(frame, box());
}

// ---- TextBox

TextBox::TextBox(std::string text) {
    focusable = pointer = true;
    area = &add<ScrollArea>();
    paragraphs = &area->add<Column>();
    paragraphs->align_y = Align::START;
    label = &paragraphs->add<Label>(std::move(text), Label::WRAP);
}

Label &TextBox::add_paragraph(std::string text) {
    // An empty first label is hidden, or the gap would stand above the first added paragraph.
    label->set_shown(!label->text().empty());
    paragraphs->set_gap(5 * float(style().scale));
    return paragraphs->add<Label>(std::move(text), Label::WRAP);
}

void TextBox::set_text(std::string text) {
    // Replaces the first label only; added paragraphs stay. It is shown again because
    // add_paragraph may have hidden it.
    label->set_text(std::move(text));
    label->show();
    area->scroll_to(0);
}

const std::string &TextBox::text() const { return label->text(); }

bool TextBox::event(const Event &event) {
    const float line = style().font->height(style().scale), before = area->offset();
    // Two lines of the old page stay in sight, but a turn is at least one line: with lines of 22,
    // a height of 200 turns by 156 and one of 50 by 22.
    const float page = std::max(line, area->box().h - 2 * line);
    // Tells whether the offset really changed, so that at an end the press can go on to another
    // control.
    const auto scrolls = [&](float to) {
        area->scroll_to(to);
        return area->offset() != before;
    };
    if (event.type == Event::KEY_PRESS && event.key == KEY_HOME) return scrolls(0);
    if (event.type == Event::KEY_PRESS && event.key == KEY_END) return scrolls(area->farthest());
    if (event.type != Event::ACTION_PRESS) return false;
    switch (event.action) {
        case Event::UP: return scrolls(before - 2 * line) || event.repeat;
        case Event::DOWN: return scrolls(before + 2 * line) || event.repeat;
        case Event::PAGE_UP: return scrolls(before - page);
        case Event::PAGE_DOWN: return scrolls(before + page);
        default: return false;
    }
}

float TextBox::measure_width() { return Control::measure_width() + 2 * style().list.frame.content; }

float TextBox::measure_height(float) {
    return 4 * style().font->height(style().scale) + 2 * style().list.frame.content;
}

void TextBox::arrange() {
    // A little more room on the left, as letters have less of it than rows.
    const Rect inner = box().inset(style().list.frame.content);
    const float more = 2 * float(style().scale);
    place(*area, {inner.x + more, inner.y, inner.w - more, inner.h});
}

void TextBox::draw(Canvas &canvas) {
    const NinePatch &frame = has_focus() ? style().list.focus : style().list.frame;
    if (frame.texture) canvas.nine_patch(frame, box());
}
