// Drawing with the GPU, pixel by pixel, read back from the window and from off-screen pictures.
#include "platform/gl_canvas.h"

#include <algorithm>

#include "tests/platform/test_window.h"

constexpr Color RED{255, 0, 0, 255}, GREEN{0, 255, 0, 255}, BLUE{0, 0, 255, 255};

static Color at(const Picture &picture, int x, int y) {
    const uint8_t *pixel = picture.at(x, y);
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

// The picture's corner, one letter a pixel.
static std::string seen(const Picture &picture, int w, int h) {
    std::string text;
    for (int y = 0; y < h; ++y, text += '\n')
        for (int x = 0; x < w; ++x) {
            const Color color = at(picture, x, y);
            // A colour that is none of the five named ones shows as '?', such as a blend of two.
            const char letter = color == BLACK ? '.' : color == WHITE ? 'w' : color == RED ? 'r' : '?';
            text += color == GREEN ? 'g' : color == BLUE ? 'b' : letter;
        }
    return text;
}

// Red and green above blue and white.
static TexturePtr four_colors() {
    auto texture = std::make_shared<Texture>(2, 2, Texture::RGBA8);
    // Rows come from the top, four bytes a texel: red, green, then blue, white.
    texture->update(Bytes{255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255});
    return texture;
}

// Each test begins a new picture on the one shared window, so the pixels it doesn't touch are
// black.
class Drawing : public testing::Test {
protected:
    void SetUp() override { canvas = &test_window().start_picture(); }
    // The member hides the free function of the same name, hence the leading colons.
    std::string seen(int w, int h) { return ::seen(test_window().screenshot(), w, h); }
    Canvas *canvas = nullptr;
};

TEST_F(Drawing, ShapesFillExactlyTheirPixels) {
    // Rectangles are left, top, width and height: this one covers x 1 to 3 of row 0.
    canvas->fill_rect({1, 0, 3, 1}, RED);
    canvas->outline_rect({0, 2, 4, 3}, GREEN);
    // The end point isn't covered: from 0 to 3 gives the three pixels 0, 1 and 2.
    canvas->line({0, 6}, {3, 6}, BLUE);
    // The thickness lies on both sides of the line: at x = 6 and 2 thick it fills columns 5 and 6.
    canvas->line({6, 0}, {6, 3}, WHITE, 2);
    EXPECT_EQ(seen(7, 7),
              ".rrr.ww\n"
              ".....ww\n"
              "gggg.ww\n"
              "g..g...\n"
              "gggg...\n"
              ".......\n"
              "bbb....\n");
}

TEST_F(Drawing, CirclesAndSlantedLinesHaveTheirSize) {
    // The circle ends at x = 26 and the line begins beyond 28, so column 28 parts their sums.
    // Pixels that are covered in part count by their brightness, which makes the sum an area even
    // where edges are smooth.
    canvas->fill_circle({16, 16}, 10, WHITE);
    canvas->line({30, 10}, {50, 30}, WHITE, 4);
    const Picture picture = test_window().screenshot();
    double circle = 0, line = 0;
    for (int y = 0; y < 48; ++y)
        for (int x = 0; x < 64; ++x) (x < 28 ? circle : line) += at(picture, x, y).g / 255.0;
    EXPECT_NEAR(circle, 314.2, 2);      // its area
    // The line goes 20 across and 20 down, so its length is the root of 800, 28.28.
    EXPECT_NEAR(line, 28.28 * 4, 2.5);  // length times thickness
}

TEST_F(Drawing, TexelsGrowToWholePixels) {
    const TexturePtr texture = four_colors();
    // Two texels over 6x4 pixels make blocks of 3x2, with no mixed colours where they meet.
    canvas->picture(*texture, {1, 0, 6, 4});
    // The last rectangle chooses a part of the texture, in texels: here the green one alone.
    canvas->picture(*texture, {8, 0, 2, 2}, Rect{1, 0, 1, 1});
    EXPECT_EQ(seen(10, 5),
              ".rrrggg.gg\n"
              ".rrrggg.gg\n"
              ".bbbwww...\n"
              ".bbbwww...\n"
              "..........\n");
}

TEST_F(Drawing, TilesRepeatAndFramesStretchOnlyTheirMiddle) {
    // Five pixels hold two and a half tiles of two, so the last tile is cut, not squeezed.
    canvas->tiled(*four_colors(), {0, 0, 5, 3}, 1);
    auto frame = std::make_shared<Texture>(3, 3, Texture::RGBA8);
    for (int i = 0; i < 9; ++i) {
        // Corners have the even numbers and are red, edges the odd ones and are green; number 4 is
        // the middle. Each part of the frame can thus be told by its letter.
        const Color color = i == 4 ? BLUE : i % 2 ? GREEN : RED;
        const uint8_t parts[] = {color.r, color.g, color.b, color.a};
        // Writing straight into the pixels is enough here, as the texture hasn't been drawn yet.
        std::copy_n(parts, 4, &frame->pixels[i * 4]);
    }
    // With a border of 1, a width of 5 leaves 3 pixels for the stretched middle: r, ggg, r.
    canvas->nine_patch({frame, 1}, {6, 0, 5, 3});
    // At twice the size the corners take 2x2 pixels, and 6x5 leaves a middle of 2x1: hence one row
    // of ggbbgg.
    canvas->nine_patch({frame, 1, 0, 2}, {0, 4, 6, 5});
    EXPECT_EQ(seen(11, 9),
              "rgrgr.rgggr\n"
              "bwbwb.gbbbg\n"
              "rgrgr.rgggr\n"
              "...........\n"
              "rrggrr.....\n"
              "rrggrr.....\n"
              "ggbbgg.....\n"
              "rrggrr.....\n"
              "rrggrr.....\n");
}

TEST_F(Drawing, TwoChannelsAreLuminanceAndAlphaUnderATint) {
    Texture letter(2, 1, Texture::RG8);
    // Each texel is a luminance and an alpha: the first is white and opaque, the second white and
    // clear, so the ground shows through it.
    letter.update(Bytes{255, 255, 255, 0});
    canvas->fill_rect({0, 0, 2, 1}, WHITE);
    canvas->picture(letter, {0, 0, 2, 1}, RED);
    // The tint's alpha counts as well: blue at 128 of 255 over black leaves a blue of about 128.
    canvas->picture(letter, {3, 0, 2, 1}, Color{0, 0, 255, 128});
    EXPECT_EQ(seen(3, 1), "rw.\n");
    EXPECT_NEAR(at(test_window().screenshot(), 3, 0).b, 128, 1);
}

TEST_F(Drawing, ClipsKeepToTheOnesAroundThem) {
    canvas->push_clip({1, 1, 4, 4});
    // The inner clip is cut by the outer one: columns 3 to 11 and rows 0 to 2 shrink to columns 3
    // and 4, rows 1 and 2.
    canvas->push_clip({3, 0, 9, 3});
    canvas->fill_rect({0, 0, 20, 20}, RED);
    canvas->pop_clip();
    // One pop brings back the outer clip, so the green fills columns 1 to 4 of row 4.
    canvas->fill_rect({0, 4, 20, 20}, GREEN);
    canvas->push_clip({10, 10, 5, 5});  // nothing in common
    canvas->fill_rect({0, 0, 20, 20}, WHITE);
    canvas->pop_clip();
    canvas->pop_clip();
    // With as many pops as pushes the whole picture can be drawn on again.
    canvas->fill_rect({6, 0, 1, 1}, BLUE);
    EXPECT_EQ(seen(7, 6),
              "......b\n"
              "...rr..\n"
              "...rr..\n"
              ".......\n"
              ".gggg..\n"
              ".......\n");
}

TEST_F(Drawing, IndicesTakeThePaletteOfTheirMoment) {
    Texture indices(3, 1, Texture::R8), palette(16, 1, Texture::RGBA8);
    // Each byte is a column of the palette, which is one row of 16 colours; 0 and 15 are its two
    // ends.
    indices.update(Bytes{0, 1, 15});
    const auto dye = [&](int index, Color color) {
        palette.update_rows(0, 1, palette.pixels);
        const uint8_t parts[] = {color.r, color.g, color.b, color.a};
        std::copy_n(parts, 4, &palette.pixels[index * 4]);
        palette.update(Bytes(palette.pixels));
    };
    dye(0, RED);
    dye(1, GREEN);
    dye(15, BLUE);
    canvas->indexed(indices, palette, {0, 0, 6, 1}, {0, 0, 3, 1});
    // Nothing is read back between the two pictures. The first must keep its green for index 1
    // although the palette changes before anyone looks, so the canvas can't put off reading the
    // palette until the end.
    dye(1, WHITE);
    canvas->indexed(indices, palette, {0, 1, 3, 1}, {0, 0, 3, 1});
    EXPECT_EQ(seen(6, 2), "rrggbb\nrwb...\n");
}

TEST_F(Drawing, AShaderSeesChannelsColoursNumberPaletteAndTint) {
    Shader shader;
    // The first channel reaches the shader as a number that chooses one check for each pixel, so a
    // wrong letter in the result tells which of the shader's inputs failed.
    shader.source = R"(
vec4 texel(vec4 color, vec2 at) {
    if (color.g < 0.5) return vec4(0.0);                     // the second channel: drawn or not
    int index = int(color.r * 255.0 + 0.5);
    if (index == 0) return texelFetch(palette, ivec2(3, 0), 0);
    if (index == 1) return colors[5] * number;
    if (index == 2) return vec4(color.ba, 0.0, 1.0).xyzw;    // absent channels: 0 and 1
    if (index == 3) return texel_at(vec2(0.5)).r == 0.0 ? tint : vec4(1.0);
    return vec4(floor(at.x) == 4.0 ? 1.0 : 0.0, 0.0, 0.0, 1.0);
})";
    shader.colors[5] = WHITE;
    shader.number = 1;
    shader.palette = std::make_shared<Texture>(16, 1, Texture::RGBA8);
    const uint8_t red[] = {255, 0, 0, 255};
    // Byte 12 begins texel 3 of the palette, the one that the shader fetches for index 0.
    std::copy_n(red, 4, &shader.palette->pixels[12]);
    Texture texture(6, 1, Texture::RG8);
    // Pairs of index and drawn or not. The last two both have index 4, but the sixth is not drawn
    // and stays black.
    texture.update(Bytes{0, 255, 1, 255, 2, 255, 3, 255, 4, 255, 4, 0});
    canvas->picture(texture, {0, 0, 6, 1}, {0, 0, 6, 1}, BLUE, &shader);
    // Number 0 turns white into nothing at index 1, so only the second letter differs between the
    // rows. The first row has to keep its 1 though the same shader object is changed afterwards.
    shader.number = 0;  // the one before keeps its own
    canvas->picture(texture, {0, 1, 6, 1}, {0, 0, 6, 1}, BLUE, &shader);
    EXPECT_EQ(seen(6, 2), "rwgbr.\nr.gbr.\n");
}

