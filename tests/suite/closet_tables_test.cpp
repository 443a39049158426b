/*
 * Checks the closet's tables against what they refer to: the previews' sprite names against the
 * contents of every made-up game, and the colour texts against color_of.
 */
#include "suite/closet_tables.h"

#include <gtest/gtest.h>

#include "games/engines.h"
#include "games/formats/ega_colors.h"
#include "tests/support/made_up_games.h"

TEST(ClosetTables, ShowZuvuInEveryGame) {
    for (const std::string &id : ALL_GAMES) {
        const GameContentsPtr contents = load_contents(made_up_game(id));
        ASSERT_TRUE(contents) << id;
        for (const ClothesPreview &preview : closet_previews(contents->game.family))
            for (const char *frame : preview.frames)
                EXPECT_NE(contents->sprite_key(frame), GameContents::NONE) << id << ": " << frame;
    }
}

TEST(ClosetTables, HoldColoursThatCanBeRead) {
    for (const ClothesItem &item : SIMPLE_ITEMS)
        for (const ClothesLook &look : item.looks)
            for (const char *color : look.colors) EXPECT_TRUE(color_of(color)) << item.name << " " << look.name;
    // An outfit may leave a colour empty, and that entry is not looked up; the simple items above
    // must have a readable colour throughout.
    for (const ClothesOutfit &outfit : OUTFITS)
        for (const char *color : outfit.colors) EXPECT_TRUE(!*color || color_of(color)) << outfit.name;
}
