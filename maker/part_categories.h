// The kinds of parts that a level is built from. The palette shows those that ORDER names; a few are called otherwise there
// (shell/maker/maker_texts.cpp).
#pragma once

#include <array>

namespace categories {

inline constexpr const char *GROUND = "Ground";
inline constexpr const char *SLOPES = "Slopes";
inline constexpr const char *PLATFORMS = "Platforms";
inline constexpr const char *POLES = "Poles";
inline constexpr const char *HAZARDS = "Hazards";
inline constexpr const char *DOORS = "Doors, keys and gems";
inline constexpr const char *ITEMS = "Items";
inline constexpr const char *ENEMIES = "Creatures";
inline constexpr const char *MOVING = "Moving platforms";
inline constexpr const char *EXIT = "Exit";
inline constexpr const char *SCENERY = "Scenery";
inline constexpr const char *BACKGROUND = "Background";
inline constexpr const char *SPECIAL = "Special";

// Pages behind them, for who wants every single tile
inline constexpr const char *ALL_TILES = "All tiles";
inline constexpr const char *ALL_BACKGROUND = "All background tiles";

inline constexpr std::array ORDER = {GROUND,  SLOPES, PLATFORMS, POLES,   HAZARDS,    DOORS,  ITEMS,
                                     ENEMIES, MOVING, EXIT,      SCENERY, BACKGROUND, SPECIAL};

}  // namespace categories
