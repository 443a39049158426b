/*
 * Shows what is in one folder and hands the picked path to a callback. start() has follow_size()
 * build the controls and then opens the first folder. From there open() is the one place that
 * changes the folder: it refills the lists, starts a search for games in a worker and renews the
 * note. A change of scale throws the controls away and builds them anew from folder, folders and
 * files, so lasting state belongs in those members, not in the controls. Buttons, keys and pad
 * meet in choose(), go_up() and cancel().
 */
#include "shell/library/folder_chooser.h"

#include <algorithm>
#include <cctype>

#include "base/files.h"
#include "base/folders.h"
#include "base/picture.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "platform/system.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"

namespace {
// Letter case doesn't count, and digits in a row count as a number: "Disk 2" comes before "Disk 10".
bool natural_less(const std::string &a, const std::string &b) {
    size_t i = 0, j = 0;
    const auto digit = [](char c) { return c >= '0' && c <= '9'; };
    // Skips leading zeros and returns the remaining digits as text, so a number of any length
    // works without overflow: "007" gives "7" and "0" gives "".
    const auto number = [&](const std::string &text, size_t &at) {
        while (at < text.size() && text[at] == '0') ++at;
        const size_t from = at;
        while (at < text.size() && digit(text[at])) ++at;
        return text.substr(from, at - from);
    };
    while (i < a.size() && j < b.size()) {
        if (digit(a[i]) && digit(b[j])) {
            const std::string x = number(a, i), y = number(b, j);
            // Without leading zeros the longer number is the larger: "2" comes before "10". At
            // equal length the order of the text is that of the numbers, as with "19" and "21".
            if (x.size() != y.size()) return x.size() < y.size();
            if (x != y) return x < y;
        } else {
            // The cast matters for bytes above 127: std::tolower is undefined for a negative char.
            const int x = std::tolower(uint8_t(a[i++])), y = std::tolower(uint8_t(b[j++]));
            if (x != y) return x < y;
        }
    }
    // At least one name has run out. The one with less left comes first, so "Disk" precedes "Disk
    // 2". "Disk 02" and "Disk 2" have equally little left, and the plain comparison settles it, so
    // that two different names never count as equal.
    return a.size() - i < b.size() - j || (a.size() - i == b.size() - j && a < b);
}
}  // namespace

FolderChooser::FolderChooser() {
    grow = 1;
    pointer = true;
    resized = [this] { follow_size(); };
}

FolderChooser::~FolderChooser() {
    leave_look();  // closing never waits for the rest of a scan
}

// One step for each full 300 units of height: 720 gives 2, and 250 gives 0, which is raised to 1.
// page_scale() sets the upper limit.
int FolderChooser::scale_for(float w, float h) { return std::clamp(int(h / 300), 1, TovaTheme::page_scale(w, h)); }

std::string FolderChooser::short_name(const std::string &id) {
    const KnownGame *game = known_game(id);
    return game ? game->short_name : id;
}

std::string FolderChooser::home_folder() {
    for (const char *name : {"USERPROFILE", "HOME"}) {
        const std::string path = replace_all(environment(name), "\\", "/");
        if (!path.empty() && is_folder(path)) return path;
    }
    return platform_user_dir();
}

// A root is its own parent and so gives "", as does a parent that isn't a folder. fill_list()
// disables the Up button on that answer.
std::string FolderChooser::parent_of(const std::string &folder) {
    if (folder.empty()) return "";
    const std::string parent = parent_folder(absolute_path(folder));
    return parent == absolute_path(folder) || !is_folder(parent) ? "" : parent;
}

void FolderChooser::start() {
    // A chooser of files doesn't search for games, whatever the caller set.
    if (!file_types.empty()) look_for_games = false;
    follow_size();
    // The home folder is opened only if start_dir is empty or can't be listed.
    if (start_dir.empty() || !open(start_dir)) open(home_folder());
    if (folders.empty() && files.empty())
        accept->grab_focus();
    else
        list->grab_focus();
}

void FolderChooser::follow_size() {
    const int fits = scale_for(box().w, box().h);
    // scale starts at 0 and scale_for() gives at least 1, so the first call with a window builds
    // the controls. Later calls return here unless the scale changes.
    if (fits == scale || !ui()) return;
    scale = fits;
    // Selection and focus must be read before clear() takes the old controls away.
    const bool again = list != nullptr, on_list = again && list->has_focus();
    const int chosen_item = again ? list->chosen() : -1;
    set_style(TovaTheme::build(scale));
    clear();
    build();
    // On the first build no folder is open yet; open() fills the list afterwards.
    if (!again) return;
    fill_list();
    // fill_list() has just chosen the first item, so the old selection is put back after it.
    list->choose(chosen_item);
    update_note();
    if (on_list)
        list->grab_focus();
    else
        accept->grab_focus();
}

