// The player's levels of a game: opened, tried, renamed, copied, handed on and taken in; and the game's own, to begin from.
#include <algorithm>
#include <ctime>
#include <set>

#include "base/files.h"
#include "base/json.h"
#include "base/text.h"
#include "shell/library/folder_chooser.h"
#include "shell/look/tova_theme.h"
#include "shell/maker/maker_screen.h"

static constexpr char SHARED_TYPE[] = ".didaruvar";
// 16 shifted left by 20 bits is 16 * 1,048,576 = 16,777,216 bytes. read_text() gets this as its
// limit in bring_in_from().
static constexpr uint64_t LARGEST_SHARED = 16u << 20;  // bytes
static constexpr size_t MOST_NOTES = 4;                // on files that couldn't come in
static constexpr char LIST_KEYS[] = "Move: arrows / d-pad   Choose: Enter / A   Back: Esc / B";

// Zero takes the plural too: "0 saved levels", "1 saved level".
static const char *plural(size_t count) { return count == 1 ? "" : "s"; }

// Local time, to the minute.
static std::string date_of(int64_t seconds) {
    const std::time_t when = std::time_t(seconds);
    const std::tm *const parts = std::localtime(&when);
    char text[32];
    // The text takes 16 characters for a four-digit year, well within the 32. A time that
    // localtime can't convert gives "", and so the list shows a blank instead of a date.
    return parts ? std::string(text, std::strftime(text, sizeof text, "%Y-%m-%d %H:%M", parts)) : "";
}

// ---- The list

// A star for who finished it.
static TexturePtr star_of(bool cleared) {
    // Both pictures are static: each is made on the first call and then shared by the rows of
    // every later list.
    static const TexturePtr yes =
        TovaTheme::icon({"....E....", "....E....", "EEEEEEEEE", "..EEEEE..", "..EEEEE..", ".EE...EE.", ".E.....E."});
    static const TexturePtr no =
        TovaTheme::icon({"....8....", "...8.8...", "888...888", "..8...8..", "..8.8.8..", ".8.8.8.8.", ".88...88."});
    return cleared ? yes : no;
}

// Reads the levels from disk each time, so after a change it is enough to call this again. It sets
// a status of its own; callers with something to tell must call say() afterwards. An empty or
// unknown focus_path leaves the focus on "New level".
void MakerScreen::show_library(const std::string &focus_path) {
    Column &page = _clear_page(LIBRARY);
    _heading(page, text_format("%s: your levels", title()));
    Flow &row = page.add<Flow>(gap(6));
    Button &fresh = row.add<Button>("New level", [this] { new_level(); });
    row.add<Button>("Remix a level", [this] { show_remix(); });
    row.add<Button>("Bring in shared levels", [this] { bring_in(); });
    row.add<Button>("Other game", [this] { show_games(); });

    Column &list = _scroll_list(page);
    const std::vector<SavedLevel> saved = MakerLibrary::list(game);
    Button *focus = &fresh;
    for (const SavedLevel &level : saved) {
        const bool remixed = level.origin.starts_with("remix ");
        // "remix " is six characters long, so the origin "remix 12" is shown as "remix of level
        // 12".
        const std::string from = remixed ? "remix of level " + level.origin.substr(6) : "new";
        Button &button = _button(list,
                                 text_format("%s    %s    %s%s", level.name, date_of(level.modified), from,
                                             level.cleared.empty() ? "" : "    cleared"),
                                 [this, level] { _on_level_button(level); });
        button.set_icon(star_of(!level.cleared.empty()));
        if (level.path == focus_path) focus = &button;
    }
    if (saved.empty())
        list.add<Label>(text_format("No levels yet: make a new one, or remix one of %s's.", title()), Label::WRAP);
    say(text_format("%d saved level%s for %s, kept in %s", saved.size(), plural(saved.size()), title(),
                    shown_path(MakerLibrary::dir_for(game))),
        LIST_KEYS);
    focus->grab_focus();
}

void MakerScreen::_on_level_button(const SavedLevel &level) {
    // Each answer holds its own copy of the level, because the list it came from is gone by the
    // time a button is pressed.
    ask(level.name, {{"Edit", [this, level] { edit_saved(level.path); }},
                     {"Play", [this, level] { play_saved(level.path); }},
                     {"Rename", [this, level] { rename_box(level.path, level.name); }},
                     {"Duplicate", [this, level] { _duplicate(level.path); }},
                     {"Share", [this, level] { share(level.path); }},
                     {"Delete", [this, level] { _confirm_delete(level); }},
                     {"Cancel", nullptr}});
}

