/*
 * Builds the editor's page and keeps its buttons and lines in step with the level. open() makes
 * the controls and must come first, as the tools and lines work through the pointers it sets. The
 * view holds the tool, the anchor and the cursor, and reports back by callbacks, which play
 * sounds, post notices or follow the model's advice. Those lead to refresh(), at once or through
 * the stale mark that the next frame clears.
 */
#include "shell/maker/maker_editor.h"

#include <algorithm>

#include "base/clock.h"
#include "base/main_thread.h"
#include "base/text.h"
#include "shell/look/tova_theme.h"

using maker_texts::Action;

static constexpr double REFUSED_FOR = 4, ADVICE_FOR = 8;  // seconds

MakerEditor::MakerEditor(MakerFrame &frame, MakerModel &model, MakerTiles &tiles, MakerSounds &sounds,
                         Settings &settings)
    : around(frame), model(model), tiles(tiles), sounds(sounds), settings(settings) {
    grow = 1;
}

// The tools, the level and the side are all added before set_tool(), because it ends in refresh(),
// which writes to controls of each. The layout comes before centring, which needs the view's size.
void MakerEditor::open() {
    around.sized(*this, [this] { set_gap(around.gap(6)); });
    add_tools();
    Row &row = add<Row>();
    around.sized(row, [this, &row] { row.set_gap(around.gap(6)); });
    row.grow = 1;
    add_level(row);
    add_side(row);
    // The setting is a percentage: 70 becomes 0.7.
    sounds.use(model.contents, settings.get_int("effects_volume") / 100.0);

    set_tool(MakerTool::PAINT);
    ui()->layout();
    canvas->centre_on_start();
    canvas->grab_focus();
    refresh();
    if (!settings.get_bool("maker_tour_done")) start_tour();
}

// What can come many times in a frame, hovering and changes, only asks for a refresh; a refusal is
// shown at once.
void MakerEditor::add_level(Row &row) {
    canvas = &row.add<MakerView>(model, tiles);
    canvas->name = "Level";
    canvas->grow = 1;
    canvas->set_zoom(close_zoom());
    canvas->hovered = [this](LevelCell) { refresh_soon(); };
    canvas->picked = [this](Part part) {
        show_in_palette(part);
        set_tool(MakerTool::PAINT);
    };
    canvas->built = [this](const std::string &kind) {
        sounds.play(kind);
        // The kind alone doesn't say that the chosen part was used, so the tool is asked too.
        // Otherwise work with other tools would fill the recent parts.
        const bool with_part = canvas->tool == MakerTool::PAINT || canvas->tool == MakerTool::RECT;
        if (with_part && (kind == "place" || kind == "paint" || kind == "box")) note_recent(canvas->part);
    };
    canvas->changed = [this] {
        follow_up();
        refresh_soon();
    };
    canvas->refused = [this](const std::string &reason) {
        notice("Can't: " + reason, REFUSED_FOR);
        refresh();
    };
}

// ---- Tools

std::vector<MakerTool> MakerEditor::tools() const {
    // The order is that of TOOLS, both for the buttons and for stepping through them. The link
    // tool is there only for families of games that have links.
    std::vector<MakerTool> list;
    for (const maker_texts::ToolName &tool : maker_texts::TOOLS)
        if (tool.tool != MakerTool::BRUSH && (tool.tool != MakerTool::LINK || model.family().links))
            list.push_back(tool.tool);
    return list;
}

static const char *label_of(MakerTool wanted) {
    for (const maker_texts::ToolName &tool : maker_texts::TOOLS)
        if (tool.tool == wanted) return tool.label;
    return "";
}

