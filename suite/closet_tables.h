// What Zuvu wears: the regions of his clothes, how their pixels are told by colour in each family, and the looks and outfits
// that the closet page offers.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "games/releases/known_games.h"

struct ClothesRegion {
    const char *name, *label;  // in settings, on the page
};
// A region's number is its place here, from 1 on.
inline constexpr std::array<ClothesRegion, 5> CLOTHES_REGIONS = {{
    {"helmet", "Helmet"},
    {"trim", "Helmet stripe"},
    {"shirt", "Shirt"},
    {"pants", "Pants"},
    {"shoes", "Shoes"},
}};
enum ClothesPart { NO_CLOTHES, HELMET, TRIM, SHIRT, PANTS, SHOES };
static_assert(CLOTHES_REGIONS.size() == SHOES, "each region has its part, in the same order");

// What a colour on one of Zuvu's frames may be. With several choices its neighbours decide.
struct ClothesRule {
    struct Choice {
        ClothesPart region;
        int tone;  // -1 lighter than the chosen colour, 0, 1 and 2 ever darker
    };
    int color;
    std::vector<Choice> choices;
};
struct ClothesRules {
    GameFamily family;
    double waist;  // where his one garment's lower half begins, from its top; 0: shirt and pants differ in colour
    std::vector<ClothesRule> rules;
};
extern const std::vector<ClothesRules> CLOTHES_RULES;

struct ClothesLook {
    const char *name;
    std::vector<const char *> colors;  // one for each region of the item
};
struct ClothesItem {
    const char *name, *label;
    std::vector<const char *> regions;
    std::vector<ClothesLook> looks;
};
extern const std::vector<ClothesItem> SIMPLE_ITEMS;

struct ClothesOutfit {
    const char *name;
    std::array<const char *, CLOTHES_REGIONS.size()> colors;  // by region; "": the game's own
};
extern const std::vector<ClothesOutfit> OUTFITS;

struct ClothesPreview {
    const char *caption;
    std::vector<const char *> frames;  // sprites
};
const std::array<ClothesPreview, 3> &closet_previews(GameFamily family);
