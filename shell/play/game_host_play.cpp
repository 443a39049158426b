// A running game's pauses, settings, frames and place on the screen.
#include "shell/play/game_host.h"

#include <algorithm>
#include <cmath>

#include "base/clock.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"
#include "shell/play/game_host_run.h"
#include "shell/play/stage_layout.h"

static constexpr char PAD_GONE_TEXT[] = "Controller disconnected\nReconnect it, or press any key to go on";
static constexpr char PAD_GONE_TOUCH_TEXT[] =
    "Controller disconnected\nReconnect it, press any key or touch the screen";
static constexpr char NO_SECRETS_TEXT[] = "No secrets found in this level.";
static constexpr char RESET_TEXT[] = "Controller buttons back to their defaults";
static constexpr int64_t MESSAGE_USEC = 3'000'000, LETTER_USEC = 70'000;  // a message stays as long as it is read
static constexpr int64_t POINTER_USEC = 2'000'000;
static constexpr Color VEIL = {0, 0, 0, 110};

// ---- Input and pauses

bool GameHost::input(const Event &event) {
    // pause_event() goes first, so that a press which ends a pause doesn't reach the game as well.
    if (!run) return false;
    if (pause_event(event)) return true;
    switch (event.type) {
        case Event::KEY_PRESS:
        case Event::KEY_RELEASE:
            // The key ten after F1 switches full screen, even in a pause. While the engine is
            // capturing keys for its controls, it is passed on like other keys. Repeats and the
            // release are swallowed, so holding it down switches once.
            if (event.key == KEY_F1 + 10 && run->engine->controls_capture != Capture::KEYS) {
                if (event.type == Event::KEY_PRESS && !event.repeat) run->options.step("fullscreen", 1);
                return true;
            }
            // In a pause, keys count as handled but go nowhere.
            return paused() || run->input.key(event);
        case Event::PAD_PRESS:
        case Event::PAD_RELEASE:
        case Event::PAD_MOVE:
            if (!paused()) run->input.pad(event);
            return true;
        case Event::ACTION_PRESS:
        case Event::ACTION_RELEASE: return true;  // the game has had the key or button itself
        // Notes the touch but leaves the event to others by returning false.
        case Event::TOUCH_PRESS: run->input.touched(); return false;
        case Event::MOUSE_MOVE: wake_pointer(); return false;
        default: return false;
    }
}

// What pauses the game, ends a pause, or is lost in one.
bool GameHost::pause_event(const Event &event) {
    // These events change the pauses and are still passed on. The second switch deals with
    // presses, which are swallowed when they end a pause.
    switch (event.type) {
        case Event::FOCUS_OUT: set_paused(FOCUS, true); return false;
        case Event::FOCUS_IN: set_paused(FOCUS, false); return false;
        case Event::PAD_GONE:
            // Losing a pad that isn't the one in use doesn't stop the game.
            if (event.pad == run->input.pad_device) set_paused(PAD, true);
            return false;
        case Event::PAD_CONNECTED:
            set_paused(PAD, false);  // it can come back with another number
            return false;
        default: break;
    }
    switch (event.type) {
        // Repeats of a held key are swallowed during this pause but don't end it; otherwise a key
        // already down when the pad went would resume the game at once.
        case Event::KEY_PRESS: return event.repeat ? (pauses & PAD) != 0 : end_pad_pause();
        case Event::PAD_PRESS:
        case Event::MOUSE_PRESS:
        case Event::TOUCH_PRESS:
        case Event::BACK: return end_pad_pause();
        default: return false;
    }
}

// Whatever the player does next ends the pause after a lost pad, and the game doesn't get it.
bool GameHost::end_pad_pause() {
    // Lifts just the PAD reason: if the window has lost the focus too, the game stays paused.
    if (!(pauses & PAD)) return false;
    set_paused(PAD, false);
    return true;
}

