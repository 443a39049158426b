// What Zuvu wears, and how the page's buttons change it.
#include "shell/suite/closet_page.h"

#include <algorithm>
#include <cmath>

void ClosetPage::read_game() {
    // The game's own menu chooses its view, and keeps that in settings of its own.
    classic = Settings(settings.path).get_text("view", game) == "classic";
    read_frames();
    say_note();
}

Clothes ClosetPage::clothes() const { return game.empty() ? Clothes() : ZuvuCloset::clothes_of(settings, game); }

void ClosetPage::save(const char *key, const Json &value, const std::string &game_id) {
    settings.set_value(key, value, game_id);
    say_note(settings.save());
}

void ClosetPage::store(const Clothes &clothes) {
    if (game.empty()) return;
    save("closet", clothes, game);
    refresh();
}

// ---- Colours

// From hue, saturation and brightness, all from 0 to 1. Each part of a colour is kept in 32 bits: that decides what a half
// is rounded to.
static Rgb from_hsv(double hue, double saturation, double brightness) {
    const auto part = [&](double shift) {
        const double k = std::fmod(shift + hue * 6, 6.0);
        const float value = float(brightness * (1 - saturation * std::clamp(std::min(k, 4 - k), 0.0, 1.0)));
        return uint8_t(std::lround(double(value) * 255));
    };
    return {part(5), part(3), part(1)};
}

std::vector<Rgb> ClosetPage::choices() {
    static constexpr double SHADES[][2] = {{0.45, 1.0}, {0.85, 1.0}, {0.9, 0.7}, {0.9, 0.42}};
    std::vector<Rgb> all(EGA_COLORS.begin(), EGA_COLORS.end());
    for (int hue = 0; hue < 12; ++hue)
        for (const auto &[saturation, brightness] : SHADES) all.push_back(from_hsv(hue / 12.0, saturation, brightness));
    return all;
}

// From the last one on to Zuvu's own, which is -1, and from there to the first.
static int stepped(int at, int by, int count) {
    at += by;
    return at >= count ? -1 : at < -1 ? count - 1 : at;
}

void ClosetPage::step_colour(const std::string &region, int by) {
    std::vector<Rgb> colors = choices();
    if (classic) colors.resize(EGA_COLORS.size());
    Clothes worn = clothes();
    int at = -1;
    if (const auto color = worn.count(region) ? color_of(worn[region]) : std::nullopt) {
        const auto found = std::ranges::find(colors, *color);
        if (found != colors.end()) at = int(found - colors.begin());
    }
    at = stepped(at, by, int(colors.size()));
    worn.erase(region);
    if (at >= 0) worn[region] = html_of(colors[size_t(at)]);
    store(worn);
}

// ---- Looks and outfits

void ClosetPage::step_look(const std::string &item, int by) {
    const auto looks = std::ranges::find(SIMPLE_ITEMS, item, &ClothesItem::name)->looks.size();
    const int at = std::max<int>(ZuvuCloset::simple_look(item, clothes()), ZuvuCloset::OWN);
    store(ZuvuCloset::with_look(item, clothes(), stepped(at, by, int(looks))));
}

static Clothes clothes_of(const ClothesOutfit &outfit) {
    Clothes clothes;
    for (size_t i = 0; i < outfit.colors.size(); ++i)
        if (*outfit.colors[i]) clothes[CLOTHES_REGIONS[i].name] = outfit.colors[i];
    return clothes;
}

void ClosetPage::step_outfit(int by) {
    const int count = int(OUTFITS.size());
    outfit = (outfit + by + count) % count;
    store(clothes_of(OUTFITS[size_t(outfit)]));
}

std::string ClosetPage::outfit_name(const Clothes &worn) const {
    const ClothesOutfit &one = OUTFITS[size_t(outfit)];
    return worn == clothes_of(one) ? one.name : "Your own";
}

void ClosetPage::random_outfit() {
    std::mt19937 random(std::random_device{}());
    outfit = 0;
    store(ZuvuCloset::random_outfit(random));
}