// For the mouse and fingers: keys and pad have ways of their own.
void MakerEditor::add_tools() {
    Flow &bar = add<Flow>();
    around.sized(bar, [this, &bar] { bar.set_gap(2.f * float(around.pages_scale())); });
    bar.name = "Tools";
    const auto add_button = [&](const char *label, std::function<void()> pressed) -> Button & {
        Button &button = bar.add<Button>(label, std::move(pressed));
        // A click leaves the focus where it was, so the level keeps it while tools are changed.
        button.focusable = false;
        return button;
    };
    const auto add_action = [&](const char *label, Action action) -> Button & {
        return add_button(label, [this, action] { perform(action); });
    };
    const auto apart = [&] {
        Space &space = bar.add<Space>();
        around.sized(space, [this, &space] { space.set_least(4.f * float(around.pages_scale()), 0); });
    };
    for (const MakerTool tool : tools())
        tool_buttons.emplace_back(tool, &add_button(label_of(tool), [this, tool] { set_tool(tool); }));
    apart();
    undo_button = &add_action("Undo", Action::UNDO);
    redo_button = &add_action("Redo", Action::REDO);
    apart();
    add_action("See all", Action::SEE_ALL);
    apart();
    add_action("Play here", Action::PLAY_HERE).set_color(TovaTheme::ega(10));
    Button &play = add_action("Play", Action::PLAY_START);
    play.name = "Play";
    play.set_color(TovaTheme::ega(10));
    apart();
    add_action("Save", Action::SAVE);
    add_action("Menu", Action::MENU);
    tool_bar = &bar;
    // Last, because it measures every child of the bar.
    fit_tools();
}

// A bit smaller than the rest when that keeps them on one line.
void MakerEditor::fit_tools() {
    // Four fifths of the scale, rounded up: 5 may go down to 4, but 4 gives 20 / 5 = 4 and isn't
    // made smaller at all.
    const int scale = around.pages_scale(), least = (4 * scale + 4) / 5;
    for (int pixels = scale; pixels >= least; --pixels) {
        // The style has to be set before measuring, since the least widths follow from it. The
        // gaps keep the page's scale whatever size is tried.
        tool_bar->set_style(TovaTheme::build(pixels));
        float wide = 0;
        for (const auto &child : tool_bar->children()) wide += child->least_width() + 2.f * float(scale);
        if (wide <= around.page_width()) return;
    }
    // Nothing fitted on one line, so the bar goes back to full size and wraps.
    tool_bar->set_style(TovaTheme::build(scale));
}

// The anchor is dropped so that a rectangle or link begun with one tool isn't finished by another.
// Whoever wants an anchor must set it after this call.
void MakerEditor::set_tool(MakerTool tool) {
    canvas->tool = tool;
    canvas->anchor = NO_CELL;
    canvas->redraw();
    refresh();
}

void MakerEditor::next_tool(int by) {
    const std::vector<MakerTool> all = tools();
    const auto now = std::ranges::find(all, canvas->tool);
    // A tool outside the list counts as -1, so a step forward leads to the first. The count is
    // added to wrap backwards: with 5 tools, (0 - 1 + 5) % 5 = 4.
    const int at = now == all.end() ? -1 : int(now - all.begin()), count = int(all.size());
    set_tool(all[size_t((at + by + count) % count)]);
}

// The page's scale, kept within the zooms that the palette allows.
float MakerEditor::close_zoom() const {
    return float(std::clamp(around.pages_scale(), MakerPalette::LEAST_ZOOM, MakerPalette::MOST_ZOOM));
}

void MakerEditor::toggle_whole() {
    // The view is asked, not a flag of our own, because the zoom is set elsewhere too.
    if (canvas->whole_shown()) {
        canvas->set_zoom(close_zoom());
        canvas->set_cursor(canvas->cursor);
    } else {
        canvas->zoom_whole();
    }
    refresh();
}

void MakerEditor::fit_window() {
    fit_tools();
    call_deferred([page = Ref<MakerEditor>(*this)] {  // once everything has its new place
        // The page may be gone by the time the call comes.
        if (!page) return;
        page->canvas->set_cursor(page->canvas->cursor);
        page->refresh();
    });
}

// ---- After a change

void MakerEditor::notice(const std::string &text, double seconds) {
    notice_text = text;
    notice_until = clock_usec() + int64_t(seconds * 1e6);
}

