// The editing canvas with a player's hands on it: keys, mouse and fingers, in a game of each family.
#include "shell/maker/maker_view.h"

#include "base/clock.h"
#include "shell/look/tova_theme.h"
#include "tests/platform/ui_fixture.h"
#include "tests/support/made_up_games.h"

namespace {

// Puts a MakerView on a fresh level and works it in two ways: mouse(), finger() and drag() send
// events through the ui, while use() calls the view directly. What the view reports is gathered in
// refusals, sounds and picks, and the level's words are read from the model. open() comes first in
// each test, as model and view are null until then.
class MakerViewTest : public UiTest {
protected:
    static constexpr float W = 400, H = 300;

    // One model a game: opening and learning takes longest.
    MakerModel &open(const std::string &id) {
        // Models outlive the single tests. A map doesn't move its entries when it grows, so the
        // pointer to one stays good while others are added.
        static std::map<std::string, MakerModel> models;
        const auto [place, is_new] = models.try_emplace(id);
        model = &place->second;
        if (is_new) {
            EXPECT_TRUE(model->open(made_up_game(id))) << model->error;
        }
        // The model is shared between tests, but its level isn't: each open() begins a new one, so
        // edits don't leak from one test to the next.
        EXPECT_TRUE(model->new_level());
        tiles.use(model->parts.get());
        // The view of an earlier open() goes before the new one is added, so whatever a test set
        // on it, such as tool or part, has to be set again.
        ui.root.clear();
        ui.frame(0);
        view = &ui.add<MakerView>(*model, tiles);
        view->refused = [this](const std::string &why) { refusals.push_back(why); };
        view->built = [this](const std::string &kind) { sounds.push_back(kind); };
        view->picked = [this](Part part) { picks.push_back(part); };
        // The size is given first, because what centring and the cursor bring into sight depends
        // on how much the window shows.
        ui.resize(int(W), int(H));
        view->centre_on_start();
        view->set_cursor({40, 12});
        // Reports made while setting up are dropped, so the lists hold what came after the latest
        // open().
        refusals.clear(), sounds.clear(), picks.clear();
        return *model;
    }
    // The middle of a cell, so that an event can't land on a neighbour through rounding. At zoom 2
    // a cell is 32 pixels, and one at (96, 64) gives (112, 80).
    Point at(LevelCell cell) const {
        const Rect rect = view->_cell_rect(cell);
        return {rect.x + rect.w / 2, rect.y + rect.h / 2};
    }
    void mouse(Event::Type type, Point where, int button = 1) {
        Event event;
        event.type = type, event.button = button, event.at = where;
        ui.handle(event);
    }
    // There is one move between press and release, straight to the far cell, so the view has to
    // fill in the cells that the pointer skipped.
    void drag(LevelCell from, LevelCell to) {
        mouse(Event::MOUSE_PRESS, at(from));
        mouse(Event::MOUSE_MOVE, at(to));
        mouse(Event::MOUSE_RELEASE, at(to));
    }
    // The first finger sends each event twice, as touch and then as mouse, both marked from_touch;
    // other fingers send the touch alone. The view therefore hears of the finger before the
    // button.
    void finger(Event::Type type, int number, Point where) {
        Event event;
        event.type = type, event.finger = number, event.at = where, event.from_touch = true;
        ui.handle(event);
        if (number != 0) return;  // the first one is the left button as well
        event.type = type == Event::TOUCH_PRESS     ? Event::MOUSE_PRESS
                     : type == Event::TOUCH_RELEASE ? Event::MOUSE_RELEASE
                                                    : Event::MOUSE_MOVE;
        // A move isn't the act of a button, so it carries 0.
        event.button = type == Event::TOUCH_MOVE ? 0 : 1;
        ui.handle(event);
    }
    int tile(LevelCell cell) const { return model->level->get_word(model->parts->tile_plane(), cell); }
    int mark(LevelCell cell) const { return model->level->get_word(model->parts->marker_plane(), cell); }
    // Finds the first kit entry of a kind. The part's value is its index in the kit's objects, and
    // KIT_PLANE marks it as that and not as a tile number.
    Part entry(KitEntry::Kind kind) const {
        for (size_t i = 0; i < model->kit->objects.size(); ++i)
            if (model->kit->objects[i].kind == kind) return {KIT_PLANE, int(i)};
        ADD_FAILURE() << "no such entry";
        return {};
    }
    Part creature() const {
        for (const PartCategory &category : model->parts->categories)
            if (category.name == categories::ENEMIES) return category.part(0);
        return {};
    }
    // The cell so far from the upper left corner of what can be seen; there is only air there.
    LevelCell air(int x, int y) const { return view->cell_at({1, 1}) + LevelCell{x, y}; }
    // One whole action, like a click. Without act_end() the next act_at() could belong to the same
    // stroke.
    void use(LevelCell cell) { view->act_at(cell), view->act_end(); }

