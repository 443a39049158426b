// The editor's page: the tools above, the level, and what stands below it; and which of the game's levels it plays as.
#include <algorithm>

#include "base/clock.h"
#include "base/text.h"
#include "shell/maker_screen.h"
#include "shell/tova_theme.h"

using maker_texts::Action;

static constexpr double REFUSED_FOR = 4, ADVICE_FOR = 8;  // seconds

// Builds the page from the top down. The canvas is set before the side is added, and set_tool()
// waits for both, because it ends in refresh(), which reads the tool buttons, the palette and the
// lines of text.
void MakerScreen::show_editor() {
    Column &page = _clear_page(EDITOR);
    add_tools(page);
    Row &row = page.add<Row>();
    sized(row, [this, &row] { row.set_gap(gap(6)); });
    row.grow = 1;
    canvas = row.add<MakerView>(model(), tiles);
    canvas->name = "Level";
    canvas->grow = 1;
    canvas->set_zoom(close_zoom());
    // Hovering and changes can come many times a frame, so both go through refresh_soon() and not
    // refresh().
    canvas->hovered = [this](LevelCell) { refresh_soon(); };
    canvas->picked = [this](Part part) {
        show_in_palette(part);
        set_tool(MakerTool::PAINT);
    };
    // The kind serves as the name of the sound too. Only a part laid with PAINT or RECT enters the
    // recent ones; an erase, say, has a sound but leaves them alone.
    canvas->built = [this](const std::string &kind) {
        sounds.play(kind);
        const bool with_part = canvas->tool == MakerTool::PAINT || canvas->tool == MakerTool::RECT;
        if (with_part && (kind == "place" || kind == "paint" || kind == "box")) note_recent(canvas->part);
    };
    canvas->changed = [this] {
        follow_up();
        refresh_soon();
    };
    // notice() only stores the text, so refresh() has to follow for the reason to be seen.
    canvas->refused = [this](const std::string &reason) {
        notice("Can't: " + reason, REFUSED_FOR);
        refresh();
    };
    add_side(row);
    // The setting is a percentage: 70 becomes 0.7.
    sounds.use(model().contents, settings.get_int("effects_volume") / 100.0);

    set_tool(MakerTool::PAINT);
    ui()->layout();
    canvas->centre_on_start();
    canvas->grab_focus();
    refresh();
    if (!settings.get_bool("maker_tour_done")) start_tour();
}

// ---- Tools

std::vector<MakerTool> MakerScreen::tools() const {
    // BRUSH is never offered here, and LINK only where the game's family has links. Buttons and
    // next_tool() both use this list, so they agree on tools and order.
    std::vector<MakerTool> list;
    for (const maker_texts::ToolName &tool : maker_texts::TOOLS)
        if (tool.tool != MakerTool::BRUSH && (tool.tool != MakerTool::LINK || open_model->family().links))
            list.push_back(tool.tool);
    return list;
}

// Looks through the whole table, not tools(), so a tool that has no button still gets its label in
// the status line.
static const char *label_of(MakerTool wanted) {
    for (const maker_texts::ToolName &tool : maker_texts::TOOLS)
        if (tool.tool == wanted) return tool.label;
    return "";
}

// For the mouse and fingers: keys and pad have ways of their own.
void MakerScreen::add_tools(Column &page) {
    Flow &bar = page.add<Flow>();
    sized(bar, [this, &bar] { bar.set_gap(2.f * float(scale)); });
    bar.name = "Tools";
    const auto add = [&](const char *label, std::function<void()> pressed) -> Button & {
        Button &button = bar.add<Button>(label, std::move(pressed));
        // A click on a tool must not take the focus from the level, or the keys would stop working
        // there.
        button.focusable = false;
        return button;
    };
    const auto apart = [&] {
        Space &space = bar.add<Space>();
        sized(space, [this, &space] { space.set_least(4.f * float(scale), 0); });
    };
    for (const MakerTool tool : tools())
        tool_buttons.emplace_back(tool, &add(label_of(tool), [this, tool] { set_tool(tool); }));
    apart();
    undo_button = &add("Undo", [this] { perform(Action::UNDO); });
    redo_button = &add("Redo", [this] { perform(Action::REDO); });
    apart();
    add("See all", [this] { toggle_whole(); });
    apart();
    add("Play here", [this] { play_here(); }).set_color(TovaTheme::ega(10));
    Button &play = add("Play", [this] { play_start(); });
    play.name = "Play";
    play.set_color(TovaTheme::ega(10));
    apart();
    add("Save", [this] { save(); });
    add("Menu", [this] { open_menu(); });
    tool_bar = &bar;
    fit_tools();
}

