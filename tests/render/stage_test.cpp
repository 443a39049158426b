// Text screens, and what lies around the picture.
#include "base/clock.h"
#include "platform/recording_canvas.h"
#include "render/stage_backdrop.h"
#include "render/text_screen_view.h"
#include "tests/render/gpu_picture.h"

namespace {

constexpr Color BLUE{0, 0, 170}, BROWN{170, 85, 0}, LIGHT_RED{255, 85, 85};

// Drawn with a pixel of the font to a pixel of the picture: cells are 6 x 14.
struct TextScreen {
    GameFrame frame;
    TextScreenView view{std::make_shared<BitmapFont>()};  // whose letters are hollow boxes

    // 80 x 25 cells of two bytes, the character and then its attribute. All zero is character 0 in
    // black on black, which the check for blank cells counts on.
    TextScreen() { frame.text = Bytes(4000); }
    void put(int column, int row, uint8_t code, uint8_t attribute) {
        frame.text[size_t(row * 80 + column) * 2] = code;
        frame.text[size_t(row * 80 + column) * 2 + 1] = attribute;
    }
    Picture picture() {
        view.show_frame(std::make_shared<GameFrame>(frame));
        return shown(view, stage(480, 350));
    }
};

int pixels_of(const Picture &picture, const Rect &part, Color color) {
    int count = 0;
    for (float y = part.y; y < part.bottom(); ++y)
        for (float x = part.x; x < part.right(); ++x) count += color_at(picture, x, y) == color;
    return count;
}

TEST(TextScreenView, LinesOfNeighboursMeetAndUnknownCharactersStayBlank) {
    TextScreen screen;
    const uint8_t box[3][3] = {{201, 205, 187}, {186, 1, 186}, {200, 205, 188}};
    // 0x16 is colour 6 on colour 1, brown on blue, and the codes are the double-lined box of the
    // PC's character set.
    for (int i = 0; i < 9; ++i) screen.put(i % 3, i / 3, box[i / 3][i % 3], 0x16);
    screen.put(10, 0, 219, 12);
    const Picture picture = screen.picture();
    // Rows 5 to 36 cross the cell borders at 14 and 28, and the columns checked next cross those
    // at 6 and 12, so a gap between neighbours would break the line.
    for (int y = 5; y < 37; ++y) EXPECT_EQ(color_at(picture, 1, float(y)), BROWN) << y;
    for (int x = 4; x < 14; ++x) EXPECT_EQ(color_at(picture, float(x), 8), BROWN) << x;
    EXPECT_EQ(pixels_of(picture, {6, 14, 6, 14}, BLUE), 6 * 14) << "character 1";
    EXPECT_EQ(pixels_of(picture, {60, 0, 6, 14}, LIGHT_RED), 6 * 14);
    EXPECT_EQ(pixels_of(picture, {66, 0, 400, 350}, BLACK), 400 * 350);
}

TEST(TextScreenView, BlinkingCharactersKeepTheirBackground) {
    TextScreen screen;
    // In 0x96 the top bit asks for blinking, and the rest is brown on blue again.
    screen.put(0, 0, 'A', 0x96);
    int seen[2] = {};
    for (int &brown : seen) {
        const Picture picture = screen.picture();
        brown = pixels_of(picture, {0, 0, 6, 14}, BROWN);
        EXPECT_EQ(pixels_of(picture, {0, 0, 6, 14}, BLUE), 6 * 14 - brown);
        // Waits until the view wants to be drawn again, but at most a second. Without blinking
        // both rounds would count the same brown pixels, and the check for 0 would fail instead of
        // the test hanging.
        const int64_t end = clock_usec() + 1'000'000;
        while (!screen.view.changes_by_itself(0) && clock_usec() < end) sleep_usec(1000);
    }
    EXPECT_EQ(std::min(seen[0], seen[1]), 0);
    EXPECT_GT(std::max(seen[0], seen[1]), 0);
}

StagePlace framed(float unit_x, float unit_y) {
    StagePlace place = stage(400 * unit_x, 240 * unit_y);
    place.unit = {unit_x, unit_y};
    place.picture = {40 * unit_x, 20 * unit_y, 320 * unit_x, 200 * unit_y};
    place.framed = true;
    return place;
}

TEST(StageBackdrop, FramesThePictureAndItsPatternTakesTheGamesColours) {
    const Bytes tile(256, 3);
    std::array<uint8_t, 48> colors{};
    for (size_t i = 0; i < 48; ++i) colors[i] = uint8_t(i * 5);
    const Color first{0, 5, 10}, fourth{45, 50, 55};
    for (const Point unit : {Point{1, 1}, Point{3, 4}, Point{2, 2}}) {
        StageBackdrop backdrop(tile, StageBackdrop::PATCH_CELLS);
        backdrop.set_palette(colors);
        const Picture picture = shown(backdrop, framed(unit.x, unit.y));
        // Places are given in units of the framed layout and multiplied by the unit, so the same
        // checks hold at 1 x 1, 3 x 4 and 2 x 2.
        const auto at = [&](float x, float y) { return color_at(picture, x * unit.x, y * unit.y); };
        EXPECT_EQ(at(8, 8), fourth);
        EXPECT_EQ(at(24, 8), first);
        EXPECT_EQ(at(8, 72), fourth) << "the pattern repeats";
        // From the outside in, on all sides alike: black, bright or dark, brown, dark or bright, black.
        constexpr Color BRIGHT{255, 255, 85}, DARK{85, 85, 85};
        // The picture starts at x 40 and y 20, and the frame takes the ten units before it: 30.5
        // is the middle of the outermost, 39.5 of the innermost. On the right and at the bottom
        // bright and dark change places.
        const Color left[] = {BLACK, BRIGHT, BRIGHT, BROWN, BROWN, BROWN, BROWN, DARK, DARK, BLACK};
        for (int i = 0; i < 10; ++i) {
            const Color other = left[i] == BRIGHT ? DARK : left[i] == DARK ? BRIGHT : left[i];
            EXPECT_EQ(at(30.5f + float(i), 100), left[i]) << i;
            EXPECT_EQ(at(200, 10.5f + float(i)), left[i]) << i;
            EXPECT_EQ(at(369.5f - float(i), 100), other) << i;
            EXPECT_EQ(at(200, 229.5f - float(i)), other) << i;
        }
    }
    StageBackdrop plain({}, StageBackdrop::PATCH_CELLS);
    plain.set_palette({});
    shown(plain, framed(1, 1));
    // The answer tells whether the colours changed. The draw before it has already shown the old
    // ones, so the next picture also proves that a change is painted anew.
    EXPECT_TRUE(plain.set_palette(colors));
    EXPECT_FALSE(plain.set_palette(colors));
    const Picture picture = shown(plain, framed(1, 1));
    EXPECT_EQ(color_at(picture, 8, 8), first);
    EXPECT_EQ(color_at(picture, 31, 100), (Color{255, 255, 85}));
}

// It stays the same while the game moves, and where the picture hides it nothing needs to be there.
TEST(StageBackdrop, IsPaintedOnceAndCopiedAroundThePicture) {
    StageBackdrop backdrop(Bytes(256, 3), StageBackdrop::PATCH_CELLS);
    RecordingCanvas canvas(800, 480);
    const auto cost = [&](const StagePlace &place) {
        canvas.clear();
        backdrop.draw(canvas, place);
        float pixels = 0;
        for (const auto &call : canvas.calls) pixels += call.to.w * call.to.h;
        return std::pair(canvas.calls.size(), pixels);
    };
    const float around = 800 * 480 - 640 * 400;
    EXPECT_GT(cost(framed(2, 2)).first, 4u);
    // 800 x 480 less 640 x 400 leaves 128,000 pixels. Four calls with just that area in sum show
    // that the second draw spends nothing on the part behind the picture.
    EXPECT_EQ(cost(framed(2, 2)), std::pair(size_t(4), around));
    backdrop.set_palette({1, 2, 3});
    EXPECT_GT(cost(framed(2, 2)).first, 4u);
    EXPECT_GT(cost(framed(2, 1.5f)).first, 4u);
    EXPECT_EQ(cost(stage(800, 480)).first, 0u) << "the picture fills the stage";
}

}  // namespace
