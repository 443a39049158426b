#include "shell/game_tile.h"

#include "base/text.h"
#include "shell/tova_theme.h"

GameTile::GameTile(const std::string &game_id, const std::string &game_title, const std::string &game_subtitle)
    : id(game_id) {
    name = game_id;
    focusable = true;
    auto &column = add<Column>();
    art = &column.add<PictureBox>(nullptr, PictureBox::FIT);
    art->grow = 1;  // an empty one keeps the texts of all tiles in line
    title = &column.add<Label>(game_title, Label::ELLIPSIS, Align::CENTER);
    subtitle = &column.add<Label>(game_subtitle, Label::ELLIPSIS, Align::CENTER);
    subtitle->set_color(TovaTheme::ega(7));
    status_line = &column.add<Label>("", Label::ELLIPSIS, Align::CENTER);
    brief = &column.add<Label>("", Label::ELLIPSIS, Align::CENTER);
}

void GameTile::set_state(State state, const std::string &status) {
    state_ = state;
    brief->set_text(state == UNSUPPORTED ? "Can't run this release" : "Not found");
    set_status(status);
}

void GameTile::set_status(const std::string &status) {
    status_ = status;
    status_line->set_text(status);
    restyle();
}

void GameTile::set_art(TexturePtr picture) { art->set_texture(std::move(picture)); }

void GameTile::set_scale(int to) {
    scale = to;
    restyle();
}

void GameTile::set_art_height(float least) { art->set_least(0, least); }

void GameTile::set_subtitle_lines(int lines) {
    subtitle->set_fit(lines > 1 ? Label::WRAP : Label::ELLIPSIS);
    subtitle->set_least(0, float(lines * scale * (TovaTheme::line_size() + 1)));
}

// The colours carry the state: bright for the one with the focus, the game's own accent where there is a copy of it.
void GameTile::restyle() {
    if (!scale) return;
    const bool focus = has_focus(), here = state_ != MISSING;
    const Color accent = TovaTheme::accent(id), shade = TovaTheme::dark_of(accent);
    const Color calm = {uint8_t((accent.r + shade.r) / 2), uint8_t((accent.g + shade.g) / 2),
                        uint8_t((accent.b + shade.b) / 2)};
    set_frame(TovaTheme::bevel(focus  ? TovaTheme::ega(14)
                               : here ? calm
                                      : TovaTheme::ega(8),
                               scale, here ? Color{0, 0, 12} : TovaTheme::SPACE));
    set_tint(focus ? WHITE : Color{158, 158, 158});
    title->set_color(!here ? TovaTheme::ega(7) : focus ? TovaTheme::ega(15) : accent);

    const bool ready = starts_with(status_, "Ready");
    status_line->set_shown(state_ == FOUND);
    status_line->set_fit(ready ? Label::ELLIPSIS : Label::WRAP);
    status_line->set_color(TovaTheme::ega(ready ? 10 : 12));
    brief->set_shown(state_ != FOUND);
    brief->set_color(TovaTheme::ega(state_ == UNSUPPORTED ? 14 : 7));
}

void GameTile::focus_changed(bool) { restyle(); }

bool GameTile::event(const Event &event) {
    const bool pressed = event.type == Event::MOUSE_PRESS && event.button == 1 && !event.from_touch;
    const bool tapped =
        event.type == Event::MOUSE_RELEASE && event.button == 1 && event.from_touch && box().has(event.at);
    const bool accepted = event.type == Event::ACTION_PRESS && event.action == Event::ACCEPT && !event.repeat;
    if (event.type == Event::MOUSE_PRESS && event.from_touch) return grab_focus(), true;  // it may begin to scroll
    if (!pressed && !tapped && !accepted) return false;
    grab_focus();
    if (chosen) chosen();
    return true;
}
