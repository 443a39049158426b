// A game on the main screen: its title picture, its name, and in its colours whether it can be played.
#pragma once

#include <string>

#include "platform/ui/controls.h"
#include "shell/title_picture.h"

// What the page gives every tile, so that they look alike.
struct TileRoom {
    float width = 0, art_height = 0;
    int subtitle_lines = 1;
    bool operator==(const TileRoom &) const = default;
};

class GameTile : public Panel {
public:
    enum State { MISSING, FOUND, UNSUPPORTED };

    // In pixels of the shell: what stands above and below the picture, and beside it.
    static float text_height(int subtitle_lines);
    static constexpr float FRAME = 14;

    GameTile(const std::string &id, const std::string &title, const std::string &subtitle);

    void set_state(State state, const std::string &status);
    State state() const { return state_; }
    void set_status(const std::string &status);  // "Ready ..." reads as good news, anything else as a message
    const std::string &status() const { return status_; }
    void set_brief(const std::string &text) { brief->set_text(text); }
    void set_art(Picture picture) { art->set_picture(std::move(picture)); }
    bool has_art() const { return art->has_picture(); }
    void set_room(const TileRoom &room, int scale);
    void restyle();

    std::function<void()> chosen;  // pressed, tapped, or accepted with the focus
    bool event(const Event &event) override;

protected:
    void focus_changed(bool has) override;
    void draw_over(Canvas &canvas) override;

private:
    void fit_status();
    float inner_width() const { return room.width - FRAME * float(scale); }

    const std::string id;
    State state_ = MISSING;
    std::string status_;
    TileRoom room;
    int scale = 0;
    TitlePicture *art;
    Column *column, *texts;
    Label *title, *subtitle, *status_line, *brief;
};