void FolderChooser::build() {
    // The margin is a share of the window, but at least 4 scaled units: at scale 2 and a width of
    // 1000 that is the larger of 8 and 40.
    const float side = std::max(px(4), box().w * 0.04f), edge = std::max(px(4), box().h * 0.03f);
    auto &column = add<Margins>(side, edge, side, edge).add<Panel>().add<Margins>(px(4)).add<Column>(px(4));
    column.add<Label>(title_text, Label::WRAP, Align::CENTER).set_color(TovaTheme::ega(14));

    build_path(column);
    auto &places = column.add<Flow>(px(4));
    up = &places.add<Button>("Up a folder", [this] { go_up(); });
    for (const std::string &drive : drives()) {
        // Keeps the letter and colon, as in "C:"; the slash added on opening makes it the root of
        // the drive.
        const std::string name = drive.substr(0, 2);
        places.add<Button>(name, [this, name] { open_and_focus(name + "/"); }).tooltip = "Drive " + name;
    }
    build_list(column);
    note_line = &column.add<Label>("", Label::WRAP);
    Button &stop = build_answers(column);

    const std::string hints =
        file_types.empty()
            ? "Open: Enter / A / double-click   Up: Backspace / Y   " + accept_text + ": Start   Cancel: Esc / B"
            : "Open or choose: Enter / A / double-click   Up: Backspace / Y   Cancel: Esc / B";
    column.add<Label>(hints, Label::WRAP).set_color(TovaTheme::ega(7));
    lead_focus(places, stop);
}

void FolderChooser::build_path(Column &column) {
    auto &path_row = column.add<Row>(px(3));
    path_row.add<Label>("Folder:").set_color(TovaTheme::ega(7));
    path_line = &path_row.add<Label>("", Label::ELLIPSIS);
    path_line->grow = 1;
    path_line->resized = [this] { show_path(); };
}

void FolderChooser::build_list(Column &column) {
    auto &middle = column.add<Row>(px(4));
    middle.grow = 1;
    list = &middle.add<ItemList>();
    list->grow = 1;
    list->activated = [this](int index) { open_item(index); };
    list->changed = [this](int) {
        // A message, such as that a folder can't be opened, lasts until the selection moves; then
        // the usual note returns.
        message.clear();
        update_preview();
        update_note();
    };
    if (!file_types.empty()) build_preview(middle);
}

Button &FolderChooser::build_answers(Column &column) {
    auto &answers = column.add<Row>(px(8), Align::CENTER);
    accept = &answers.add<Button>(accept_text, [this] { choose(); });
    auto &stop = answers.add<Button>("Cancel", [this] { cancel(); });
    // Both buttons get the width of the wider one plus some room, so they match whatever
    // accept_text says.
    const float wide = std::max(accept->least_width(), stop.least_width()) + px(8);
    accept->set_least(wide, 0);
    stop.set_least(wide, 0);
    return stop;
}

// Up and down go through places, list and answers, however wide these are.
void FolderChooser::lead_focus(Flow &places, Button &stop) {
    list->set_neighbor(Event::UP, *up);
    list->set_neighbor(Event::DOWN, *accept);
    // A control that is its own neighbour keeps the focus, so left and right don't leave the list.
    list->set_neighbor(Event::LEFT, *list);
    list->set_neighbor(Event::RIGHT, *list);
    for (const auto &button : places.children()) {
        button->set_neighbor(Event::UP, *button);
        button->set_neighbor(Event::DOWN, *list);
    }
    for (Button *button : {accept, &stop}) {
        button->set_neighbor(Event::UP, *list);
        button->set_neighbor(Event::DOWN, *button);
    }
    accept->set_neighbor(Event::LEFT, *accept);
    stop.set_neighbor(Event::RIGHT, stop);
    stop.set_neighbor(Event::NEXT, *up);
}

void FolderChooser::build_preview(Control &parent) {
    auto &side = parent.add<Column>(px(2));
    side.set_least(px(72), 0);
    preview = &side.add<PictureBox>(nullptr, PictureBox::FIT);
    preview->set_least(px(64), px(64));
    caption = &side.add<Label>("", Label::WRAP, Align::CENTER);
}

std::string FolderChooser::types_text() const { return upper_case(join(file_types, "/")); }