TEST_F(Drawing, ABrokenShaderIsToldAndDrawnWithout) {
    Shader shader;
    shader.source = "vec4 texel(vec4 color, vec2 at) { return nonsense; }";
    // The name in the source is declared nowhere, so it can't compile. The picture must then
    // appear as if no shader had been given.
    canvas->picture(*four_colors(), {0, 0, 2, 2}, {0, 0, 2, 2}, WHITE, &shader);
    EXPECT_EQ(seen(2, 2), "rg\nbw\n");
}

TEST_F(Drawing, WhatTheGpuHasLostGoesThereAgain) {
    const TexturePtr colors = four_colors();
    const auto draw = [&] {
        canvas->picture(*colors, {0, 0, 2, 2});
        return seen(2, 2);
    };
    canvas->begin_offscreen(2, 2);
    // An empty off-screen picture, kept to see what becomes of one that was drawn by the GPU and
    // has no pixels of its own to send again.
    const TexturePtr kept = canvas->end_offscreen();
    EXPECT_EQ(draw(), "rg\nbw\n");
    std::ranges::fill(colors->pixels, 255);  // the canvas isn't told, so only what is sent anew shows it
    EXPECT_EQ(draw(), "rg\nbw\n");
    EXPECT_FALSE(kept->lost());
    dynamic_cast<GlCanvas &>(*canvas).lose_pictures();
    // Now the texture is sent again from its pixels, which have been white since the fill.
    EXPECT_EQ(draw(), "ww\nww\n");
    EXPECT_TRUE(kept->lost());
    // What was drawn off-screen can't be sent again; its owner sees that it is lost and draws it
    // anew into the same texture.
    canvas->begin_again(kept);
    canvas->end_offscreen();
    EXPECT_FALSE(kept->lost());
}

