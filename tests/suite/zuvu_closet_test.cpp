#include "suite/zuvu_closet.h"

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/text.h"
#include "games/engines.h"
#include "tests/support/made_up_games.h"

namespace {

// A frame from rows of hexadecimal colour numbers; a dot is see-through.
ImageRecord frame(const std::vector<std::string> &rows) {
    ImageRecord img;
    img.w = int(rows[0].size()), img.h = int(rows.size());
    for (const std::string &row : rows)
        for (const char c : row) {
            img.cover.push_back(c != '.');
            img.pixels.push_back(c == '.' ? 0 : uint8_t(std::stoi(std::string(1, c), nullptr, 16)));
        }
    return img;
}

// h, t, s, p, o for the five regions, their tone behind them where it isn't 0; a dot for none.
std::string shown(const Bytes &codes) {
    std::string text;
    for (const uint8_t code : codes) {
        text += ".htspo"[ZuvuCloset::region_of(code)];
        if (code && ZuvuCloset::tone_of(code)) text += ZuvuCloset::tone_of(code) < 0 ? "-" : "+";
    }
    return text;
}

}  // namespace

TEST(ZuvuCloset, TellsClothesByColourNeighboursAndPlace) {
    constexpr GameFamily EARLY = GameFamily::DORUVIDEZ, LATE = GameFamily::VEDEZU, DREAMS = GameFamily::DREAMS;
    struct Case {
        GameFamily family;
        std::vector<std::string> rows;
        std::string codes, note;
    };
    const std::string unsettled = "1 pixels of a shared colour no neighbour settles";
    const Case cases[] = {
        {EARLY, {"e27.", "dbb5", "99c4"}, "ht..sp-p-s+ppoo+", ""},
        {EARLY, {"bbd"}, "s-s-s", ""},  // the second helps the first, in the next pass
        {EARLY, {"ddd", "7b7", "999"}, "sss...ppp", unsettled},
        {EARLY, {"b7d"}, "..s", unsettled},
        {LATE, {"e2a", "d5b", "914"}, "htt-ss+pp+p+o", ""},
        {EARLY, {"9", "d"}, "ps", "pants above shirt (out of the top-to-bottom order)"},
        {DREAMS, {"b", "b", "3", "b", "d"}, "ssp+po", ""},
        {DREAMS, {"bbbb", "bbbb"}, "ssssssss", "pajamas half again wider than tall (lying down): no waist found"},
        {GameFamily::NONE, {"ed"}, "..", ""},
    };
    for (const Case &it : cases) {
        const ZuvuCloset::Regions found = ZuvuCloset::regions(it.family, frame(it.rows));
        EXPECT_EQ(shown(found.codes), it.codes) << it.rows[0];
        EXPECT_EQ(found.note, it.note) << it.rows[0];
    }
}