bool FolderChooser::open(const std::string &path) {
    // Tested before anything is changed: on failure the folder shown and its lists stay as they
    // were, and only the note tells of it.
    if (!can_list(path)) {
        message = ShellMessages::say("Tovaglider can't open " + shown_path(path), "Pick another folder or drive.");
        update_note();
        return false;
    }
    message.clear();
    folder = replace_all(absolute_path(path), "\\", "/");
    folders.clear();
    files.clear();
    for (const FileEntry &entry : list_folder(folder)) {
        if (is_hidden(join_path(folder, entry.name))) continue;
        // Files are kept only if their type is in file_types, compared in lower case; with no
        // types set, no file is listed.
        if (entry.folder)
            folders.push_back(entry.name);
        else if (std::ranges::find(file_types, lower_case(extension_of(entry.name))) != file_types.end())
            files.push_back(entry.name);
    }
    std::ranges::sort(folders, natural_less);
    std::ranges::sort(files, natural_less);
    fill_list();
    games_found.clear();
    if (look_for_games) look();
    update_note();
    return true;
}

void FolderChooser::show_path() {
    // The text is shortened to the width of the label, which is why the label's resized handler
    // calls this again.
    path_line->set_text(style().font->elide_middle(shown_path(folder), scale, path_line->box().w));
}

void FolderChooser::fill_list() {
    static const TexturePtr picture_icon =
        TovaTheme::icon({"FFFFFFFFF", "F99999E9F", "F9999999F", "F999AA99F", "F99AAAA9F", "FAAAAAAAF", "FFFFFFFFF"});
    std::vector<ItemList::Item> items;
    for (const std::string &name : folders) items.push_back({name, TovaTheme::folder_icon()});
    for (const std::string &name : files) items.push_back({name, picture_icon});
    // The line that says the folder is empty is no entry: it is not chosen here, and open_item()
    // and picked_file() turn its index down.
    if (items.empty()) {
        const std::string none =
            file_types.empty() ? "(no folders in here)" : "(no folders or " + types_text() + " files in here)";
        items.push_back({none, nullptr, false, TovaTheme::FAINT});
        list->set_items(std::move(items));
    } else {
        list->set_items(std::move(items));
        list->choose(0);
    }
    up->set_enabled(!parent_of(folder).empty());
    path_line->tooltip = shown_path(folder);
    show_path();
    update_preview();
}

void FolderChooser::open_and_focus(const std::string &path) {
    if (!open(path)) return;
    if (folders.empty() && files.empty())
        accept->grab_focus();
    else
        list->grab_focus();
}

void FolderChooser::open_item(int index) {
    // Folders come first in the list, then files. With 2 folders and 3 files, index 3 is files[1],
    // and an index of 5 or more is ignored.
    if (index < 0 || size_t(index) >= folders.size() + files.size()) return;
    if (size_t(index) < folders.size()) return open_and_focus(join_path(folder, folders[index]));
    const std::string path = join_path(folder, files[index - folders.size()]);
    ShellMessages::note("File chosen: " + path);
    if (chosen) chosen(path);
}

std::string FolderChooser::picked_file() const {
    const size_t index = size_t(list->chosen());
    // The sign is tested on the int, since -1 turns into a huge size_t. A selected folder gives ""
    // too.
    if (list->chosen() < 0 || index < folders.size() || index >= folders.size() + files.size()) return "";
    return join_path(folder, files[index - folders.size()]);
}

void FolderChooser::go_up() {
    // The name is taken before the parent opens, because that replaces folder. It then serves to
    // select the folder just left; a hidden one isn't listed, and the first item stays chosen.
    const std::string parent = parent_of(folder), left = ::file_name(folder);
    if (parent.empty()) return;
    open_and_focus(parent);
    const auto at = std::ranges::find(folders, left);
    if (at == folders.end()) return;
    list->choose(int(at - folders.begin()));
    list->scroll_to(list->chosen());
}

void FolderChooser::choose() {
    if (!file_types.empty()) {
        // A selected file wins over the folder, even with allow_folder. Without file types the
        // answer is the folder that is open, not the one selected in the list.
        if (!picked_file().empty()) return open_item(list->chosen());
        if (!allow_folder) {
            message = "Pick a " + types_text() + " file in the list first.";
            return update_note();
        }
    }
    if (folder.empty()) return;  // not even the home folder could be opened
    ShellMessages::note("Folder chosen: " + folder);
    if (chosen) chosen(folder);
}

void FolderChooser::cancel() {
    if (canceled) canceled();
}

bool FolderChooser::input(const Event &event) {
    const bool pad = event.type == Event::PAD_PRESS || event.type == Event::PAD_RELEASE;
    if (pad && (event.button == PAD_START || event.button == PAD_Y)) {
        if (event.type == Event::PAD_PRESS) event.button == PAD_START ? choose() : go_up();
        // The release is consumed along with the press, so nothing else acts on half of it.
        return true;
    }
    if (event.type == Event::KEY_PRESS && event.key == KEY_BACKSPACE) {
        // A held key climbs one folder only, but its repeats are still consumed.
        if (!event.repeat) go_up();
        return true;
    }
    if (event.type == Event::ACTION_PRESS && event.action == Event::CANCEL) return cancel(), true;
    return false;
}

