// The level maker's model: documents, editing and its history, and a level's way into the game.
#include "maker/maker_model.h"

#include <gtest/gtest.h>

#include <random>

#include "base/digest.h"
#include "base/files.h"
#include "games/engines.h"
#include "sim/dos_machine.h"
#include "tests/support/made_up_games.h"
#include "tests/support/plain_links.h"

namespace {

// Each test opens a made-up game in a model, changes or remixes a level there and asks the model,
// or the game's engine, what came of it. The way into the engine is play_request, whose FoundGame
// carries the edited level: played runs it with one key held, and some tests open it in a second
// model to see what the game would read. Edits gather in an open stroke until it is ended, undone
// or dropped, and equal fingerprints stand for equal levels.
class EveryGamesMaker : public testing::TestWithParam<std::string> {
protected:
    void SetUp() override { ASSERT_TRUE(model.open(made_up_game(GetParam()))) << model.error; }
    MakerModel model;
};
INSTANTIATE_TEST_SUITE_P(Maker, EveryGamesMaker, testing::ValuesIn(ALL_GAMES));

// By the engine itself, as the maker's host has it, while a key is held.
PlayedLevel played(const FoundGame &request, int held, const std::function<void(GameEngine &)> &in_level = {}) {
    // In the machine's own time, for which the key is held as well. At the limit stop is called,
    // so a run ends even if Zuvu just stands before a wall.
    constexpr double SECONDS = 60;
    std::string error;
    const GameDataPtr data = load_game_data(request, &error);
    EXPECT_TRUE(data) << error;
    if (!data) return {};
    DosMachine vm;
    const std::unique_ptr<GameEngine> engine = make_engine(data, vm);
    PlainOptions options;
    options.for_maker = true;
    engine->options = &options;
    engine->play_level = request.play_level;
    vm.add_key(3, held, SECONDS);
    // In a level and past the first five seconds, in_level is called at each display, hence many
    // times; a callback that is to act once has to see to that itself.
    vm.on_display = [&] {
        if (in_level && engine->shell_in_level && vm.seconds() > 5) in_level(*engine);
    };
    vm.time_limit = DosMachine::seconds_to_units(SECONDS);
    vm.on_limit = [&] { engine->stop(); };
    engine->run();
    EXPECT_EQ(engine->quit_message, "");
    return engine->played_level();
}

TEST_P(EveryGamesMaker, ANewLevelCanBeWonHereAndByAFriend) {
    ASSERT_TRUE(model.new_level("Mine")) << model.error;
    EXPECT_TRUE(model.dirty && model.problems().empty());
    EXPECT_EQ(model.way_out(), "");
    const auto request = model.play_request("A title");
    ASSERT_TRUE(request) << model.error;
    EXPECT_EQ(request->title, "A title");
    // Walking right is enough to win a new level. The tests that must not win hold the left key
    // instead.
    const PlayedLevel end = played(*request, Scancodes::KEY_RIGHT);
    EXPECT_TRUE(end.completed) << end.zuvu_x << ", " << end.zuvu_y;

    // The second argument says whether the run began at the level's own start. A win from
    // elsewhere is accepted, as the call returns true, but it is not the clear check.
    EXPECT_TRUE(model.note_play(end, false));
    EXPECT_FALSE(model.is_cleared()) << "it began at the cursor";
    EXPECT_TRUE(model.note_play(end, true) && model.is_cleared());
    // is_cleared follows the level's content: one brushed cell ends it, and taking that back
    // restores it without another win.
    model.brush_at({20, 10}, true);
    EXPECT_FALSE(model.is_cleared());
    EXPECT_TRUE(model.undo() && model.is_cleared());

    MakerModel friends;
    ASSERT_TRUE(friends.open(made_up_game(GetParam()), false));
    ASSERT_TRUE(friends.open_shared(model.share_text())) << model.error << friends.error;
    EXPECT_FALSE(friends.is_cleared());
    EXPECT_TRUE(played(friends.play_request().value(), Scancodes::KEY_RIGHT).completed);
}

TEST_P(EveryGamesMaker, ALevelThatACheatSkipsIsntWon) {
    ASSERT_TRUE(model.new_level());
    int skipped = 0;
    const auto skip = [&](GameEngine &engine) {
        // Fires at the first call alone but goes on counting, so the last check shows that the
        // cheat was tried at all.
        if (!skipped++) engine.shell_cheat_fire("skip_level");
    };
    EXPECT_FALSE(played(model.play_request().value(), Scancodes::KEY_LEFT, skip).completed);
    EXPECT_GT(skipped, 0);
}

TEST_P(EveryGamesMaker, ALevelThatIsTriedOutLeadsToNoOther) {
    ASSERT_TRUE(model.new_level());
    const int other = model.slot_choices()[1].number;
    std::vector<int> seen;  // the first one before the warp
    played(model.play_request().value(), Scancodes::KEY_LEFT, [&](GameEngine &engine) {
        // The warp is asked for while seen is empty, before the current level is noted. Had it
        // worked, a later display would add other, as a level is noted whenever it differs from
        // the last.
        if (seen.empty()) engine.shell_warp_to(other);
        if (seen.empty() || seen.back() != engine.shell_level) seen.push_back(engine.shell_level);
    });
    EXPECT_EQ(seen, std::vector{NEW_SLOT});
}

// The DOS programs had no memory for that.
TEST_P(EveryGamesMaker, OneOfEachCreatureFitsIntoALevel) {
    constexpr int VOLTE_FACE = 71;  // only where a track begins
    ASSERT_TRUE(model.new_level());
    const int marks = model.parts->marker_plane(), ground = model.level->height - NEW_GROUND;
    int x = 24;
    for (const Marker &marker : markers_of(GetParam())) {
        if (GetParam() == "zuvu5" && marker.value == VOLTE_FACE) continue;
        if (marker.category != std::string_view(categories::ENEMIES)) continue;
        ASSERT_EQ(model.refusal(marks, {x, ground - 2}, marker.value), "");
        model.paint(marks, {x, ground - 2}, marker.value);
        x += 2;
    }
    ASSERT_LT(x, model.level->width - NEW_FRAME);
    bool began = false;
    // Reaching this call is the proof: with all those creatures in it, the level was still running
    // after five seconds.
    played(model.play_request().value(), Scancodes::KEY_LEFT, [&](GameEngine &engine) { began = true, engine.stop(); });
    EXPECT_TRUE(began);
}

TEST_P(EveryGamesMaker, FindsNoFaultWithTheGamesOwnLevels) {
    for (const LevelSlot &slot : model.slot_choices()) {
        ASSERT_TRUE(model.remix(slot.number));
        EXPECT_EQ(model.problems(), std::vector<std::string>()) << slot.number;
    }
}

TEST_P(EveryGamesMaker, WithoutItsExitALevelHasNoWayOut) {
    ASSERT_TRUE(model.new_level());
    // The box covers the last eight columns from top to bottom, the exit with them, and is one
    // stroke, so a single undo brings the way out back.
    const LevelCell corner = {model.level->width - 8, 0}, end = {model.level->width - 1, model.level->height - 1};
    model.fill_rect(model.parts->tile_plane(), corner, end, model.tile_defaults.fill);
    EXPECT_EQ(model.way_out(), "There is no way out yet.");
    ASSERT_TRUE(model.undo());
    EXPECT_EQ(model.way_out(), "");
    constexpr int LAST_OF_THE_STORY = 16;
    for (const LevelSlot &slot : model.slot_choices()) {
        if (slot.number > LAST_OF_THE_STORY) continue;
        ASSERT_TRUE(model.remix(slot.number));
        EXPECT_EQ(model.way_out(), "") << "the game's own level " << slot.number;
    }
}

TEST_P(EveryGamesMaker, ARemixPlaysFromWhereverThePlayerPoints) {
    const int number = model.slot_choices().back().number;
    ASSERT_TRUE(model.remix(number));
    EXPECT_TRUE(model.doc_name.ends_with(" remix")) << model.doc_name;
    EXPECT_EQ(model.remixed_from(), number);
    const std::string before = model.fingerprint();
    const LevelCell start = model.start_at(), there = {5, 5};
    // The cell goes into the level that is handed to the game, not into the document: fingerprint,
    // dirty and history stay as they were.
    const auto request = model.play_request("", there);
    ASSERT_TRUE(request) << model.error;
    EXPECT_EQ(request->play_level, number);
    EXPECT_EQ(model.fingerprint(), before);
    EXPECT_FALSE(model.dirty || model.can_undo());

    MakerModel played_model;  // it reads what the game will read
    ASSERT_TRUE(played_model.open(*request, false)) << played_model.error;
    ASSERT_TRUE(played_model.remix(number));
    EXPECT_EQ(played_model.start_at(), there);
    EXPECT_TRUE(played_model.place_start(start));
    EXPECT_EQ(played_model.fingerprint(), before) << "nothing else was changed";
}

// Who points at a creature or into the ground still wants to play the level as he built it.
TEST_P(EveryGamesMaker, PlayingFromTheCursorTakesNobodysPlace) {
    ASSERT_TRUE(model.new_level());
    const int marks = model.parts->marker_plane(), ground = model.level->height - NEW_GROUND;
    // start_height counts the rows from the start's cell down to the ground under his feet, so a
    // start in this row has him standing on the floor.
    const int stands = ground - model.family().start_height, creature = markers_of(GetParam()).front().value;
    const LevelCell taken = {30, stands};
    model.paint(marks, taken, creature);
    // Goes the whole way: the request is opened as a game and the start is read from its level. At
    // each call it also checks that the creature has kept its cell.
    const auto start_from = [&](LevelCell cell) {
        MakerModel game;
        EXPECT_TRUE(game.open(model.play_request("", cell).value(), false) && game.remix(NEW_SLOT));
        EXPECT_EQ(game.level->get_word(marks, taken), creature);
        return game.start_at();
    };
    EXPECT_EQ(start_from({20, stands}), (LevelCell{20, stands}));
    EXPECT_EQ(start_from(model.start_at()), model.start_at());
    EXPECT_EQ(start_from({31, stands}), (LevelCell{31, stands})) << "as he wishes";
    EXPECT_EQ(start_from({20, ground + 2}), (LevelCell{20, stands})) << "out of the ground";
    // The body takes the two rows above the ground under his feet, so this start puts the head in
    // row NEW_FRAME, right below the ceiling. For a start_height of 2 the start's own cell is in
    // that row.
    EXPECT_EQ(start_from({20, NEW_FRAME}), (LevelCell{20, NEW_FRAME + 2 - model.family().start_height}))
        << "below the ceiling";
    // With NEW_FRAME columns of frame, width - 1 - NEW_FRAME is the last free column, and the
    // start goes one to the left of that, whether the cell pointed at is in the ground or above
    // it.
    for (const int y : {ground + 2, stands})
        EXPECT_EQ(start_from({model.level->width - 1, y}).x, model.level->width - 2 - NEW_FRAME)
            << "a step from the edge, over which a level is left";
    // Pointing at the creature and into the ground below it must lead to one place, three columns
    // from it; which side is left open.
    const LevelCell aside = start_from(taken), above = start_from({30, ground});
    EXPECT_EQ(aside, above);
    EXPECT_EQ(std::abs(aside.x - taken.x), 3);
    EXPECT_EQ(aside.y, stands);

    // From the floor up every third row is filled with creatures, so there is little room to step
    // aside. A start above the ground is all that is still asked.
    for (int y = stands; y > NEW_FRAME; y -= 3) model.fill_rect(marks, {0, y}, {model.level->width, y}, creature);
    EXPECT_LT(start_from({20, ground + 2}).y, ground) << "however crowded it is";
}

TEST_P(EveryGamesMaker, FromAnywhereInItsLevelsZuvuBeginsInTheAir) {
    // His body takes two rows, start_height - 2 and start_height - 1 below the start's cell. For a
    // start_height of 3 these are the rows 1 and 2 below it.
    const int head = model.family().start_height - 2;
    for (const LevelSlot &slot : model.slot_choices()) {
        ASSERT_TRUE(model.remix(slot.number));
        const ZuvuLevel &level = *model.level;
        int stuck = 0, outside = 0, in_anothers_place = 0;
        for (int i = 0; i < level.width * level.height; i += 7) {  // all would take six seconds
            const LevelCell start = model.place_near({i % level.width, i / level.width});
            const int mark = level.get_word(model.parts->marker_plane(), start);
            in_anothers_place += mark != 0 && !is_start_marker(*model.game, mark);
            for (const LevelCell body : {start + LevelCell{0, head}, start + LevelCell{0, head + 1}})
                stuck += model.parts->is_ground(level, body), outside += !level.has(body);
        }
        EXPECT_EQ(stuck + outside + in_anothers_place, 0)
            << slot.number << ": " << stuck << ", " << outside << ", " << in_anothers_place;
    }
}

// Ten thousand strokes of every kind, with some taken back and done again between them.
TEST_P(EveryGamesMaker, UndoAndRedoReturnEveryWord) {
    ASSERT_TRUE(model.new_level());
    // A fixed seed gives the same numbers at each run, and a remainder is used because the
    // standard distributions give different results in different libraries. The order in which a
    // call's arguments draw numbers is the compiler's choice, so the strokes repeat within one
    // build.
    std::mt19937 luck(7);
    const auto any = [&](int below) { return int(luck() % unsigned(below)); };
    // From -1 to width and from -1 to height: a level of 100 columns gives -1 to 100, so strokes
    // also begin one cell outside on each side.
    const auto cell = [&] { return LevelCell{any(model.level->width + 2) - 1, any(model.level->height + 2) - 1}; };
    const auto near = [&](LevelCell at) { return at + LevelCell{any(7) - 3, any(5) - 2}; };
    std::vector<uint64_t> states;  // before each stroke
    const auto state = [&] {
        uint64_t sum = 0;
        // The factor makes the order of the planes count, so words that landed in the wrong plane
        // change the sum. A word is two bytes, hence size * 2.
        for (const Words &plane : model.level->plane)
            sum = sum * 31 + hash64({reinterpret_cast<const uint8_t *>(plane.data()), plane.size() * 2});
        return sum;
    };
    for (int edit = 0; edit < 10000; ++edit) {
        const LevelCell at = cell();
        const int entry = any(int(model.kit->objects.size()) + 1);
        const uint64_t before = state();
        switch (any(12)) {
            case 0: model.fill_rect(any(3), at, near(at), any(200)); break;
            case 1: model.place_object(entry, at); break;
            case 2: model.place_stretch(entry, at, near(at)); break;
            case 3: model.place_slope(entry, at, near(at)); break;
            case 4: model.fill_backdrop(entry, at, near(at)); break;
            case 5: model.fill_terrain(entry, at, near(at)); break;
            case 6: model.erase_object_at(any(2), at); break;
            case 7: model.link(at, near(at)); break;
            case 8: model.place_start(at); break;
            case 9: model.terrain_at(entry, at, any(2)); break;
            case 10: model.brush_at(at, any(2)); break;
            // Values go up to 69999, past the 65535 that a word can hold.
            default: model.paint(any(4), at, any(70000)); break;
        }
        model.end_stroke();
        // recent tells whether the stroke changed something, and such a stroke becomes a step of
        // the history. One without effect must add no state, or states and the undos would run out
        // of step.
        if (!model.recent.empty()) states.push_back(before);
        if (any(20) == 0 && model.undo()) {
            EXPECT_EQ(state(), states.back());
            // After a redo the stroke stands again and its state stays on the pile; otherwise the
            // stroke is gone, and its state has to go too.
            if (any(2))
                EXPECT_TRUE(model.redo());
            else
                states.pop_back();
        }
        model.recent.clear();
    }
    ASSERT_GT(states.size(), 1000u);
    const uint64_t last = state();
    // states[i - 1] is what was there before the stroke that is undone, so the history must reach
    // back over all of them, down to the first.
    for (size_t i = states.size(); i > 0; --i) {
        ASSERT_TRUE(model.undo());
        ASSERT_EQ(state(), states[i - 1]) << i;
    }
    EXPECT_FALSE(model.can_undo());
    while (model.redo()) {
    }
    EXPECT_EQ(state(), last);
}

// Two fingers on the canvas only look around, though the first one has painted.
TEST_P(EveryGamesMaker, AStrokeThatIsDroppedNeverWas) {
    ASSERT_TRUE(model.remix(NEW_SLOT));
    const std::string before = model.fingerprint();
    for (const bool dirty : {false, true}) {
        model.dirty = dirty;
        // No end_stroke follows, so the four cells belong to one open stroke, which drop_stroke
        // takes back whole. Both values of dirty are tried because it must return to what it was,
        // not simply to false.
        for (int x = 10; x < 14; ++x) model.brush_at({x, 10}, true);
        EXPECT_NE(model.fingerprint(), before);
        model.drop_stroke();
        EXPECT_EQ(model.fingerprint(), before);
        EXPECT_FALSE(model.can_undo());
        EXPECT_EQ(model.dirty, dirty);
    }
}

// ---- Zuvu 4

class Zuvu4Maker : public testing::Test {
protected:
    static constexpr int INFO = 2, FRONT = 1;
    void SetUp() override {
        ASSERT_TRUE(model.open(made_up_game("zuvu4"))) << model.error;
        ASSERT_TRUE(model.new_level());
    }
    // Finds a tile by its use, so the tests need no tile numbers. Tile 0 is left out, as painting
    // it empties a cell, and so are tiles with a time, since moving tiles carry no links. If
    // nothing fits, the failure is recorded and the test goes on with 0.
    int tile_with(int use) const {
        for (int tile = 1; tile < model.contents->tile_count(FRONT); ++tile)
            if (const TileTraits traits = model.contents->traits(FRONT, tile); traits.use == use && !traits.time)
                return tile;
        return ADD_FAILURE() << "no tile has the use " << use, 0;
    }
    // A tile that names itself as the next one has a time but does not change, so it is passed
    // over.
    int moving_tile() const {
        for (int tile = 1; tile < model.contents->tile_count(FRONT); ++tile)
            if (const TileTraits traits = model.contents->traits(FRONT, tile); traits.time && traits.next != tile)
                return tile;
        return ADD_FAILURE() << "no tile moves", 0;
    }
    // place_object takes an index into the kit, so the entry is looked up by the very cells of the
    // first gem door.
    int gem_door_part() const {
        const auto door = std::ranges::find(model.kit->objects, model.parts->gem_doors.at(0), &KitEntry::cells);
        return int(door - model.kit->objects.begin());
    }
    int word(LevelCell cell) const { return model.level->get_word(INFO, cell); }
    // The first three are uses of FRONT tiles, to be given to tile_with; GEM is a marker for INFO.
    static constexpr int DOOR = 2, SWITCH = 5, GEM_HOLDER = 7, GEM = 57;
    MakerModel model;
};

TEST_F(Zuvu4Maker, LinksReachOnlyWhatTheGameCanRead) {
    const LevelCell from = {10, 10};
    model.paint(FRONT, from, tile_with(SWITCH));
    // A link is one word, x * 256 + y, so {20, 5} is 5125. A link to {0, 1} would be the word 1,
    // which in this plane is Zuvu's start.
    const struct {
        LevelCell from, to;
        const char *refusal;
    } cases[] = {
        {from, NO_CELL, ""},
        {from, {20, 5}, ""},
        {from, {0, 1}, "A link can't reach that cell."},
        {from, {20, 1}, "A link can't reach that cell."},
        {from, {200, 5}, "That's outside the level."},
        {{11, 10}, {20, 5}, "Start a link on a switch, gem holder or door."},
    };
    for (const auto &c : cases) EXPECT_EQ(model.link_refusal(c.from, c.to), c.refusal) << c.to.x << ", " << c.to.y;
    EXPECT_FALSE(model.link(from, {0, 1}));
    EXPECT_TRUE(model.link(from, {20, 5}));
    EXPECT_EQ(word(from), 20 * 256 + 5);

    model.paint(FRONT, from, 0);
    EXPECT_EQ(word(from), 0) << "the link goes with its switch";
    model.undo();
    EXPECT_EQ(word(from), 20 * 256 + 5);
}

TEST_F(Zuvu4Maker, ADoorIsLinkedAtAllOfItsCellsAndAGemToTheTopOfItsDoor) {
    model.fill_rect(FRONT, {10, 10}, {11, 12}, tile_with(DOOR));
    // The door has six cells and the link is set from one of them; the corners must all hold 30 *
    // 256 + 9 = 7689, while the cell beside the door stays 0.
    EXPECT_TRUE(model.link({11, 11}, {30, 9}));
    for (const LevelCell cell : {LevelCell{10, 10}, {11, 10}, {10, 12}, {11, 12}}) EXPECT_EQ(word(cell), 30 * 256 + 9);
    EXPECT_EQ(word({12, 12}), 0);

    const LevelCell holder = {36, 23}, top = {40, 20};
    model.paint(FRONT, holder, tile_with(GEM_HOLDER));
    const int gem_door = gem_door_part();
    ASSERT_EQ(model.place_object(gem_door, top), model.entry(gem_door)->size.y);
    const int equal = model.level->get_word(FRONT, top);
    // The door now begins in row 19, and the link has to go there though row 20 is picked: 40 *
    // 256 + 19 = 10259.
    model.paint(FRONT, top - LevelCell{0, 1}, equal);  // a taller one
    EXPECT_TRUE(model.link(holder, top));
    EXPECT_EQ(word(holder), 40 * 256 + 19);

    // The game would turn whatever lies below it into other tiles.
    model.paint(FRONT, {44, 20}, equal);
    for (const LevelCell no_door : {LevelCell{44, 20}, {44, model.level->height - NEW_GROUND}, {44, 10}, {40, 22}})
        EXPECT_EQ(model.link_refusal(holder, no_door),
                  "A gem holder opens only a whole gem door: pick it above its two lowest tiles.");
    EXPECT_EQ(model.erase_object_at(FRONT, top), model.entry(gem_door)->size.y + 1);
}

TEST_F(Zuvu4Maker, AMovingTileCarriesNoTracksOrLinks) {
    constexpr int TURNS_HERE = 31, PLATFORM = 28, SHOTS_IF_FEW = 34;  // the last is only in the game's own levels
    const LevelCell at = {10, 10}, beside = {11, 10};
    model.paint(FRONT, at, moving_tile());
    EXPECT_EQ(model.refusal(INFO, at, TURNS_HERE), "A moving tile can't carry this.");
    EXPECT_EQ(model.refusal(INFO, at, PLATFORM), "");
    EXPECT_EQ(model.refusal(INFO, beside, TURNS_HERE), "");
    EXPECT_EQ(model.fill_rect(INFO, at, beside, TURNS_HERE), 1) << "a box leaves it out";
    for (const int mark : {TURNS_HERE, PLATFORM, SHOTS_IF_FEW, 20 * 256 + 5}) {
        // The moving tile of the round before has to go first, or it would keep the mark out. The
        // mark is then set on an empty cell, so it is painting the moving tile over it that
        // removes a track or link.
        model.paint(FRONT, beside, 0);
        model.paint(INFO, beside, mark);
        model.paint(FRONT, beside, moving_tile());
        EXPECT_EQ(word(beside), mark == PLATFORM || mark == SHOTS_IF_FEW ? mark : 0);
    }
}

TEST_F(Zuvu4Maker, HoldsNoMoreThanTheGame) {
    constexpr int SLUG = 22, TURNS_HERE = 31, MOST = 89;
    // Columns 4 to 80 are 77 cells and 4 to 15 are 12, together the 89 that fit. The track marks
    // of the third row don't count, so objects stays at 89.
    model.fill_rect(INFO, {4, 4}, {80, 4}, SLUG);
    model.fill_rect(INFO, {4, 5}, {15, 5}, SLUG);
    model.fill_rect(INFO, {4, 6}, {80, 6}, TURNS_HERE);
    EXPECT_EQ(model.objects(), MOST);
    EXPECT_EQ(model.refusal(INFO, {4, 4}, GEM), "") << "in place of another";
    EXPECT_EQ(model.refusal(INFO, {4, 8}, TURNS_HERE), "");
    EXPECT_EQ(model.refusal(INFO, {4, 8}, GEM),
              "No room: the game holds 89 creatures, items and platforms in a level.");
    EXPECT_EQ(model.refusal(INFO, {4, 8}, 1), "Zuvu starts in one place: use the Zuvu start tool.");
    EXPECT_EQ(model.refusal(INFO, {-1, 8}, GEM), "That's outside the level.");
}

TEST_F(Zuvu4Maker, ZuvuKeepsTheWayHeStarts) {
    constexpr int SWIMMING = 42;
    // The marker's value is the way he starts, so place_start has to carry it along, not write a
    // 1. Each round goes on from where the last one left him.
    for (const int kind : {1, 2, SWIMMING}) {
        const LevelCell before = model.start_at(), after = {before.x + 3, before.y - 1};
        model.paint(INFO, before, kind);
        ASSERT_TRUE(model.place_start(after));
        EXPECT_EQ(model.start_at(), after);
        EXPECT_EQ(word(after), kind);
        EXPECT_EQ(word(before), 0);
    }
    EXPECT_FALSE(model.place_start({-1, 3}));
    model.paint(INFO, model.start_at(), 0);
    EXPECT_EQ(model.problems(), std::vector<std::string>{"Zuvu has nowhere to start."});
    EXPECT_FALSE(model.play_request());
    EXPECT_EQ(model.error, "Zuvu has nowhere to start: place his start first");
    EXPECT_TRUE(model.play_request("", {10, 10}));
}

TEST_F(Zuvu4Maker, LeadsFromAGemHolderToItsDoorAndItsGem) {
    const LevelCell holder = {10, 20};
    const auto built = [&](int plane, int value) {
        model.begin_stroke();
        model.paint(plane, holder, value);
        model.end_stroke();
        return model.next_step();
    };
    const NextStep door = built(FRONT, tile_with(GEM_HOLDER));
    EXPECT_EQ(door.link_from, holder);
    EXPECT_EQ(door.say, "Now pick the door this red gem holder opens.");
    EXPECT_EQ(model.next_step().say, "") << "once";
    EXPECT_EQ(model.problems(), std::vector<std::string>{"The red gem holder has no red gem in the level."});

    model.place_object(gem_door_part(), {20, 20});
    ASSERT_TRUE(model.link(holder, {20, 20}));
    // The gem is asked for once the holder has its door, while problems missed it before that.
    const NextStep gem = model.next_step();
    EXPECT_EQ(gem.part, (Part{INFO, GEM}));
    EXPECT_EQ(gem.say, "Now place the red gem: the holder takes it.");
    model.fill_rect(INFO, {5, 20}, {5, 20}, GEM);
    EXPECT_TRUE(model.problems().empty());
    EXPECT_EQ(model.next_step().say, "");
}

TEST_F(Zuvu4Maker, KeepsItsDocumentsInTheLibrary) {
    model.doc_name = "Cave";
    model.note_place(4, 26), model.note_place(4.1, 26), model.note_place(5, 26), model.note_place(0, 0);
    EXPECT_EQ(model.trail.size(), 2u);
    ASSERT_TRUE(model.save_doc()) << model.error;
    EXPECT_FALSE(model.dirty);
    const std::string path = model.path, saved = model.fingerprint();
    const Trail trail = model.trail;
    ASSERT_TRUE(model.remix(2));
    ASSERT_TRUE(model.load_doc(path)) << model.error;
    EXPECT_EQ(model.fingerprint(), saved);
    EXPECT_EQ(model.trail, trail);
    EXPECT_EQ(model.doc_name + model.origin, "Cavenew");
    EXPECT_FALSE(model.dirty);

    // Only the level that was won counts as cleared, not what was made of it since.
    const auto kept_as_cleared = [&] {
        return model.save_doc() && !MakerLibrary::list("zuvu4").front().cleared.empty();
    };
    model.note_play({.completed = true}, true);
    EXPECT_TRUE(kept_as_cleared());
    model.fill_rect(FRONT, {20, 10}, {20, 10}, model.tile_defaults.fill);
    EXPECT_FALSE(kept_as_cleared());
    EXPECT_TRUE(model.undo() && kept_as_cleared());

    // A new level already has slot 1, so choosing it changes nothing. Slot 2 is a change, and the
    // level takes the name of the game's level there.
    EXPECT_TRUE(model.set_slot(1) && !model.dirty);
    EXPECT_FALSE(model.set_slot(99));
    EXPECT_TRUE(model.set_slot(2) && model.dirty);
    EXPECT_EQ(model.level->name, model.original(2)->name);

    MakerModel other;
    ASSERT_TRUE(other.open(made_up_game("zuvu5"), false));
    EXPECT_FALSE(other.load_doc(path));
    EXPECT_EQ(other.error, file_name(path) + " is a level for another game");
    remove_tree(parent_folder(MakerLibrary::shared_dir()));
}

TEST(MakerModel, AGemOpensADoorOfThePartsOffered) {
    // Holders and gems are numbered in step: a holder with the use 7 + n takes the gem 57 + n, so
    // use 8 goes with gem 58.
    constexpr int FRONT = 1, INFO = 2, FIRST_HOLDER = 7, FIRST_GEM = 57;
    for (const char *id : {"zuvu4", "zuvu5", "zuvu6"}) {
        MakerModel model;
        ASSERT_TRUE(model.open(made_up_game(id)) && model.new_level());
        int holder = 0, door = -1;
        for (const PartCategory &page : model.parts->categories)
            for (size_t at = 0; at < page.values.size() && page.name == categories::DOORS; ++at) {
                const Part part = page.part(at);
                if (part.in_kit() && model.entry(part.value)->cells == model.parts->gem_doors.at(0)) door = part.value;
                if (!part.in_kit() && model.parts->is_gem_holder(part.value)) holder = part.value;
            }
        ASSERT_TRUE(holder && door >= 0) << id;
        const int ground = model.level->height - NEW_GROUND;
        // Walking right, Zuvu meets the gem at 12, the holder at 18 and the door at 24. The door's
        // top is its own height above the floor, so that it leaves no gap below.
        const LevelCell stand = {18, ground - 1}, top = {24, ground - model.entry(door)->size.y};
        model.paint(FRONT, stand, holder);
        model.place_object(door, top);
        ASSERT_TRUE(model.link(stand, top));
        EXPECT_FALSE(played(model.play_request().value(), Scancodes::KEY_RIGHT).completed) << id << ": it is closed";
        model.paint(INFO, {12, ground - 1}, FIRST_GEM + model.parts->props(holder).use - FIRST_HOLDER);
        EXPECT_TRUE(played(model.play_request().value(), Scancodes::KEY_RIGHT).completed) << id;
    }
}

TEST(MakerModel, ADoorAsksForTheKeycardThatIsOfferedBesideIt) {
    constexpr int FIRST_DOOR = 2, FIRST_KEYCARD = 18;
    for (const char *id : {"zuvu1", "zuvu2", "zuvu3"}) {
        MakerModel model;
        ASSERT_TRUE(model.open(made_up_game(id)) && model.new_level());
        const auto page = std::ranges::find(model.parts->categories, categories::DOORS, &PartCategory::name);
        const auto offered = [&](int use) {
            const auto tile = std::ranges::find_if(
                page->values, [&](int value) { return value >= 0 && model.parts->props(value).use == use; });
            return tile == page->values.end() ? -1 : *tile;
        };
        int asked = 0;
        for (int colour = 0; colour < 4; ++colour) {
            const int card = offered(FIRST_KEYCARD + colour);
            if (card < 0) continue;
            // Counts up to the first door of that colour, relying on a game that offers a keycard
            // to have its door too.
            int door = 0;
            while (model.parts->props(door).use != FIRST_DOOR + colour) ++door;
            model.fill_rect(0, {20, 10}, {20, 10}, door);
            EXPECT_EQ(model.next_step().part, (Part{0, card})) << id << ", " << colour;
            ++asked;
        }
        EXPECT_GT(asked, 0) << id;
    }
}

TEST(MakerModel, MissesTheTrackOfAVolteFace) {
    constexpr int VOLTE_FACE = 71, TRACK_RIGHT = 92;
    MakerModel model;
    ASSERT_TRUE(model.open(made_up_game("zuvu5")) && model.new_level());
    model.paint(2, {10, 10}, VOLTE_FACE);
    EXPECT_EQ(model.problems(), std::vector<std::string>{"A Volte-face needs a track that leads to it."});
    // The track lies one cell to the left and points right, so it leads to the creature in column
    // 10.
    model.paint(2, {9, 10}, TRACK_RIGHT);
    EXPECT_TRUE(model.problems().empty());
}

TEST(MakerModel, SaysWhatItsGameCantPlay) {
    const struct {
        const char *game;
        int width, height;
        const char *error;
    } cases[] = {{"zuvu4", 256, 30, ""},
                 {"zuvu4", 257, 30, "The game can't play a level of 257x30 tiles."},
                 {"vadadir", 22, 15, ""},
                 {"vadadir", 22, 14, "The game can't play a level of 22x14 tiles."},
                 {"vadadir", 256, 30, "The game can't play a level of 256x30 tiles."}};
    for (const auto &c : cases) {
        MakerModel model;
        ASSERT_TRUE(model.open(made_up_game(c.game)) && model.new_level());
        model.level->resize(c.width, c.height);
        // Resizing may have cut off the start, and a missing one would give another error. {5, 5}
        // is inside all of these sizes.
        model.place_start({5, 5});
        // The cases that can be played compare error with an empty text, so nothing from the calls
        // before may remain.
        model.error.clear();
        EXPECT_EQ(model.play_request().has_value(), *c.error == 0) << c.error;
        EXPECT_EQ(model.error, c.error);
    }
}

TEST(MakerModel, SaysWhatItCantOpen) {
    MakerModel model;
    ASSERT_TRUE(model.open(made_up_game("zuvu1"), false));
    EXPECT_FALSE(model.new_level()) << "without parts";
    EXPECT_EQ(model.error, "This game has no level 1 to start from");
    EXPECT_FALSE(model.remix(77));
    EXPECT_EQ(model.error, "There is no level 77");
    FoundGame unknown = made_up_game("zuvu1");
    // The id alone is changed; the rest still describes zuvu1. The failed open also lets go of the
    // game that was open before, as the last check shows.
    unknown.id = "zuvu9";
    EXPECT_FALSE(model.open(unknown));
    EXPECT_EQ(model.error, "The maker does not have zuvu9 yet");
    EXPECT_FALSE(model.game || model.original(1));
}

}  // namespace