    MakerModel *model = nullptr;
    MakerTiles tiles;
    MakerView *view = nullptr;
    std::vector<std::string> refusals, sounds;
    std::vector<Part> picks;
};

TEST_F(MakerViewTest, KeysAndMouseBuildTheSameInEveryFamily) {
    for (const char *id : {"zuvu1", "zuvu4", "vadadir"}) {
        SCOPED_TRACE(id);
        open(id);
        // One is a copy and the other a reference: before stays as it was, while now follows each
        // edit and undo.
        const Words before = model->level->plane[size_t(model->parts->tile_plane())];
        const Words &now = model->level->plane[size_t(model->parts->tile_plane())];

        // A stroke has no gaps, however quick the hand; it is undone at once.
        view->part = entry(KitEntry::TERRAIN);
        drag(air(2, 2), air(7, 2));
        for (int x = 2; x <= 7; ++x) EXPECT_TRUE(model->parts->is_ground(*model->level, air(x, 2))) << x;
        EXPECT_EQ(sounds.back(), "paint");
        // Kept as a copy, to compare with the same stroke made cell by cell further down.
        const Words painted = now;
        model->undo();
        EXPECT_EQ(now, before);
        view->act_at(air(2, 2));
        // The second argument continues the stroke begun at column 2; act_end() closes it. The
        // result must match the drag word for word.
        for (int x = 3; x <= 7; ++x) view->act_at(air(x, 2), true);
        view->act_end();
        EXPECT_EQ(now, painted);

        // Erasing digs it away again and leaves air
        view->tool = MakerTool::ERASE;
        drag(air(2, 2), air(7, 2));
        EXPECT_EQ(now, before);

        // What is drawn from end to end: dragged, or an end at a time
        view->tool = MakerTool::PAINT;
        view->part = entry(KitEntry::STRETCH);
        drag(air(2, 4), air(6, 4));
        const Words stretched = now;
        EXPECT_NE(stretched, before);
        model->undo();
        // The first end changes nothing in the level and is kept in anchor. The second end builds
        // from there and sets anchor back to NO_CELL.
        use(air(2, 4));
        EXPECT_EQ(view->anchor, air(2, 4));
        EXPECT_EQ(now, before);
        use(air(6, 4));
        EXPECT_EQ(now, stretched);
        EXPECT_EQ(view->anchor, NO_CELL);

        // Picking it takes the whole, and erasing as well
        mouse(Event::MOUSE_PRESS, at(air(4, 4)), 3);
        ASSERT_FALSE(picks.empty());
        EXPECT_EQ(picks.back(), entry(KitEntry::STRETCH));
        view->tool = MakerTool::ERASE;
        use(air(4, 4));
        EXPECT_EQ(now, before);
        EXPECT_TRUE(refusals.empty());
    }
}

TEST_F(MakerViewTest, BoxesFillByDragClicksAndKeys) {
    open("zuvu4");
    view->tool = MakerTool::RECT;
    view->part = {1, model->tile_defaults.fill};
    // Counts the tiles in a box of 4 by 3, then undoes it. Each way of drawing thus starts from
    // the same level, and one undo has to be enough for the whole box.
    const auto filled = [&] {
        int count = 0;
        for (int y = 1; y <= 3; ++y)
            for (int x = 1; x <= 4; ++x) count += tile(air(x, y)) == view->part.value;
        model->undo();
        return count;
    };
    // From the lower right to the upper left: the corners may come in either order.
    drag(air(4, 3), air(1, 1));
    EXPECT_EQ(filled(), 12);
    // A drag that ends where it began is a click, so two of them give the two corners.
    for (const LevelCell corner : {air(1, 1), air(4, 3)}) drag(corner, corner);
    EXPECT_EQ(filled(), 12);
    // The other two corners of the same box span the same 12 cells.
    for (const LevelCell corner : {air(1, 3), air(4, 1)}) use(corner);
    EXPECT_EQ(filled(), 12);

    view->part = entry(KitEntry::OBJECT);
    drag(air(1, 1), air(4, 3));
    EXPECT_EQ(refusals.back(), "The box fills with a tile or a backdrop; an object goes in whole with Paint.");

    // As many creatures as the game holds, and no more
    view->part = creature();
    // Columns 3 to 87 are 85 cells, which leaves room for 4 more.
    model->fill_rect(2, {3, 3}, {87, 3}, view->part.value);
    ASSERT_EQ(model->objects(), 85);
    // A box of 3 by 2 needs 6 places where 4 are left. It is refused as a whole and not filled
    // halfway, so the count stays at 85.
    use(air(1, 1)), use(air(3, 2));
    EXPECT_EQ(refusals.back(), "No room: the game holds 89 creatures, items and platforms in a level.");
    EXPECT_EQ(model->objects(), 85);
    // A box of 2 by 2 needs exactly the 4 that are left, so the limit itself can be reached.
    use(air(1, 1)), use(air(2, 2));
    EXPECT_EQ(model->objects(), 89);
}

TEST_F(MakerViewTest, CreaturesLinksAndZuvuHaveTheirRules) {
    open("zuvu4");
    const LevelCell here = air(3, 3), there = air(6, 3);
    view->part = creature();
    use(here);
    EXPECT_EQ(mark(here), view->part.value);
    // Creature and object now share a cell, in different planes. The part in hand is still the
    // creature, and that decides which of the two is erased.
    model->place_object(entry(KitEntry::OBJECT).value, here);
    view->tool = MakerTool::ERASE;
    const int behind = tile(here);
    use(here);
    EXPECT_EQ(mark(here), 0) << "who builds with creatures means the creature";
    EXPECT_EQ(tile(here), behind);

    view->tool = MakerTool::LINK;
    use(there);
    EXPECT_EQ(refusals.back(), "Start a link on a switch, gem holder or door.");
    // Looks upwards from 0 for the first tile that can start a link. The loop ends because this
    // family has such tiles.
    int holder = 0;
    while (!model->parts->is_linking(holder)) ++holder;
    model->paint(1, there, holder);
    use(there);
    EXPECT_EQ(view->anchor, there);
    // A target out of reach doesn't end the link: the anchor stays, and the next use() completes
    // it from there.
    use({0, 0});
    EXPECT_EQ(refusals.back(), "A link can't reach that cell.");
    EXPECT_EQ(view->anchor, there) << "another cell may do";
    use(here);
    EXPECT_EQ(model->parts->link_target(*model->level, there), here);
    EXPECT_EQ(sounds.back(), "link");
    view->pick_at(there);
    EXPECT_NE(picks.back().plane, model->parts->marker_plane()) << "the switch, not its link";

    const LevelCell start = model->start_at();
    // LINK was the tool set last, yet after picking the start the next use is refused on account
    // of the start and not as a link.
    view->pick_at(start);
    use(here);
    EXPECT_EQ(refusals.back(), "Zuvu starts in one place: use the Zuvu start tool.");
    view->tool = MakerTool::START;
    use(here);
    EXPECT_EQ(model->start_at(), here);
    use({-1, 5});
    EXPECT_EQ(refusals.back(), "That's outside the level.");

    // Where he swims is a part; a box has no use for it.
    constexpr int SWIMMING = 42;
    view->part = {2, SWIMMING};
    view->tool = MakerTool::RECT;
    drag(air(1, 1), air(2, 2));
    EXPECT_EQ(refusals.back(), "Zuvu starts in one place: use the Zuvu start tool.");
    view->tool = MakerTool::PAINT;
    // The drag covers three cells, but there is one start: it stays at the first cell and doesn't
    // follow the pointer.
    drag(there, there + LevelCell{2, 0});
    EXPECT_EQ(model->start_at(), there);
    EXPECT_EQ(mark(there), SWIMMING);
    // Moving the start clears its old cell in the same step, so a single undo brings back both the
    // place and the marker 1.
    EXPECT_EQ(mark(here), 0);
    model->undo();
    EXPECT_EQ(mark(here), 1);
    EXPECT_EQ(model->start_at(), here);

    // This makes a new view on another model, so LINK has to be chosen again before the refusal
    // can be seen.
    open("zuvu1");
    view->tool = MakerTool::LINK;
    use(here);
    EXPECT_EQ(refusals.back(), "Only Zuvu 4-6 link switches, gem holders and doors.");
}

TEST_F(MakerViewTest, EraseTakesWhateverStandsThereWhileBuildingWithWholeThings) {
    for (const char *id : {"zuvu1", "zuvu4", "vadadir"}) {
        SCOPED_TRACE(id);
        open(id);
        // Copies all planes and not just the tiles, so a word left behind in another plane shows
        // up too.
        const std::vector<Words> before = model->level->plane;
        const int tiles = model->parts->tile_plane();
        const LevelCell here = air(3, 3);
        // Searches for the first tile from 1 up that is neither ground nor the blank of this cell;
        // a blank one couldn't be told from an erased one.
        int bush = 1;  // a tile by itself, which is no ground
        while (model->parts->is_ground(bush) || bush == model->blank(tiles, here)) ++bush;
        model->paint(tiles, here, bush);
        model->paint(model->parts->marker_plane(), here, creature().value);
        view->part = entry(KitEntry::TERRAIN);
        view->tool = MakerTool::ERASE;
        // One click takes one thing, from the front: first the creature with the tile left
        // standing, then the tile.
        use(here);
        EXPECT_EQ(mark(here), 0) << "the creature first";
        EXPECT_EQ(tile(here), bush);
        use(here);
        EXPECT_EQ(model->level->plane, before);

        // A stroke leaves the landscape behind alone; a click doesn't.
        if (tiles != 0) {
            // One more than the blank value, so it is sure to differ from what erasing puts there.
            const int other = model->blank(0, here) + 1;
            model->paint(0, here, other);
            drag(air(2, 3), air(4, 3));
            EXPECT_EQ(model->level->get_word(0, here), other);
            use(here);
            EXPECT_EQ(model->level->plane, before);
        }
        // Who builds with single tiles sees a creature as well, where there is no tile.
        model->paint(model->parts->marker_plane(), here, creature().value);
        view->part = {tiles, bush};
        use(here);
        EXPECT_EQ(model->level->plane, before);

        const LevelCell start = model->start_at();
        use(start);
        EXPECT_EQ(model->start_at(), start);
        // Compares the whole list, so the start must be the one refusal of this round: none of the
        // erasing before it was turned down.
        EXPECT_EQ(refusals, std::vector<std::string>{"Zuvu starts in one place: use the Zuvu start tool."});
    }
}

TEST_F(MakerViewTest, TwoFingersMoveAndZoomAndTakeBackWhatTheFirstPainted) {
    open("zuvu4");
    const std::vector<Words> before = model->level->plane;
    view->part = entry(KitEntry::TERRAIN);
    finger(Event::TOUCH_PRESS, 0, {100, 100});
    finger(Event::TOUCH_MOVE, 0, {180, 100});
    EXPECT_NE(model->level->plane, before);
    // The second finger turns the stroke into a gesture. What was painted goes without a trace in
    // the history: nothing to undo and nothing to redo.
    finger(Event::TOUCH_PRESS, 1, {280, 100});
    EXPECT_EQ(model->level->plane, before);
    EXPECT_FALSE(model->can_undo() || model->can_redo());

    // The cell halfway between the fingers, at 180 and 280. Both then go down 64 pixels, so it
    // should be found at (230, 164).
    const LevelCell seen = view->cell_at({230, 100});
    finger(Event::TOUCH_MOVE, 0, {180, 164});
    finger(Event::TOUCH_MOVE, 1, {280, 164});
    EXPECT_EQ(view->cell_at({230, 164}), seen) << "it goes with the fingers";
    // Between the two moves the fingers were about 119 apart. Now it is 100 again, and the zoom
    // must be back at 2 without drift.
    EXPECT_EQ(view->zoom_now(), 2);
    // The distance grows from 100 to 150, so the zoom grows by the same half, from 2 to 3.
    finger(Event::TOUCH_MOVE, 1, {330, 164});
    EXPECT_EQ(view->zoom_now(), 3);
    finger(Event::TOUCH_RELEASE, 1, {330, 164});
    finger(Event::TOUCH_MOVE, 0, {100, 100});
    finger(Event::TOUCH_RELEASE, 0, {100, 100});
    EXPECT_EQ(model->level->plane, before) << "the finger that stays paints nothing";

    // What the page says of the level is true again at once.
    model->dirty = false;
    bool said = true;
    // Notes dirty at the moment of the call. If hovered came before the stroke was taken back, it
    // would still see true at the second finger.
    view->hovered = [&](LevelCell) { said = model->dirty; };
    finger(Event::TOUCH_PRESS, 0, {100, 100});
    EXPECT_TRUE(said);
    finger(Event::TOUCH_PRESS, 1, {280, 100});
    EXPECT_FALSE(said);
    for (const int number : {1, 0}) finger(Event::TOUCH_RELEASE, number, {100, 100});
    // The callback refers to a local variable that the view outlives, so it is taken off again.
    view->hovered = nullptr;

    // A whole thing that it erased comes back as well
    model->place_object(entry(KitEntry::OBJECT).value, view->cell_at({100, 100}));
    const std::vector<Words> with_thing = model->level->plane;
    view->tool = MakerTool::ERASE;
    // The press alone has already erased the thing, so the second finger has something to bring
    // back.
    finger(Event::TOUCH_PRESS, 0, {100, 100});
    EXPECT_EQ(model->level->plane, before);
    finger(Event::TOUCH_PRESS, 1, {280, 100});
    EXPECT_EQ(model->level->plane, with_thing);
    for (const int number : {1, 0}) finger(Event::TOUCH_RELEASE, number, {100, 100});
    // Takes away the object placed above. The erasing that was taken back left no step of its own,
    // so one undo is enough.
    model->undo();
    view->tool = MakerTool::PAINT;

    // A thing goes in when the finger is lifted, where it is then
    view->set_zoom(2);
    view->part = entry(KitEntry::OBJECT);
    finger(Event::TOUCH_PRESS, 0, at(air(3, 3)));
    // Nothing is placed by the press, so the thing can still be moved to another cell.
    EXPECT_EQ(model->level->plane, before);
    finger(Event::TOUCH_MOVE, 0, at(air(5, 3)));
    finger(Event::TOUCH_RELEASE, 0, at(air(5, 3)));
    // Cells of an entry hold offsets from the place where it goes in, so the first one is looked
    // for at air(5, 3) plus its own offset.
    const PlacedTile &corner = model->entry(view->part.value)->cells.front();
    EXPECT_EQ(model->level->get_word(model->entry(view->part.value)->plane, air(5, 3) + corner.at), corner.tile);
}

TEST_F(MakerViewTest, CursorScrollAndZoomKeepToTheLevel) {
    open("zuvu4");
    const int w = model->level->width, h = model->level->height;
    view->set_cursor({2, 0});
    view->move_cursor({-5, 0});
    EXPECT_EQ(view->cursor, (LevelCell{0, 0}));
    // The cursor stops at the level's edge, but the view scrolls two cells further. At the other
    // end that makes w + 1 the last column seen, with w - 1 the last of the level.
    EXPECT_EQ(view->cell_at({0, 0}), (LevelCell{-2, -2})) << "two cells beyond the edge";
    view->set_cursor({w + 10, h + 10});
    EXPECT_EQ(view->cursor, (LevelCell{w - 1, h - 1}));
    EXPECT_EQ(view->cell_at({W - 1, H - 1}), (LevelCell{w + 1, h + 1}));

    view->set_cursor({40, 15});
    const Point pointer = at({42, 16});
    // Up from 2 through the steps, with 6 twice because it is the largest. Each time the cell
    // under the pointer has to stay there.
    for (const float zoom : {3.f, 4.f, 6.f, 6.f}) {
        view->zoom_step(1, pointer);
        EXPECT_EQ(view->zoom_now(), zoom);
        EXPECT_EQ(view->cell_at(pointer), (LevelCell{42, 16}));
    }
    view->zoom_whole();
    EXPECT_TRUE(view->whole_shown());
    // The width decides here: a level 100 cells wide would be 1600 pixels at zoom 1 and so get
    // 0.25.
    EXPECT_FLOAT_EQ(view->zoom_now(), W / (16 * float(w)));
    const Rect first = view->_cell_rect({0, 0}), last = view->_cell_rect({w - 1, h - 1});
    EXPECT_NEAR(first.y, H - last.bottom(), 2) << "in the middle";
    // 1.3 isn't a step itself. The count goes from the nearest one, 1, so up gives 2 and down
    // gives 0.5 and not 1.
    view->set_zoom(1.3f);
    view->zoom_step(1);
    EXPECT_EQ(view->zoom_now(), 2);
    view->set_zoom(1.3f);
    view->zoom_step(-1);
    EXPECT_EQ(view->zoom_now(), 0.5f);
    EXPECT_FALSE(view->whole_shown());

    // The wheel zooms by its notches, the middle button pans
    Event wheel;
    // Half a notch changes nothing yet but is remembered; the second half completes the notch and
    // goes one step up, from 0.5 to 1.
    wheel.type = Event::WHEEL, wheel.at = pointer, wheel.value = 0.5f;
    ui.handle(wheel);
    EXPECT_EQ(view->zoom_now(), 0.5f);
    ui.handle(wheel);
    EXPECT_EQ(view->zoom_now(), 1);
    view->set_zoom(2), view->set_cursor({40, 15});
    const LevelCell seen = view->cell_at({200, 150});
    mouse(Event::MOUSE_PRESS, {200, 150}, 2);
    // The pointer goes 64 pixels left, two cells at zoom 2, and the level goes with it. This event
    // carries button 1, so panning depends on the button that was pressed.
    mouse(Event::MOUSE_MOVE, {136, 150});
    mouse(Event::MOUSE_RELEASE, {136, 150}, 2);
    EXPECT_EQ(view->cell_at({136, 150}), seen);
}

TEST_F(MakerViewTest, ChangesShowForAMomentAndThenThePageRests) {
    open("zuvu1");
    // Draws and steps until no frame is asked for, at most 100 times. The sleep lets the real
    // clock run along with the 0.01 seconds given to frame(), so effects timed by either come to
    // an end.
    const auto rests = [&] {
        for (int i = 0; i < 100 && ui.needs_frame(); ++i) {
            RecordingCanvas canvas(W, H);
            ui.draw(canvas);
            sleep_usec(10'000);
            ui.frame(0.01);
        }
        return !ui.needs_frame();
    };
    EXPECT_TRUE(rests());
    view->part = {0, model->tile_defaults.fill};
    use(air(2, 2));
    EXPECT_EQ(sounds, std::vector<std::string>{"place"});
    EXPECT_TRUE(ui.needs_frame());
    EXPECT_TRUE(rests());
    // The model is changed directly and not through the view, so redraw() has to ask for a frame.
    // By the time the page rests, the view has reported the sound.
    model->undo();
    view->redraw();
    EXPECT_TRUE(rests());
    EXPECT_EQ(sounds.back(), "undo");
    // 39 by 7 cells change at once, yet the page must rest within the same 100 rounds, and the
    // change is heard as a box.
    model->fill_rect(0, {2, 2}, {40, 8}, view->part.value);
    view->redraw();
    EXPECT_TRUE(rests());
    EXPECT_EQ(sounds.back(), "box");
}

TEST_F(MakerViewTest, TheLevelIsDrawnAsItsWordsSay) {
    open("zuvu4");
    // Draws the page and returns where a texture was put, in drawing order. It is recognised by
    // its pointer, so it has to come from the same tiles as the view uses.
    const auto drawn = [&](const Texture *texture) {
        RecordingCanvas canvas(W, H);
        ui.draw(canvas);
        std::vector<Rect> places;
        for (const RecordingCanvas::Call &call : canvas.calls)
            if (call.kind == RecordingCanvas::PICTURE && call.texture == texture) places.push_back(call.to);
        return places;
    };
    // Creatures stand on the ground of their cell, and reach into sight from beside it.
    const Part ghost = creature();
    // The second cell lies two columns left of the first one seen. It is drawn before the other,
    // so places[1] belongs to the cell in sight.
    const LevelCell cell = air(3, 4), outside = air(-2, 4);
    model->paint(2, cell, ghost.value);
    model->paint(2, outside, ghost.value);
    const TexturePtr picture = tiles.marker_texture(ghost.value);
    ASSERT_TRUE(picture);
    const std::vector<Rect> places = drawn(picture.get());
    ASSERT_EQ(places.size(), 2u);
    EXPECT_EQ(places[1].x, view->_cell_rect(cell).x);
    // The lower edges agree, so a picture taller than its cell reaches upwards.
    EXPECT_EQ(places[1].bottom(), view->_cell_rect(cell).bottom());

    // In Zuvu 1-3 they hang down from theirs, also from above what can be seen.
    open("zuvu1");
    const Part ziva = creature();
    // Markers are in plane 1 here, not in 2 as above. The row is one above the first seen, and the
    // picture shows because it hangs down into sight.
    model->paint(1, air(3, -1), ziva.value);
    EXPECT_EQ(drawn(tiles.marker_texture(ziva.value).get()).size(), 1u);
    open("zuvu4");

    // A changed cell is in the picture of its part of the level at once, and nothing else is touched.
    RecordingCanvas canvas(W, H);
    ui.draw(canvas);
    const size_t calls = canvas.calls.size();
    model->paint(1, air(1, 1), model->tile_defaults.fill);
    canvas.clear();
    ui.draw(canvas);
    EXPECT_EQ(canvas.calls.size(), calls);
}

}  // namespace
