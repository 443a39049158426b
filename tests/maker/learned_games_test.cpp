// What each made-up game teaches the level maker. Who changes a landscape on purpose changes its line here.
#include <gtest/gtest.h>

#include "base/text.h"
#include "maker/maker_model.h"
#include "tests/support/made_up_games.h"

// "Ground: styles 3; Platforms: stretches 2 ..."
static std::string summary_of(const std::vector<KitEntry> &kit) {
    // Indexed by an entry's kind, so the words must stand in the order of the values from OBJECT
    // to TERRAIN. A kind added among them needs its word at the same place.
    static constexpr const char *KINDS[] = {"objects", "stretches", "patterns", "ramps", "styles"};
    std::vector<std::string> pages;
    // The order comes from categories::ORDER and then from the kinds, so moving entries about in
    // the kit changes nothing. A count of 0 is left out. A category is named once for each kind it
    // has: nine objects and four stretches give "Scenery: objects 9; Scenery: stretches 4".
    for (const char *category : categories::ORDER)
        for (int kind = KitEntry::OBJECT; kind <= KitEntry::TERRAIN; ++kind)
            if (const auto count = std::ranges::count_if(
                    kit, [&](const KitEntry &entry) { return entry.kind == kind && entry.category == category; }))
                pages.push_back(text_format("%s: %s %d", category, KINDS[kind], int(count)));
    return join(pages, "; ");
}

TEST(LearnedGames, TeachWhatTheirLandscapesAreMadeOf) {
    // The whole text is compared, so a group that appears, goes away or changes its count fails.
    const struct {
        const char *game, *summary;
    } cases[] = {
        {"zuvu1",
         "Ground: styles 3; Platforms: stretches 2; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 2"},
        {"zuvu2",
         "Ground: styles 6; Platforms: stretches 2; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 1; Special: objects 1"},
        {"zuvu3",
         "Ground: styles 4; Platforms: stretches 3; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 2; Scenery: stretches 1"},
        {"zuvu4",
         "Ground: styles 5; Slopes: ramps 2; Platforms: stretches 1; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 2; Background: patterns 6"},
        {"zuvu5",
         "Ground: styles 4; Slopes: ramps 2; Platforms: stretches 1; Hazards: objects 1; "
         "Doors, keys and gems: objects 1; Exit: objects 1; Scenery: objects 9; Scenery: stretches 4; Background: "
         "patterns 6; Special: objects 1"},
        {"zuvu6",
         "Ground: styles 4; Slopes: ramps 2; Platforms: stretches 2; Doors, keys and gems: objects 2; Exit: objects 1; "
         "Scenery: objects 3; Background: patterns 5"},
        {"vadadir", "Ground: styles 9; Platforms: stretches 1; Scenery: objects 3; Background: patterns 1"},
    };
    for (const auto &[game, summary] : cases) {
        MakerModel model;
        // ASSERT, because kit and parts are used right after it. A game that can't be opened ends
        // the test, and those behind it aren't tried.
        ASSERT_TRUE(model.open(made_up_game(game))) << model.error;
        EXPECT_EQ(summary_of(model.kit->objects), summary) << game;
        // Whatever the counts say, the default tiles must be ones that parts itself takes for
        // ground.
        const MakerParts::Defaults &defaults = model.tile_defaults;
        EXPECT_TRUE(model.parts->is_ground(defaults.top) && model.parts->is_ground(defaults.fill)) << game;
    }
}
