// The editing canvas: the level, what the player is about to do to it, and the tools that do it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "maker/maker_model.h"
#include "platform/ui/control.h"
#include "shell/maker_tiles.h"

enum class MakerTool { PAINT, PICK, ERASE, RECT, LINK, START, BRUSH, UNBRUSH };  // the page offers all but the last two

class MakerView : public Control {
public:
    static constexpr float ZOOMS[] = {0.25f, 0.5f, 1, 2, 3, 4, 6};
    static constexpr int FX_MAX = 160;
    static constexpr int64_t POP_USEC = 220'000, PUFF_USEC = 300'000;

    MakerView(MakerModel &model, MakerTiles &tiles);

    // `built` comes before `changed`, whose handler may change tool and anchor.
    std::function<void(Part part)> picked;
    std::function<void(LevelCell cell)> hovered;
    std::function<void(const std::string &kind)> built;  // a sound of MakerSounds
    std::function<void()> changed;
    std::function<void(const std::string &reason)> refused;

    Part part;  // what is built with
    MakerTool tool = MakerTool::PAINT;
    LevelCell cursor{0, 0}, anchor = NO_CELL;  // the other end of what takes two steps

    // maker_view_tools.cpp: what the tools do
    void act_at(LevelCell cell, bool drag = false);
    void act_end();
    void pick_at(LevelCell cell);
    const KitEntry *chosen(KitEntry::Kind kind) const;  // the part, when it is such an entry
    bool dragged() const;                               // it is drawn from end to end

    // maker_view_place.cpp: where the player looks
    void move_cursor(LevelCell step);
    void set_cursor(LevelCell cell);
    void centre_on_start();
    void zoom_step(int direction);
    void zoom_step(int direction, Point around);
    void set_zoom(float zoom);
    void set_zoom(float zoom, Point around);
    void zoom_whole();
    bool whole_shown() const;
    float zoom_now() const { return zoom; }
    LevelCell cell_at(Point point) const;  // of the window; may lie outside the level
    Rect _cell_rect(LevelCell cell) const;

    // maker_view_input.cpp: mouse, fingers, and time
    bool event(const Event &event) override;
    void frame(double seconds) override;

protected:
    // maker_view_draw.cpp
    void draw(Canvas &canvas) override;
    bool clips() const override { return true; }

private:
    struct Effect {
        bool pop;  // put in; else taken out
        CellChange change;
        int64_t since;
    };
    struct Flash {
        LevelCell from, to;
        int64_t since;
    };

    // maker_view_tools.cpp
    std::string _box_refusal(LevelCell a, LevelCell b) const;
    bool _erase_object(LevelCell cell);
    int erase_value_of(int plane) const;
    void _take_fx();
    std::string _kind_of(const Stroke &changes, bool undone) const;

    // maker_view_place.cpp
    void _follow();
    void _clamp();

    // maker_view_draw.cpp
    void draw_level(Canvas &canvas);
    void draw_markers(Canvas &canvas);
    void _marker(Canvas &canvas, const Rect &rect, const std::string &text, Color color);
    void draw_links(Canvas &canvas);
    void draw_trail(Canvas &canvas);
    void _draw_fx(Canvas &canvas);

    // maker_view_preview.cpp: what the tool would put down
    void draw_preview(Canvas &canvas);

    MakerModel &model;
    MakerTiles &tiles;
    float zoom = 2;
    Point scroll;  // the level's pixel in the upper left corner
    bool _painting = false, _panning = false;
    std::vector<Effect> _fx;
    std::vector<Flash> _flash;
};
