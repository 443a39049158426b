/*
 * Supplies the closet's data: colour rules for three game families, looks for single items, whole
 * outfits and preview frames. The first three tables are vectors built at start-up, so a global
 * initialiser in another file can't count on them, while closet_previews builds its tables on its
 * first call. Colour lists go by position alone, so they must follow the order of their regions.
 * DREAMS lists no PANTS choice because its waist of 0.42 divides a single garment, whereas the
 * other two families tell pants by colour.
 */
#include "suite/closet_tables.h"

// clang-format off
const std::vector<ClothesRules> CLOTHES_RULES = {
    {GameFamily::DORUVIDEZ, 0, {
        {14, {{HELMET, 0}}},
        {2, {{TRIM, 0}}},
        {13, {{SHIRT, 0}}},
        {5, {{SHIRT, 1}}},
        {9, {{PANTS, 0}}},
        {12, {{SHOES, 0}}},
        {4, {{SHOES, 1}}},
        {11, {{SHIRT, -1}, {PANTS, -1}}},
        {1, {{SHIRT, 1}, {PANTS, 1}}},
    }},
    {GameFamily::VEDEZU, 0, {
        {14, {{HELMET, 0}}},
        {2, {{TRIM, 0}}},
        {10, {{TRIM, -1}}},
        {13, {{SHIRT, 0}}},
        {5, {{SHIRT, 1}}},
        {11, {{PANTS, 0}}},
        {9, {{PANTS, 1}}},
        {1, {{PANTS, 2}}},
        {4, {{SHOES, 0}}},
    }},
    {GameFamily::DREAMS, 0.42, {
        {14, {{HELMET, 0}}},
        {2, {{TRIM, 0}}},
        {10, {{TRIM, -1}}},
        {11, {{SHIRT, 0}}},
        {3, {{SHIRT, 1}}},
        {13, {{SHOES, 0}}},
        {5, {{SHOES, 1}}},
    }},
};

// Each look needs as many colours as its item has regions, in the same order: "Gold" gives the
// helmet #ffff55 and the trim #aa0000. The vectors' lengths aren't checked by the compiler.
const std::vector<ClothesItem> SIMPLE_ITEMS = {
    {"helmet", "Helmet", {"helmet", "trim"}, {
        {"Red", {"#ff5555", "#ffffff"}},
        {"Blue", {"#5555ff", "#ffff55"}},
        {"Green", {"#55ff55", "#00aa00"}},
        {"Sky", {"#55ffff", "#0000aa"}},
        {"Pink", {"#ff55ff", "#ffffff"}},
        {"Gold", {"#ffff55", "#aa0000"}},
        {"Silver", {"#aaaaaa", "#5555ff"}},
        {"Black", {"#555555", "#ff5555"}},
    }},
    {"shirt", "Shirt", {"shirt"}, {
        {"Red", {"#aa0000"}},
        {"Blue", {"#0000aa"}},
        {"Green", {"#00aa00"}},
        {"Teal", {"#00aaaa"}},
        {"Purple", {"#aa00aa"}},
        {"Orange", {"#aa5500"}},
        {"Grey", {"#555555"}},
        {"White", {"#ffffff"}},
    }},
    {"pants", "Pants", {"pants"}, {
        {"Blue", {"#0000aa"}},
        {"Black", {"#555555"}},
        {"Brown", {"#aa5500"}},
        {"Green", {"#00aa00"}},
        {"Red", {"#aa0000"}},
        {"Teal", {"#00aaaa"}},
        {"Purple", {"#aa00aa"}},
        {"White", {"#aaaaaa"}},
    }},
    {"shoes", "Shoes", {"shoes"}, {
        {"Red", {"#aa0000"}},
        {"Black", {"#555555"}},
        {"Brown", {"#aa5500"}},
        {"White", {"#ffffff"}},
        {"Blue", {"#0000aa"}},
        {"Green", {"#00aa00"}},
        {"Yellow", {"#ffff55"}},
        {"Purple", {"#aa00aa"}},
    }},
};

// Colours stand in the order of CLOTHES_REGIONS: "Space marine" has a #4e7a27 helmet, #1c1c1c
// trim, #4e7a27 shirt, #3e6420 pants and #5a3a1e shoes. Leaving one out still compiles, but the
// last pointer is then null.
const std::vector<ClothesOutfit> OUTFITS = {
    {"Zuvu's own", {"", "", "", "", ""}},
    {"Space marine", {"#4e7a27", "#1c1c1c", "#4e7a27", "#3e6420", "#5a3a1e"}},
    {"Soldier's fatigues", {"#5d6532", "#c3b091", "#6b7b3a", "#c3b091", "#3d2b1f"}},
    {"Fire", {"#ff5555", "#ffff55", "#aa0000", "#aa5500", "#ffff55"}},
    {"Ocean", {"#55ffff", "#0000aa", "#5555ff", "#00aaaa", "#ffffff"}},
    {"Midnight", {"#555555", "#aa00aa", "#1c1c1c", "#555555", "#aa00aa"}},
    {"Royal", {"#ffff55", "#aa00aa", "#aa00aa", "#ffffff", "#ffff55"}},
};

// The tables are static, so the returned reference stays good after the call. Each family has
// exactly three previews, but their frame counts differ, from two to six.
const std::array<ClothesPreview, 3> &closet_previews(GameFamily family) {
    static const std::array<ClothesPreview, 3> DORUVIDEZ = {{
        {"Running", {"ZUVUWALKR1SPR", "ZUVUWALKR2SPR", "ZUVUWALKR3SPR", "ZUVUWALKR4SPR"}},
        {"Jumping", {"ZUVUJUMPR1SPR", "ZUVUJUMPR2SPR", "ZUVUJUMPR3SPR", "ZUVUJUMPR4SPR", "ZUVUJUMPR5SPR", "ZUVUJUMPR6SPR"}},
        {"Pogoing", {"ZUVUPOGOR1SPR", "ZUVUPOGOR2SPR"}},
    }};
    static const std::array<ClothesPreview, 3> VEDEZU = {{
        {"Running", {"SPR_ZUVURUNR1", "SPR_ZUVURUNR2", "SPR_ZUVURUNR3", "SPR_ZUVURUNR4"}},
        {"Jumping", {"SPR_ZUVUJUMPR1", "SPR_ZUVUJUMPR2", "SPR_ZUVUJUMPR3"}},
        {"Pogoing", {"SPR_ZUVUPOGOR1", "SPR_ZUVUPOGOR2"}},
    }};
    static const std::array<ClothesPreview, 3> DREAMS = {{
        {"Running", {"ZUVURUNR1SPR", "ZUVURUNR2SPR", "ZUVURUNR3SPR", "ZUVURUNR4SPR"}},
        {"Jumping", {"ZUVUJUMPR1SPR", "ZUVUJUMPR2SPR", "ZUVUJUMPR3SPR"}},
        {"Throwing", {"ZUVUTHROWR1SPR", "ZUVUTHROWR2SPR", "ZUVUTHROWR3SPR"}},
    }};
    switch (family) {
        case GameFamily::DORUVIDEZ: return DORUVIDEZ;
        case GameFamily::VEDEZU: return VEDEZU;
        // NONE shares the frames of DREAMS. With no default here, compilers can warn about a
        // family that has no case; until it gets one it also ends at the return below.
        case GameFamily::NONE:
        case GameFamily::DREAMS: break;
    }
    return DREAMS;
}
// clang-format on