TEST_F(Drawing, OffscreenPicturesStandUprightAndKeepTheirAlpha) {
    const TexturePtr colors = four_colors();
    canvas->fill_rect({0, 0, 4, 2}, WHITE);
    canvas->begin_offscreen(4, 2);
    // This clip belongs to the outer picture. It lasts through the inner one and is popped after
    // it, so begin and end must put the state of the picture around them back.
    canvas->push_clip({0, 0, 3, 2});
    canvas->picture(*colors, {0, 0, 2, 2});
    // The clip cuts this to the one pixel at (2, 0).
    canvas->fill_rect({2, 0, 2, 1}, {255, 0, 0, 128});
    canvas->begin_offscreen(1, 1);
    canvas->fill_rect({0, 0, 1, 1}, GREEN);
    const TexturePtr inner = canvas->end_offscreen();
    canvas->pop_clip();
    // Column 3 lay outside the clip, so this shows only because the clip was popped.
    canvas->picture(*inner, {3, 1, 1, 1});
    const TexturePtr outer = canvas->end_offscreen();
    canvas->picture(*outer, {0, 0, 4, 2});
    // Where the outer picture is clear, at (3, 0) and (2, 1), the white drawn on the window
    // beforehand shows through.
    EXPECT_EQ(seen(5, 3), "rg?w.\nbwwg.\n.....\n");

    const Color over_white = at(test_window().screenshot(), 2, 0);
    // Red at alpha 128 lets 127 of 255 of the white through, while red itself stays full.
    EXPECT_NEAR(over_white.g, 127, 1);
    EXPECT_EQ(over_white.r, 255);
    const Picture picture = canvas->read_back(*outer);
    EXPECT_EQ(at(picture, 0, 1), BLUE);
    // Read back, the red is still 255 beside its alpha of 128, not multiplied down to 128; row 0
    // is the top one.
    EXPECT_EQ(at(picture, 2, 0), (Color{255, 0, 0, 128}));
    EXPECT_EQ(at(picture, 2, 1), CLEAR);
}

