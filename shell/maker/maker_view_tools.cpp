// What the tools do.
#include <algorithm>
#include <set>

#include "base/clock.h"
#include "shell/maker/maker_view.h"

MakerView::MakerView(MakerModel &model, MakerTiles &tiles) : model(model), tiles(tiles) { focusable = pointer = true; }

const KitEntry *MakerView::chosen(KitEntry::Kind kind) const {
    return part.in_kit() ? model.entry(part.value, kind) : nullptr;
}

// True for what needs two ends: place_entry then takes the first press as the anchor and the
// second as the far end. It does not tell whether a drag is going on.
bool MakerView::dragged() const {
    return tool == MakerTool::PAINT && (chosen(KitEntry::STRETCH) || chosen(KitEntry::SLOPE));
}

void MakerView::refuse(const std::string &reason) {
    if (refused) refused(reason);
}

bool MakerView::stands_at(LevelCell cell) const {
    const int word = model.level->get_word(model.parts->marker_plane(), cell);
    // A positive word that is neither a start marker nor named does not count as a thing standing
    // there; pick_at may take such a word for part of a link.
    return word > 0 && (is_start_marker(*model.game, word) || !model.parts->marker_name(word).empty());
}

// drag is false for the press that begins a stroke and true for the cells it then passes over;
// act_end closes it. The tools rely on this, as they call begin_stroke only when drag is false.
void MakerView::act_at(LevelCell cell, bool drag) {
    if (!model.level || !model.parts) return;
    if (!model.level->has(cell)) {
        // A stroke that runs over the edge stays silent, or it would repeat the reason at each
        // step.
        if (!drag) refuse(model.refusal(part.plane, cell, part.value));
        return;
    }
    // False means there is nothing to show, as after a refused tile or a drag with LINK or RECT.
    if (!use_tool(cell, drag)) return;
    _take_fx();
    if (changed) changed();
    redraw();
}

void MakerView::act_end() {
    model.end_stroke();
    if (changed) changed();
}

bool MakerView::use_tool(LevelCell cell, bool drag) {
    switch (tool) {
        case MakerTool::PAINT: return paint_at(cell, drag);
        case MakerTool::ERASE: return erase_at(cell, drag), true;
        case MakerTool::BRUSH:
        case MakerTool::UNBRUSH:
            if (!drag) model.begin_stroke();
            model.brush_at(cell, tool == MakerTool::BRUSH);
            return true;
        case MakerTool::PICK:
            if (!drag) pick_at(cell);
            return true;
        case MakerTool::START:
            if (!drag) model.place_start(cell);
            return true;
        case MakerTool::LINK:
            if (!drag) link_at(cell);
            return !drag;
        case MakerTool::RECT:
            if (!drag) fill_at(cell);
            return !drag;
    }
    return false;
}

bool MakerView::paint_at(LevelCell cell, bool drag) {
    const bool ground = chosen(KitEntry::TERRAIN), backdrop = chosen(KitEntry::BACKDROP);
    // Terrain and backdrops are painted cell by cell like tiles; the other entries of the kit are
    // put down whole, on a press.
    if (part.in_kit() && !ground && !backdrop) {
        if (!drag) place_entry(cell);
        return !drag;
    }
    const bool start = model.is_start(part);
    if (start && drag) return false;  // on its way it would take others' places
    if (!drag) model.begin_stroke();
    if (ground)
        model.terrain_at(part.value, cell, true);
    else if (backdrop)
        model.paint_backdrop(part.value, cell);
    else if (start)
        model.paint_start(cell, part.value);
    else if (const std::string why = model.refusal(part.plane, cell, part.value); !why.empty())
        return refuse(why), false;
    else
        model.paint(part.plane, cell, part.value);
    return true;
}

