// The shell's look: colours, letters, frames, the sign and the stars.
#include <gtest/gtest.h>

#include <set>

#include "platform/recording_canvas.h"
#include "platform/ui/ui.h"
#include "shell/brand_header.h"
#include "shell/gallery_page.h"
#include "shell/look/pixel_font_data.h"
#include "shell/look/starfield.h"
#include "shell/look/tova_theme.h"

TEST(Look, OnePixelScaleForTheWholeWindow) {
    // The expected scales fit the whole part of min(w / 480, h / 270), but at least 1: 1280 x 720
    // gives 2.67 and so 2, 959 x 540 falls just short of 2, and an empty window still gets 1.
    const struct {
        float w, h;
        int scale;
    } cases[] = {{1920, 1080, 4}, {1280, 720, 2}, {800, 600, 1}, {3840, 2160, 8},
                 {960, 540, 2},   {959, 540, 1},  {100, 50, 1},  {0, 0, 1}};
    for (const auto &c : cases) EXPECT_EQ(TovaTheme::pixel_scale(c.w, c.h), c.scale) << c.w << " x " << c.h;
}

TEST(Look, ColoursComeFromTheSixteen) {
    // Indices go around in both directions: 16 is 0 again and -1 is 15.
    EXPECT_EQ(TovaTheme::ega(16), BLACK);
    EXPECT_EQ(TovaTheme::ega(-1), WHITE);
    EXPECT_EQ(TovaTheme::accent("zuvu4"), TovaTheme::ega(10));
    EXPECT_EQ(TovaTheme::accent(""), TovaTheme::ega(7));
    // 115 is about 45% of 255: black goes that far up towards white, and white comes that far
    // down.
    EXPECT_EQ(TovaTheme::light_of(BLACK), (Color{115, 115, 115, 255}));
    EXPECT_EQ(TovaTheme::dark_of(WHITE), (Color{115, 115, 115, 255}));
}

TEST(Look, EveryLetterKeepsItsPlaceOnTheLine) {
    // The letters that reach below the line. Those in both_rows fill two rows down there, while j,
    // the comma and the semicolon fill only one.
    const std::u32string hanging = U"gpqyj,;þýÿçÇ", both_rows = U"gpqyþýÿçÇ";
    for (const auto &glyph : PixelFontData::glyphs()) {
        if (glyph.character > 0xFF && glyph.character < 0x180) continue;  // wears another's picture
        const std::string which = "U+" + std::to_string(uint32_t(glyph.character));
        for (const auto row : glyph.rows) {
            EXPECT_EQ(row.size(), 5u) << which;
            EXPECT_EQ(row.find_first_not_of(".#"), row.npos) << which;
        }
        // Row 7 is the first below the line, or row 8 for a raised glyph, whose picture has one
        // row more above it. Ink there is demanded of the hanging letters and forbidden to the
        // others.
        EXPECT_EQ(glyph.rows[glyph.raised ? 8 : 7] != ".....", hanging.find(glyph.character) != hanging.npos) << which;
        if (!glyph.raised) {
            EXPECT_EQ(glyph.rows[8] != ".....", both_rows.find(glyph.character) != both_rows.npos) << which;
        }
        const bool small = glyph.character >= 'a' && glyph.character <= 'z';
        const bool tall = std::u32string(U"bdfhkltij").find(glyph.character) != std::u32string::npos;
        if (small) {
            EXPECT_EQ(glyph.rows[0] != ".....", tall) << which;
        }
    }
}

