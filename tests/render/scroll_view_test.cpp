// Scrolling levels with two tile layers, on a small scene whose picture can be worked out by hand.
#include "render/scroll_view.h"

#include "render/scroll_layout.h"
#include "tests/render/gpu_picture.h"

namespace {

// One colour number per pixel and a cover of 1 everywhere, so the picture is solid until a caller
// clears part of the cover.
ImageRecord plain(int w, int h, uint8_t color) {
    return {w, h, Bytes(size_t(w) * h, color), Bytes(size_t(w) * h, 1), {}, {}};
}

// Tile n is all of colour n. Masked tiles are colour 8 + n with a hole in their lower half. Sprites are 8 x 8 and begin
// at chunk 70; the first one's right half is see-through.
class PaperPictures : public ScrollPictures {
public:
    const AssetStage &stage() const override { return assets; }
    int tile_count() const override { return 8; }
    int masked_tile_count() const override { return 4; }
    int first_sprite() const override { return 70; }
    int sprite_count() const override { return 3; }
    ImageRecord tile(int number) const override { return plain(16, 16, uint8_t(number)); }
    ImageRecord masked_tile(int number) const override {
        ImageRecord made = plain(16, 16, uint8_t(8 + number));
        std::fill_n(made.cover.begin() + 128, 128, 0);
        // Number 0 gives an empty record, since scene() uses 0 where no masked tile stands.
        return number ? made : ImageRecord();
    }
    ImageRecord sprite(int chunk) const override {
        ImageRecord made = plain(8, 8, uint8_t(chunk - 70 + 12));
        for (size_t i = 0; chunk == 70 && i < 64; ++i) made.cover[i] = i % 8 < 4;
        return made;
    }
    // Masked tile 2, at column 7 of the scene, hides sprites of the lower layers; masked tile 1 at
    // column 5 doesn't.
    bool covers_sprites(int masked_tile) const override { return masked_tile == 2; }
    int left_out(int map) const override { return map == 5 ? 2 : -1; }

private:
    AssetStage assets;
};

// Fine positions count sixteenths of a pixel, so a sprite stands on a whole pixel until a test
// changes fine_x.
ScrollList::Sprite sprite(int x, int y, int chunk, int layer, int slot) {
    return {x, y, x * 16, y * 16, chunk, layer, slot, 1, false};
}

// The DOS screen stands at (40, 36) in a map of 60 x 30 tiles. Columns alternate between tiles 1 and 2.
ScrollList scene(int wide = 0) {
    ScrollList list;
    list.t = 1;
    list.wide = wide;
    list.x = 40, list.y = 36;
    list.fine_x = 40 * 16, list.fine_y = 36 * 16;
    list.x_min = 32, list.x_max = 58 * 16;
    // The function gives a cell's tile and its masked tile. Both masked tiles stand in odd columns
    // of row 5, so each has tile 2 behind it, which the count of two tiles further down relies on.
    list.take_tiles(2, 2, 60, 30, [](int x, int y) {
        return std::pair(1 + x % 2, y != 5 ? 0 : x == 5 ? 1 : x == 7 ? 2 : 0);
    });
    return list;
}

std::array<uint8_t, 48> palette() {
    std::array<uint8_t, 48> made{};
    for (size_t i = 0; i < 48; ++i) made[i] = uint8_t(i / 3 * 17);
    return made;
}

struct Shown {
    Shown() { view.snap = true; }
    ScrollView view{std::make_shared<PaperPictures>()};
    FrameNotes notes;

