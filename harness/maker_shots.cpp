// --tool=maker_shot: pictures of the level maker's pages, with something built on them.
#include <cstdio>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "harness/game_window.h"
#include "harness/level_tools.h"
#include "shell/maker/maker_screen.h"

namespace {

// Steers a real maker screen through its pages and saves a picture of each. The steps follow one
// pattern: change something on the screen, let some refreshes go by with turns, then shoot. open
// has to succeed before take_all, since it makes the screen that the other methods use. The steps
// build on each other, so the first failure ends the whole series.
class MakerShots {
public:
    explicit MakerShots(const ToolOptions &options)
        : out(options.text("out", join_path(user_dir(), "maker.png"))),
          game(options.text("game", "zuvu4")),
          level(options.whole("remix", 1)),
          folder(absolute_path(options.text("game_data", options.text("sample")))) {}

    bool open(const ToolOptions &options);
    bool take_all();

private:
    void turns(int count) {
        for (int i = 0; i < count; ++i) turn_window(window, ui);
    }
    bool open_game(const std::string &id);
    bool build(const std::string &id);  // a new level with some of everything
    bool shoot(const std::string &name);

    const std::string out, game;
    const int level;
    const std::string folder;
    Window window;
    GameLibrary library;
    Settings settings;
    // Declared after the window, the library and the settings, so that it is destroyed before
    // them; the screen added to it is given the last two.
    Ui ui{window};
    MakerScreen *screen = nullptr;
};

bool MakerShots::open(const ToolOptions &options) {
    if (!open_window(window, options, "1600x900")) return false;
    ui.resize(window.w(), window.h());
    library.make_art = false;
    library.folders = {join_path(folder, "vadadir193"), folder};
    // The scan is waited for here, so the screen begins with a finished library. Refreshes go on
    // meanwhile, with a millisecond of sleep between them to spare the processor.
    library.scan();
    while (library.scanning()) turns(1), sleep_usec(1000);
    screen = &ui.add<MakerScreen>(library, settings);
    ui.layout();
    screen->open();
    turns(20);
    return true;
}

bool MakerShots::shoot(const std::string &name) {
    // The name given with --out is only a stem: maker.png becomes maker_games.png,
    // maker_library.png and so on.
    const std::string path = without_extension(out) + "_" + name + ".png";
    if (!save_picture(path, shot_of(window, ui))) return false;
    std::printf("shot: %s\n", path.c_str());
    return true;
}

bool MakerShots::open_game(const std::string &id) {
    screen->close_dialog();
    if (screen->open_game(id))
        while (screen->opening()) turns(1), sleep_usec(1000);
    turns(5);
    // Whether opening worked is read from the page that the screen ended on, which covers both a
    // refusal at once and a failure while loading.
    return screen->page() == MakerScreen::LIBRARY || (tool_failed(id + ": " + screen->status_text()), false);
}

bool MakerShots::build(const std::string &id) {
    if (!open_game(id)) return false;
    screen->new_level();
    screen->close_dialog();  // of the tour
    turns(10);
    MakerModel &model = screen->model();
    // Everything is placed relative to the start, so the same steps fit a new level of whichever
    // game is open.
    const LevelCell start = model.start_at();
    screen->editor()->palette().show_category(0);
    // A part outside a kit is a single tile and is written straight into its plane; a part in a
    // kit goes through fill_terrain. Both fill the same seven cells, four rows above the start.
    if (const auto part = screen->editor()->palette().part(); part && !part->in_kit())
        model.fill_rect(part->plane, {start.x + 3, start.y - 4}, {start.x + 9, start.y - 4}, part->value);
    else if (part)
        model.fill_terrain(part->value, {start.x + 3, start.y - 4}, {start.x + 9, start.y - 4});
    for (int y = start.y - 9; y <= start.y - 7; ++y)
        for (int x = start.x + 10; x <= start.x + 16; ++x) model.brush_at({x, y}, true);
    const std::vector<PartCategory> &kinds = model.parts->categories;
    // Categories are found by name, as their position may differ between games. Without such a
    // category the first one stays chosen, and its part is painted below.
    for (size_t i = 0; i < kinds.size(); ++i)
        if (kinds[i].name == categories::ENEMIES) screen->editor()->palette().show_category(int(i));
    if (const auto part = screen->editor()->palette().part())
        model.paint(part->plane, {start.x + 6, start.y}, part->value);
    model.end_stroke();
    screen->editor()->view().set_cursor({start.x + 6, start.y - 5});
    screen->editor()->refresh();
    turns(10);
    return true;
}

bool MakerShots::take_all() {
    if (!shoot("games") || !open_game(game) || !shoot("library") || !build(game) || !shoot("editor")) return false;
    screen->editor()->toggle_whole();
    turns(5);
    if (!shoot("whole")) return false;
    // Back to the normal view, or the pictures that follow would still show the whole level.
    screen->editor()->toggle_whole();
    screen->open_menu();
    turns(5);
    if (!shoot("menu")) return false;
    screen->editor()->start_tour();
    for (size_t step = 1; step <= maker_texts::TOUR.size(); ++step) {
        // The tour opens on its first step, so only later steps need the key.
        if (step > 1) window.put_action(Event::ACCEPT);  // "Next"
        turns(5);
        if (!shoot("tour" + std::to_string(step))) return false;
    }
    screen->rename_box("", screen->model().doc_name);
    turns(5);
    if (!shoot("name")) return false;
    screen->close_dialog();
    screen->show_slots();
    turns(5);
    if (!shoot("settings")) return false;
    for (const char *other : {"zuvu1", "vadadir"})
        if (other != game && (!build(other) || !shoot(other))) return false;
    // The loop has opened other games in the meantime, so the wanted one is opened again before
    // its levels are shown.
    if (!open_game(game)) return false;
    screen->show_remix();
    turns(5);
    if (!shoot("levels")) return false;
    screen->remix(level);
    screen->close_dialog();
    turns(10);
    return shoot("remix");
}

}  // namespace

int run_maker_shot(const ToolOptions &options) {
    MakerShots shots(options);
    return shots.open(options) && shots.take_all() ? 0 : 1;
}