TEST_F(Drawing, ChangedRowsReachTheGpuAndDrawnOnesStay) {
    Texture texture(1, 3, Texture::RGBA8);
    texture.update(Bytes{255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255});
    canvas->picture(texture, {0, 0, 1, 3});
    // Only row 1 changes. The first column, drawn before, stays red in all three rows.
    texture.update_rows(1, 1, Bytes{0, 255, 0, 255});
    canvas->picture(texture, {1, 0, 1, 3});
    // Seven rows from row 2 on would leave the texture; the one that exists is changed, and the
    // rows above keep their colours.
    texture.update_rows(2, 7, Bytes{0, 0, 255, 255});  // more rows than there are
    canvas->picture(texture, {2, 0, 1, 3});
    EXPECT_EQ(seen(3, 3), "rrr\nrgg\nrrb\n");
}

TEST_F(Drawing, AScreenOfTilesLettersAndFramesIsOneDrawCall) {
    std::vector<TexturePtr> tiles;
    for (int i = 0; i < 600; ++i) {
        // Two formats take turns, so that a canvas which starts a new draw call for each format or
        // texture would need hundreds.
        tiles.push_back(std::make_shared<Texture>(2, 2, i % 2 ? Texture::RG8 : Texture::RGBA8));
        tiles.back()->update(Bytes(16, 255));
    }
    for (int i = 0; i < 600; ++i) {
        // 32 tiles of 2 pixels fill the 64 pixels of a row.
        const float x = float(i % 32) * 2, y = float(i / 32) * 2;
        canvas->picture(*tiles[i], {x, y, 2, 2});
        if (i % 10 == 0) canvas->push_clip({x, y, 8, 8});  // cuts nothing
        canvas->fill_rect({x, y, 1, 1}, RED);
        if (i % 10 == 0) canvas->pop_clip();
    }
    EXPECT_EQ(seen(4, 2), "rwrw\nwwww\n");
    // Textures, plain rectangles and clips all have to go into the same batch; any one of them
    // that ends it raises this count.
    EXPECT_EQ(dynamic_cast<GlCanvas &>(*canvas).draw_calls, 1);
}

TEST_F(Drawing, TexturesThatComeAndGoNeverMixUp) {
    std::vector<TexturePtr> alive(40);
    for (int round = 0; round < 30; ++round) {
        canvas = &test_window().start_picture();
        // A third of the places get new textures each round and let go of their old ones, while
        // the others live on. From the third round on all places are taken.
        for (int i = round % 3; i < 40; i += 3) {
            // Sides from 1 to 12 make new textures seldom fit where the old ones were.
            const int side = 1 + (i * 7 + round) % 12;
            alive[i] = std::make_shared<Texture>(side, side, Texture::RGBA8);
            Bytes pixels;
            // Red tells the place and green the round of its making, so an old or a swapped
            // picture is recognised.
            for (int n = 0; n < side * side; ++n) pixels.insert(pixels.end(), {uint8_t(i), uint8_t(round), 7, 255});
            alive[i]->update(pixels);
        }
        for (int i = 0; i < 40; ++i)
            if (alive[i]) canvas->picture(*alive[i], {float(i), 0, 1, 1});
        const Picture picture = test_window().screenshot();
        for (int i = 0; i < 40; ++i) {
            if (!alive[i]) continue;
            // The round is read from the texture itself, as it may be up to two rounds old.
            EXPECT_EQ(at(picture, i, 0), (Color{uint8_t(i), alive[i]->pixels[1], 7, 255})) << round;
        }
    }
}

TEST_F(Drawing, TwoWindowsKeepTheirPicturesApart) {
    const TexturePtr texture = four_colors();
    canvas->picture(*texture, {0, 0, 2, 2});
    Window other;
    ASSERT_TRUE(other.open("Other", 64, 48));
    // The first window's picture is still unfinished while the second window draws the same
    // texture.
    other.canvas().picture(*texture, {1, 0, 2, 2});
    EXPECT_EQ(::seen(other.screenshot(), 3, 2), ".rg\n.bw\n");
    other.close();
    // No new picture was started here, so the first copy must still stand beside this one after
    // the other window came and went.
    test_window().canvas().picture(*texture, {2, 0, 2, 2});
    EXPECT_EQ(seen(4, 2), "rgrg\nbwbw\n");
}
