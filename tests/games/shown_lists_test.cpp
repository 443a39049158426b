/*
 * Checks which draw list belongs to the picture on the display, and which area of it is covered by
 * things the list doesn't know. A frame goes through three steps: drawn names its list, present
 * gives the page start and the retrace count, and tell answers for a start and panning that the
 * display has at a later count. The object remembers covered areas between frames, so the order of
 * the calls in each test matters.
 */
#include "games/engine/shown_lists.h"

#include <gtest/gtest.h>

namespace {

using Display = ShownLists::Display;

struct Screen {
    ShownLists lists{38400};
    std::shared_ptr<const DrawList> made[4];

    Screen() {
        for (auto &list : made) list = std::make_shared<DrawList>();
    }
    // Which list shows, and the area over it.
    std::string shown(const Display &display, int64_t vbl) const {
        // Notes without a list stay without one, and then no pointer matches and the answer is
        // "none".
        FrameNotes notes;
        lists.tell(notes, display, vbl);
        for (int i = 0; i < 4; ++i)
            if (notes.list == made[i])
                return std::to_string(i) + ": " + std::to_string(notes.overlay_x) + " " +
                       std::to_string(notes.overlay_y) + " " + std::to_string(notes.overlay_w) + " " +
                       std::to_string(notes.overlay_h);
        return "none";
    }
    void frame(int list, int x, int start, int64_t vbl, int page = 0) {
        lists.drawn(made[list], x, 0, page);
        lists.present({start, 0}, vbl);
    }
};

TEST(ShownLists, AListShowsFromTheRetraceThatTakesItsPage) {
    Screen screen;
    EXPECT_EQ(screen.shown({0, 0}, 9), "none");
    screen.frame(0, 0, 8192, 10);
    EXPECT_EQ(screen.shown({0, 0}, 10), "none");
    // Presented at count 10, so it shows from 11 on, and only for a display that has start 8192.
    EXPECT_EQ(screen.shown({8192, 0}, 11), "0: 0 0 0 0");
    screen.frame(1, 0, 0, 12);
    EXPECT_EQ(screen.shown({8192, 0}, 12), "0: 0 0 0 0") << "the display still has the old page";
    EXPECT_EQ(screen.shown({0, 0}, 13), "1: 0 0 0 0");
    EXPECT_EQ(screen.shown({0, 2}, 13), "none") << "another panning";
    EXPECT_EQ(screen.shown({8192, 0}, 13), "none") << "another page";
}

TEST(ShownLists, WindowsLieOverTheirPlaceInTheLevelUntilAllIsPaintedAnew) {
    Screen screen;
    screen.frame(0, 100, 0, 1);
    screen.lists.cover({10, 20, 30, 40});
    screen.lists.cover({50, 20, 8, 8});
    // Two areas become the one box around both: columns 10-40 and 50-58 give x 10 and width 48,
    // rows 20-60 give height 40.
    EXPECT_EQ(screen.shown({0, 0}, 2), "0: 10 20 48 40");
    screen.lists.present({8192, 0}, 2);
    EXPECT_EQ(screen.shown({8192, 0}, 3), "0: 10 20 48 40") << "the same frame on the other page";
    screen.frame(1, 130, 0, 3);
    // The picture moved from x 100 to 130, so columns 10-58 become -20 to 28, and what is left of
    // the screen is cut off: x 0, width 28.
    EXPECT_EQ(screen.shown({0, 0}, 4), "1: 0 20 28 40") << "scrolled by 30 pixels";
    screen.lists.present({8192, 0}, 4, true);
    EXPECT_EQ(screen.shown({8192, 0}, 5), "none") << "another picture altogether";
    screen.lists.cover({28, 20, 8, 8});
    screen.lists.present({0, 0}, 5);
    EXPECT_EQ(screen.shown({0, 0}, 6), "1: 0 20 36 40") << "back again, with all that was drawn meanwhile";
    screen.lists.painted_whole();
    // The area given with a list counts for this frame only, unlike one from cover, which stays
    // until painted_whole.
    screen.lists.drawn(screen.made[2], 130, 0, 0, {32, 0, 240, 16});
    screen.lists.present({0, 0}, 6);
    EXPECT_EQ(screen.shown({0, 0}, 7), "2: 32 0 240 16") << "only what covers this frame";
    screen.frame(3, 130, 8192, 7);
    EXPECT_EQ(screen.shown({8192, 0}, 8), "3: 0 0 0 0");
    screen.lists.cover({0, 0, 320, 120});
    EXPECT_EQ(screen.shown({8192, 0}, 8), "3: 0 0 320 120");
    // A box of 120 rows still leaves the list in use; one row more and it is dropped.
    screen.lists.cover({0, 0, 320, 121});
    EXPECT_EQ(screen.shown({8192, 0}, 8), "none") << "too little is left";
}

// Who waits for a key may present twice within a refresh, and does so for as long as both clocks run alike.
TEST(ShownLists, APicturePresentedOverAndOverShowsAllTheTime) {
    Screen screen;
    screen.frame(0, 0, 8192, 1);
    for (int64_t vbl = 2; vbl < 5; ++vbl) {
        screen.lists.present({0, 0}, vbl);
        screen.lists.present({8192, 0}, vbl);
        EXPECT_EQ(screen.shown({8192, 0}, vbl), "0: 0 0 0 0") << vbl;
    }
    screen.lists.present({0, 0}, 5);
    screen.frame(1, 0, 8192, 5);
    // Both pages get new frames within count 5, but the display hasn't taken either yet and still
    // has the old picture.
    screen.frame(2, 0, 0, 5);
    EXPECT_EQ(screen.shown({8192, 0}, 5), "0: 0 0 0 0") << "the wait is over, and new frames follow at once";
    screen.lists.present({8192, 0}, 6, true);
    EXPECT_EQ(screen.shown({8192, 0}, 7), "none") << "another picture altogether";
}

TEST(ShownLists, WhatNoListTellsOfStaysOnItsPage) {
    Screen screen;
    // Page 1 now holds something that no list describes. Lists drawn on it are not shown until
    // painted_whole(1), while page 0 goes on as usual.
    screen.lists.spoil(1);
    screen.frame(0, 0, 8192, 1, 1);
    EXPECT_EQ(screen.shown({8192, 0}, 2), "none");
    screen.frame(1, 0, 0, 2, 0);
    EXPECT_EQ(screen.shown({0, 0}, 3), "1: 0 0 0 0");
    screen.frame(2, 0, 8192, 3, 1);
    EXPECT_EQ(screen.shown({8192, 0}, 4), "none");
    screen.lists.painted_whole(1);
    screen.frame(3, 0, 8192, 4, 1);
    EXPECT_EQ(screen.shown({8192, 0}, 5), "3: 0 0 0 0");
    screen.lists.forget();
    screen.lists.present({8192, 0}, 5);
    EXPECT_EQ(screen.shown({8192, 0}, 6), "none");
}

}  // namespace
