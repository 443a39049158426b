// The main screen's start, the folders of games that it remembers, and the pages that open over the tiles.
#include "shell/launcher.h"

#include <algorithm>

#include "base/folders.h"
#include "base/main_thread.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "base/version.h"
#include "platform/system.h"
#include "shell/export_page.h"
#include "shell/howto_page.h"
#include "shell/import_page.h"
#include "shell/library/android_bridge.h"
#include "shell/library/folder_chooser.h"
#include "shell/look/starfield.h"
#include "shell/look/tova_theme.h"
#include "shell/maker/maker_screen.h"
#include "shell/play/game_host.h"
#include "shell/suite/closet_page.h"
#include "shell/suite/packs_page.h"
#include "shell/suite/studio_page.h"

// Besides Android itself, a system where AndroidSaf is available counts as a phone. Where the
// difference matters, as for the Quit button, on_android() is asked instead.
Launcher::Launcher() : phone(on_android() || AndroidSaf::available()) {
    resized = [this] { follow_size(); };
}

// The screen is built and focused before the lock is looked at, so the wait panel has something to
// lie over. If another copy runs, neither the lock is taken nor the folders searched here;
// start_anyway() does both later.
void Launcher::start() {
    Window *window = ui()->window;
    ShellMessages::note(text_format("Tovaglider %s on %s (%s), sound chip %s", program_version(), system_name(),
                                    window ? window->renderer() : "no window", "ready"));
    GameImporter::bring_back_games();
    const auto remembered = settings.get_value("game_folders").get<std::vector<std::string>>();
    // Remembered folders go in front of those that were set as options before start().
    library.folders.insert(library.folders.begin(), remembered.begin(), remembered.end());
    build();
    tiles().tile(KNOWN_GAMES.front().id).grab_focus();
    if (lock.other_copy_running()) return show_wait_panel();
    lock.take();
    // The search is put off until after this call. The Ref lets the deferred call notice that the
    // launcher is gone by then, which a bare `this` could not.
    call_deferred([ref = Ref<Launcher>(*this)] {
        if (ref) ref->library.scan();
    });
}

void Launcher::build() {
    stars = &add<Starfield>();
    tiles_page = &add<TilesPage>(library);
    tiles_page->rescaled = [this](int scale) {
        set_style(TovaTheme::build(scale));
        stars->set_pixel(scale);
    };
    tiles_page->chosen = [this](const std::string &id) {
        // Both arms of the conditional need the same type, so the bool of launch() is cast to void
        // to match show_howto().
        library.game(id).playable() ? void(launch(id)) : show_howto(id);
    };
    library.painted = [this](const std::string &id, Picture picture) { tiles().tile(id).set_art(std::move(picture)); };
    library.changed = [this] {
        // On a phone there is no export button, so the pointer stays null.
        if (export_button) export_button->set_enabled(!library.exportable().empty());
        if (page) page->games_changed();
        update_notes();
    };

    add_button = &tiles().add_button(phone ? "Import games" : "Add a folder", [this] { pick_games(); });
    // In this order three lines of buttons fit beside the sign at 1024 x 768; below it they push a game out of sight.
    if (!phone) {
        export_button = &tiles().add_button("Export for Android", [this] { show_export(); });
        export_button->set_enabled(false);
    }
    maker_button =
        &tiles().add_button("Zozu Vudov", [this] { open_page<MakerScreen>(*maker_button, library, settings); });
    maker_button->tooltip = "Build your own levels, and play them";
    closet_button = &tiles().add_button(
        "Dare'v Arodar", [this] { open_page<ClosetPage>(*closet_button, library, settings, tiles().selected_game()); });
    closet_button->tooltip = "Choose what Zuvu wears";
    packs_button = &tiles().add_button("Asset packs", [this] { show_packs(tiles().selected_game()); });
    studio_button = &tiles().add_button("Asset Studio", [this] { show_studio(); });
    howto_button = &tiles().add_button("How to add games", [this] { show_howto(); });
    if (!on_android()) quit_button = &tiles().add_button("Quit", [this] { confirm_quit(); });
    follow_size();
    update_notes();
}

// ---- Size

constexpr float DOTS_PER_INCH = 160;  // of a screen on which a phone's systems draw one to one

// Gives the factor for a phone's screen: 420 dots per inch make 420 / 160 = 2.625, while 120 would
// make 0.75 and is raised to 1. An unknown density of 0, or a screen that isn't a phone's, gives
// 1.
float Launcher::scale_for(float dots_per_inch, bool mobile) {
    return mobile && dots_per_inch > 0 ? std::max(1.f, dots_per_inch / DOTS_PER_INCH) : 1;
}

void Launcher::follow_size() {
    // A change of size can come before build() has made the tiles; build() calls this again at its
    // end.
    if (!tiles_page || !ui()) return;
    const float dots = ui()->window ? ui()->window->density() : 0;
    // The cast drops the fraction, so a factor of 2.625 is handed on as 2.
    tiles().fit(box().w, box().h, int(scale_for(dots, phone)));
}

// ---- A second copy of the program