// The reasons are bits. With FOCUS and PAD set, `pauses` is 3; clearing FOCUS leaves 2, so the
// game is still paused and the threads hear nothing. They are told when the first reason comes and
// when the last one goes.
void GameHost::set_paused(Pause why, bool on) {
    const bool before = paused();
    pauses = on ? pauses | why : pauses & ~why;
    // Needed even if the game stays paused, as the text on the veil depends on the reason.
    redraw();
    if (!run || paused() == before) return;
    if (paused()) {
        // Lets go of what is held before the thread pauses, so that no key stays down through the
        // pause.
        run->input.release_all();
        wake_pointer();
    }
    run->thread.set_paused(paused());
    run->audio.set_paused(paused());
}

void GameHost::send_key(int scancode, bool down, KeySource from) {
    // A release gets through even in a pause, so a key can't get stuck. A press is dropped in a
    // pause, and also when it ends the one after a lost pad.
    if (run && !(down && (end_pad_pause() || paused()))) run->input.put(scancode, down, from);
}

void GameHost::reset_pad_buttons() {
    // The reset changes the bindings; the engine gets its new table of scancodes through
    // apply_setting().
    run->controls.reset("pad");
    apply_setting("controls");
    ShellMessages::note(RESET_TEXT);
    show_message(RESET_TEXT);
}

std::vector<int> GameHost::pads() const {
    // The caller's own list goes before the window's; with neither, no pad counts as connected.
    if (connected_pads) return connected_pads();
    return ui() && ui()->window ? ui()->window->pads() : std::vector<int>();
}

bool GameHost::pad_in_use() const {
    const std::vector<int> all = pads();
    return std::ranges::find(all, run->input.pad_device) != all.end();
}

bool GameHost::has_touch() const { return force_touch || (ui() && ui()->window && ui()->window->has_touch_screen()); }

// Many laptops have a touch screen, too: there the controls wait for a finger.
void GameHost::update_touch() {
    const bool other_hand = pad_in_use() || ui()->touch_rests();
    const bool wanted = TouchOverlay::wanted(has_touch(), other_hand, overlay->with_pad);
    // Runs at each refresh, so the overlay is told just when the answer changes.
    if (wanted != overlay->shown()) overlay->show_controls(wanted);
}

void GameHost::wake_pointer() {
    // Uses the window remembered at hiding, so it doesn't depend on ui() still leading to one.
    if (pointer_hidden) pointer_hidden->show_pointer(true);
    pointer_hidden = nullptr;
    pointer_until = clock_usec() + POINTER_USEC;
}

// The mouse has nothing to do in these games: its pointer goes away when it rests.
void GameHost::rest_pointer() {
    // A pointer already hidden is left alone, and so is one in a pause, when the player may want
    // the mouse.
    if (pointer_hidden || paused() || clock_usec() < pointer_until || !ui() || !ui()->window) return;
    pointer_hidden = ui()->window;
    pointer_hidden->show_pointer(false);
}

// ---- Settings that act while the game runs

void GameHost::apply_setting(const std::string &name) {
    if (!run) return;
    const OptionsModel &options = run->options;
    EngineSettings &engine = run->engine_settings;
    if (name.starts_with("fix_")) {
        engine.fixes = options.fixes();
    } else if (name == "controls" || name == "keys" || name == "pad" || name == "one_button_fire" ||
               name == "two_button_fire") {
        engine.shell_controls = run->controls.table();
        engine.shell_one_fire = options.get_bool(options.family.fire_setting) == options.family.fire_is_own;
    } else if (name == "native_resolution" || name == "smooth_motion" || name == "wide_view") {
        if (!run->native) return;
        run->wide = options.get_bool("wide_view");
        // The engine has to supply drawing lists if any of the three needs them: the wide view and
        // revealed secrets rely on the native view even with "native_resolution" off. In that case
        // `snap` is on.
        engine.draw_capture = options.get_bool("native_resolution") || run->wide || run->reveals;
        run->native->smooth = options.get_bool("smooth_motion");
        run->native->snap = !options.get_bool("native_resolution");
    } else if (name.starts_with("touch_")) {
        overlay->configure(TouchZones::layout_of(options.get_text("touch_layout")), options.get_int("touch_opacity"),
                           options.get_int("touch_size"), options.get_bool("touch_with_pad"));
        update_touch();
        return;
    } else if (name == "fullscreen") {
        if (ui() && ui()->window && !on_android()) ui()->window->set_full_screen(options.get_bool(name));
        return;
    } else if (name == "music_volume" || name == "effects_volume") {
        // The settings are percentages: 50 becomes 0.5.
        run->audio.configure(options.get_int("music_volume") / 100.0, options.get_int("effects_volume") / 100.0);
        return;
    } else if (name == "vedezu_sfx" || name == "vedezu_music") {
        run->audio.borrowed().effects = options.get_bool("vedezu_sfx");
        run->audio.borrowed().music = options.get_bool("vedezu_music");
        return;
    } else {
        return;  // what is read when it matters, and the pixels' shape, which the layout asks for
    }
    run->engine->change_settings(engine);
    redraw();
}