void MakerScreen::_duplicate(const std::string &path) {
    const std::string copy = levels.duplicate_level(path);
    // The focus goes to the copy, or stays on the original if there is none.
    show_library(copy.empty() ? path : copy);
    say(copy.empty() ? "Not duplicated: " + levels.error : "Duplicated.");
}

void MakerScreen::_confirm_delete(const SavedLevel &level) {
    ask(text_format("Delete \"%s\"? It can't be brought back.", level.name),
        {{"Keep it", [this, level] { show_library(level.path); }},
         {"Delete", [this, level] {
              const bool gone = levels.delete_level(level.path);
              // After a failure the level is still there and gets the focus back.
              show_library(gone ? "" : level.path);
              say(gone ? text_format("Deleted \"%s\".", level.name) : "Not deleted: " + levels.error);
          }}});
}

// ---- Levels for others, and theirs

// In a folder that the player chooses; it is offered first the next time.
void MakerScreen::choose(std::string &folder, const std::string &question, const std::string &accept,
                         const std::string &note, std::function<void()> chosen) {
    make_folders(folder);
    // The first callback refers to this method's parameters and so must run before the method
    // returns; the second runs later and owns what it needs, apart from `folder`.
    choose_folder(
        *ui(),
        [&](FolderChooser &chooser) {
            chooser.title_text = question, chooser.accept_text = accept, chooser.note_text = note;
            chooser.look_for_games = false;
            chooser.start_dir = folder;
        },
        [page = Ref<MakerScreen>(*this), &folder, chosen = std::move(chosen)](const std::string &path) {
            // The screen may be gone when the player answers. `folder` is one of its members
            // (share_dir or inbox_dir), so neither it nor `chosen` may be touched before this
            // test.
            if (!page) return;
            // Stored before chosen() runs, since the callbacks of share() and bring_in() read the
            // folder from the member.
            folder = path;
            chosen();
        });
}

static std::string shared_name(const std::string &game, const std::string &level) {
    std::string name = game + "_" + strip(level);
    // Characters that file systems refuse, and spaces, each become an underscore: the level "Ice:
    // part 2" gives "Ice__part_2" after the game's id and its underscore.
    std::ranges::replace_if(
        name, [](char letter) { return std::string_view(":/\\?*\"|%<> ").find(letter) != std::string_view::npos; },
        '_');
    return name + SHARED_TYPE;
}

// The level is loaded into the open model, taking the place of the one there. The name is returned
// as soon as the chooser has been asked for, before anything is written; "" means that it didn't
// get that far.
std::string MakerScreen::share(const std::string &path) {
    if (!model().load_doc(path)) return say("Can't share it: " + model().error), "";
    const std::string text = model().share_text();
    if (text.empty()) {
        show_library(path);
        return say("Not shared: " + model().error), "";
    }
    const std::string file = shared_name(game, model().doc_name);
    choose(share_dir, "Where should the shared level go?", "Save it here", "It will be saved as " + file,
           [this, file, text] {
               // By now share_dir is the folder that was just chosen, while the file name and text
               // are copies made when sharing began.
               const std::string target = join_path(share_dir, file);
               if (!write_text(target, text)) return say("Not shared: can't write " + shown_path(target));
               say(
                   text_format("Shared as %s (%d bytes): send that file; the other player chooses its folder with "
                               "Bring in shared levels.",
                               shown_path(target), text.size()));
           });
    return file;
}

void MakerScreen::bring_in() {
    choose(inbox_dir, "Choose the folder with the shared levels", "Bring them in",
           text_format("Every %s level file (%s) in the folder comes in.", title(), SHARED_TYPE),
           [this] { bring_in_from(inbox_dir); });
}

