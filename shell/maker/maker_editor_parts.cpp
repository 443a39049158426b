// The column beside the level: the parts, a kind at a time, and those that were built with last.
#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "shell/look/tova_theme.h"
#include "shell/maker/maker_editor.h"

namespace {

// A part that was used before: a press takes it again. Without one it is an empty place.
class RecentPart : public Control {
public:
    RecentPart(TexturePtr picture, bool newest, std::function<void()> pressed)
        : picture(std::move(picture)), newest(newest), pressed(std::move(pressed)) {
        // The parameter of the same name has been moved from by now, so the member has to be
        // asked. An empty place gets an empty function and so no pointer.
        pointer = bool(this->pressed);
    }
    bool event(const Event &event) override {
        if (event.type == Event::MOUSE_PRESS && event.button == 1 && pressed) pressed();
        // Presses and releases of other buttons, and those on an empty place, count as handled
        // too.
        return event.type == Event::MOUSE_PRESS || event.type == Event::MOUSE_RELEASE;
    }

protected:
    void draw(Canvas &canvas) override {
        const float edge = float(std::max(1, style().scale / 2));
        canvas.fill_rect(box(), BLACK);
        if (picture) {
            const Rect room = box().inset(2 * edge);
            const float w = float(picture->w), h = float(picture->h), fits = std::min(room.w / w, room.h / h);
            // Enlarging goes in whole steps: a 16x16 picture in a room of 40 fits 2.5 times, is
            // drawn at 32 and has 4 left on either side. One of 64 is shrunk by exactly 0.625.
            const float times = fits >= 1 ? std::floor(fits) : fits;
            canvas.picture(*picture, {std::floor(room.x + (room.w - w * times) / 2),
                                      std::floor(room.y + (room.h - h * times) / 2), w * times, h * times});
        }
        canvas.outline_rect(box(), TovaTheme::ega(newest ? 14 : 8), edge);
    }

private:
    const TexturePtr picture;
    const bool newest;
    const std::function<void()> pressed;
};

}  // namespace

void MakerEditor::add_side(Row &row) {
    Column &column = row.add<Column>();
    column.name = "Side";
    around.sized(column, [this, &column] {
        column.set_gap(around.gap(4));
        column.set_least(MakerPalette::width_for(around.pages_scale()), 0);
    });

    Row &kinds = column.add<Row>();
    around.sized(kinds, [this, &kinds] { kinds.set_gap(2.f * float(around.pages_scale())); });
    const auto add_arrow = [&](const char *way, int by) {
        kinds.add<Button>(way, [this, by] { show_kind(by); }).focusable = false;
    };
    add_arrow("<", -1);
    kind_name = &kinds.add<Label>("", Label::WRAP, Align::CENTER);
    kind_name->name = "Kind";
    kind_name->align_y = Align::CENTER;
    kind_name->grow = 1;
    add_arrow(">", 1);

    ScrollArea &area = column.add<ScrollArea>();
    area.grow = 1;
    parts_list = &area.add<MakerPalette>(model, tiles);
    parts_list->name = "Parts";
    around.sized(*parts_list, [this] { parts_list->set_zoom(int(close_zoom())); });
    // The canvas gets the palette's first part directly, before the listener below is set, so
    // building the page neither plays the sound nor changes the tool. A kind without parts leaves
    // the canvas as it was.
    if (const auto first = parts_list->part()) canvas->part = *first;
    parts_list->chosen = [this](Part part) {
        sounds.play("pick");
        take_part(part);
    };

    part_name = &column.add<Label>("", Label::WRAP);
    recent_row = &column.add<Row>();
    recent_row->name = "Recent";
    // The function runs at once, so recent_row must be set by now; this is also what fills the row
    // for the first time. At another scale the places are made anew, because their size is worked
    // out in add_recent.
    around.sized(*recent_row, [this] {
        recent_row->set_gap(2.f * float(around.pages_scale()));
        add_recent();
    });
}

void MakerEditor::add_recent() {
    recent_row->clear();
    const float between = 2.f * float(around.pages_scale()), wide = MakerPalette::width_for(around.pages_scale());
    // RECENT_MAX places and the gaps between them, one fewer, share the palette's width. Rounding
    // down keeps the sum within it, unless the least size of 16 takes over.
    const float size = std::max(16.f, std::floor((wide - between * (RECENT_MAX - 1)) / RECENT_MAX));
    for (size_t i = 0; i < RECENT_MAX; ++i) {
        const bool used = i < recent.size();
        const TexturePtr picture = used ? tiles.part_texture(recent[i], model.entry(recent[i].value)) : nullptr;
        // A place remembers its number, not its part. That holds because note_recent builds the
        // row again whenever it changes the order.
        RecentPart &place = recent_row->add<RecentPart>(
            picture, used && i == 0, used ? [this, i] { choose_recent(i); } : std::function<void()>());
        place.set_least(size, size);
        if (used) place.tooltip = std::to_string(i + 1);
    }
}

// ---- Choosing

void MakerEditor::show_kind(int by) {
    // The sum may be -1 or one past the end, as show_category goes round. It also reports the
    // first part of the new kind, which thereby reaches take_part; only then is there a choice to
    // scroll to.
    parts_list->show_category(parts_list->shown_category() + by);
    parts_list->show_chosen();
}

void MakerEditor::show_in_palette(Part part) {
    // select_value reports nothing, so neither the tool nor the canvas changes here. A part that
    // no kind has leaves the palette alone.
    if (parts_list->select_value(part)) parts_list->show_chosen();
}

// A box may be filled with another part than it was begun with; a stretch may not.
void MakerEditor::take_part(Part part) {
    canvas->part = part;
    // Other tools give way to PAINT. RECT stays, so the canvas and the page have to be brought up
    // to date here.
    if (canvas->tool != MakerTool::RECT) return set_tool(MakerTool::PAINT);
    canvas->redraw();
    refresh();
}

// Moves the part to the front without doubling it: A, B, C becomes C, A, B when C is used. A new
// part in a full list pushes out the last one; a single removal is enough because one was added.
// Using the front part again returns early and spares the row.
void MakerEditor::note_recent(Part part) {
    if (!recent.empty() && recent.front() == part) return;
    std::erase(recent, part);
    recent.insert(recent.begin(), part);
    if (recent.size() > RECENT_MAX) recent.pop_back();
    add_recent();
}

void MakerEditor::choose_recent(size_t number) {
    if (number >= recent.size()) return;
    // A copy, because note_recent reorders the list: after number 2 of A, B, C is chosen,
    // recent[2] is B and no longer C.
    const Part part = recent[number];
    show_in_palette(part);
    note_recent(part);
    sounds.play("pick");
    take_part(part);
}
