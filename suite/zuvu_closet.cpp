// What a game's sprites go through, after the asset packs.
#include "suite/zuvu_closet.h"

#include <algorithm>
#include <memory>

void ZuvuCloset::apply(AssetStage &stage, const Settings &settings, const std::string &game_id) {
    if (!settings.get_bool("closet_on", game_id)) return;
    const auto closet = std::make_shared<const ZuvuCloset>(game_id, clothes_of(settings, game_id));
    if (!closet->any_color()) return;
    stage.add_filter([closet](AssetStage &to, int, const std::string &name, const ImageRecord &img) {
        return closet->filter(to, name, img);
    });
}

Clothes ZuvuCloset::clothes_of(const Settings &settings, const std::string &game_id) {
    Clothes clothes;
    const Json chosen = settings.get_value("closet", game_id);
    for (const ClothesRegion &region : CLOTHES_REGIONS)
        if (const std::string color = json_text(chosen, region.name); color_of(color)) clothes[region.name] = color;
    return clothes;
}

ZuvuCloset::ZuvuCloset(const std::string &game_id, const Clothes &clothes) : family(known_game(game_id)->family) {
    for (size_t i = 0; i < CLOTHES_REGIONS.size(); ++i)
        if (const auto chosen = clothes.find(CLOTHES_REGIONS[i].name); chosen != clothes.end())
            colors[i + 1] = color_of(chosen->second);
}

bool ZuvuCloset::any_color() const {
    return std::ranges::any_of(colors, [](const std::optional<Rgb> &color) { return color.has_value(); });
}

bool ZuvuCloset::is_zuvu(GameFamily family, std::string_view sprite) {
    switch (family) {
        case GameFamily::DORUVIDEZ:
            return (sprite.starts_with("ZUVU") || sprite.starts_with("MAPZUVU")) && !sprite.starts_with("ZUVUSHOT");
        case GameFamily::VEDEZU: return sprite.starts_with("SPR_ZUVU") || sprite.starts_with("SPR_MAPZUVU");
        case GameFamily::DREAMS: return sprite.ends_with("SPR") && sprite.find("ZUVU") != std::string_view::npos;
        case GameFamily::NONE: break;
    }
    return false;
}

ImageRecord ZuvuCloset::filter(AssetStage &stage, const std::string &name, const ImageRecord &img) const {
    if (!is_zuvu(family, name)) return img;
    const Bytes codes = regions(family, img).codes;
    ImageRecord dressed = img;
    dressed.slots.assign(codes.size(), 0);
    bool changed = false;
    for (size_t i = 0; i < codes.size(); ++i) {
        const std::optional<Rgb> &color = colors[size_t(region_of(codes[i]))];
        if (!color) continue;  // neither have pixels without a region
        dressed.pixels[i] = uint8_t(ega_tone(nearest_ega(*color), tone_of(codes[i])));
        dressed.slots[i] = codes[i];
        changed = true;
    }
    if (!changed) return img;
    for (size_t slot = 1; slot < colors.size(); ++slot)
        if (colors[slot]) stage.slot_colors[slot] = {colors[slot]->r, colors[slot]->g, colors[slot]->b};
    return dressed;
}