// A bit smaller than the rest when that keeps them on one line.
void MakerScreen::fit_tools() {
    if (!tool_bar) return;
    // Four fifths of the scale, rounded up: 10 gives 44 / 5 = 8, so 10, 9 and 8 are tried; 3 gives
    // 16 / 5 = 3, so nothing smaller is.
    const int least = (4 * scale + 4) / 5;
    for (int pixels = scale; pixels >= least; --pixels) {
        tool_bar->set_style(TovaTheme::build(pixels));
        float wide = 0;
        // Measured after the style is set, as the widths depend on it. The gap stays at full
        // scale, as add_tools() set it, and is counted once per child, one more than lies between
        // them.
        for (const auto &child : tool_bar->children()) wide += child->least_width() + 2.f * float(scale);
        if (wide <= content->box().w) return;
    }
    // Not even the smallest fits on one line, so shrinking gains nothing and the usual look comes
    // back.
    tool_bar->set_style(look);
}

// Drops the anchor, so a box or link begun with one tool isn't finished with another. Whoever
// wants an anchor must set it after this call.
void MakerScreen::set_tool(MakerTool tool) {
    if (!canvas) return;
    canvas->tool = tool;
    canvas->anchor = NO_CELL;
    canvas->redraw();
    refresh();
}

void MakerScreen::next_tool(int by) {
    if (!canvas) return;
    const std::vector<MakerTool> all = tools();
    const auto now = std::ranges::find(all, canvas->tool);
    // Adding count before the remainder keeps a step back from going below zero: with 6 tools,
    // from 0 by -1 is (0 - 1 + 6) % 6 = 5. A tool that isn't listed counts as -1, so a step
    // forward lands on the first.
    const int at = now == all.end() ? -1 : int(now - all.begin()), count = int(all.size());
    set_tool(all[size_t((at + by + count) % count)]);
}

// Used on opening and again by toggle_whole(), so leaving the whole view returns to the zoom the
// page began with.
float MakerScreen::close_zoom() const {
    return float(std::clamp(scale, MakerPalette::LEAST_ZOOM, MakerPalette::MOST_ZOOM));
}

void MakerScreen::toggle_whole() {
    if (!canvas) return;
    if (canvas->whole_shown()) {
        canvas->set_zoom(close_zoom());
        canvas->set_cursor(canvas->cursor);
    } else {
        canvas->zoom_whole();
    }
    refresh();
}

// ---- After a change

void MakerScreen::notice(const std::string &text, double seconds) {
    // Only stores the text and its end in microseconds, 8 seconds being 8,000,000. refresh() puts
    // it before the status while the time lasts; the first refresh after that leaves it out.
    notice_text = text;
    notice_until = clock_usec() + int64_t(seconds * 1e6);
}

// Some changes call for another, which the model names. The right tool and part are then made
// ready and the player is told; empty words mean there is nothing to do.
void MakerScreen::follow_up() {
    const NextStep next = model().next_step();
    if (next.say.empty()) return;
    if (next.link_from) {
        // The tool before the anchor, since set_tool() clears it. Should a part be wanted as well,
        // the switch to PAINT below clears it again and the part wins.
        set_tool(MakerTool::LINK);
        canvas->anchor = *next.link_from;
    }
    if (next.part) {
        show_in_palette(*next.part);
        canvas->part = *next.part;
        set_tool(MakerTool::PAINT);
    }
    notice(next.say, ADVICE_FOR);
    sounds.play("ask");
    canvas->redraw();
}

// ---- The lines below

std::string MakerScreen::under_cursor() const {
    const MakerParts &parts = *open_model->parts;
    const ZuvuLevel &level = *open_model->level;
    const LevelCell cell = canvas->cursor;
    // A cursor outside the level yields no text, and no word is read there.
    if (!level.has(cell)) return "";
    // A marker's name goes before the tile's use, which is asked for only when the marker has
    // none. A linked cell also gets its target, as in ", works on 12,5".
    std::string what = parts.marker_name(level.get_word(parts.marker_plane(), cell));
    if (what.empty()) what = parts.use_of(parts.tile_plane(), level.get_word(parts.tile_plane(), cell));
    const LevelCell target = parts.link_target(level, cell);
    return target == NO_CELL ? what : what + text_format(", works on %d,%d", target.x, target.y);
}

