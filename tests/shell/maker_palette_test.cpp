// The list of parts: which are there, what they are called, and how a part is chosen.
#include "shell/maker/maker_palette.h"

#include <set>

#include "tests/platform/ui_fixture.h"
#include "tests/support/made_up_games.h"

namespace {

// open() builds a new palette for one game, and the tests then read either the palette itself or
// the list of parts it reported through its callback.
class MakerPaletteTest : public UiTest {
protected:
    void open(const std::string &id) {
        ASSERT_TRUE(model.open(made_up_game(id))) << model.error;
        tiles.use(model.parts.get());
        // The tree owns the area and the palette, so both pointers are stale from here until they
        // are set again below.
        ui.root.clear();
        ui.frame(0);
        area = &ui.add<ScrollArea>();
        palette = &area->add<MakerPalette>(model, tiles);
        palette->chosen = [this](Part part) { chosen.push_back(part); };
        // Exactly as wide as the palette at scale 1 and only 120 high, so that a long category has
        // to scroll.
        ui.resize(int(MakerPalette::width_for(1)), 120);
        ui.layout();
        // Reports made while the palette was built don't count.
        chosen.clear();
    }
    // A name that isn't there gives the number of categories, which show_category() takes around
    // to 0.
    int number_of(const std::string &category) const {
        const auto &all = model.parts->categories;
        return int(std::ranges::find(all, category, &PartCategory::name) - all.begin());
    }

    MakerModel model;
    MakerTiles tiles;
    ScrollArea *area = nullptr;
    MakerPalette *palette = nullptr;
    std::vector<Part> chosen;
};

TEST_F(MakerPaletteTest, EveryPartOfEveryGameCanBeChosenAndFoundAgain) {
    for (const std::string &id : ALL_GAMES) {
        SCOPED_TRACE(id);
        open(id);
        const int kinds = int(model.parts->categories.size());
        for (int kind = 0; kind < kinds; ++kind) {
            palette->show_category(kind);
            const int count = int(palette->current()->values.size());
            for (int i = 0; i < count; ++i) {
                // Showing a category reports its first part and each step reports the next, so the
                // last report must match the palette.
                EXPECT_EQ(chosen.back(), palette->part());
                EXPECT_FALSE(palette->part_name().empty());
                palette->step(1);
            }
            // As many steps as there are parts lead back to the first.
            EXPECT_EQ(palette->part(), palette->current()->part(0)) << "around";
        }
        palette->show_category(-1);
        EXPECT_EQ(palette->shown_category(), kinds - 1);
        palette->show_category(kinds);
        EXPECT_EQ(palette->shown_category(), 0);
        // From here on the number of reports must stay the same: select_value() moves the choice
        // without calling back, whether it finds the part or not.
        const size_t reports = chosen.size();
        for (const Part part : {Part{KIT_PLANE, 0}, Part{model.parts->tile_plane(), model.tile_defaults.fill}}) {
            EXPECT_TRUE(palette->select_value(part));
            EXPECT_EQ(palette->part(), part);
        }
        EXPECT_FALSE(palette->select_value({0, 123456}));
        EXPECT_EQ(chosen.size(), reports) << "who asks for a part knows it";
    }
}

TEST_F(MakerPaletteTest, PartsAreCalledWhatTheyAre) {
    open("zuvu4");
    std::set<std::string> names;
    // Names are gathered from the categories that come before the one with all tiles; that one
    // only numbers its tiles and is looked at separately below.
    for (int kind = 0; kind < number_of(categories::ALL_TILES); ++kind) {
        palette->show_category(kind);
        for (size_t i = 0; i < palette->current()->values.size(); ++i, palette->step(1))
            names.insert(palette->part_name());
    }
    for (const char *name : {"Ground style 1", "Ramp up, steep", "Platforms, stretches across", "Background pattern",
                             "Scenery, 2x2", "Red gem", "Extra life"})
        EXPECT_TRUE(names.contains(name)) << name;
    palette->show_category(number_of(categories::ALL_TILES));
    EXPECT_TRUE(palette->part_name().starts_with("All tiles tile ")) << palette->part_name();
}

TEST_F(MakerPaletteTest, ThePointerChoosesAndAFingerMayScroll) {
    open("zuvu4");
    palette->show_category(number_of(categories::ALL_TILES));
    ui.layout();
    const auto middle = [&](int index) {
        const Rect rect = palette->rect_of(index);
        return Point{rect.x + rect.w / 2, rect.y + rect.h / 2};
    };
    // First by mouse, then with the last argument set, as a finger: a press and release in one
    // place chooses in both cases.
    pointer(Event::MOUSE_PRESS, middle(8));
    pointer(Event::MOUSE_RELEASE, middle(8));
    EXPECT_EQ(palette->part(), palette->current()->part(8));
    pointer(Event::MOUSE_PRESS, middle(2), true);
    pointer(Event::MOUSE_RELEASE, middle(2), true);
    EXPECT_EQ(palette->part(), palette->current()->part(2));

    // The finger goes up 60 pixels in two moves. That scrolls the area, and the release at the end
    // must not count as a tap.
    const Point from = middle(13), to = {from.x, from.y - 60};
    pointer(Event::MOUSE_PRESS, from, true);
    pointer(Event::MOUSE_MOVE, {from.x, from.y - 20}, true);
    pointer(Event::MOUSE_MOVE, to, true);
    pointer(Event::MOUSE_RELEASE, to, true);
    EXPECT_GT(area->offset(), 0);
    EXPECT_EQ(palette->part(), palette->current()->part(2)) << "scrolling chooses nothing";

    // The chosen part comes into sight
    palette->step(-3);
    palette->show_chosen();
    // Part 2 was chosen, so three steps back go around the start to the last part. It must now lie
    // wholly within the 120 pixels of the window.
    const Rect last = palette->rect_of(int(palette->current()->values.size()) - 1);
    EXPECT_LE(last.bottom(), 120);
    EXPECT_GE(last.y, 0);
}

}  // namespace