// Runs after each change that the view reports. The notice is cleared only if it is still the
// advice, so that a refusal shown since then stays for its time.
void MakerEditor::follow_up() {
    const NextStep next = model.next_step();
    if (next.done && notice_text == advice) notice("", 0);  // followed, or not wanted
    if (next.say.empty()) return;
    if (next.link_from) {
        // The tool first, then the anchor, which set_tool() clears. The player then has only the
        // target left to pick.
        set_tool(MakerTool::LINK);
        canvas->anchor = *next.link_from;
    }
    if (next.part) {
        show_in_palette(*next.part);
        canvas->part = *next.part;
        set_tool(MakerTool::PAINT);
    }
    // The advice is kept beside the notice, so that a later call can tell whether it is still the
    // one shown.
    notice(advice = next.say, ADVICE_FOR);
    sounds.play("ask");
    canvas->redraw();
}

// ---- The lines below

std::string MakerEditor::under_cursor() const {
    const MakerParts &parts = *model.parts;
    const ZuvuLevel &level = *model.level;
    const LevelCell cell = canvas->cursor;
    if (!level.has(cell)) return "";
    // The marker's name goes before the use of the tile beneath it, which is told only where the
    // marker has no name.
    std::string what = parts.marker_name(level.get_word(parts.marker_plane(), cell));
    if (what.empty()) what = parts.use_of(parts.tile_plane(), level.get_word(parts.tile_plane(), cell));
    const LevelCell target = parts.link_target(level, cell);
    return target == NO_CELL ? what : what + text_format(", works on %d,%d", target.x, target.y);
}

std::string MakerEditor::status_of_level() const {
    std::string tool = label_of(canvas->tool);
    // An anchor means that something is half done, so the line says what is to be picked next.
    if (canvas->anchor != NO_CELL)
        tool += canvas->tool == MakerTool::LINK ? " - pick what it works on"
                : canvas->dragged()             ? " - pick the other end"
                                                : " - pick the other corner";
    const LevelCell start = model.start_at();
    return text_format("%s (%s)   %dx%d   objects %d/%d   %s   cursor %d,%d %s   Zuvu starts %s%s%s", model.doc_name,
                       model.game->short_name, model.level->width, model.level->height, model.objects(),
                       model.family().object_limit, tool, canvas->cursor.x, canvas->cursor.y, under_cursor(),
                       start == NO_CELL ? "nowhere yet" : text_format("at %d,%d", start.x, start.y),
                       model.is_cleared() ? "   cleared" : "   not cleared yet", model.dirty ? "   not saved" : "");
}

// Some kinds have a page of creatures or items and one of tiles.
static std::string label_of(const PartCategory &kind, const MakerParts &parts) {
    const bool two =
        parts.is_tile_plane(kind.plane) && std::ranges::any_of(parts.categories, [&](const PartCategory &other) {
            return other.name == kind.name && other.plane == parts.marker_plane();
        });
    return maker_texts::kind_label(kind.name) + (two ? " (tiles)" : "");
}

// Once a frame is enough: a quick hand changes many cells in one.
void MakerEditor::refresh_soon() {
    // Frames are switched on because frame() does the refresh; it switches them off again when no
    // direction is held.
    stale = true;
    animate(true);
}

// The mark is cleared first, so a refresh made directly also settles one that was waiting for the
// next frame.
void MakerEditor::refresh() {
    stale = false;
    for (const auto &[tool, button] : tool_buttons) button->set_on(tool == canvas->tool);
    undo_button->set_enabled(model.can_undo());
    redo_button->set_enabled(model.can_redo());
    // There may be no current kind; its name is left empty then.
    const PartCategory *const kind = parts_list->current();
    kind_name->set_text(kind ? text_format("%s (%d)", label_of(*kind, *model.parts), kind->values.size()) : "");
    part_name->set_text(parts_list->part_name());
    const std::string noticed = clock_usec() < notice_until && !notice_text.empty() ? notice_text + "   " : "";
    around.say(noticed + status_of_level(), "Tip: " + tip() + "\n" + maker_texts::EDITOR_KEYS);
    around.keep_lines();  // one that comes and goes would move the level under the player's hand
}