std::string MakerScreen::status_of_level() const {
    const MakerModel &edited = *open_model;
    std::string tool = label_of(canvas->tool);
    // An anchor means a tool is halfway through, and the hint says what the second cell is for: a
    // link's target, the end of a drag, or a box's other corner.
    if (canvas->anchor != NO_CELL)
        tool += canvas->tool == MakerTool::LINK ? " - pick what it works on"
                : canvas->dragged()             ? " - pick the other end"
                                                : " - pick the other corner";
    const LevelCell start = edited.start_at();
    return text_format("%s (%s)   %dx%d   objects %d/%d   %s   cursor %d,%d %s   Zuvu starts %s%s%s", edited.doc_name,
                       title(), edited.level->width, edited.level->height, edited.objects(),
                       edited.family().object_limit, tool, canvas->cursor.x, canvas->cursor.y, under_cursor(),
                       start == NO_CELL ? "nowhere yet" : text_format("at %d,%d", start.x, start.y),
                       edited.is_cleared() ? "   cleared" : "   not cleared yet", edited.dirty ? "   not saved" : "");
}

// Some kinds have a page of creatures or items and one of tiles.
static std::string label_of(const PartCategory &kind, const MakerParts &parts) {
    // Only the page on a tile plane gets the suffix, and only when a category of the same name
    // exists on the marker plane; without that, the plain label is clear enough.
    const bool two =
        parts.is_tile_plane(kind.plane) && std::ranges::any_of(parts.categories, [&](const PartCategory &other) {
            return other.name == kind.name && other.plane == parts.marker_plane();
        });
    return maker_texts::kind_label(kind.name) + (two ? " (tiles)" : "");
}

// Once a frame is enough: a quick hand changes many cells in one.
void MakerScreen::refresh_soon() {
    // frame() sees the flag and calls refresh() once, however often this was called before;
    // animate(true) makes sure that a frame comes.
    stale = true;
    animate(true);
}

void MakerScreen::refresh() {
    stale = false;
    // Called from many places, also while the page is still being built or another one is up, when
    // there is nothing to fill in.
    if (page_now != EDITOR || !canvas || !model().level) return;
    for (const auto &[tool, button] : tool_buttons) button->set_on(tool == canvas->tool);
    undo_button->set_enabled(model().can_undo());
    redo_button->set_enabled(model().can_redo());
    const PartCategory *const kind = parts_list->current();
    kind_name->set_text(kind ? text_format("%s (%d)", label_of(*kind, *model().parts), kind->values.size()) : "");
    part_name->set_text(parts_list->part_name());
    const std::string noticed = clock_usec() < notice_until && !notice_text.empty() ? notice_text + "   " : "";
    say(noticed + status_of_level(), "Tip: " + tip() + "\n" + maker_texts::EDITOR_KEYS);
    // A line that comes and goes would move the level under the player's hand.
    for (Row *line : {state_row, hints_row})
        if (line->box().w > 0) line->set_least(0, line->least_height(line->box().w));
}

// ---- Keeping it, and leaving

bool MakerScreen::save() {
    if (!model().save_doc()) return say("Not saved: " + model().error), false;
    // Before the message: refresh() writes the status into the same place and would wipe it out.
    refresh();
    say(text_format("Saved \"%s\" into your levels.", model().doc_name));
    return true;
}

// A failed save keeps the editor open, with save()'s message on it, so unsaved work isn't left
// behind.
void MakerScreen::leave_editor() {
    if (!model().dirty || save()) show_library(model().path);
}

void MakerScreen::show_slots() {
    Column &page = _clear_page(SLOTS);
    _heading(page, text_format("\"%s\" plays as which of %s's levels? (its music and that level's ways come with it)",
                               model().doc_name, title()));
    const int now = model().level->number;
    add_levels(_scroll_list(page), model().slot_choices(), now, [this](int number) {
        model().set_slot(number);
        // Builds the editor page anew, and its refresh() says the status, so the line about the
        // number comes last.
        show_editor();
        say(text_format("Plays as level %d now.", number));
    });
    say(text_format("Now level %d.", now), "Move: arrows / d-pad   Choose: Enter / A   Back: Esc / B");
}