    Picture picture(const ScrollList &list, const StagePlace &place = stage(320, 200)) {
        auto frame = std::make_shared<GameFrame>();
        notes.list = std::make_shared<ScrollList>(list);
        frame->notes = notes;
        // The frame's own pixels are all colour 0, so the tiles and sprites in the result must
        // have been drawn from the list.
        frame->indices.resize(64000);
        frame->palette = palette();
        view.show_frame(frame);
        return shown<SceneView>(view, place);
    }
};

struct Part {
    int x, y, w, h, color;  // of the level, and a colour number
};

// Paints the parts in their order, later ones over earlier ones, and cuts them at the screen's
// edges. The masked tile at (80, 80) of the level lands at (40, 44).
Picture by_hand(const ScrollList &list, const std::vector<Part> &parts) {
    Picture made(320, 200);
    for (const Part &part : parts)
        for (int y = std::max(part.y - list.y, 0); y < std::min(part.y - list.y + part.h, 200); ++y)
            for (int x = std::max(part.x - list.x, 0); x < std::min(part.x - list.x + part.w, 320); ++x) {
                const uint8_t grey = uint8_t(part.color * 17), texel[] = {grey, grey, grey, 255};
                std::copy_n(texel, 4, &made.rgba[size_t(y * 320 + x) * 4]);
            }
    return made;
}

TEST(ScrollView, EqualsThePictureWorkedOutByHand) {
    Shown view;
    ScrollList list = scene();
    std::vector<Part> parts;
    for (int column = 0; column < 30; ++column) parts.push_back({column * 16, 0, 16, 480, 1 + column % 2});
    const Part behind{5 * 16, 5 * 16, 16, 8, 9}, before{7 * 16, 5 * 16, 16, 8, 10};
    parts.insert(parts.end(), {behind, before});
    EXPECT_EQ(view.picture(list), by_hand(list, parts));

    // The sprite at x 76 overlaps masked tile 1 and must cover it. The one at 108, on layer 2,
    // overlaps masked tile 2 and must go under it, while the one at 118, on layer 3, comes out on
    // top of the same tile.
    list.sprites = {sprite(76, 76, 71, 0, 1),  sprite(108, 76, 71, 2, 2), sprite(200, 100, 70, 1, 3),
                    sprite(118, 80, 72, 3, 4), sprite(44, 40, 72, 3, 9),  sprite(300, 40, 70, 3, 5)};
    list.sprites.back().white = true;
    parts.insert(parts.end(), {{76, 76, 8, 8, 13}, {108, 76, 8, 8, 13}, before});  // one over its tile, one under it
    parts.insert(parts.end(), {{200, 100, 4, 8, 12}, {118, 80, 8, 8, 14}, {44, 40, 8, 8, 14}, {300, 40, 4, 8, 15}});
    EXPECT_EQ(view.picture(list), by_hand(list, parts));

    // The game draws colour 5 into the upper half of its score box, and leaves the rest see-through.
    list.t = 2;
    list.score_box = 9;
    list.sprites.erase(list.sprites.begin() + 3);
    parts.erase(parts.end() - 3);
    parts[parts.size() - 2] = {44, 40, 8, 4, 5};
    // An 8 x 8 picture takes 8 bytes a plane, and the first of the five is the mask: 0 draws the
    // upper four rows, 255 keeps the lower four see-through. The other planes are the colour's
    // bits from the lowest up, 1, 0, 1, 0, which makes 5.
    for (const int byte : {0, 255, 0, 255, 0}) {
        list.score_planes.insert(list.score_planes.end(), 4, uint8_t(byte));
        list.score_planes.insert(list.score_planes.end(), 4, uint8_t(list.score_planes.size() < 8 ? 255 : 0));
    }
    EXPECT_EQ(view.picture(list), by_hand(list, parts));
}

// One sprite stands and one goes along with the view, neither of them on whole pixels.
TEST(ScrollView, AWindowOfTheGameMovesNobody) {
    Shown shown;
    shown.view.snap = false;
    shown.view.smooth = true;
    ScrollList list = scene();
    list.sprites = {sprite(140, 76, 71, 0, 1), sprite(200, 76, 71, 0, 2)};
    list.sprites[0].fine_x += 3, list.sprites[1].fine_x -= 2;
    shown.picture(list, stage(640, 400));
    // The view and the second sprite go the same 5 sixteenths, so that sprite keeps its place on
    // the screen while the first one slides.
    list.t += 0.04, list.fine_x += 5, list.sprites[1].fine_x += 5;
    shown.view.now = list.t + 1;
    const Picture before = shown.picture(list, stage(640, 400));
    shown.notes.overlay_w = shown.notes.overlay_h = 40;
    const Picture after = shown.picture(list, stage(640, 400));
    // The stage has two pixels to one of the game, so a window 40 high ends at row 80. The sprites
    // stand at 76 - 36 = 40 in the game and begin just there, wholly inside the compared part.
    const auto below = [](const Picture &picture) { return ByteView(picture.rgba).subspan(80 * 640 * 4); };
    EXPECT_FALSE(before == after);
    EXPECT_TRUE(std::ranges::equal(below(before), below(after)));
}

// The list must hold an op of this kind, or its end would be dereferenced. The result points into
// ops, so with a temporary list it has to be used or copied within the same expression.
const DrawOp &op_of(const DrawOps &ops, DrawOp::Kind kind) { return *std::ranges::find(ops, kind, &DrawOp::kind); }

TEST(ScrollLayout, TheWideViewEndsWhereTheScreenNeverGoes) {
    const PaperPictures pictures;
    // Takes the list by value, so walls set here don't stay for the checks further down. The last
    // op's x is the place in the level where the view begins.
    const auto view_of = [&](ScrollList list, const std::vector<int> &walls) {
        list.walls = walls;
        return ScrollLayout::ops(list, pictures, {{1, 1}, true, 448}).back().x;
    };
    ScrollList list = scene(8);
    // A view of 448 shows 64 more than the screen on each side. 40 - 64 would be -24, so x_min
    // holds it at 32.
    EXPECT_EQ(view_of(list, {}), 32);
    list.x = 300;
    EXPECT_EQ(view_of(list, {}), 300 - 64);
    EXPECT_EQ(view_of(list, {17}), 18 * 16) << "a wall on the left";
    EXPECT_EQ(view_of(list, {40}), 40 * 16 - 448) << "and on the right";
    EXPECT_EQ(view_of(list, {25}), 300 - 64) << "one in sight can't be a limit";
    // From 288 to 640 there are 352 pixels, too few for 448, so the view starts at (288 + 192) / 2
    // = 240 and shows 48 too many on either side.
    EXPECT_EQ(view_of(list, {17, 40}), (18 * 16 + 40 * 16 - 448) / 2) << "in the middle between both";

    list.sprites = {sprite(304, 40, 72, 3, 9)};
    list.score_box = 9;
    // The box is 304 - 300 = 4 pixels from the screen's edge, 8 at double size. In the middle it
    // also gets the 64 pixels of one side, doubled to 128.
    EXPECT_EQ(op_of(ScrollLayout::ops(list, pictures, {{2, 2}, true, 448}), DrawOp::SPRITE).x, 8);
    list.score_in_middle = true;
    EXPECT_EQ(op_of(ScrollLayout::ops(list, pictures, {{2, 2}, true, 448}), DrawOp::SPRITE).x, 8 + 128);

    const auto tiles = [&](int view_w) {
        const auto ops = ScrollLayout::ops(list, pictures, {{1, 1}, true, view_w});
        return std::ranges::count_if(ops, [](const DrawOp &op) { return op.kind == DrawOp::TILE && op.id == 2; });
    };
    const auto all = tiles(448);
    list.map = 5;
    EXPECT_EQ(tiles(320), all);
    EXPECT_EQ(tiles(448), 2) << "left out, but for those behind a front tile";
}

TEST(ScrollLayout, MarksSecretsAndLetsThemBeSeenThroughTheirTiles) {
    const PaperPictures pictures;
    // Cell (5, 5) holds a masked tile in sight. Column 1 ends at 32, where x_min begins, and cell
    // (59, 29) starts at (944, 464), outside the screen.
    const SecretsList::Cells hidden = {
        {{5, 5}, SecretsList::SECRET}, {{1, 5}, SecretsList::SECRET}, {{59, 29}, SecretsList::TRAP}};
    ViewShape shape;
    const auto count = [&](DrawOp::Kind kind) {
        return std::ranges::count(ScrollLayout::ops(scene(), pictures, shape), kind, &DrawOp::kind);
    };
    EXPECT_EQ(count(DrawOp::GHOST), 0);
    EXPECT_EQ(count(DrawOp::REVEAL), 0);
    shape.secrets = &hidden;
    EXPECT_EQ(count(DrawOp::GHOST), 1);
    EXPECT_EQ(count(DrawOp::REVEAL), 1) << "one lies beside the map, one is far away";
}

TEST(ScrollLayout, GoesFromFrameToFrameAndSkipsWhatJumped) {
    const PaperPictures pictures;
    using Sprite = ScrollList::Sprite;
    // x and y are what a quarter of the way must show, in game pixels from the screen's corner.
    // The sprite starts at (140 - 40, 86 - 36) = (100, 50); a smooth move of 8 and -4 pixels gives
    // (102, 49), and a skipped one shows its end at once.
    const struct {
        const char *what;
        std::function<void(ScrollList &, Sprite &)> change;
        double x, y;
    } cases[] = {
        {"moves", [](auto &, Sprite &s) { s.fine_x += 8 * 16, s.fine_y -= 4 * 16; }, 102, 49},
        {"the view follows it", [](auto &b, Sprite &s) { s.fine_x += 8 * 16, b.fine_x += 8 * 16; }, 100, 50},
        {"jumps", [](auto &, Sprite &s) { s.fine_x += 49 * 16; }, 149, 50},
        {"another object in its slot", [](auto &, Sprite &s) { s.fine_x += 8 * 16, ++s.generation; }, 108, 50},
        {"moves by whole steps", [](auto &b, Sprite &s) { s.fine_x += 8 * 16, b.stepped.set(7); }, 108, 50},
        {"stands where a tile could", [](auto &, Sprite &s) { s.fine_x += 3, ++s.generation; }, 100, 50},
        {"the score box", [](auto &b, Sprite &s) { s.fine_x += 8 * 16, b.fine_x += 8 * 16, b.score_box = 7; }, 100, 50},
        {"the view is cut", [](auto &b, Sprite &s) { s.fine_x += 8 * 16, b.fine_x += 49 * 16; }, 59, 50},
        {"another map", [](auto &b, Sprite &s) { s.fine_x += 8 * 16, ++b.map; }, 108, 50},
    };
    for (const auto &c : cases) {
        ScrollList a = scene();
        a.sprites = {sprite(140, 86, 71, 1, 7)};
        ScrollList b = a;
        c.change(b, b.sprites[0]);
        const DrawOp op = op_of(ScrollLayout::between(a, b, 0.25, pictures, {{2, 4}, false, 320}), DrawOp::SPRITE);
        EXPECT_EQ(std::pair(op.x, op.y), std::pair(2 * c.x, 4 * c.y)) << c.what;
    }
}

}  // namespace
