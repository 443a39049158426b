// The page on which a level is built: the tools above, the level, and beside it the parts. Keys and pads steer it as a whole.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "base/settings.h"
#include "maker/maker_model.h"
#include "shell/maker/maker_frame.h"
#include "shell/maker/maker_palette.h"
#include "shell/maker/maker_sounds.h"
#include "shell/maker/maker_texts.h"
#include "shell/maker/maker_view.h"

class MakerEditor : public Column {
public:
    static constexpr double REPEAT_FIRST = 0.28, REPEAT_EVERY = 0.06;  // seconds that a direction is held
    static constexpr size_t RECENT_MAX = 6;

    MakerEditor(MakerFrame &frame, MakerModel &model, MakerTiles &tiles, MakerSounds &sounds, Settings &settings);
    void open();                                      // once it is on the screen
    std::function<void(maker_texts::Action)> wanted;  // what is another page's matter, or the game's

    // maker_editor.cpp: tools, and what is said
    void set_tool(MakerTool tool);
    void next_tool(int by = 1);
    std::vector<MakerTool> tools() const;
    void toggle_whole();
    void refresh();                                        // words, buttons and the status line
    void notice(const std::string &text, double seconds);  // before the status, for a while
    void fit_window();                                     // it has another size now

    // maker_editor_parts.cpp: what is built with
    void show_kind(int by);  // the one so many further on
    void choose_recent(size_t number);
    const std::vector<Part> &recent_parts() const { return recent; }

    // maker_editor_tour.cpp: help for who is new
    void start_tour();
    int tour_step() const { return tour ? tour_at : -1; }
    std::string tip() const;

    // maker_editor_input.cpp: keys and pads. Mouse and fingers are the level's own matter, and that of buttons
    bool perform(maker_texts::Action action);
    void let_go();
    void take_over();  // after a game, which had the keys until now
    bool input(const Event &event) override;
    void frame(double seconds) override;

    MakerView &view() const { return *canvas; }
    MakerPalette &palette() const { return *parts_list; }

private:
    // maker_editor.cpp
    void add_tools();
    void fit_tools();
    void add_level(Row &row);
    float close_zoom() const;
    void follow_up();  // what the model suggests after a change
    void refresh_soon();
    std::string under_cursor() const;
    std::string status_of_level() const;

    // maker_editor_parts.cpp
    void add_side(Row &row);
    void add_recent();
    void note_recent(Part part);
    void take_part(Part part);  // to build with
    void show_in_palette(Part part);

    // maker_editor_tour.cpp
    void show_tour(int step);
    void end_tour();

    // maker_editor_input.cpp
    bool has_keys() const;
    bool key(const Event &event);
    bool pad(const Event &event);
    void steer();  // the directions held have changed
    void step();
    void _erase_at_cursor(bool drag);

    MakerFrame &around;
    MakerModel &model;
    MakerTiles &tiles;
    MakerSounds &sounds;
    Settings &settings;

    std::vector<Part> recent;         // newest first
    bool stale = false;               // what is said
    std::string notice_text, advice;  // the latter: what to build next
    int64_t notice_until = 0;
    Ref<Layer> tour;
    int tour_at = 0;

    unsigned directions = 0;                               // held, a bit each
    LevelCell heading{0, 0};                               // where they lead
    double held_for = 0;                                   // seconds
    int pressed_key = 0;                                   // the last one; while it is held it repeats
    maker_texts::Action held = maker_texts::Action::NONE;  // by a button of the pad
    bool trigger_down[2] = {};

    std::vector<std::pair<MakerTool, Button *>> tool_buttons;
    Button *undo_button = nullptr, *redo_button = nullptr;
    Label *kind_name = nullptr, *part_name = nullptr;
    Control *tool_bar = nullptr;
    Row *recent_row = nullptr;
    MakerView *canvas = nullptr;
    MakerPalette *parts_list = nullptr;
};
