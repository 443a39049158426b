/*
 * Checks each game's markers against contents made up for that game: a nonzero number belongs to
 * one marker field only, and a sprite name, where there is one, leads to a picture. An id that is
 * no game has no markers.
 */
#include "maker/marker_table.h"

#include <gtest/gtest.h>

#include <set>

#include "games/engines.h"
#include "tests/support/made_up_games.h"

TEST(MarkerTable, NamesOnlySpritesThatTheGameHas) {
    for (const std::string &id : ALL_GAMES) {
        const GameContentsPtr contents = load_contents(made_up_game(id));
        ASSERT_TRUE(contents) << id;
        std::set<int> values;
        for (const Marker &marker : markers_of(id)) {
            // All three fields of all the game's markers share one set, so a marker whose normal
            // equals its own value fails too.
            for (const int value : {marker.value, marker.normal, marker.hard})
                EXPECT_TRUE(value == 0 || values.insert(value).second) << id << ": " << value << " is there twice";
            EXPECT_TRUE(!*marker.sprite || !contents->sprite(contents->sprite_key(marker.sprite)).empty())
                << id << ": " << marker.sprite;
        }
        EXPECT_FALSE(values.empty());
    }
    EXPECT_TRUE(markers_of("zuvu9").empty());
}
