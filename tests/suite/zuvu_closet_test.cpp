/*
 * Checks how Zuvu's clothes are found in a sprite and recoloured. Small frames typed as text go
 * through ZuvuCloset::regions, whose codes are turned back into text and compared with the
 * expected string. Then each made-up game is loaded without and with chosen colours, and the two
 * are compared sprite by sprite. Last, looks are set and recognised on colour lists alone.
 */
#include "suite/zuvu_closet.h"

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/settings.h"
#include "games/engines.h"
#include "tests/support/made_up_games.h"

namespace {

// A frame from rows of hexadecimal colour numbers; a dot is see-through.
ImageRecord frame(const std::vector<std::string> &rows) {
    ImageRecord img;
    // The width is that of the first row, so there has to be one, and the others must be as long,
    // or the pixels no longer match w * h.
    img.w = int(rows[0].size()), img.h = int(rows.size());
    for (const std::string &row : rows)
        for (const char c : row) {
            // A dot and a 0 both give pixel 0; cover alone tells see-through from black.
            img.cover.push_back(c != '.');
            img.pixels.push_back(c == '.' ? 0 : uint8_t(std::stoi(std::string(1, c), nullptr, 16)));
        }
    return img;
}

// h, t, s, p, o for the five regions, their tone behind them where it isn't 0; a dot for none.
std::string shown(const Bytes &codes) {
    std::string text;
    for (const uint8_t code : codes) {
        // The region number picks the letter: 0 the dot, 1 to 5 the clothes. Of a tone only the
        // sign is shown, so -1 and -2 would look alike.
        text += ".htspo"[ZuvuCloset::region_of(code)];
        if (code && ZuvuCloset::tone_of(code)) text += ZuvuCloset::tone_of(code) < 0 ? "-" : "+";
    }
    return text;
}

}  // namespace

TEST(ZuvuCloset, TellsClothesByColourNeighboursAndPlace) {
    // A colour can mean other clothes in another family: d is shirt in EARLY and LATE but shoes in
    // DREAMS.
    constexpr GameFamily EARLY = GameFamily::DORUVIDEZ, LATE = GameFamily::VEDEZU, DREAMS = GameFamily::DREAMS;
    struct Case {
        GameFamily family;
        std::vector<std::string> rows;
        std::string codes, note;
    };
    const std::string unsettled = "1 pixels of a shared colour no neighbour settles";
    // The first case by rows: e is helmet, 2 trim, 7 and the dot nothing; d is shirt, both b are
    // light pants, 5 is dark shirt; 9, 9, c and 4 are pants, pants, shoes and dark shoes. In the
    // third, b lies between shirt and pants, so it gets no code and the note counts it.
    const Case cases[] = {
        {EARLY, {"e27.", "dbb5", "99c4"}, "ht..sp-p-s+ppoo+", ""},
        {EARLY, {"bbd"}, "s-s-s", ""},  // the second helps the first, in the next pass
        {EARLY, {"ddd", "7b7", "999"}, "sss...ppp", unsettled},
        {EARLY, {"b7d"}, "..s", unsettled},
        {LATE, {"e2a", "d5b", "914"}, "htt-ss+pp+p+o", ""},
        {EARLY, {"9", "d"}, "ps", "pants above shirt (out of the top-to-bottom order)"},
        {DREAMS, {"b", "b", "3", "b", "d"}, "ssp+po", ""},
        {DREAMS, {"bbbb", "bbbb"}, "ssssssss", "pajamas half again wider than tall (lying down): no waist found"},
        {DREAMS,
         {".ebbbb", ".ebbbb"},
         ".hssss.hssss",
         "pajamas half again wider than tall (lying down): no waist found"},
        {DREAMS, {".ee.", "bbbb", "bbbb"}, ".hh.sssspppp", ""},                      // on his feet, with his arms out
        {DREAMS, {".ee.b", "....b", "bbbbb", "bbb.."}, ".hh.s....ssssssppp..", ""},  // with an arm up
        {DREAMS, {"b", "b", "b", "e"}, "ssph", "shirt above helmet (out of the top-to-bottom order)"},
        {GameFamily::NONE, {"ed"}, "..", ""},
    };
    for (const Case &it : cases) {
        const ZuvuCloset::Regions found = ZuvuCloset::regions(it.family, frame(it.rows));
        EXPECT_EQ(shown(found.codes), it.codes) << it.rows[0];
        EXPECT_EQ(found.note, it.note) << it.rows[0];
    }
}

