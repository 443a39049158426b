/*
 * Holds what differs between the three families of games when levels are made, as one table with a
 * row per family, and answers from it. maker_family looks a row up, and is_start_marker uses that
 * row to tell whether a value marks the player's start.
 */
#include "maker/maker_games.h"

#include <algorithm>

// The first row also serves a family without one, so its place matters. The table is filled at
// program start; other static objects must not ask for it while they are being built.
static const std::vector<MakerFamily> FAMILIES = {
    {.family = GameFamily::DORUVIDEZ,
     .planes = {"tiles", "sprites"},
     .start_plane = 1,
     .start_markers = {255},
     .start_sprite = "ZUVUWALKR1SPR",
     .new_size = {96, 26},
     .start_height = 2,
     .object_limit = 69,
     .first_slot = 1,
     .last_slot = 79,
     .least_size = {1, 1},
     .most_size = {MOST_CELLS, MOST_CELLS}},
    {.family = GameFamily::VEDEZU,
     .planes = {"background", "foreground", "info"},
     .start_plane = 2,
     .start_markers = {1, 2},
     .start_sprite = "SPR_ZUVUSTANDR",
     .new_size = {96, 32},
     .start_height = 1,
     .object_limit = 89,
     .first_slot = 1,
     .last_slot = 99,
     .least_size = {1, 1},
     .most_size = {256, 256},
     .links = true,
     .walks_out = true},
    {.family = GameFamily::DREAMS,
     .planes = {"background", "foreground", "info"},
     .start_plane = 2,
     .start_markers = {1, 2},
     .start_sprite = "ZUVUSTANDRSPR",
     .new_size = {96, 32},
     .start_height = 1,
     .object_limit = 89,
     .first_slot = 1,
     .last_slot = 16,
     .least_size = {22, 15},
     .most_size = {255, 128},
     .walks_out = true},
};

const MakerFamily &maker_family(GameFamily family) {
    const auto found = std::ranges::find(FAMILIES, family, &MakerFamily::family);
    return found == FAMILIES.end() ? FAMILIES.front() : *found;
}

// Besides the family's own markers, 42 counts in episode 4 alone.
bool is_start_marker(const KnownGame &game, int value) {
    constexpr int SWIMMING = 42;
    const std::vector<int> &markers = maker_family(game.family).start_markers;
    return std::ranges::find(markers, value) != markers.end() || (game.episode == 4 && value == SWIMMING);
}
