// What is shown, and what is done with a picture.
#include "shell/suite/studio_page.h"

#include <algorithm>

#include "base/files.h"
#include "base/folders.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "platform/ui/ui.h"

constexpr double FRAME_TIME = 0.12;  // seconds

// Category and pick belong to the game before, so they go first. The studio is null both without a
// game and after a failure, which is why the empty game is asked about before the studio.
void StudioPage::read_game() {
    category = 0;
    picked.clear();
    studio = found() ? AssetStudio::open(*found()) : nullptr;
    if (game.empty()) return say(INFO, "");
    if (!studio) return say(BAD, "The game's files could not be read.");
    studio->refresh(settings);
    say(INFO,
        text_format("%d pictures of %s. Pick one to see it; Replace... or drop a PNG on the window to put in your own.",
                    studio->order.size(), studio->title()));
}

void StudioPage::show_category(int index) {
    // The shown category is refused too, so focus coming back to its button doesn't refill the
    // grid and scroll it to the top.
    if (!studio || index < 0 || index >= int(studio->categories.size()) || index == category) return;
    category = index;
    fill_grid();
}

void StudioPage::pick(const std::string &name) {
    if (!studio || !studio->sprites.count(name)) return;
    // The old tile is unmarked while picked still names it. Either tile may be missing, as the map
    // holds the shown category alone.
    if (const auto before = tiles.find(picked); before != tiles.end()) before->second->set_picked(false);
    picked = name;
    if (const auto tile = tiles.find(picked); tile != tiles.end()) tile->second->set_picked(true);
    fill_inspector();
}

void StudioPage::frame(double seconds) {
    SuitePage::frame(seconds);
    // The rest is kept for the next call: 0.3 seconds make two steps and leave 0.06.
    for (since_step += seconds; since_step >= FRAME_TIME; since_step -= FRAME_TIME) ++steps;
    moving->show_step(steps);
}

// ---- The player's pictures

bool StudioPage::input(const Event &event) {
    if (event.type != Event::FILE_DROPPED) return false;
    // Several dropped files come in one text, parted by zero characters, which no path can
    // contain.
    drop_files(split(event.text, '\0'));
    return true;
}

void StudioPage::drop_files(const std::vector<std::string> &paths) {
    if (studio && !paths.empty() && visible()) replace_with(paths);
}

// A caller that has just saved a setting hands in how that went; the page then reports a failure
// of either save.
void StudioPage::replace_with(const std::vector<std::string> &paths, bool settings_saved) {
    if (!studio) return;
    const AssetStudio::Replaced result = studio->replace_files(paths, picked, settings);
    ShellMessages::note("Asset Studio: " + join(result.lines, " | "));
    settings_saved = settings_saved && result.settings_saved;
    // Tiles and inspector show the new pictures even if some files were refused, since the others
    // may have been taken.
    after_change();
    if (result.refused.empty()) return say(GOOD, join(result.lines, "\n"), settings_saved);
    // What went wrong comes first: of many files the page shows only the first lines.
    std::vector<std::string> lines = result.refused;
    // A refused file can have its line in both lists, and it is to be read once.
    for (const std::string &line : result.lines)
        if (std::ranges::find(result.refused, line) == result.refused.end()) lines.push_back(line);
    // Without a single replaced name it all failed; with one or more, a part did.
    say(result.names.empty() ? BAD : PARTLY, join(lines, "\n"), settings_saved);
}

std::string StudioPage::pictures_folder() const {
    const std::string pictures = pictures_dir();
    return start_folder(pictures == home_dir() ? downloads_dir() : pictures);  // there may be none
}

void StudioPage::choose_picture() {
    const ImageRecord &sprite = studio->sprites.at(picked);
    // The first function uses locals by reference, so it has to run before this method ends. The
    // second runs when a file is chosen, so it holds its own copy of the name and a Ref that tells
    // whether the page is still there.
    choose_folder(
        *ui(),
        [&](FolderChooser &chooser) {
            chooser.file_types = {"png"};
            chooser.title_text =
                text_format("A PNG picture for %s (%dx%d, or 2x, 3x, 4x that)", picked, sprite.w, sprite.h);
            chooser.accept_text = "Use this picture";
            chooser.start_dir = pictures_folder();
        },
        [page = Ref<StudioPage>(*this), name = picked](const std::string &path) {
            if (!page) return;
            page->settings.set_value("studio_folder", parent_folder(path));
            const bool saved = page->settings.save();
            // Another picture may be picked by now, and replace_with goes by the picked one.
            page->pick(name);
            page->replace_with({path}, saved);
        });
}

void StudioPage::export_template() {
    const std::string file = studio->export_template(picked);
    if (file.empty()) return say(BAD, "The template could not be written.");
    say(INFO,
        text_format("The template for %s is %s: draw over it at this size (or 2x, 3x, 4x), keep its name, and drop "
                    "it back here or use Replace....",
                    picked, shown_path(file)));
}

void StudioPage::revert() {
    const SuiteResult result = studio->revert(picked, settings);
    after_change();
    say(result.ok ? INFO : BAD, result.message);
    // After a revert there may be nothing left to revert, and fill_inspector has then disabled the
    // button that had the focus.
    replace_button->grab_focus();
}

void StudioPage::after_change() {
    for (const auto &[name, tile] : tiles) fill_tile(name);
    fill_inspector();
}

void StudioPage::packs_changed(const std::string &game_id) {
    // News about another game changes nothing that is shown here.
    if (!studio || game_id != game) return;
    studio->refresh(settings);
    after_change();
}
