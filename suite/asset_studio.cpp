// A game's sprites, and what becomes of them in the next game.
#include "suite/asset_studio.h"

#include <algorithm>
#include <array>

#include "games/engines.h"
#include "games/formats/ega_colors.h"

std::unique_ptr<AssetStudio> AssetStudio::open(const FoundGame &found) {
    const GameContentsPtr contents = load_contents(found);
    return contents ? std::make_unique<AssetStudio>(*contents) : nullptr;
}

AssetStudio::AssetStudio(const GameContents &contents) : game(contents.game.id) {
    for (int i = 0; i < contents.sprite_count(); ++i) {
        const int key = contents.first_sprite() + i;
        ImageRecord img = contents.sprite(key);
        const std::string name = contents.sprite_name(key);
        // An empty sprite doesn't claim its name, so a later one with pixels can still take it. A
        // name enters `sprites`, `order` and `animations` together or not at all.
        if (img.empty() || !sprites.emplace(name, std::move(img)).second) continue;  // the first of a name counts
        order.push_back(name);
        animations[anim_key(name)].push_back(name);
    }
    categories = sort_into(game, order);
}

// Clearing `shown_pictures` ends the references that `shown` gave out. The packs are loaded into a
// throwaway object in the way a game loads them, but no sprite is filtered.
void AssetStudio::refresh(const Settings &settings) {
    replaced.clear(), mine.clear(), shown_pictures.clear();
    std::vector<std::string> on;
    for (const PackEntry &pack : AssetPacks::listing(settings, game))
        if (pack.on) on.push_back(pack.name);
    AssetPacks packs;
    AssetStage notes;
    packs.load_packs(game, on, notes);
    // What stays fits a sprite of this game, which is why `shown` can call `sprites.at` without a
    // check.
    for (const auto &[name, picture] : packs.files)
        if (_fits(name, picture.w, picture.h) > 0) replaced[name] = picture;
    // This goes by the file's name alone: a picture of the wrong size, or in a pack that is
    // switched off, is listed too.
    for (const FileEntry &file : list_folder(my_dir()))
        if (file.regular && AssetPacks::is_png(file.name)) mine.insert(AssetPacks::sprite_of(file.name));
}

std::string AssetStudio::title() const { return known_game(game)->short_name; }

int AssetStudio::_fits(const std::string &name, int width, int height) const {
    const auto sprite = sprites.find(name);
    return sprite == sprites.end() ? 0 : AssetPacks::times_the_size(sprite->second, width, height);
}

std::pair<int, std::vector<std::string>> AssetStudio::frames_of(const std::string &name) const {
    const auto group = animations.find(anim_key(name));
    // A name of no known animation counts as one with a single frame.
    if (group == animations.end()) return {0, {name}};
    const auto at = std::ranges::find(group->second, name);
    return {at == group->second.end() ? 0 : int(at - group->second.begin()), group->second};
}

std::vector<std::pair<int, int>> AssetStudio::colours_used(const std::string &name) const {
    const auto sprite = sprites.find(name);
    if (sprite == sprites.end()) return {};
    std::array<int, 16> counts{};
    for (size_t i = 0; i < sprite->second.pixels.size(); ++i)
        if (sprite->second.cover[i]) ++counts[sprite->second.pixels[i] & 15];
    std::vector<std::pair<int, int>> used;
    for (int color = 0; color < 16; ++color)
        if (counts[size_t(color)] > 0) used.emplace_back(color, counts[size_t(color)]);
    // Stable, so equal counts stay in the order of the colours: 40 of colour 2, 55 of 7 and 40 of
    // 12 give 7, 2, 12.
    std::ranges::stable_sort(used, std::greater(), &std::pair<int, int>::second);
    return used;
}

int AssetStudio::clear_pixels(const std::string &name) const {
    const auto sprite = sprites.find(name);
    return sprite == sprites.end() ? 0 : int(std::ranges::count(sprite->second.cover, 0));
}

Picture AssetStudio::original(const std::string &name) const {
    const auto sprite = sprites.find(name);
    return sprite == sprites.end() ? Picture() : AssetPacks::to_image(sprite->second);
}

// The entry is made empty and then filled. Its reference stays good while other names are added,
// as a std::map doesn't move its entries. When the replacement can't be loaded, the original is
// kept instead until the next refresh.
const Picture &AssetStudio::shown(const std::string &name) {
    const auto [kept, is_new] = shown_pictures.try_emplace(name);
    if (!is_new) return kept->second;
    if (const auto file = replaced.find(name); file != replaced.end()) {
        // `replaced` holds whole multiples only, so an equal width means the sprite's own size.
        // Such a picture goes through the sixteen colours, as it will in the game.
        const ImageRecord &sprite = sprites.at(name);
        if (std::optional<Picture> picture = AssetPacks::load_picture(file->second, sprite))
            return kept->second = file->second.w == sprite.w ? as_game_sees(*picture) : std::move(*picture);
    }
    return kept->second = original(name);
}

Picture AssetStudio::as_game_sees(const Picture &picture) {
    return AssetPacks::to_image(AssetPacks::in_ega_colors(picture));
}
