#include "shell/game_tile.h"

#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"

constexpr float ART_GAP = 3;  // between the picture and the name

float GameTile::text_height(int subtitle_lines) {
    return FRAME + ART_GAP + float((2 + subtitle_lines) * TovaTheme::line_size() + 1);
}

GameTile::GameTile(const std::string &game_id, const std::string &game_title, const std::string &game_subtitle)
    : id(game_id) {
    name = game_id;
    focusable = true;
    column = &add<Column>();
    art = &column->add<TitlePicture>(game_id);
    art->grow = 1;
    texts = &column->add<Column>();
    title = &texts->add<Label>(game_title, Label::ELLIPSIS, Align::CENTER);
    subtitle = &texts->add<Label>(game_subtitle, Label::ELLIPSIS, Align::CENTER);
    subtitle->set_color(TovaTheme::ega(7));
    texts->add<Space>(0.f, 0.f, 1.f);
    status_line = &texts->add<Label>("", Label::ELLIPSIS, Align::CENTER);
    for (Label *label : {subtitle, status_line}) label->set_line_gap(0);
}

void GameTile::show_game(const LibraryGame &game) {
    state_ = game.state;
    status_ = game.text;
    art->set_here(here());
    restyle();
}

void GameTile::set_room(const TileRoom &given, int pixels) {
    if (given == room && pixels == scale) return;
    room = given;
    scale = pixels;
    const float unit = float(scale), text = text_height(room.subtitle_lines) * unit;
    set_least(room.width, room.art_height + text);
    column->set_gap(ART_GAP * unit);
    art->set_least(0, room.art_height);
    texts->set_least(0, text - (FRAME + ART_GAP) * unit);
    subtitle->set_fit(room.subtitle_lines > 1 ? Label::WRAP : Label::ELLIPSIS);
    restyle();
}

// Most states are told in a few words: the line about the chosen tile has them whole. A version's last words give way
// before it is cut. A message takes the subtitle's place, as far as it fits.
void GameTile::fit_status() {
    const BitmapFont &font = *TovaTheme::font();
    const float width = inner_width() + float(scale);
    std::string text = status_;
    switch (state_) {
        case GameState::LOOKING: text = text.empty() ? "" : "Looking..."; break;
        case GameState::MISSING: text = "Not found"; break;
        case GameState::UNSUPPORTED:
            text = "Can't run this copy";
            if (font.width(text, scale) > width) text = "Can't run it";
            break;
        case GameState::WAITING: text = "Found, not playable yet"; break;
        case GameState::READY: {
            const size_t bracket = text.rfind(" (");
            if (font.width(text, scale) > width && bracket != std::string::npos) text.resize(bracket);
            break;
        }
        case GameState::STOPPED: text = join(font.wrap(text, scale, width, size_t(room.subtitle_lines + 1)), "\n");
    }
    status_line->set_fit(state_ == GameState::STOPPED ? Label::WRAP : Label::ELLIPSIS);
    status_line->set_text(text);
}

static int status_color(GameState state) {
    switch (state) {
        case GameState::READY: return 10;
        case GameState::STOPPED: return 12;
        case GameState::WAITING:
        case GameState::UNSUPPORTED: return 14;
        default: return 7;
    }
}

// The colours carry the state: bright for the one with the focus, the game's own accent where there is a copy of it.
void GameTile::restyle() {
    if (!scale) return;
    const bool focus = has_focus(), here = this->here();
    const Color accent = TovaTheme::accent(id), shade = TovaTheme::dark_of(accent);
    const Color calm = {uint8_t((accent.r + shade.r) / 2), uint8_t((accent.g + shade.g) / 2),
                        uint8_t((accent.b + shade.b) / 2)};
    set_frame(TovaTheme::bevel(focus  ? TovaTheme::ega(14)
                               : here ? calm
                                      : TovaTheme::ega(8),
                               scale, here ? Color{0, 0, 12} : TovaTheme::SPACE));
    // Dimmer than the one with the focus; what can't be played still more, as far as its texts stay readable.
    const uint8_t light = focus ? 255 : playable() ? 230 : TovaTheme::DIMMEST;
    set_tint({light, light, light});
    // Names are lighter than the frames, so that they can be read in a dimmed tile.
    title->set_color(focus && here ? TovaTheme::ega(15) : TovaTheme::light_of(here ? accent : TovaTheme::ega(7)));

    fit_status();
    subtitle->set_shown(state_ != GameState::STOPPED);
    status_line->set_color(TovaTheme::ega(status_color(state_)));
}

void GameTile::focus_changed(bool) { restyle(); }

void GameTile::draw_over(Canvas &canvas) {
    if (hovered() && !has_focus()) canvas.outline_rect(box().inset(float(scale)), WHITE, float(scale));
}

bool GameTile::event(const Event &event) {
    const bool pressed = event.type == Event::MOUSE_PRESS && event.button == 1 && !event.from_touch;
    const bool tapped =
        event.type == Event::MOUSE_RELEASE && event.button == 1 && event.from_touch && box().has(event.at);
    const bool accepted = event.type == Event::ACTION_PRESS && event.action == Event::ACCEPT && !event.repeat;
    // A finger may begin to scroll. The page tells of the tile at once, but must not scroll by itself.
    if (event.type == Event::MOUSE_PRESS && event.from_touch) return ui()->set_focus(this, false), true;
    if (!pressed && !tapped && !accepted) return false;
    grab_focus();
    if (chosen) chosen();
    return true;
}
