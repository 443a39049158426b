// What the game host hands to the views, and what a view does with it. Main thread only.
#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "base/bytes.h"
#include "games/engine/game_engine.h"
#include "games/releases/game_data.h"
#include "games/secrets/revealed_secrets.h"
#include "platform/canvas.h"
#include "platform/ui/font.h"

// One frame of a running game. It never changes once the host has it, so views may keep it.
struct GameFrame {
    static constexpr int W = 320, H = 200;

    Bytes indices;                      // the card's picture: 64,000 colour numbers, rows from the top
    std::array<uint8_t, 48> palette{};  // red, green and blue of its 16 colours
    FrameNotes notes;                   // with the draw list to redraw it from; none: only the picture shows it
    double machine_t = 0;               // machine time in seconds; with a new list, of its first refresh
    bool reveal = false;                // the cheat that marks secrets is on
    Bytes text;                         // instead of a picture: a text screen, 80 x 25 pairs of character and attribute
};
using FramePtr = std::shared_ptr<const GameFrame>;

// Where the stage shows the game, in whole screen pixels.
struct StagePlace {
    Rect area;            // the host's own
    Rect picture;         // 200 game pixels high, view_w wide
    Point unit = {1, 1};  // a game pixel's size on the screen; not always a square
    int view_w = 320;
    bool framed = true;  // the backdrop draws its frame around the picture

    bool operator==(const StagePlace &) const = default;
};

class FrameView {
public:
    virtual ~FrameView() = default;
    virtual bool show_frame(const FramePtr &frame) = 0;  // a new one; false when it looks as the last one did
    virtual void draw(Canvas &canvas, const StagePlace &place) = 0;       // fills place.picture
    virtual bool changes_by_itself(double /*seconds*/) { return false; }  // asked once a refresh: draw again
};

// Redraws the frames that have a draw list at the display's own resolution.
class NativeView : public FrameView {
public:
    bool smooth = false;  // sprites and view move between two lists
    bool snap = false;    // everything lies on whole game pixels, as the card shows it
    double now = 0;       // machine time in seconds, going on as evenly as the clock does; for smooth motion
    std::shared_ptr<RevealedSecrets> secrets;  // to be marked where a frame wants it; none: there aren't any
};

// What lies behind the picture and frames it.
class Backdrop {
public:
    virtual ~Backdrop() = default;
    virtual bool set_palette(const std::array<uint8_t, 48> &palette) = 0;  // false: it had it already
    virtual void draw(Canvas &canvas, const StagePlace &place) = 0;        // fills place.area around place.picture
};

std::unique_ptr<FrameView> make_picture_view();                         // the card's picture, enlarged
std::unique_ptr<FrameView> make_text_view(FontPtr font);                // text screens
std::unique_ptr<NativeView> make_native_view(const GameDataPtr &game);  // none for a family without one
std::unique_ptr<Backdrop> make_backdrop(const GameData &game);