TEST(Look, LettersWithAccentsCanBeToldApart) {
    // The key holds the raised flag beside the rows, so equal rows at different heights count as
    // two letters. Capitals and small letters have a set each, as only letters of the same case
    // are compared.
    std::set<std::pair<bool, decltype(PixelFontData::Glyph::rows)>> small, capital;
    for (char32_t letter = 'A'; letter < 0x180; ++letter) {
        if ((letter > 'Z' && letter < 'a') || (letter > 'z' && letter < U'À') || letter == U'×' || letter == U'÷')
            continue;
        const auto *glyph = PixelFontData::glyph(letter);
        ASSERT_TRUE(glyph) << "U+" << uint32_t(letter);
        // Beyond U+00FF a glyph only has to exist: those letters may share a picture, as č does
        // with c below.
        if (letter > 0xFF) continue;
        auto &others = letter <= 'Z' || (letter >= U'À' && letter <= U'Þ') ? capital : small;
        EXPECT_TRUE(others.emplace(glyph->raised, glyph->rows).second) << "U+" << uint32_t(letter);
    }
    EXPECT_EQ(PixelFontData::glyph(U'č')->rows, PixelFontData::glyph('c')->rows);
    for (const char32_t quote : std::u32string_view(U"‘’‚“”„")) EXPECT_TRUE(PixelFontData::glyph(quote));
}

TEST(Look, TheFontCoversItsAtlasAndDrawsABoxForWhatItLacks) {
    const BitmapFont &font = *TovaTheme::font();
    EXPECT_EQ(font.texture->w, 96);
    EXPECT_EQ(font.texture->h, 190);
    // Each letter takes 6 columns, 5 of picture and 1 of gap, times the scale: 4 x 6 x 3 = 72.
    EXPECT_EQ(font.width("Tova", 3), 4 * 6 * 3);
    RecordingCanvas canvas;
    font.draw(canvas, {10, 10}, "aж", 2, WHITE);
    ASSERT_EQ(canvas.calls.size(), 2u);
    // At scale 2 a glyph of 5 x 9 covers 10 x 18. The next letter starts 6 x 2 = 12 farther right,
    // and its box is only 7 rows high, so it ends on the line.
    EXPECT_EQ(canvas.calls[0].to, (Rect{10, 12, 10, 18}));
    EXPECT_EQ(canvas.calls[1].kind, RecordingCanvas::OUTLINE);
    EXPECT_EQ(canvas.calls[1].to, (Rect{22, 12, 10, 14}));
}

TEST(Look, BevelsKeepFiveRingsAndASevenPixelInset) {
    const NinePatch frame = TovaTheme::bevel(TovaTheme::ega(7), 3);
    // At scale 3 the five rings make 15 pixels and the inset of seven makes 21.
    EXPECT_EQ(frame.margin * frame.scale, 15);
    EXPECT_EQ(frame.content, 21);
    // Reads one pixel of the texture: four bytes each, row after row. Coordinates 1 and 10 lie on
    // the same ring, on opposite sides.
    const auto texel = [&](int x, int y) {
        const uint8_t *at = &frame.texture->pixels[size_t(y * frame.texture->w + x) * 4];
        return Color{at[0], at[1], at[2], at[3]};
    };
    const Color light = TovaTheme::light_of(TovaTheme::ega(7)), dark = TovaTheme::dark_of(TovaTheme::ega(7));
    EXPECT_EQ(texel(0, 5), BLACK);
    EXPECT_EQ(texel(1, 5), light);
    EXPECT_EQ(texel(10, 5), dark);
    EXPECT_EQ(texel(1, 10), light) << "only the bottom right corner is dark";
    EXPECT_EQ(texel(10, 1), light);
    EXPECT_EQ(texel(10, 10), dark);
    EXPECT_EQ(texel(2, 5), TovaTheme::ega(7));
    EXPECT_EQ(texel(5, 5), CLEAR);
}

