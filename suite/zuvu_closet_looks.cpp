// What the page offers.
#include "suite/zuvu_closet.h"

#include <algorithm>

Clothes ZuvuCloset::random_outfit(std::mt19937 &random) {
    std::uniform_int_distribution<size_t> color(1, 15);  // black would hide him
    Clothes clothes;
    for (const ClothesRegion &region : CLOTHES_REGIONS) clothes[region.name] = html_of(EGA_COLORS[color(random)]);
    return clothes;
}

static const ClothesItem &item_named(const std::string &name) {
    static const ClothesItem NONE{};
    const auto found = std::ranges::find(SIMPLE_ITEMS, name, &ClothesItem::name);
    return found == SIMPLE_ITEMS.end() ? NONE : *found;
}

std::vector<std::string> ZuvuCloset::simple_parts(const std::string &item) {
    const auto &regions = item_named(item).regions;
    return {regions.begin(), regions.end()};
}

int ZuvuCloset::simple_look(const std::string &item, const Clothes &clothes) {
    std::vector<std::optional<Rgb>> worn;
    for (const std::string &region : simple_parts(item)) {
        const auto chosen = clothes.find(region);
        worn.push_back(chosen == clothes.end() ? std::nullopt : color_of(chosen->second));
    }
    if (std::ranges::none_of(worn, [](const auto &color) { return color.has_value(); })) return OWN;
    const std::vector<ClothesLook> &looks = item_named(item).looks;
    const auto found = std::ranges::find_if(looks, [&](const ClothesLook &look) {
        return std::ranges::equal(look.colors, worn, {}, [](const char *color) { return color_of(color); });
    });
    return found == looks.end() ? NO_LOOK : int(found - looks.begin());
}

Clothes ZuvuCloset::with_look(const std::string &item, const Clothes &clothes, int look) {
    Clothes result = clothes;
    const std::vector<std::string> parts = simple_parts(item);
    for (size_t i = 0; i < parts.size(); ++i) {
        result.erase(parts[i]);
        if (look >= 0) result[parts[i]] = item_named(item).looks.at(size_t(look)).colors[i];
    }
    return result;
}