void MakerView::place_entry(LevelCell cell) {
    if (!dragged()) {
        model.place_object(part.value, cell);
    } else if (anchor == NO_CELL) {
        anchor = cell;
    } else {
        // The anchor is freed before the placing, so the next press begins a new one, whatever
        // comes of this one.
        const LevelCell from = std::exchange(anchor, NO_CELL);
        chosen(KitEntry::SLOPE) ? model.place_slope(part.value, from, cell)
                                : model.place_stretch(part.value, from, cell);
    }
}

// Ground goes with its edges and a thing as a whole, unless who builds with creatures means the one that stands there.
void MakerView::erase_at(LevelCell cell, bool drag) {
    const bool marks = part.plane == model.parts->marker_plane();
    const bool ground = !marks && model.terrain && model.parts->is_ground(*model.level, cell) &&
                        model.parts->gem_door_at(*model.level, cell).empty();
    // Leaves before begin_stroke when a whole object went. With markers in hand and a thing
    // standing here the object stays, for the marker is what goes.
    if (!ground && !drag && !(marks && stands_at(cell)) && _erase_object(cell)) return;
    // With a single tile in hand a creature goes, too, where there is no such tile to take.
    const bool creature = !marks && !part.in_kit() && !drag && stands_at(cell) &&
                          model.level->get_word(part.plane, cell) == model.blank(part.plane, cell);
    if (!drag) model.begin_stroke();
    if (ground)
        model.terrain_at(-1, cell, false);
    else if (part.in_kit() || creature)
        erase_whatever(cell, drag);
    else
        model.paint(part.plane, cell, model.blank(part.plane, cell));
}

// Who builds with whole things has no plane in mind: a creature or item goes first, then the tile. A stroke along the
// ground's edge leaves the landscape behind it alone, unless that is what he builds with. Zuvu can only be moved.
void MakerView::erase_whatever(LevelCell cell, bool drag) {
    const int marks = model.parts->marker_plane(), mark = model.level->get_word(marks, cell);
    if (!model.parts->marker_name(mark).empty()) {
        model.paint(marks, cell, 0);
        return;
    }
    const KitEntry *const entry = model.entry(part.value);
    // A press may reach plane 0; a drag may only if the entry in hand belongs there. With an entry
    // of tile_plane in hand a drag clears that plane alone.
    const bool behind = !drag || (entry && entry->plane == 0);
    for (const int plane : {model.parts->tile_plane(), 0})
        if ((plane != 0 || behind) && model.paint(plane, cell, model.blank(plane, cell))) return;
    if (!drag && is_start_marker(*model.game, mark)) refuse(model.refusal(marks, cell, mark));
}

bool MakerView::_erase_object(LevelCell cell) {
    const int tile_plane = model.parts->tile_plane();
    // With a part of tile_plane or plane 0 in hand only objects of that same plane are tried; with
    // something else both are, tile_plane first.
    const bool any = part.plane != tile_plane && part.plane != 0;
    for (const int plane : {tile_plane, 0})
        if ((any || plane == part.plane) && model.erase_object_at(plane, cell) > 0) return true;
    return false;
}

void MakerView::pick_at(LevelCell cell) {
    if (!model.level || !model.parts || !model.level->has(cell)) return;
    const ZuvuLevel &level = *model.level;
    const int marks = model.parts->marker_plane(), tile_plane = model.parts->tile_plane();
    const int tile = level.get_word(tile_plane, cell);
    // Over a linking tile a mark that is no thing belongs to the link, so the tile is picked: with
    // an unnamed mark 7 over tile 30, plane becomes tile_plane and part {tile_plane, 30}.
    const bool is_link = !stands_at(cell) && model.parts->is_linking(tile);
    const int plane = level.get_word(marks, cell) != 0 && !is_link ? marks : tile != 0 ? tile_plane : 0;
    part = {plane, level.get_word(plane, cell)};
    if (plane != marks && model.kit)
        if (const int entry = model.kit->object_at(level, plane, cell); entry >= 0) part = {KIT_PLANE, entry};
    tool = MakerTool::PAINT;
    // An end set with the former tool must not become the first end of what is painted next.
    anchor = NO_CELL;
    if (picked) picked(part);
    redraw();
}

