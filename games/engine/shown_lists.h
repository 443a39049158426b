// What becomes of a draw list after its frame was drawn: it waits until the display takes the frame's page; windows
// cover parts of it; or something is drawn that no list tells of. An engine says what it draws, and here is decided
// which list tells what the display shows now, and what of the card's picture lies over it.
//
// Game thread only. Areas are in pixels of the 320 x 200 picture that was presented last.
#pragma once

#include <array>
#include <memory>
#include <optional>

#include "games/engine/game_engine.h"

// A part of the 320 x 200 picture.
struct PictureArea {
    int x = 0, y = 0, w = 0, h = 0;

    bool empty() const { return w <= 0 || h <= 0; }
    PictureArea with(const PictureArea &other) const;  // the smallest that holds both
    PictureArea moved(int dx, int dy) const { return {x + dx, y + dy, w, h}; }
    PictureArea on_picture() const;
};

class ShownLists {
public:
    using Area = PictureArea;
    struct Display {  // what the card shows: its start address, and its pel panning
        int start = -1, pan = 0;
        bool operator==(const Display &) const = default;
    };

    // `most`: so many pixels may lie over a list. Beyond that only the card's picture is of use.
    explicit ShownLists(int most = 320 * 200) : most(most) {}

    // A frame is drawn; it is what the next `present` shows. Its corner lies at (x, y) of the level, in pixels. `over`
    // covers this frame alone. No list: nobody can tell what it shows.
    void drawn(std::shared_ptr<const DrawList> list, int x, int y, int page = 0, const Area &over = {});
    // The display shows this from the next retrace on. Without a new frame it is the last one again, with all that was
    // drawn over it since; or, `elsewhere`, something else.
    void present(const Display &display, int64_t vbl, bool elsewhere = false);

    void cover(const Area &area);      // windows and texts: they stay there ...
    void spoil(int page);              // ... like anything else that no list tells of ...
    void painted_whole(int page = 0);  // ... until the page is painted without regard to what it showed
    void forget();                     // the card's memory was wiped

    // The list that tells what the display shows since the last retrace, if there is one, and what covers it.
    void tell(FrameNotes &notes, const Display &display, int64_t vbl) const;
    const DrawList *newest() const { return got.front().list.get(); }
    void replace_newest(const std::shared_ptr<const DrawList> &list);  // the same frame, told in another way

private:
    struct Frame {
        std::shared_ptr<const DrawList> list;
        int x = 0, y = 0, page = 0;
        Area over;  // in pixels of the level, since windows move with it
        Display display;
        int64_t vbl = -1;
    };
    struct Page {
        Area over;
        bool spoilt = false;
    };

    const int most;
    std::array<Page, 2> pages;     // engines that draw every picture in one place have only the first
    std::optional<Frame> waiting;  // for its `present`
    Frame last;                    // the last one drawn
    std::array<Frame, 4> got;      // what the display got, the newest first: several may come within one refresh
};
