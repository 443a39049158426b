/*
 * Keeps the choice of a part, places the cells of the shown kind and turns presses into choices.
 * The choice is two numbers, the kind and the place within it, which part turns into a value.
 * Measuring, pressing and scrolling all rely on rect_of, so they agree on where a cell is.
 * show_category, step and a press tell the listener in chosen, while select_value changes the
 * choice silently, for callers that already know the part.
 */
#include "shell/maker/maker_palette.h"

#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "platform/ui/containers.h"
#include "platform/ui/ui.h"

static constexpr int TILE = GameContents::TILE, ROOM = 4;  // around a tile

MakerPalette::MakerPalette(MakerModel &model, MakerTiles &tiles) : model(model), tiles(tiles) { pointer = true; }

// ---- What is chosen

const PartCategory *MakerPalette::current() const {
    // The cast turns a negative number into a huge one, so one comparison covers both ends.
    if (!model.parts || size_t(category) >= model.parts->categories.size()) return nullptr;
    return &model.parts->categories[size_t(category)];
}

std::optional<Part> MakerPalette::part() const {
    const PartCategory *const kind = current();
    if (!kind || kind->values.empty()) return std::nullopt;
    // A place beyond the end means the last part: 9 among four values gives number 3.
    return kind->part(std::min(size_t(index), kind->values.size() - 1));
}

static std::string name_of(const KitEntry &entry, const MakerModel &model) {
    switch (entry.kind) {
        case KitEntry::SLOPE: {
            const double rise = model.slopes->families[size_t(entry.number)].rise;
            // Heights count downwards, so a negative rise goes up: -1 is "up, steep" and 0.5 is
            // "down, gentle".
            return text_format("Ramp %s, %s", rise < 0 ? "up" : "down", std::abs(rise) >= 0.75 ? "steep" : "gentle");
        }
        case KitEntry::TERRAIN: return text_format("Ground style %d", entry.number + 1);
        case KitEntry::BACKDROP: return "Background pattern";
        case KitEntry::STRETCH:
            return text_format("%s, stretches %s", entry.category, entry.across ? "across" : "up and down");
        case KitEntry::OBJECT: break;
    }
    return text_format("%s, %dx%d", entry.category, entry.size.x, entry.size.y);
}

std::string MakerPalette::part_name() const {
    const std::optional<Part> chosen_part = part();
    if (!chosen_part) return "";
    if (chosen_part->in_kit()) {
        const KitEntry *const entry = model.entry(chosen_part->value);
        return entry ? name_of(*entry, model) : "";
    }
    const PartCategory &kind = *current();
    const auto name = kind.names.find(chosen_part->value);
    // A value missing from the names is shown by its number instead.
    return name != kind.names.end() ? name->second : text_format("%s tile %d", kind.name, chosen_part->value);
}

void MakerPalette::report() {
    if (const std::optional<Part> chosen_part = part(); chosen_part && chosen) chosen(*chosen_part);
}

// The second remainder is for negative numbers, whose first one is negative or zero in C++: -1 of
// 5 gives 4, and 5 of 5 gives 0. A count of zero gives 0 instead of a division by zero.
static int around(int number, int count) { return count == 0 ? 0 : (number % count + count) % count; }

void MakerPalette::show_category(int wanted) {
    if (!model.parts || model.parts->categories.empty()) return;
    category = around(wanted, int(model.parts->categories.size()));
    index = 0;
    relayout();
    // Last, so that a listener finds the new kind and place already set.
    report();
}

void MakerPalette::step(int by) {
    const PartCategory *const kind = current();
    if (!kind) return;
    // In an empty kind this gives 0, and report stays silent because part has nothing to return.
    index = around(index + by, int(kind->values.size()));
    redraw();
    report();
}

bool MakerPalette::select_value(Part wanted) {
    if (!model.parts) return false;
    const std::vector<PartCategory> &kinds = model.parts->categories;
    for (size_t kind = 0; kind < kinds.size(); ++kind)
        for (size_t at = 0; at < kinds[kind].values.size(); ++at) {
            // The first match wins if several kinds hold the part. Without a match the choice
            // stays as it was.
            if (kinds[kind].part(at) != wanted) continue;
            category = int(kind), index = int(at);
            relayout();
            return true;
        }
    return false;
}

// ---- Where it stands

MakerPalette::Layout MakerPalette::layout() const {
    const PartCategory *const kind = current();
    // Names go before objects: a kind with both is shown as rows.
    return kind && !kind->names.empty() ? NAMED : kind && kind->objects ? OBJECTS : TILES;
}

float MakerPalette::cell() const { return float(TILE * zoom + ROOM) * (layout() == OBJECTS ? 2 : 1); }

float MakerPalette::row_height() const {
    return std::max(36.f, std::round(2.2f * style().font->height(style().scale)));
}

Rect MakerPalette::rect_of(int at) const {
    const float x = box().x, y = box().y;
    if (layout() == NAMED) return {x, y + float(at) * row_height(), box().w, row_height()};
    const int columns = layout() == OBJECTS ? COLUMNS / 2 : COLUMNS;
    // Whole things have cells twice as large and half as many columns, 3 for 6, so both layouts
    // are equally wide. Number 7 among objects stands in column 1 of row 2, counted from 0.
    return {x + float(at % columns) * cell(), y + float(at / columns) * cell(), cell(), cell()};
}

float MakerPalette::measure_width() { return float(COLUMNS * (TILE * zoom + ROOM)); }

float MakerPalette::measure_height(float /*width*/) {
    const PartCategory *const kind = current();
    // The last cell's bottom is the height in each layout, a half-filled last row included.
    // rect_of starts from the box, so its top is taken off again.
    return kind && !kind->values.empty() ? rect_of(int(kind->values.size()) - 1).bottom() - box().y : 0;
}

void MakerPalette::set_zoom(int pixels) {
    zoom = pixels;
    relayout();
}

float MakerPalette::width_for(int scale) {
    // Only the tiles' zoom is limited: scale 1 reckons with zoom 2, but adds 8 pixels for its own
    // scale.
    return float(COLUMNS * (TILE * std::clamp(scale, LEAST_ZOOM, MOST_ZOOM) + ROOM) + 8 * scale);
}

void MakerPalette::show_chosen() {
    if (!ui()) return;
    ui()->layout();  // another kind has another length
    // Any scroll area further out has to move as well, so the search goes on to the top.
    for (Control *around = parent(); around; around = around->parent())
        if (auto *const area = dynamic_cast<ScrollArea *>(around)) area->reveal(rect_of(index));
    redraw();
}

// ---- The pointer

bool MakerPalette::event(const Event &event) {
    const bool press = event.type == Event::MOUSE_PRESS, release = event.type == Event::MOUSE_RELEASE;
    if ((!press && !release) || event.button != 1) return false;
    // A mouse's press and a finger's release go on from here; the other two are taken without
    // choosing.
    if (press == event.from_touch) return true;  // a finger may be about to scroll: it chooses when it is lifted
    const PartCategory *const kind = current();
    for (int at = 0; kind && at < int(kind->values.size()); ++at) {
        if (!rect_of(at).has(event.at)) continue;
        index = at;
        redraw();
        report();
        break;
    }
    return true;
}
