/*
 * Sends sprites through a chain of filters and keeps the changed ones in `done` by their key.
 * Binding a game or changing the filters empties that store, so both belong before the sprites.
 * run and run_masked fill it; extras and planar_masked look results up in it. Masked sprites are
 * unpacked to one byte a pixel for the filters and packed into planes again on request.
 */
#include "games/formats/asset_stage.h"

#include <algorithm>

#include "base/text.h"
#include "games/formats/packed_data.h"

void AssetStage::bind(const std::string &game_id, Names sprite_names) {
    game = game_id;
    names = std::move(sprite_names);
    keys.clear();
    // If two keys share a name, the one met first keeps it.
    for (const auto &[key, name] : names) keys.emplace(name, key);
    done.clear();
}

std::string AssetStage::name_of(int key) const {
    const auto found = names.find(key);
    return found == names.end() ? text_format("SPRITE_%d", key) : found->second;
}

void AssetStage::add_filter(Filter filter) {
    filters.push_back(std::move(filter));
    // Stored results went through the shorter chain, so they have to be made again.
    done.clear();
}

void AssetStage::clear_filters() {
    filters.clear();
    notes.clear();
    done.clear();
}

// A filter's picture may come from a file of the player's; the loaders rely on its sizes.
static bool fits(const ImageRecord &made, const ImageRecord &from) {
    const size_t count = from.pixels.size();
    if (made.w != from.w || made.h != from.h || made.pixels.size() != count || made.cover.size() != count) return false;
    if (!made.slots.empty() && made.slots.size() != count) return false;
    const Picture &image = made.image;
    // A finer picture must be enlarged by the same whole number both ways: for a sprite of 16 x
    // 24, an image 64 wide has to be 96 high.
    return image.empty() || (made.w > 0 && image.w % made.w == 0 && image.h == image.w / made.w * made.h);
}

// The result may be `img` itself, so the caller must keep that alive as long as the result is
// used. An unchanged sprite isn't stored, and its filters run again next time.
const ImageRecord &AssetStage::run(int key, const ImageRecord &img) {
    if (filters.empty()) return img;
    if (const auto found = done.find(key); found != done.end()) return found->second;
    const std::string name = name_of(key);
    ImageRecord result = img;
    // Each filter gets what the one before it made. A result of the wrong size is dropped, and the
    // chain goes on with the last good one.
    for (const Filter &filter : filters)
        if (ImageRecord made = filter(*this, key, name, result); fits(made, img)) result = std::move(made);
    if (result == img) return img;
    return done[key] = std::move(result);
}

const ImageRecord &AssetStage::extras(int key) const {
    static const ImageRecord NONE;
    const auto found = done.find(key);
    return found == done.end() ? NONE : found->second;
}

// Five planes of equal size, the mask and four of colour: 2 bytes by 32 rows makes 64 a plane and
// 320 in all.
static bool holds_sprite(ByteView raw, int wbytes, int h) {
    return wbytes > 0 && h > 0 && raw.size() >= size_t(wbytes) * h * 5;
}

// Expects five whole planes, which run_masked tests beforehand. A set mask bit means that nothing
// is drawn there, the opposite of `cover`, hence the flip.
ImageRecord AssetStage::decode_masked(ByteView raw, int wbytes, int h) {
    const size_t stride = size_t(wbytes) * h;
    ImageRecord img;
    img.w = wbytes * 8, img.h = h;
    img.pixels = unplane(raw.subspan(stride), stride, wbytes, h);
    img.cover = plane_bits(raw, wbytes, h);
    for (uint8_t &drawn : img.cover) drawn ^= 1;
    return img;
}

void AssetStage::run_masked(int key, ByteView raw, int wbytes, int h) {
    if (!filters.empty() && holds_sprite(raw, wbytes, h)) run(key, decode_masked(raw, wbytes, h));
}

// Gives `raw` back unless an earlier run_masked or run stored a changed sprite under this key.
Bytes AssetStage::planar_masked(int key, Bytes raw, int wbytes, int h) const {
    const auto found = done.find(key);
    return found == done.end() ? raw : encode_masked(found->second, wbytes, h, std::move(raw));
}

// `like` supplies the size and whatever follows the five planes, which is kept. If it or the
// picture doesn't fit the measures, it comes back unchanged.
Bytes AssetStage::encode_masked(const ImageRecord &img, int wbytes, int h, Bytes like) {
    const size_t stride = size_t(wbytes) * h;
    if (!holds_sprite(like, wbytes, h) || img.pixels.size() != stride * 8 || img.cover.size() != stride * 8)
        return like;
    Bytes mask = img.cover;
    for (uint8_t &clear : mask) clear ^= 1;
    std::ranges::copy(plane_of(mask, 0), like.begin());
    for (int plane = 0; plane < 4; ++plane)
        std::ranges::copy(plane_of(img.pixels, plane), like.begin() + ptrdiff_t(stride * (plane + 1)));
    return like;
}

// Added in 64 bits, so that first + count can't overflow.
static bool in_range(int64_t key, int first, int count) { return key >= first && key < int64_t(first) + count; }

// Packs and templates have files of these names, and a player's own list of chunks may name them in any way.
static bool names_file(const std::string &name) {
    return std::ranges::all_of(name, [](char c) {
        return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_';
    });
}

AssetStage::Names AssetStage::vedezu_names(const VarFile &chunk_names, int first, int count) {
    Names names;
    // Where several names give the same chunk, the first in the list's order stays.
    for (const std::string &name : chunk_names.int_order)
        if (const int64_t chunk = chunk_names.get_int(name); in_range(chunk, first, count) && names_file(name))
            names.emplace(int(chunk), name);
    return names;
}

AssetStage::Names AssetStage::dreams_names(std::span<const std::pair<std::string_view, int>> constants, int first,
                                           int count) {
    Names names;
    for (const auto &[name, chunk] : constants)
        if (name.ends_with("SPR") && in_range(chunk, first, count)) names.emplace(chunk, name);
    return names;
}

// A name's place in the list is its key, starting at 0.
AssetStage::Names AssetStage::doruvidez_names(std::span<const std::string_view> list) {
    Names names;
    for (size_t i = 0; i < list.size(); ++i) names.emplace(int(i), list[i]);
    return names;
}
