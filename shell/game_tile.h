// A game on the main screen: its title picture, its name, and in its colours whether it can be played.
#pragma once

#include <string>

#include "platform/ui/controls.h"
#include "shell/library/game_library.h"
#include "shell/title_picture.h"

// What the page gives every tile, so that they look alike.
struct TileRoom {
    float width = 0, art_height = 0;
    int subtitle_lines = 1;
    bool operator==(const TileRoom &) const = default;
};

class GameTile : public Panel {
public:
    // In pixels of the shell: what stands above and below the picture, and beside it.
    static float text_height(int subtitle_lines);
    static constexpr float FRAME = 14;

    GameTile(const std::string &id, const std::string &title, const std::string &subtitle);

    void show_game(const LibraryGame &game);
    GameState state() const { return state_; }
    const std::string &status() const { return status_; }
    void set_art(Picture picture) { art->set_picture(std::move(picture)); }
    void set_room(const TileRoom &room, int scale);

    std::function<void()> chosen;  // pressed, tapped, or accepted with the focus
    bool event(const Event &event) override;

protected:
    void focus_changed(bool has) override;
    void draw_over(Canvas &canvas) override;

private:
    void restyle();
    void fit_status();
    bool playable() const { return state_ == GameState::READY || state_ == GameState::STOPPED; }
    bool here() const { return state_ != GameState::LOOKING && state_ != GameState::MISSING; }
    float inner_width() const { return room.width - FRAME * float(scale); }

    const std::string id;
    GameState state_ = GameState::LOOKING;
    std::string status_;
    TileRoom room;
    int scale = 0;
    TitlePicture *art;
    Column *column, *texts;
    Label *title, *subtitle, *status_line;
};