// ---- Once a refresh

void GameHost::frame(double seconds) {
    // The order matters: input goes in before the new frame is taken, the layout follows the frame
    // because it depends on the view chosen there, and end_if_done() is last because it may drop
    // the Run.
    if (!run) return;
    update_touch();
    run->input.frame();
    if (ui() && ui()->window) ui()->window->in_play = !paused() && run->input.player_there();
    if (!message.empty() && clock_usec() >= message_until) {
        message.clear();
        redraw();
    }
    rest_pointer();
    take_frame(seconds);
    lay_out();
    end_if_done();
}

void GameHost::take_frame(double seconds) {
    // Set even when no new frame has come, as the native view may move between frames.
    if (run->native) run->native->now = run->thread.even_t();
    if (FramePtr frame = run->thread.new_frame()) {
        const bool from_list = frame->notes.list && run->native;
        const FrameView *const before = run->view;
        // A frame with text goes to the text view. Otherwise the native view takes it if it
        // carries a drawing list and that view exists, and the card's picture is the fallback.
        run->view = !frame->text.empty() ? run->text.get() : from_list ? run->native.get() : run->picture.get();
        bool changed = run->view != before;
        if (run->view && run->view->show_frame(frame)) changed = true;
        if (run->backdrop && run->backdrop->set_palette(frame->palette)) changed = true;
        if (changed) redraw();
        if (for_maker && frame->notes.level && !way_back_told) tell_way_back();
        // `frame` is empty after the move, so the lines above use it first; tell_of_secrets()
        // reads `shown_frame` and needs the move done.
        shown_frame = std::move(frame);
        ++frames_shown;
        tell_of_secrets();
    } else if (run->view && run->view->changes_by_itself(seconds)) {
        redraw();
    }
}

// Secrets are marked in the native view, which the player may have switched off. A level without any says so, once.
void GameHost::tell_of_secrets() {
    if (!run->native) return;
    if (shown_frame->reveal != run->reveals) {
        run->reveals = shown_frame->reveal;
        // `draw_capture` depends on `reveals`, so it is worked out again and sent to the engine.
        apply_setting("native_resolution");
    }
    // Level 0 stands for no level or nothing revealed. It is remembered like a level, so switching
    // the secrets off and on again repeats the message.
    const int level = run->reveals ? shown_frame->notes.level : 0;
    if (level == run->secrets_told_level) return;
    const RevealedSecrets::Cells cells = level ? run->native->secrets->cells(level) : nullptr;
    // Returns without noting the level, so the next frame asks again.
    if (level && !cells) return;  // still looking
    run->secrets_told_level = level;
    if (cells && cells->empty()) show_message(NO_SECRETS_TEXT);
}