TEST(ZuvuCloset, DressesZuvuInEveryGameAndNobodyElse) {
    for (const std::string &id : ALL_GAMES) {
        const TemporaryFolder disk;
        Settings settings(join_path(disk.path, "settings.cfg"));
        const auto looks = [&](AssetStage &stage) { ZuvuCloset::apply(stage, settings, id); };
        const Json chosen = {{"shoes", "#123456"}, {"helmet", "f55"}};
        ASSERT_TRUE(settings.set_value("closet", chosen, id));
        AssetStage off;
        looks(off);
        EXPECT_TRUE(off.is_identity()) << "not switched on";
        ASSERT_TRUE(settings.set_value("closet_on", true, id));

        const GameContentsPtr before = load_contents(made_up_game(id));
        const GameContentsPtr now = load_contents(made_up_game(id), nullptr, looks);
        ASSERT_TRUE(before && now);
        const GameFamily family = now->game.family;
        int dressed = 0;
        for (int i = 0; i < now->sprite_count(); ++i) {
            const int key = now->first_sprite() + i;
            const ImageRecord old = before->sprite(key), img = now->sprite(key);
            if (img == old) continue;
            ++dressed;
            ASSERT_TRUE(ZuvuCloset::is_zuvu(family, now->sprite_name(key))) << now->sprite_name(key);
            // The regions come from the old picture, as the new one's colours are already
            // replaced.
            const Bytes codes = ZuvuCloset::regions(family, old).codes;
            for (size_t at = 0; at < codes.size(); ++at) {
                const int region = ZuvuCloset::region_of(codes[at]);
                const bool chosen_one = region == SHOES || region == HELMET;
                // Slots carry a code in the two chosen regions alone; clothes found but not chosen
                // keep slot 0 and their old pixels.
                ASSERT_EQ(img.slots[at], chosen_one ? codes[at] : 0);
                // f55 stands for ff5555, which is EGA colour 12 exactly; the shoes' colour goes to
                // the nearest one.
                const int color = region == HELMET ? 12 : nearest_ega({0x12, 0x34, 0x56});
                ASSERT_EQ(img.pixels[at],
                          chosen_one ? ega_tone(color, ZuvuCloset::tone_of(codes[at])) : old.pixels[at]);
            }
        }
        // Without this the loop would also pass for a game where nothing was dressed.
        EXPECT_GT(dressed, 10) << id;
        EXPECT_EQ(now->release->stage.slot_colors[SHOES], (std::array<uint8_t, 3>{0x12, 0x34, 0x56}));
    }
}

TEST(ZuvuCloset, StepsThroughLooks) {
    const Clothes red = ZuvuCloset::with_look("helmet", {{"shoes", "#000000"}}, 0);
    EXPECT_EQ(red, (Clothes{{"helmet", "#ff5555"}, {"trim", "#ffffff"}, {"shoes", "#000000"}}));
    EXPECT_EQ(ZuvuCloset::simple_look("helmet", red), 0);
    EXPECT_EQ(ZuvuCloset::simple_look("helmet", {{"helmet", "F55"}, {"trim", "fff"}}), 0);
    // Look 0 needs its trim too, so the helmet's colour alone is no look; a region with nothing
    // chosen, as pants below, is OWN.
    EXPECT_EQ(ZuvuCloset::simple_look("helmet", {{"helmet", "#ff5555"}}), ZuvuCloset::NO_LOOK);
    EXPECT_EQ(ZuvuCloset::simple_look("pants", red), ZuvuCloset::OWN);
    EXPECT_EQ(ZuvuCloset::with_look("helmet", red, ZuvuCloset::OWN), (Clothes{{"shoes", "#000000"}}));
    std::mt19937 random(1);
    for (int i = 0; i < 50; ++i)
        for (const auto &[region, color] : ZuvuCloset::random_outfit(random)) EXPECT_NE(color, "#000000") << region;
    // Tone -1 goes two fifths of the way to white: 100 + 0.4 * 155 = 162. Tone 2 keeps two fifths
    // of the colour: 0.4 * 255 = 102.
    EXPECT_EQ(ZuvuCloset::shade({100, 0, 255}, -1), (Rgb{162, 102, 255}));
    EXPECT_EQ(ZuvuCloset::shade({100, 0, 255}, 2), (Rgb{40, 0, 102}));
}
