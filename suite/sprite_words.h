// The words by which the asset studio tells items, shots and other things from creatures: beginnings of names without their
// marker, and whole names without marker and digits.
#pragma once

#include <string_view>

inline constexpr std::string_view ITEM_BEGINNINGS[] = {
    "GEM_",       "BONUS",      "1UP",      "STUNNER",  "SECURITYCARD", "PASSCARD",   "EXTRAZUVU",
    "PEPPERMINT", "COOKIE",     "CANDY",    "LOLLIPOP", "COTTONCANDY",  "SUPERBONUS", "FLOWERPOWERUP",
    "MAGICKEY",   "DADIVOBOMB", "SANDWICH", "HOOK",     "SCUBAGEAR"};
inline constexpr std::string_view EFFECT_STEMS[] = {
    "STUN",         "STUNHIT",    "STARS",       "ZUVUSHOT",      "TANKSHOT",    "VTANKSHOT", "SHOTSPLASHR",
    "SHOTSPLASHL",  "ICESHOT",    "ICECHUNK",    "SPARK",         "LASER",       "LASERHIT",  "POOF",
    "FLOWERPOWER",  "DADIVOBOOM", "VIVASPLASH",  "EARTHCHUNK",    "LILCHUNK",    "FIREARTH",  "SHOOTINGSTAR",
    "MAPTELESPARK", "FUSEFLASH",  "STAREXPLODE", "TELEPORTSPARK", "TELEPORTZAP", "MINEBOOM"};
inline constexpr std::string_view OTHER_STEMS[] = {
    "PADDLE",     "BALL",        "DEMOSIGN",  "SCOREBOX",  "DOOR",     "PLATFORM",   "MINIPLAT",
    "PURPLEPLAT", "CURSORARROW", "FLAGFLIP",  "FLAGFALL",  "FLAGFLAP", "SMALLSHIP",  "SMALLSHIPR",
    "SMALLSHIPL", "POINT",       "MARK",      "CHAIN",     "LAMESHIP", "GODHALO",    "BYEHALO",
    "HEART",      "ROCKET",      "ROCKETFLY", "SATELLITE", "SIDEJET",  "RBOTTOMJET", "LBOTTOMJET"};