void GameHost::lay_out() {
    // Without a size there is nothing to lay out, and `text_scale` stays 0 until there is, which
    // keeps draw_over() from drawing.
    if (box().w <= 0 || box().h <= 0) return;
    if (const int scale = TovaTheme::pixel_scale(box().w, box().h); scale != text_scale) {
        text_scale = scale;
        overlay->set_style(TovaTheme::build(scale));
        overlay->set_scale(TouchOverlay::scale_for(ui() && ui()->window ? ui()->window->density() : 0));
    }
    const bool square = run->options.get_text("pixel_shape") != "4:3";
    const int tiles = run->wide ? StageLayout::wide_tiles(StageLayout::wide_width(box(), square)) : 0;
    if (tiles != run->engine_settings.wide_tiles) {
        // The engine is told just when the number changes, as this runs at each refresh.
        run->engine_settings.wide_tiles = tiles;
        run->engine->change_settings(run->engine_settings);
    }
    // The native view is chosen only for frames with a drawing list, so `notes.list` is there when
    // this is true. The stage takes its width from the shown frame, which may have been drawn
    // before the engine got the new number of tiles.
    const bool wide = run->wide && native_view_shown();
    const StagePlace now =
        wide ? StageLayout::wide(box(), square, shown_frame->notes.list->wide) : StageLayout::framed(box(), square);
    if (now == place) return;
    place = now;
    redraw();
}

void GameHost::show_message(const std::string &text) {
    message = text;
    // Three seconds is the least: 42 bytes of text would need 2.94 seconds and get 3, while 100
    // bytes get 7. A new message replaces the one showing.
    message_until = clock_usec() + std::max(MESSAGE_USEC, int64_t(text.size()) * LETTER_USEC);
    redraw();
}

// ---- Drawing

void GameHost::draw(Canvas &canvas) {
    if (run && run->backdrop)
        run->backdrop->draw(canvas, place);
    else
        canvas.fill_rect(box(), BLACK);
    // Until the first frame arrives there is no view, and the picture's place stays black.
    if (run && run->view)
        run->view->draw(canvas, place);
    else
        canvas.fill_rect(place.picture, BLACK);
}

// Text that can be read over any picture, centred on a point: in as many lines as it takes, all above `bottom`.
static void draw_outlined(Canvas &canvas, Point middle, float width, float bottom, const std::string &text, int size) {
    const BitmapFont &font = *TovaTheme::font();
    const std::vector<std::string> lines = font.wrap(text, size, width);
    const float edge = float(size), pitch = font.height(size) + edge, height = pitch * float(lines.size());
    // Centres the block but lifts it if it would pass `bottom`: with the middle at 100, a height
    // of 60 and the bottom at 120, the top is the smaller of 70 and 60, so 60.
    float y = std::round(std::min(middle.y - height / 2, bottom - height));
    for (const std::string &line : lines) {
        const float x = std::round(middle.x - font.width(line, size) / 2);
        // Eight black copies, shifted by one font pixel, make the outline; the white text goes on
        // top of them.
        for (const float dx : {-edge, 0.f, edge})
            for (const float dy : {-edge, 0.f, edge})
                if (dx != 0 || dy != 0) font.draw(canvas, {x + dx, y + dy}, line, size, BLACK);
        font.draw(canvas, {x, y}, line, size, WHITE);
        y += pitch;
    }
}

void GameHost::draw_over(Canvas &canvas) {
    if (!run || !text_scale) return;
    const BitmapFont &font = *TovaTheme::font();
    const float middle = box().x + box().w / 2, width = box().w * 0.9f, bottom = box().bottom() - 8 * float(text_scale);
    if (paused()) {
        canvas.fill_rect(box(), VEIL);
        const std::string text = !(pauses & PAD) ? "Paused" : has_touch() ? PAD_GONE_TOUCH_TEXT : PAD_GONE_TEXT;
        // Starts at twice the scale and shrinks until the text breaks just where it is written to.
        // At a scale of 3 it tries 6, 5 and 4, then settles for 3, where longer lines may wrap.
        int size = 2 * text_scale;
        while (size > text_scale && font.wrap(text, size, width) != split(text, '\n')) --size;
        draw_outlined(canvas, {middle, box().y + box().h / 2}, width, bottom, text, size);
    }
    // Drawn after the veil, so a message stays bright in a pause.
    if (!message.empty())
        draw_outlined(canvas, {middle, box().bottom() - 26 * float(text_scale)}, width, bottom, message,
                      text_scale + 1);
}