// Saves the folder's shared levels of this game among the player's own and returns how many were
// new. Known ones and failures are only told in the status.
int MakerScreen::bring_in_from(const std::string &folder) {
    // A second model of the same game does the reading, so the level in the open model isn't
    // replaced by each file that is looked at.
    MakerModel reader;
    if (!reader.open(model().found, false)) return say(reader.error), 0;
    // Describes whatever the reader holds at the moment of the call, so it must be called right
    // after a successful load. The name is part of it: the same level under another name counts as
    // a different one.
    const auto key = [&reader] { return reader.doc_name + reader.fingerprint(); };
    std::set<std::string> known;
    // A saved level that can't be loaded is passed over, and a shared copy of it then counts as
    // new.
    for (const SavedLevel &level : MakerLibrary::list(game))
        if (reader.load_doc(level.path)) known.insert(key());

    int count = 0, had = 0;
    std::vector<std::string> notes;
    for (const FileEntry &file : list_folder(folder)) {
        if (!file.regular || !file.name.ends_with(SHARED_TYPE)) continue;
        std::string why;
        const auto text = read_text(join_path(folder, file.name), LARGEST_SHARED, &why);
        if (text) {
            const Json shared = parse_json(*text).value_or(Json());
            // Files of other games, and those that aren't a JSON object, are skipped without a
            // note.
            if (!shared.is_object() || json_text(shared, "game") != game) continue;
            // The key is only asked for when the file has opened; otherwise the reader would not
            // hold this file's level.
            const bool opened = reader.open_shared(*text), is_known = opened && known.contains(key());
            // A known level is not saved again. For a new one a failed save falls through to the
            // note below, with the reader's error.
            if (is_known || (opened && reader.save_doc())) {
                ++(is_known ? had : count);
                // Lets a later file in the same folder with the same key be recognised: of two
                // such files the first adds to `count`, the second to `had`.
                known.insert(key());
                continue;
            }
            why = reader.error;
        }
        notes.push_back(text_format("%s: %s", file.name, why));
    }
    // More would leave no room for the levels.
    if (const size_t all = notes.size(); all > MOST_NOTES) {
        notes.resize(MOST_NOTES);
        notes.push_back(text_format("And %d more like these.", all - MOST_NOTES));
    }
    // Put in at the front, and the next line in front of it, so the status begins with what came
    // in, then what was there already, then the problems. "No shared levels" is said only when
    // both numbers are zero.
    if (had) notes.insert(notes.begin(), text_format("Already among your levels: %d.", had));
    if (count)
        notes.insert(notes.begin(), text_format("Brought in %d shared level%s.", count, plural(size_t(count))));
    else if (!had)
        notes.insert(notes.begin(), text_format("No shared %s levels in %s.", title(), shown_path(folder)));
    show_library();
    say(join(notes, " "));
    return count;
}

// ---- A level to build on

void MakerScreen::add_levels(Column &list, const std::vector<LevelSlot> &slots, int now,
                             std::function<void(int)> chosen) {
    // For DORUVIDEZ the slot's name stands alone; the other families get the number in front of
    // it.
    const bool named = model().game->family != GameFamily::DORUVIDEZ;
    const int first = model().family().first_slot;  // what comes before it can't be played
    Button *focus = nullptr;
    for (const LevelSlot &slot : slots) {
        const std::string label = named ? text_format("%d  %s", slot.number, slot.name) : slot.name;
        Button &button = _button(list, label + (slot.number == now ? "   (now)" : ""),
                                 [chosen, number = slot.number] { chosen(number); });
        // The first playable slot takes the focus, unless the current one is in the list. With
        // first 1, slots 0 to 3 and now 2, slot 1 is taken and then replaced by 2. show_remix()
        // passes -1 for no current level.
        if ((!focus && slot.number >= first) || slot.number == now) focus = &button;
    }
    Button &away = _button(list, "Back", [this] { back(); });
    (focus ? focus : &away)->grab_focus();
}

void MakerScreen::show_remix() {
    Column &page = _clear_page(REMIX);
    _heading(page, text_format("Remix one of %s's levels (the game's own stays as it is)", title()));
    add_levels(_scroll_list(page), model().level_list(), -1, [this](int number) { remix(number); });
    say("", "Move: arrows / d-pad   Remix: Enter / A   Back: Esc / B");
}

void MakerScreen::new_level() {
    // Numbered by how many levels are saved: with three in the list the next is "My level 4".
    if (!model().new_level(text_format("My level %d", MakerLibrary::list(game).size() + 1)))
        return say("Can't make a level: " + model().error);
    show_editor();
}

void MakerScreen::remix(int number) {
    // The editor opens only after success; otherwise the list stays, with the reason in the
    // status.
    if (!model().remix(number)) return say("Can't remix: " + model().error);
    show_editor();
}

void MakerScreen::edit_saved(const std::string &path) {
    if (!model().load_doc(path)) return say("Can't open it: " + model().error);
    show_editor();
}

// ---- Names

void MakerScreen::rename_box(const std::string &path, const std::string &name) {
    ask_name(name, [this, path](const std::string &wanted) { _rename(path, wanted); });
}

void MakerScreen::_rename(const std::string &path, const std::string &name) {
    if (name.empty()) return say("A level needs a name.");
    // An empty path stands for the level in the editor. Only its name in memory changes, and dirty
    // makes the next save write it; a level from the library is renamed on disk at once.
    if (path.empty()) {
        model().doc_name = name;
        model().dirty = true;
        return refresh();
    }
    const bool renamed = levels.rename(path, name);
    show_library(path);
    say(renamed ? text_format("Renamed \"%s\".", name) : "Not renamed: " + levels.error);
}
