// Dare'v Arodar: Zuvu's clothes in colours of the player's own. Every pixel of his frames gets a region by its colour and its
// neighbours; the game's own picture shows the nearest of the sixteen colours, the redrawn view the very one.
#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>
#include <string_view>
#include <vector>

#include "base/settings.h"
#include "games/formats/asset_stage.h"
#include "games/formats/ega_colors.h"
#include "games/releases/known_games.h"
#include "suite/closet_tables.h"

// Colours by region, as settings keep them: {"helmet": "#ff5555", ...}. A region without one keeps the game's own.
using Clothes = std::map<std::string, std::string>;

class ZuvuCloset {
public:
    // zuvu_closet.cpp: what a game's sprites go through, after the asset packs
    static void apply(AssetStage &stage, const Settings &settings, const std::string &game_id);
    static Clothes clothes_of(const Settings &settings, const std::string &game_id);
    ZuvuCloset(const std::string &game_id, const Clothes &clothes);
    bool any_color() const;
    ImageRecord filter(AssetStage &stage, const std::string &name, const ImageRecord &img) const;
    static bool is_zuvu(GameFamily family, std::string_view sprite);
    const GameFamily family;
    std::array<std::optional<Rgb>, CLOTHES_REGIONS.size() + 1> colors;  // by region number

    // zuvu_closet_regions.cpp
    struct Regions {
        Bytes codes;       // for each pixel: 0, or code_of() its region and tone
        std::string note;  // what the rules couldn't settle; "" when there is nothing to say
    };
    static Regions regions(GameFamily family, const ImageRecord &img);
    // The shader GAME_IMAGES reads them as well.
    static constexpr int code_of(int region, int tone) { return region * 40 + (tone + 1) * 8; }
    static int region_of(int code) { return code / 40; }
    static int tone_of(int code) { return code % 40 / 8 - 1; }
    static Rgb shade(Rgb color, int tone);  // as the redrawn view paints it

    // zuvu_closet_looks.cpp: what the page offers
    static Clothes random_outfit(std::mt19937 &random);
    static std::vector<std::string> simple_parts(const std::string &item);  // its regions
    enum { OWN = -1, NO_LOOK = -2 };  // no colour at all; colours that are no look
    static int simple_look(const std::string &item, const Clothes &clothes);
    static Clothes with_look(const std::string &item, const Clothes &clothes, int look);
};
static_assert(CLOTHES_REGIONS.size() <= AssetStage::SLOTS && ZuvuCloset::code_of(AssetStage::SLOTS, 2) <= 255,
              "another region has no room in a pixel's code, which is one byte");
