// What names tell.
#include <algorithm>

#include "base/text.h"
#include "suite/asset_studio.h"
#include "suite/sprite_words.h"
#include "suite/zuvu_closet.h"

static bool digit(char c) { return c >= '0' && c <= '9'; }

// Takes off the prefix or the suffix, never both: "SPR_ZUVURUNR1" and "ZUVURUNR1SPR" both give
// "ZUVURUNR1". A name that is just "SPR" stays whole.
std::string AssetStudio::base(std::string_view sprite) {
    if (sprite.starts_with("SPR_"))
        sprite.remove_prefix(4);
    else if (sprite.size() > 3 && sprite.ends_with("SPR"))
        sprite.remove_suffix(3);
    return std::string(sprite);
}

std::string AssetStudio::stem(std::string_view sprite) {
    const std::string name = base(sprite);
    // When nothing but digits is found, npos + 1 wraps to 0 and the name is kept whole, so
    // "100SPR" gives "100" and not an empty stem.
    const size_t letters = name.find_last_not_of("0123456789") + 1;
    return letters > 0 ? name.substr(0, letters) : name;
}

// Frames of one animation get the same key: "ZUVURUNR1SPR" and "ZUVURUNR2SPR" both become
// "ZUVURUNR#SPR". Only the last run of digits counts, and the prefix or suffix stays in the key.
std::string AssetStudio::anim_key(std::string_view sprite) {
    std::string key(sprite);
    const size_t end = key.find_last_of("0123456789") + 1;
    const size_t start = end > 0 ? key.find_last_not_of("0123456789", end - 1) + 1 : 0;
    const bool counts = end > start && end - start <= 2;  // a longer number is a value, such as that of a bonus
    return counts ? key.replace(start, end - start, "#") : key;
}

template <typename Words>
static bool is_one_of(const Words &words, std::string_view name) {
    return std::ranges::find(words, name) != std::end(words);
}

static bool is_item(std::string_view base) {
    return (!base.empty() && digit(base[0])) ||
           std::ranges::any_of(ITEM_BEGINNINGS, [&](auto start) { return base.starts_with(start); });
}

static std::string common_beginning(const std::string &one, const std::string &other) {
    return {one.begin(), std::ranges::mismatch(one, other).in1};
}

// "CARROTRUN" is "Carrot", "ROBO_RED2" is "Robo Red 2".
static std::string family_label(std::string family) {
    if (family.ends_with('_')) family.pop_back();
    // At least four characters must remain, so "BIGRUN" keeps its ending.
    for (const std::string_view pose : {"RUN", "WALK", "STAND"})
        if (family.ends_with(pose) && family.size() >= pose.size() + 4) family.resize(family.size() - pose.size());
    std::string label;
    for (const char c : lower_case(family)) {
        const bool inside = !label.empty() && label.back() != ' ';
        // A space also goes between letters and digits, in either direction, which is how "RED2"
        // becomes "Red 2".
        if (c == '_' || (inside && digit(c) != digit(label.back()))) label += ' ';
        if (c == '_') continue;
        const bool begins = label.empty() || label.back() == ' ';
        label += begins ? upper_case(std::string(1, c)) : std::string(1, c);
    }
    return std::string(strip(label));  // "ROBO_RUN" leaves "ROBO_"
}

// The tests run from the most particular to the most general, and the first that fits takes the
// name; what none takes is a creature. An unknown game sorts as GameFamily::NONE.
std::vector<SpriteCategory> AssetStudio::sort_into(const std::string &game_id, const std::vector<std::string> &names) {
    const KnownGame *game = known_game(game_id);
    const GameFamily family = game ? game->family : GameFamily::NONE;
    SpriteCategory zuvu{"Zuvu", {}, SpriteCategory::ZUVU}, items{"Items", {}, SpriteCategory::ITEMS};
    SpriteCategory effects{"Shots and effects", {}, SpriteCategory::EFFECTS}, other{"Other", {}, SpriteCategory::OTHER};
    std::vector<SpriteCategory> creatures;  // by the beginning that their sprites share, at first
    for (const std::string &name : names) {
        const std::string base_name = base(name), stem_name = stem(name);
        if (ZuvuCloset::is_zuvu(family, name) && !base_name.starts_with("EXTRAZUVU")) {
            zuvu.sprites.push_back(name);
        } else if (is_item(base_name)) {
            items.sprites.push_back(name);
        } else if (is_one_of(EFFECT_STEMS, stem_name)) {
            effects.sprites.push_back(name);
        } else if (is_one_of(OTHER_STEMS, stem_name)) {
            other.sprites.push_back(name);
        } else {
            // Only the latest creature is compared, so the result depends on the order of the
            // names. Its label shrinks to what all its sprites share: "CARROTRUN" followed by
            // "CARROTSTAND" leaves "CARROT". With fewer than three shared letters a new creature
            // begins.
            const std::string shared = creatures.empty() ? "" : common_beginning(creatures.back().label, stem_name);
            if (shared.size() >= 3)
                creatures.back().label = shared;
            else
                creatures.push_back({stem_name, {}, SpriteCategory::CREATURE});
            creatures.back().sprites.push_back(name);
        }
    }

    std::vector<SpriteCategory> sorted = {zuvu};
    for (SpriteCategory &creature : creatures) {
        creature.label = family_label(creature.label);
        // Creatures that were kept apart may get the same label, as "ROBO" and "ROBO_RUN" both end
        // as "Robo"; their sprites are joined here. The kind is compared too, so that no creature
        // lands in the Zuvu category.
        const auto same = std::ranges::find_if(sorted, [&](const SpriteCategory &known) {
            return known.kind == SpriteCategory::CREATURE && known.label == creature.label;
        });
        if (same == sorted.end())
            sorted.push_back(std::move(creature));
        else
            same->sprites.insert(same->sprites.end(), creature.sprites.begin(), creature.sprites.end());
    }
    for (SpriteCategory *last : {&items, &effects, &other}) sorted.push_back(std::move(*last));
    // Fixed categories were added whether or not they had sprites, so empty ones go only now.
    std::erase_if(sorted, [](const SpriteCategory &category) { return category.sprites.empty(); });
    return sorted;
}