// A refused end leaves the link open: another cell may do. Only what can't lead anywhere any longer ends it.
void MakerView::link_at(LevelCell cell) {
    const bool first = anchor == NO_CELL;
    const std::string why = first ? model.link_refusal(cell) : model.link_refusal(anchor, cell);
    if (!why.empty()) {
        refuse(why);
        // The anchor is asked about again on its own: if only this far cell was the trouble, it is
        // kept.
        if (!first && !model.link_refusal(anchor).empty()) anchor = NO_CELL;
    } else if (first) {
        anchor = cell;
    } else {
        model.link(std::exchange(anchor, NO_CELL), cell);
    }
}

void MakerView::fill_at(LevelCell cell) {
    if (anchor == NO_CELL) {
        anchor = cell;
        return;
    }
    // Freed before the checks, so a refused box must be begun again from its first corner, unlike
    // a link.
    const LevelCell from = std::exchange(anchor, NO_CELL);
    if (chosen(KitEntry::BACKDROP))
        model.fill_backdrop(part.value, from, cell);
    else if (chosen(KitEntry::TERRAIN))
        model.fill_terrain(part.value, from, cell);
    else if (part.in_kit())
        refuse("The box fills with a tile or a backdrop; an object goes in whole with Paint.");
    else if (const std::string why = model.box_refusal(part.plane, from, cell, part.value); !why.empty())
        refuse(why);
    else
        model.fill_rect(part.plane, from, cell, part.value);
}

// ---- What has changed is shown for a moment, and heard

void MakerView::_take_fx() {
    if (model.recent.empty() || !model.level) return;
    // Taken out of the model at once, so that a second call finds it empty and shows nothing
    // twice.
    const Stroke changes = std::exchange(model.recent, {});
    const bool undone = std::exchange(model.recent_undo, false);
    if (built) built(_kind_of(changes, undone));
    const int64_t now = clock_usec();
    animate(true);
    // Beyond FX_MAX changes a single flash over the box that holds them replaces the marks for
    // single cells.
    if (changes.size() > size_t(FX_MAX)) {
        Flash flash{changes[0].at, changes[0].at, now};
        for (const CellChange &change : changes) {
            flash.from = {std::min(flash.from.x, change.at.x), std::min(flash.from.y, change.at.y)};
            flash.to = {std::max(flash.to.x, change.at.x), std::max(flash.to.y, change.at.y)};
        }
        _flash.push_back(flash);
        return;
    }
    std::set<std::pair<int, LevelCell>> seen;
    for (CellChange change : changes) {
        // A stroke may touch a cell several times. The first entry has the oldest before, and
        // after is read from the level: a cell that went 5, 9, 5 has 5 for both and shows nothing.
        if (!seen.emplace(change.plane, change.at).second) continue;
        change.after = model.level->get_word(change.plane, change.at);  // ground is put in first and fitted then
        if (change.after == change.before) continue;
        _fx.push_back({change.after != model.blank(change.plane, change.at), change, now});
    }
    if (_fx.size() > size_t(FX_MAX)) _fx.erase(_fx.begin(), _fx.end() - FX_MAX);
}

// A single mark without a name is a link, or what is left of one.
std::string MakerView::_kind_of(const Stroke &changes, bool undone) const {
    // The order decides: an undone box is still "undo", and what the link tool did stays "link"
    // whatever its size. changes must not be empty, as front is read below.
    if (undone) return "undo";
    const CellChange &first = changes.front();
    const bool one_link = changes.size() == 1 && model.family().links && first.plane == model.parts->marker_plane() &&
                          model.parts->marker_name(first.after).empty();
    if (tool == MakerTool::LINK || one_link) return "link";
    if (changes.size() > size_t(FX_MAX)) return "box";
    if (tool == MakerTool::ERASE) return "erase";
    return _painting ? "paint" : "place";
}
