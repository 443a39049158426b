// Keys of the main screen, the phone's back request, and leaving the program.
#include "base/clock.h"
#include "base/folders.h"
#include "base/shell_messages.h"
#include "platform/ui/ui.h"
#include "shell/launcher.h"
#include "shell/look/launcher_page.h"
#include "shell/look/tova_theme.h"
#include "shell/play/game_host.h"
#include "sim/scancodes.h"

void Launcher::confirm_quit() {
    // A second request while the question is open must not stack another layer.
    if (quit_layer) return;
    Layer &layer = ui()->open_layer();
    quit_layer = layer;
    const int scale = style().scale;
    layer.set_style(TovaTheme::build(scale));
    const float gap = 10.f * scale, apart = 8.f * scale;
    Column &box = layer.add<Panel>().add<Margins>(gap).add<Column>(gap);
    box.add<Label>("Quit Tovaglider?", Label::LINE, Align::CENTER);
    Row &answers = box.add<Row>(apart, Align::CENTER);
    Button &quit = answers.add<Button>("Quit", [this] { ui()->window->quit(); });
    // `canceled` is assigned further down; the button looks it up when it is pressed, so Stay and
    // a cancel from close_page() do the same.
    Button &stay = answers.add<Button>("Stay", [&layer] { layer.canceled(); });
    // Both buttons get the width of the wider one plus the gap: with 40 and 52, and a gap of 8,
    // each is at least 60 wide.
    const float wide = std::max(quit.least_width(), stay.least_width()) + apart;
    for (Button *button : {&quit, &stay}) {
        button->set_least(wide, 0);
        // A button that is its own neighbor keeps the focus, so the arrows can't lead out of the
        // question.
        button->set_neighbor(Event::UP, *button);
        button->set_neighbor(Event::DOWN, *button);
    }
    quit.set_neighbor(Event::LEFT, quit);
    stay.set_neighbor(Event::RIGHT, stay);
    layer.canceled = [this, &layer] {
        layer.close();
        if (quit_button) quit_button->grab_focus();
    };
    // Stay has the focus at first, so a hasty Enter doesn't quit.
    stay.grab_focus();
}

bool Launcher::close_page() {
    // A layer lies over the page, so it is closed first. One without a `canceled` handler, such as
    // the wait panel, is passed over and the page is asked.
    if (const Layer *top = ui()->top_layer(); top && top->canceled) return top->canceled(), true;
    return page && page->back();
}

bool Launcher::may_close() {
    // The page is asked before the game is stopped, so a refusal leaves the game untouched.
    if (page && !page->may_close()) return false;
    if (!playing || !playing->running()) return true;
    leave_after_game = true;
    playing->stop();
    return false;
}

std::string Launcher::back() {
    std::string did;
    if (host()) {
        // Only the press is sent here. frame() sends the release once 100000 microseconds, a tenth
        // of a second, have passed; animate(true) keeps the frames coming until then.
        host()->send_key(Scancodes::KEY_ESC, true, KeySource::TOUCH);  // in a menu it leads back into the game
        escape_until = clock_usec() + 100000;                          // games look at their keys now and then only
        animate(true);
        did = "Escape to the game";
    } else if (const std::string opened = page ? page->name : ""; close_page()) {
        did = opened.empty() ? "page closed" : opened + ": back";
    } else {
        did = "to the background";
    }
    ShellMessages::note("Back: " + did);
    return did;
}

void Launcher::frame(double) {
    if (clock_usec() < escape_until) return;
    animate(false);
    // The game may have ended while the key was held, and then there is nobody to release it for.
    if (host()) host()->send_key(Scancodes::KEY_ESC, false);
}

void Launcher::toggle_fullscreen() {
    Window *window = ui()->window;
    if (!window) return;
    window->set_full_screen(!window->full_screen());
    // The window's state is read back, so what is saved is what it reports and not what was asked
    // for.
    settings.set_value("fullscreen", window->full_screen());
    save_settings();
}

bool Launcher::input(const Event &event) {
    // The back request is taken before the check for a game, since back() has its own answer for
    // one. All other events are left to a running game.
    if (event.type == Event::BACK) return back(), true;
    if (host()) return false;
    if (event.type == Event::PAD_PRESS && event.button == PAD_START && ui()->window) {
        ui()->window->put_action(Event::ACCEPT);
        return true;
    }
    // Ten keys after F1 is F11. Repeats are ignored, or holding the key would switch back and
    // forth.
    if (event.type != Event::KEY_PRESS || event.key != KEY_F1 + 10 || event.repeat) return false;
    toggle_fullscreen();
    return true;
}

// Esc and B that nobody took: the topmost page closes, else the player wants to leave.
bool Launcher::unhandled(const Event &event) {
    if (event.type != Event::ACTION_PRESS || event.action != Event::CANCEL || host()) return false;
    // A page that stays open when asked to close also prevents the question about quitting.
    if (!close_page() && !page && !on_android()) confirm_quit();
    return true;
}
