// What all families' native views share, with pieces made for the purpose.
#include "render/scene_view.h"

#include <functional>

#include "tests/render/gpu_picture.h"

namespace {

// Feeds SceneView with pieces, images and palettes made by hand and checks the colours it draws.
// PaperView stands in for a family's view: a test fills its public fields, show_next wraps them in
// a new frame with a new draw list, and shown_at also draws it. Images have to be added before
// shown_at, which finishes the sheet, and pieces name them by the order in which they were added.
struct PaperStage {
    AssetStage stage;
};

// Bases are built in the order given here and before any member, so the stage exists when
// SceneView's constructor receives it; as a plain member it would come too late.
class PaperView : private PaperStage, public SceneView {
public:
    PaperView() : SceneView(PaperStage::stage) {}
    using PaperStage::stage;

    DrawOps pieces;
    std::vector<ImageSheet::Image> images;
    FrameNotes notes;
    std::array<uint8_t, 48> palette{};
    Bytes indices = Bytes(64000);
    double seconds = 0, waits = 0;  // until the display shows the next frame
    int wide = 0;
    // Written by ops, which is const; tells a test how wide the list was that was really drawn.
    mutable int drawn_wide = 0;

    void add(const ImageRecord &image, const ImageRecord &filtered = {}) {
        images.push_back(sheet.add(image, filtered));
    }
    // Each call moves the time on by 0.03 seconds and makes a new list, even if nothing else
    // changed. The result is the view's answer whether this frame needs a new picture.
    bool show_next() {
        auto frame = std::make_shared<GameFrame>();
        auto list = std::make_shared<DrawList>();
        list->t = seconds += 0.03;
        list->wide = wide;
        now = seconds + waits;
        notes.list = list;
        frame->notes = notes, frame->palette = palette, frame->indices = indices, frame->machine_t = now;
        return show_frame(frame);
    }
    Picture shown_at(float w, float h, int view_w = 320) {
        sheet.finish();
        show_next();
        return shown<SceneView>(*this, stage_of(w, h, view_w));
    }
    // Inside the class the name stage means the member, so the free function has to be reached
    // through the global scope.
    static StagePlace stage_of(float w, float h, int view_w) { return ::stage(w, h, view_w); }

protected:
    // Pieces are given in game pixels and scaled to the stage here: with a scale of 2, a piece at
    // x 4 goes to 8. The earlier list and the time are ignored, so nothing moves between frames.
    DrawOps ops(const DrawList *, const DrawList &list, double, const ViewShape &shape) const override {
        drawn_wide = list.wide;
        DrawOps scaled = pieces;
        for (DrawOp &op : scaled)
            op.x *= shape.scale.x, op.y *= shape.scale.y, op.w *= shape.scale.x, op.h *= shape.scale.y;
        scaled.push_back({DrawOp::VIEW});
        return scaled;
    }
    int level(const DrawList &) const override { return 0; }
    Point camera(const DrawList &) const override { return {0, 0}; }
    // An unknown id gives null, and so does a negative one, which turns into a huge number in the
    // cast.
    const ImageSheet::Image *image(const DrawOp &op) const override {
        return size_t(op.id) < images.size() ? &images[size_t(op.id)] : nullptr;
    }
};

// Three parts to a colour, so colour 14 starts at 42.
constexpr std::array<uint8_t, 48> STANDARD = {
    0,  0,  0,  0,  0,  170, 0,  170, 0,  0,  170, 170, 170, 0,  0,  170, 0,  170, 170, 85,  0,  170, 170, 170,
    85, 85, 85, 85, 85, 255, 85, 255, 85, 85, 255, 255, 255, 85, 85, 255, 85, 255, 255, 255, 85, 255, 255, 255};

ImageRecord square(int side, uint8_t color) {
    return {side, side, Bytes(size_t(side) * side, color), Bytes(size_t(side) * side, 1), {}, {}};
}

// How much of the light falls on each of the first columns and rows of the picture's pixels, where every second is lit.
TEST(SceneView, AllPixelsAreEquallyLargeAtAnySize) {
    // Adds up the light around each of 64 lit pixels and compares the least and the most with the
    // area a game pixel should have.
    PaperView view;
    view.palette = STANDARD;
    ImageRecord stripes = square(16, 0);
    // Lit where both column and row are odd: i of 17 is column 1 in row 1. Each lit pixel thus has
    // dark ones all around it.
    for (int i = 0; i < 256; ++i) stripes.pixels[size_t(i)] = uint8_t(i % 2 && i / 16 % 2 ? 15 : 0);
    view.add(stripes);
    view.pieces = {{DrawOp::TILE, false, 0, 0, 0}};
    Canvas &canvas = test_window().canvas();
    // The canvas is shared with other tests, so the setting is put back at the end.
    const bool software = canvas.software;
    for (const auto &[w, h, fewer_steps] : {std::tuple(873.f, 655.f, true),
                                            {970.f, 727.f, false},
                                            {2618.f, 1964.f, false},
                                            {2618.f, 1964.f, true},
                                            {1280.f, 960.f, true},
                                            {320.f, 200.f, false}}) {
        canvas.software = fewer_steps;
        const Picture picture = view.shown_at(w, h);
        double least = 1e9, most = 0;
        for (int pixel = 0; pixel < 64; ++pixel) {
            // Pixel 9 of the 64 is the game pixel at 3, 3, the second lit one in both directions.
            const float x = float(pixel % 8 * 2 + 1) * w / 320, y = float(pixel / 8 * 2 + 1) * h / 200;
            double light = 0;
            // Sums from half a game pixel before the lit one to half a pixel behind it. Light that
            // spills over its edge is counted, while the next lit pixel, a whole dark one away,
            // stays out.
            for (int at_y = int(y - h / 400); at_y < int(std::ceil(y + h / 200 * 1.5f)); ++at_y)
                for (int at_x = int(x - w / 640); at_x < int(std::ceil(x + w / 320 * 1.5f)); ++at_x)
                    light += color_at(picture, float(at_x), float(at_y)).r / 255.0;
            least = std::min(least, light), most = std::max(most, light);
        }
        // At 873 by 655 this is 2.73 times 3.28, about 8.93 stage pixels, of which 3 percent may
        // be missing or too much.
        const double fair = double(w) / 320 * double(h) / 200;
        EXPECT_NEAR(least, fair, fair * 0.03) << w;
        EXPECT_NEAR(most, fair, fair * 0.03) << w;
    }
    canvas.software = software;
}

TEST(SceneView, RecolouredSpritesAndReplacedPicturesFadeWithTheGame) {
    PaperView view;
    view.stage.add_filter([](AssetStage &, int, const std::string &, const ImageRecord &image) { return image; });
    view.stage.slot_colors[3] = {200, 100, 50};
    // Slot 3 gives 120, 128, 136 and 144 for the tones -1 to 2; the added 1 keeps the lightest
    // tone from going below the slot's first code.
    const auto code = [](int slot, int tone) { return uint8_t(slot * 40 + (tone + 1) * 8); };
    ImageRecord shirt = square(4, 15);
    // One code for each of the 4 by 4 pixels, row by row, so the first row shows no slot and the
    // tones -1 to 1, and tone 2 begins the second row. A 0 leaves the pixel its own colour.
    shirt.slots = {0, code(3, -1), code(3, 0), code(3, 1), code(3, 2), 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    view.add(square(4, 15), shirt);
    ImageRecord drawn;  // twice as fine as the sprite
    drawn.image = Picture(8, 8);
    for (size_t i = 0; i < 64; ++i) {
        // Green changes from column to column, which shows whether single texels survive. The
        // first row has an alpha of 100, below half of 255, the others 200, above it.
        const uint8_t texel[] = {100, uint8_t(i % 2 * 100), 20, uint8_t(i < 8 ? 100 : 200)};
        std::copy_n(texel, 4, &drawn.image.rgba[i * 4]);
    }
    view.add(square(4, 15), drawn);
    view.pieces = {{DrawOp::SPRITE, false, 0, 0, 0}, {DrawOp::SPRITE, false, 1, 4, 0}};
    view.palette = STANDARD;
    const auto near = [](Color a, Color b) {
        return std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) <= 2;
    };
    Picture picture = view.shown_at(640, 400);
    // Tone -1 lies 40 percent of the way to white, so 200 becomes 222; tone 0 is the slot's
    // colour, tone 1 takes 62 percent of it, and tone 2, checked below, 40 percent.
    const Color expected[] = {WHITE, {222, 162, 132}, {200, 100, 50}, {124, 62, 31}};
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(near(color_at(picture, float(i) * 2, 0), expected[i])) << i;
    EXPECT_TRUE(near(color_at(picture, 0, 2), {80, 40, 20}));
    EXPECT_EQ(color_at(picture, 8, 0), BLACK) << "less than half there";
    EXPECT_EQ(color_at(picture, 8, 1), (Color{100, 0, 20}));
    EXPECT_EQ(color_at(picture, 9, 1), (Color{100, 100, 20})) << "finer than a game pixel";

    // The new colours don't come from the palette, yet must darken with it: at half the palette,
    // 200, 100, 50 becomes 100, 50, 25.
    for (uint8_t &part : view.palette) part = uint8_t(part / 2);
    picture = view.shown_at(640, 400);
    EXPECT_TRUE(near(color_at(picture, 4, 0), {100, 50, 25}));
    EXPECT_TRUE(near(color_at(picture, 9, 1), {50, 50, 10}));
    view.palette = {};
    EXPECT_EQ(color_at(view.shown_at(640, 400), 9, 1), BLACK);
}

TEST(SceneView, HitSpritesFlashWhiteAndSecretsShowThroughTheirTiles) {
    PaperView view;
    view.palette = STANDARD;
    ImageRecord half = square(4, 4);
    // Clears the top two rows of the four, so the flash must be seen at y 3 but not at y 1.
    std::fill_n(half.cover.begin(), 8, 0);
    ImageRecord finer;
    // 192 bytes are 8 by 8 texels of three parts each.
    finer.image = Picture(8, 8, Bytes(192, 200));
    view.add(half);
    view.add(square(4, 4), finer);
    view.pieces = {{DrawOp::FLASH, false, 0, 0, 0}, {DrawOp::FLASH, false, 1, 8, 0}, {DrawOp::GHOST, false, 0, 16, 0}};
    Picture picture = view.shown_at(320, 200);
    EXPECT_EQ(color_at(picture, 1, 1), BLACK);
    EXPECT_EQ(color_at(picture, 1, 3), WHITE);
    EXPECT_EQ(color_at(picture, 9, 1), WHITE) << "another picture in its place";
    // About 35 percent of the tile's red of 170.
    EXPECT_EQ(color_at(picture, 17, 3), (Color{59, 0, 0}));
    view.palette = {};
    EXPECT_EQ(color_at(view.shown_at(320, 200), 1, 3), BLACK) << "fades with the game";
}

TEST(SceneView, WindowsOfTheGameLieInTheMiddleAndHideTheSecrets) {
    PaperView view;
    view.palette = STANDARD;
    view.add(square(16, 4));
    // The reveals stand before the tiles in the list and still have to show over them.
    view.pieces = {{DrawOp::REVEAL, false, 0, 0, 0, 16, 16},
                   {DrawOp::REVEAL, true, 0, 16, 0, 16, 16},
                   {DrawOp::TILE, false, 0, 0, 0},
                   {DrawOp::TILE, false, 99, 32, 0},
                   {DrawOp::MASK, false, 0, 400, 0, 48, 0}};
    view.indices.assign(64000, 14);
    Picture picture = view.shown_at(448, 200, 448);
    // Red goes from 170 to 194, 28 percent of the way to 255; over black the same share gives 71.
    EXPECT_EQ(color_at(picture, 8, 8), (Color{194, 14, 71})) << "magenta over red";
    EXPECT_EQ(color_at(picture, 24, 8), (Color{71, 39, 0})) << "orange over black";
    EXPECT_EQ(color_at(picture, 40, 8), BLACK) << "there is no tile 99";

    // The 320 columns of the game lie in the middle of 448, so a window moves right by 64. The
    // second is cut at the game's edge to 20 by 10 pixels, and the third lies wholly outside and
    // shows nothing.
    const struct {
        int x, y, w, h;
        Rect shown;
    } cases[] = {{100, 50, 40, 24, {164, 50, 40, 24}}, {300, 190, 40, 24, {364, 190, 20, 10}}, {320, 0, 8, 8, {}}};
    for (const auto &c : cases) {
        view.notes.overlay_x = c.x, view.notes.overlay_y = c.y, view.notes.overlay_w = c.w, view.notes.overlay_h = c.h;
        picture = view.shown_at(448, 200, 448);
        int yellow = 0, strays = 0;
        for (int i = 0; i < 448 * 200; ++i) {
            // The stage has one pixel to a game pixel here, so pixels can be counted one for one;
            // no piece has this yellow, only the window.
            const bool lit = color_at(picture, float(i % 448), float(i / 448)) == Color{255, 255, 85};
            yellow += lit && c.shown.has({float(i % 448), float(i / 448)});
            strays += lit && !c.shown.has({float(i % 448), float(i / 448)});
        }
        EXPECT_EQ(yellow, int(c.shown.w * c.shown.h)) << c.x;
        EXPECT_EQ(strays, 0) << c.x;
        // Where a window shows, the tile must have its plain red; in the third case nothing shows,
        // so the secret stays.
        EXPECT_EQ(color_at(picture, 8, 8) == (Color{170, 0, 0}), c.shown.w > 0) << "no secrets beside a window";
    }
}

TEST(SceneView, AViewThatGrowsWiderIsFullAtOnce) {
    PaperView view;
    view.smooth = true;
    // Three narrow frames come first, so the smooth view has earlier lists it could fall back on.
    // The very first drawing after the change must already use the wide one, even with no time
    // gone by.
    for (const auto &[wide, waits] : {std::pair(0, 0.01), {0, 0.01}, {0, 0.01}, {8, 0.0}, {8, 0.01}}) {
        view.wide = wide, view.waits = waits;
        view.shown_at(320, 200);
        EXPECT_EQ(view.drawn_wide, wide);
    }
}

// What a waiting menu costs.
TEST(SceneView, AFrameThatLooksLikeTheLastOneAsksForNoPicture) {
    PaperView view;
    view.smooth = true;
    view.palette = STANDARD;
    view.add(square(16, 4));
    view.pieces = {{DrawOp::TILE, false, 0, 0, 0}};
    view.shown_at(320, 200);
    // The list and its time are new, but the look is the same, and that is what counts.
    EXPECT_FALSE(view.show_next());
    EXPECT_FALSE(view.changes_by_itself(0.01));

    // Set before the loop, so the first change has nothing left to do.
    view.notes.overlay_y = 50, view.notes.overlay_w = view.notes.overlay_h = 40;
    // The order matters, as each change stays in force for the next: the cursor's pixel at 5, 60
    // lies inside the window opened before it, and the window closes last.
    const std::pair<const char *, std::function<void()>> changes[] = {
        {"a window opens", [] {}},
        {"its cursor turns", [&] { view.indices[60 * 320 + 5] = 9; }},
        {"somebody moves", [&] { view.pieces[0].x = 1; }},
        {"the colours fade", [&] { view.palette[3] = 7; }},
        {"the window closes", [&] { view.notes.overlay_w = 0; }},
    };
    for (const auto &[what, change] : changes) {
        change();
        EXPECT_TRUE(view.show_next()) << what;
        // Draws the change, so that the next frame is compared with a picture that has it.
        view.shown_at(320, 200);
        // Row 10 lies above the window, which starts at 50. Flipping a bit makes the pixel differ
        // from the last frame in each round, and still no new picture may be asked for.
        view.indices[10 * 320] ^= 1;  // outside of the window
        EXPECT_FALSE(view.show_next()) << what;
    }
}

}  // namespace