void Launcher::show_wait_panel() {
    Layer &layer = ui()->open_layer();
    wait_layer = layer;
    const int scale = style().scale;
    layer.set_style(TovaTheme::build(scale));
    Column &box = layer.add<Panel>().add<Margins>(8.f * scale).add<Column>(10.f * scale);
    // The text asks for 300 shell pixels, but leaves 72 of the window's width free. At scale 2
    // that is 600 in a window 1280 wide, and 500 - 144 = 356 in one 500 wide. `this->box()` is the
    // launcher's own area, since the local `box` hides the method.
    box.add<Label>(ShellMessages::already_running(), Label::WRAP, Align::CENTER)
        .set_least(std::min(300.f * scale, this->box().w - 72 * scale), 0);
    box.add<Row>(0, Align::CENTER).add<Button>("Start anyway", [this] { start_anyway(); }).grab_focus();
}

void Launcher::start_anyway() {
    // Without an open panel there is nothing to catch up on, so a repeated call does not take the
    // lock or search again.
    if (!wait_layer) return;
    wait_layer->close();
    lock.take();
    library.scan();
}

// ---- Settings

void Launcher::save_settings() {
    // A save that succeeds empties the message, so an earlier failure disappears from the notes.
    not_saved = settings.save() ? "" : ShellMessages::settings_not_saved(file_name(settings.path));
    update_notes();
}

void Launcher::update_notes() {
    std::vector<std::string> notes = {settings_error, settings.error, not_saved, nothing_in_folder()};
    // Empty messages are dropped before joining, or they would leave blank lines between the
    // others.
    std::erase(notes, "");
    tiles().set_notes(join(notes, "\n"));
}

// ---- Folders of games

std::string Launcher::nothing_in_folder() const {
    if (added.empty() || !library.nothing_in(added)) return "";
    return "There is no game in " + shown_path(added) + ", nor in the two levels of folders inside it.";
}

void Launcher::pick_games() {
    choose_folder(
        *ui(),
        [this](FolderChooser &chooser) {
            const Json folders = settings.get_value("game_folders");
            // The page would hang at a drive that doesn't answer.
            if (!folders.empty() && !library.waits_for(folders.back())) chooser.start_dir = folders.back();
            if (phone) chooser.accept_text = "Import this folder";
        },
        [this](const std::string &folder) {
            if (folder.starts_with("content://") && AndroidSaf::available())
                import_games(std::make_shared<SafSource>(folder));
            else if (phone)
                import_games(std::make_shared<FolderSource>(folder));
            else
                add_folder(folder);
        });
}

// A known folder is searched again: a game may have come into it.
void Launcher::add_folder(const std::string &folder) {
    Json folders = settings.get_value("game_folders");
    // The remembered list and the library's list grow together, and just for a folder that isn't
    // remembered yet, so picking one twice leaves no duplicate in the settings.
    if (std::ranges::find(folders, Json(folder)) == folders.end()) {
        folders.push_back(folder);
        library.folders.push_back(folder);
        settings.set_value("game_folders", folders);
        save_settings();
    }
    // Set for a known folder too, and before the search, so that the note about a folder without
    // games speaks of the latest choice.
    added = folder;
    library.scan();
}

// ---- Pages

void Launcher::take_page(LauncherPage &opened, Control &opener) {
    page = opened;
    tiles_page->hide();
    stars->set_shown(!opened.hides_sky());
    stars->animate(false);  // each twinkle draws the whole page
    // `opener` is held by reference, so it must outlive the page. `page` is emptied here, and
    // until then open_page() refuses another page. The tiles are shown before the focus goes back
    // to one of their controls.
    opened.left = [this, &opener] {
        page->close();
        page = {};
        show_tiles(true);
        opener.grab_focus();
    };
    opened.open();
}

void Launcher::import_games(std::shared_ptr<ImportSource> source) {
    ImportPage *opened = open_page<ImportPage>(*add_button, std::move(source));
    if (!opened) return;
    // Wraps the handler that take_page() set, which still has to run first to close the page and
    // bring back the tiles. Then `added` is cleared, so no note about an earlier folder stays, and
    // the search finds what was imported.
    opened->left = [this, left = std::move(opened->left)] {
        left();
        added.clear();
        library.scan();
    };
}

ExportPage *Launcher::show_export() {
    const std::vector<FoundGame> games = library.exportable();
    return games.empty() || !export_button ? nullptr : open_page<ExportPage>(*export_button, games);
}

void Launcher::show_howto(const std::string &id) {
    // The page gives the focus back to where it was asked for: the button, or the tile of that
    // game. The cast brings both to a common type for the conditional.
    Control &opener = id.empty() ? static_cast<Control &>(*howto_button) : tiles().tile(id);
    open_page<HowtoPage>(opener, library, id, phone);
}

void Launcher::show_packs(const std::string &id) { open_page<PacksPage>(*packs_button, library, settings, id); }

void Launcher::show_studio() {
    StudioPage *studio = open_page<StudioPage>(*studio_button, library, settings, tiles().selected_game());
    if (!studio) return;
    studio->packs_wanted = [this, studio] {
        // The id is read while the studio is still open. It must be left before show_packs(),
        // because open_page() returns null as long as a page is set.
        const std::string id = studio->shown_game();
        studio->leave();
        show_packs(id);
    };
}
