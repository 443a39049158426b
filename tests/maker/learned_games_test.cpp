// What each made-up game teaches the level maker. Who changes a landscape on purpose changes its line here.
#include <gtest/gtest.h>

#include "base/text.h"
#include "games/engines.h"
#include "maker/maker_objects.h"
#include "maker/maker_slopes.h"
#include "maker/maker_terrain.h"
#include "tests/support/made_up_games.h"

struct Learned {
    explicit Learned(const std::string &id) : contents(load_contents(made_up_game(id))), parts(contents) {
        for (const LevelSlot &slot : contents->levels()) {
            if (slot.number < parts.family.first_slot || slot.number > parts.family.last_slot) continue;
            ZuvuLevel level;
            static_cast<GameLevel &>(level) = *contents->load_level(slot.number);
            levels.push_back(std::move(level));
        }
        std::vector<const ZuvuLevel *> all;
        for (const ZuvuLevel &level : levels) all.push_back(&level);
        parts.add_tile_use(all);
        defaults = parts.defaults(levels.front());
        if (parts.tile_plane() == 0)
            kit.build(all, parts, {0}, {{0, {defaults.background}}});
        else
            kit.build(all, parts, {1, 0}, {{1, {0}}});
        terrain.build(all, parts);
        if (contents->game.family == GameFamily::VEDEZU) slopes.build(all, parts);
    }

    std::string summary() const {
        std::string text = text_format("%zu styles of ground", terrain.styles.size());
        if (!slopes.families.empty()) text += text_format(", %zu ramps", slopes.families.size());
        static constexpr const char *KINDS[] = {"objects", "stretches", "patterns"};
        for (const char *category : categories::ORDER)
            for (const int kind : {KitEntry::OBJECT, KitEntry::STRETCH, KitEntry::BACKDROP})
                if (const auto count = std::ranges::count_if(kit.objects, [&](const KitEntry &entry) {
                        return entry.kind == kind && entry.category == category;
                    }))
                    text += text_format("; %s: %s %d", category, KINDS[kind], int(count));
        return text;
    }

    GameContentsPtr contents;
    MakerParts parts;
    std::vector<ZuvuLevel> levels;
    MakerParts::Defaults defaults;
    MakerObjects kit;
    MakerTerrain terrain;
    MakerSlopes slopes;
};

TEST(LearnedGames, TeachWhatTheirLandscapesAreMadeOf) {
    const struct {
        const char *game, *summary;
    } cases[] = {
        {"zuvu1",
         "3 styles of ground; Platforms: stretches 2; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 1"},
        {"zuvu2",
         "6 styles of ground; Platforms: stretches 2; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 1; Special: objects 1"},
        {"zuvu3",
         "4 styles of ground; Platforms: stretches 3; Doors, keys and gems: objects 1; Exit: objects 1; "
         "Scenery: objects 2; Scenery: stretches 1"},
        {"zuvu4",
         "5 styles of ground, 2 ramps; Platforms: stretches 1; Exit: objects 1; Scenery: objects 2; "
         "Background: patterns 6"},
        {"zuvu5",
         "4 styles of ground, 2 ramps; Platforms: stretches 1; Hazards: objects 1; Exit: objects 1; Scenery: "
         "objects 6; Scenery: stretches 4; Background: patterns 6; Special: objects 1"},
        {"zuvu6",
         "4 styles of ground, 2 ramps; Platforms: stretches 2; Exit: objects 1; Scenery: objects 3; "
         "Background: patterns 5"},
        {"vadadir", "6 styles of ground; Platforms: stretches 1; Scenery: objects 4; Background: patterns 3"},
    };
    for (const auto &[game, summary] : cases) {
        const Learned learned(game);
        EXPECT_EQ(learned.summary(), summary) << game;
        const MakerParts::Defaults &defaults = learned.defaults;
        EXPECT_TRUE(learned.parts.is_ground(defaults.top) && learned.parts.is_ground(defaults.fill)) << game;
    }
}
