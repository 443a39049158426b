// The editing canvas: the level, what the player is about to do to it, and the tools that do it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "maker/maker_model.h"
#include "platform/ui/control.h"
#include "shell/maker/level_sheet.h"
#include "shell/maker/maker_tiles.h"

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

    // maker_view_tools.cpp: what the tools do. Keys and pads use them at the cursor: act_at(), with `drag` while it moves
    // on, then act_end()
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

    // maker_view_input.cpp: mouse, fingers, and time. After undo and redo a redraw() is enough: what they changed is noticed
    bool input(const Event &event) override;
    bool event(const Event &event) override;
    void frame(double seconds) override;

protected:
    void arrange() override;                // maker_view_place.cpp
    void focus_changed(bool has) override;  // maker_view_input.cpp
    void draw(Canvas &canvas) override;     // maker_view_draw.cpp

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

    // What can be seen: cells from `first` up to `end`.
    struct Sight {
        LevelCell first, end;
    };

    // maker_view_tools.cpp
    void refuse(const std::string &reason);
    bool use_tool(LevelCell cell, bool drag);  // false: nothing has come of it
    bool paint_at(LevelCell cell, bool drag);
    void place_entry(LevelCell cell);
    void erase_at(LevelCell cell, bool drag);
    bool _erase_object(LevelCell cell);
    void erase_whatever(LevelCell cell, bool drag);
    void link_at(LevelCell cell);
    void fill_at(LevelCell cell);
    bool stands_at(LevelCell cell) const;  // a creature, an item, Zuvu
    void _take_fx();
    std::string _kind_of(const Stroke &changes, bool undone) const;

    // maker_view_place.cpp
    void _follow();
    void _clamp();
    void pan(Point by);  // screen pixels
    Point level_corner() const;
    Point view_size() const;  // in the level's pixels
    Sight in_sight() const;

    // maker_view_input.cpp
    bool press(const Event &event);
    void move(Point at);
    bool release(const Event &event);
    bool touch(const Event &event);
    void let_go(bool take_back = false);

    // maker_view_draw.cpp
    float line() const;  // the least width of one
    Rect _cells_rect(LevelCell a, LevelCell b) const;
    bool hang() const { return model.parts->tile_plane() == 0; }  // pictures, from their cell's top; else they stand
    void draw_markers(Canvas &canvas, const Sight &sight);
    void draw_marker(Canvas &canvas, LevelCell cell, int word);
    void draw_marker_picture(Canvas &canvas, LevelCell cell, const Texture &picture, Color tint = WHITE);
    void _marker(Canvas &canvas, const Rect &rect, const std::string &text, Color color);
    void draw_links(Canvas &canvas);
    void draw_trail(Canvas &canvas);
    void _draw_fx(Canvas &canvas);

    // maker_view_preview.cpp: what the tool would put down
    void draw_preview(Canvas &canvas);
    void draw_entry(Canvas &canvas, const KitEntry &entry);
    PlacedTiles entry_cells(const KitEntry &entry) const;

    MakerModel &model;
    MakerTiles &tiles;
    LevelSheet sheet{tiles};
    float zoom = 2;
    Point scroll;  // the level's pixel in the upper left corner
    std::vector<Effect> _fx;
    std::vector<Flash> _flash;

    // The pointer
    LevelCell kept{0, 0};  // clicked, or reached by keys: the cursor comes back here when the mouse leaves the level
    bool _painting = false, _panning = false;
    bool pressed = false;    // the left button, or a finger
    bool first_end = false;  // that press gave the first end or corner
    Point pointer_at;
    float wheel = 0;  // turned so far, in notches

    struct Grip {
        Point middle;
        float spread = 0;
    };
    Grip grip_now() const;  // of the first two fingers
    std::map<int, Point> fingers;
    bool two_fingers = false;  // there were, and not all are gone
    Grip grip;
};
