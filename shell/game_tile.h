// A game on the main screen: its title picture, its name, and in its colours whether it can be played.
#pragma once

#include <string>

#include "platform/ui/controls.h"

class GameTile : public Panel {
public:
    enum State { MISSING, FOUND, UNSUPPORTED };

    GameTile(const std::string &id, const std::string &title, const std::string &subtitle);

    void set_state(State state, const std::string &status);
    State state() const { return state_; }
    void set_status(const std::string &status);  // "Ready ..." reads as good news, anything else as a message
    const std::string &status() const { return status_; }
    void set_brief(const std::string &text) { brief->set_text(text); }
    void set_art(TexturePtr picture);
    bool has_art() const { return art->texture() != nullptr; }
    void set_scale(int scale);
    void set_art_height(float least);
    void set_subtitle_lines(int lines);  // the room that all tiles give it
    void restyle();

    std::function<void()> chosen;  // pressed, tapped, or accepted with the focus
    bool event(const Event &event) override;

protected:
    void focus_changed(bool has) override;

private:
    const std::string id;
    State state_ = MISSING;
    std::string status_;
    int scale = 0;
    PictureBox *art;
    Label *title, *subtitle, *status_line, *brief;
};