void FolderChooser::leave_look() {
    // The flag asks the running scan to stop early. There is no finder before the first look.
    if (finder) finder->cancel = true;
    worker.leave();
}

// One look at a time: that at the folder before ends, and stale results are never shown.
void FolderChooser::look() {
    leave_look();
    looking = true;
    // Each look has its own finder and results, shared with the worker, so replacing the member
    // leaves a scan that is still ending with valid objects.
    finder = std::make_shared<GameFinder>();
    auto results = std::make_shared<std::vector<FoundGame>>();
    worker.start([finder = finder, results, where = folder] { *results = finder->scan_folder(where, 2); },
                 [this, results] {
                     games_found = std::move(*results);
                     looking = false;
                     update_note();
                 });
}

// Sorts the games found into those that can run and those that can't, in the order of KNOWN_GAMES
// and each named once. One copy with status OK makes a game playable, even beside others that
// aren't. The colour stays as the caller set it when nothing is found.
std::string FolderChooser::games_note(Color &color) const {
    std::vector<std::string> playable, others;
    for (const KnownGame &known : KNOWN_GAMES) {
        bool any = false, ok = false;
        for (const FoundGame &game : games_found) {
            if (game.id != known.id) continue;
            any = true;
            ok |= game.status == FoundGame::OK;
        }
        if (any) (ok ? playable : others).push_back(known.short_name);
    }
    if (playable.empty() && others.empty())
        return "No Zuvu games in this folder or the two levels of folders inside it.";
    color = TovaTheme::ega(playable.empty() ? 14 : 10);
    if (playable.empty())
        return join(others, ", ") + " found here, a release Tovaglider can't run (its tile will say what to do).";
    const std::string found = join(playable, ", ") + " found here.";
    return others.empty() ? found : found + " Also " + join(others, ", ") + ", a release Tovaglider can't run.";
}

void FolderChooser::update_note() {
    if (!note_line) return;
    Color color = TovaTheme::ega(7);
    std::string text = note_text;
    // The first that applies wins: a message, the search for games, the check for file_name, and
    // last note_text.
    if (!message.empty()) {
        text = message;
        color = TovaTheme::ega(12);
    } else if (look_for_games) {
        text = looking ? "Looking for Zuvu games in this folder..." : games_note(color);
    } else if (!file_name.empty()) {
        const bool there = exists(join_path(folder, file_name));
        text = there ? file_name + " is already here: saving replaces it." : "Will be saved here as " + file_name + ".";
        if (there) color = TovaTheme::ega(14);
    }
    note_line->set_text(text);
    note_line->set_color(color);
}

void FolderChooser::update_preview() {
    if (!preview) return;
    constexpr int LONGEST = 4096;
    const std::string path = picked_file();
    // Cleared first, so that no early return below leaves the picture or caption of the file
    // before.
    preview->set_texture(nullptr);
    caption->set_text("");
    if (path.empty()) return;
    const auto entry = file_entry(path);
    if (lower_case(extension_of(path)) != "png") {
        // Rounds up to whole KB: 1 byte gives 1, 2048 bytes give 2, and a missing entry gives 0.
        caption->set_text(text_format("%d KB", int64_t((entry ? entry->size : 0) + 1023) / 1024));
        return;
    }
    const auto bytes = read_file(path, 64 << 20);
    const auto size = bytes ? png_size(*bytes) : std::pair(0, 0);
    caption->set_text(size.first ? text_format("%dx%d", size.first, size.second) : "not a PNG picture");
    // Limits the area, not the sides: 8192x2048 is just allowed, 8192x4096 shows its size but no
    // picture. The product is taken in 64 bits so that it can't overflow an int.
    if (!size.first || int64_t(size.first) * size.second > int64_t(LONGEST) * LONGEST) return;
    if (const auto picture = read_png(*bytes)) preview->set_texture(std::make_shared<Texture>(*picture));
}

void choose_folder(Ui &ui, const std::function<void(FolderChooser &)> &set_up,
                   std::function<void(const std::string &path)> chosen) {
    Layer &layer = ui.open_layer();
    FolderChooser &chooser = layer.add<FolderChooser>();
    chooser.chosen = [&layer, chosen = std::move(chosen)](const std::string &path) {
        layer.close();
        chosen(path);
    };
    chooser.canceled = layer.canceled = [&layer] { layer.close(); };
    // The options must be set before the layout, as a resize can already build the controls from
    // them.
    set_up(chooser);
    ui.layout();
    chooser.start();
}
