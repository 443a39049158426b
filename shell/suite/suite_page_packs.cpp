// What the pages of the suite say, and packs on their way to and from other players.
#include "base/files.h"
#include "base/folders.h"
#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"
#include "shell/suite/suite_page.h"

// ---- The message line

constexpr int LEAST_LINES = 2;
constexpr size_t MOST_LINES = 6;  // more would push the page away: then the rest is a tooltip

void SuitePage::add_message_line(Column &column) {
    message = &column.add<Label>("", Label::WRAP);
    message->name = "message";
    // Room for LEAST_LINES lines with one shell pixel between them, so a one-line message takes as
    // much height as a two-line one. With a line size of 8 that is 2 * 9 - 1 = 17 shell pixels.
    message->set_least(0, px(float(LEAST_LINES * (TovaTheme::line_size() + 1) - 1)));
    message->resized = [this] { fit_message(); };
    // The label is new after each rebuild, while `said` and `said_as` outlive it, so the last
    // message is put back here.
    fit_message();
}

void SuitePage::fit_message() {
    // Without a label the message just waits in `said` until add_message_line() makes one.
    if (!message) return;
    const int scale = style().scale;
    // A label that was not laid out yet has no width. The page's width stands in until `resized`
    // calls this again with the real one.
    const float room = message->box().w > 0 ? message->box().w : width_in_page();
    const std::string fits = join(style().font->wrap(said, scale, room + float(scale), MOST_LINES), "\n");
    message->tooltip = fits.ends_with("…") ? said : "";
    message->set_text(fits);
    message->set_color(TovaTheme::ega(said_as));
}

void SuitePage::say(Kind kind, const std::string &text, bool settings_saved) {
    said = text;
    // A failed save outranks the kind that was asked for: even GOOD news then appears in the
    // colour of BAD.
    said_as = settings_saved ? kind : BAD;
    if (!settings_saved) said += (text.empty() ? "" : " ") + std::string("The settings could not be saved.");
    fit_message();
}

// ---- Packs

std::string SuitePage::start_folder(const std::string &otherwise) const {
    const std::string last = settings.get_text("studio_folder");
    // The remembered folder may be gone by now, and then the caller's choice counts.
    return !last.empty() && is_folder(last) ? last : otherwise;
}

void SuitePage::share(const std::string &pack) {
    if (AssetPacks::pack_pictures(game, pack).empty()) return say(BAD, AssetPacks::no_pictures(pack));
    choose_folder(
        *ui(),
        [&](FolderChooser &chooser) {
            chooser.look_for_games = false;
            chooser.title_text = text_format("Where to put \"%s\" to share it", pack);
            chooser.accept_text = "Share it here";
            chooser.note_text =
                text_format("A folder and a ZIP named \"%s %s\" go inside the folder shown.", game, pack);
            chooser.start_dir = documents_dir();
        },
        [page = Ref<SuitePage>(*this), game_id = game, pack](const std::string &folder) {
            if (!page) return;
            const PackShared shared = AssetPacks::export_pack(game_id, pack, folder);
            page->say(shared.ok ? GOOD : BAD, shared.message);
        });
}

void SuitePage::choose_pack(const std::string &start) {
    choose_folder(
        *ui(),
        [&](FolderChooser &chooser) {
            chooser.file_types = {"zip"};
            chooser.allow_folder = true;
            chooser.title_text = "A shared pack: pick its ZIP, or open its folder";
            chooser.accept_text = "Bring in this pack";
            chooser.note_text = "With no ZIP picked, the folder shown is brought in.";
            chooser.start_dir = start;
        },
        [page = Ref<SuitePage>(*this)](const std::string &path) {
            if (page) page->bring_in(path);
        });
}

void SuitePage::bring_in(const std::string &path) {
    const PackBrought brought = AssetPacks::import_pack(path, game);
    // A failed import leaves nothing to switch on. It counts as saved, so that say() adds no words
    // about the settings to the import's own message.
    const bool saved = !brought.ok || AssetPacks::switch_on(settings, brought.game, brought.pack);
    // The game comes from the import's result, not from `game`, so an override has to compare the
    // two if it cares only about the shown one.
    if (brought.ok) packs_changed(brought.game);
    say(brought.ok ? GOOD : BAD, brought.message, saved);
}