TEST(Look, TheSignsFlameFlickersAndNothingElseOfIt) {
    Ui ui;
    auto &header = ui.add<BrandHeader>(2);
    ui.resize(800, 600);
    EXPECT_EQ(header.box(), (Rect{0, 0, 414, 54}));
    const auto picture = [&] {
        RecordingCanvas canvas;
        ui.draw(canvas);
        return canvas.calls;
    };
    const auto calm = picture();
    // The flame's first change falls between 0.12 and 0.13 seconds; before it there must be no
    // reason to draw.
    ui.frame(0.12);
    EXPECT_FALSE(ui.needs_frame());
    ui.frame(0.01);
    EXPECT_TRUE(ui.needs_frame());
    const auto flaring = picture();
    // The pictures are compared call by call, which needs the same number of calls in the same
    // order.
    ASSERT_EQ(calm.size(), flaring.size());
    int changed = 0;
    for (size_t i = 0; i < calm.size(); ++i) {
        if (calm[i].color == flaring[i].color) continue;
        ++changed;
        EXPECT_EQ(calm[i].color, TovaTheme::ega(14));
        EXPECT_EQ(flaring[i].color, TovaTheme::ega(12));
        // At scale 2 this keeps the changes to the sign's lower left: from row 22 down and left of
        // column 17.
        EXPECT_GE(calm[i].to.y, 22 * 2);
        EXPECT_LT(calm[i].to.x, 17 * 2);
    }
    EXPECT_EQ(changed, 10);
}

TEST(Look, StarsStayWhereTheyAre) {
    Ui ui;
    ui.add<Starfield>(2);
    const auto stars = [&] {
        RecordingCanvas canvas;
        ui.draw(canvas);
        std::vector<Rect> places;
        for (const auto &call : canvas.calls) places.push_back(call.to);
        return places;
    };
    ui.resize(1280, 720);
    const auto first = stars();
    // One call for the sky itself, then a star for each 260 cells of 2 x 2 pixels: 641 x 361 / 260
    // = 890. A sky of 20 x 20 has 11 x 11 cells, too few for one star.
    EXPECT_EQ(first.size(), 1u + 641 * 361 / 260);
    // The generator's first two values from 40503 give the first star.
    EXPECT_EQ(first[1], (Rect{2 * 233, 2 * 24, 2, 2}));
    ui.frame(0.5);
    EXPECT_EQ(stars(), first);
    ui.resize(20, 20);
    EXPECT_EQ(stars().size(), 1u) << "a small sky has none";
}

TEST(Look, TheSkyAndTheSignAreDrawnTogetherAndOnlyWhenTheyChange) {
    Ui ui;
    ui.add<Starfield>(2);
    ui.add<BrandHeader>(2);
    ui.resize(1280, 720);
    int drawn = 0;
    for (int turn = 0; turn < 600; ++turn) {  // ten seconds
        ui.frame(1 / 60.0);
        if (!ui.needs_frame()) continue;
        RecordingCanvas canvas;
        ui.draw(canvas);
        ++drawn;
    }
    // About one picture each 0.12 to 0.14 seconds. Sky and sign changing at separate moments would
    // go past the upper limit.
    EXPECT_GE(drawn, 70);
    EXPECT_LE(drawn, 84);
}

static void collect_focusable(const Ui &ui, const Control &from, std::set<const Control *> &found) {
    if (ui.can_focus(from)) found.insert(&from);
    for (const auto &child : from.children()) collect_focusable(ui, *child, found);
}

TEST(Gallery, DirectionsAloneReachEveryControl) {
    for (const auto &[w, h] : {std::pair(800, 600), {1280, 720}, {720, 1280}, {3840, 2160}}) {
        Ui ui;
        ui.add<GalleryPage>();
        ui.resize(w, h);
        std::set<const Control *> all, reached;
        collect_focusable(ui, ui.root, all);
        EXPECT_GE(all.size(), 13u);
        // Walks from the first focus to each neighbour not seen before, until none is left.
        std::vector<Control *> open = {ui.focus()};
        while (!open.empty()) {
            Control *from = open.back();
            open.pop_back();
            // There may be no neighbour on a side, and a control already reached isn't searched
            // again, which ends the walk.
            if (!from || !reached.insert(from).second) continue;
            for (const auto way : {Event::UP, Event::DOWN, Event::LEFT, Event::RIGHT}) {
                const bool own = way == Event::LEFT || way == Event::RIGHT;  // a slider moves its knob with these
                if (own && dynamic_cast<Slider *>(from)) continue;
                // neighbor() starts from the focus, so the focus must be on this control before
                // each question.
                ui.set_focus(from);
                open.push_back(ui.neighbor(way));
            }
        }
        EXPECT_EQ(reached, all) << w << " x " << h;
    }
}
