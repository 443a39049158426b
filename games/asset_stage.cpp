/*
 * Runs sprites through a chain of filters and remembers, by key, the pictures that came out
 * changed. Planar data is unpacked to a byte per pixel, sent through `run` and packed again; a
 * picture that no filter changed goes back as it came. `bind` and each change to the filters empty
 * `done`, so no remembered result outlives the names or filters that it was made with.
 */
#include "games/asset_stage.h"

#include "base/text.h"

void AssetStage::bind(const std::string &game_id, Names sprite_names) {
    game = game_id;
    names = std::move(sprite_names);
    keys.clear();
    // If two keys share a name, the first one met keeps it.
    for (const auto &[key, name] : names) keys.emplace(name, key);
    done.clear();
}

std::string AssetStage::name_of(int key) const {
    const auto found = names.find(key);
    return found == names.end() ? text_format("SPRITE_%d", key) : found->second;
}

void AssetStage::add_filter(Filter filter) {
    filters.push_back(std::move(filter));
    done.clear();
}

void AssetStage::clear_filters() {
    filters.clear();
    notes.clear();
    done.clear();
}

// A filter's picture may come from a file of the player's; the loaders rely on its sizes.
static bool fits(const ImageRecord &made, const ImageRecord &from) {
    // An image may be larger than its sprite, but only by a whole factor that is the same both
    // ways: for 16 x 8, 64 x 32 fits and 64 x 30 doesn't.
    const size_t count = from.pixels.size();
    if (made.w != from.w || made.h != from.h || made.pixels.size() != count || made.cover.size() != count) return false;
    if (!made.slots.empty() && made.slots.size() != count) return false;
    const Picture &image = made.image;
    return image.empty() || (made.w > 0 && image.w % made.w == 0 && image.h == image.w / made.w * made.h);
}

// May return `img` itself, so the caller has to keep it alive; otherwise the reference points into
// `done` and ends when that is cleared.
const ImageRecord &AssetStage::run(int key, const ImageRecord &img) {
    if (filters.empty()) return img;
    if (const auto found = done.find(key); found != done.end()) return found->second;
    const std::string name = name_of(key);
    // Each filter gets what the one before it made. A result of the wrong size is dropped, and the
    // next filter goes on from the last good one.
    ImageRecord result = img;
    for (const Filter &filter : filters)
        if (ImageRecord made = filter(*this, key, name, result); fits(made, img)) result = std::move(made);
    // Unchanged pictures aren't remembered, so their filters run again at the next call.
    if (result == img) return img;
    return done[key] = std::move(result);
}

const ImageRecord &AssetStage::extras(int key) const {
    static const ImageRecord NONE;
    const auto found = done.find(key);
    return found == done.end() ? NONE : found->second;
}

ImageRecord AssetStage::decode_masked(ByteView raw, int wbytes, int h) {
    const size_t stride = size_t(wbytes) * h;
    // Five planes, the mask first: 2 bytes by 16 rows gives a stride of 32, so 160 bytes are
    // needed and 256 pixels come out.
    if (wbytes <= 0 || h <= 0 || raw.size() < stride * 5) return {};
    ImageRecord img;
    img.w = wbytes * 8, img.h = h;
    img.pixels.resize(stride * 8), img.cover.resize(stride * 8);
    for (size_t at = 0; at < stride * 8; ++at) {
        const auto bit = [&](int plane) { return raw[stride * plane + at / 8] >> (7 - at % 8) & 1; };
        // A set mask bit means that the background shows, so `cover` is its opposite.
        img.cover[at] = uint8_t(1 - bit(0));
        img.pixels[at] = uint8_t(bit(1) | bit(2) << 1 | bit(3) << 2 | bit(4) << 3);
    }
    return img;
}

Bytes AssetStage::planar_masked(int key, Bytes raw, int wbytes, int h) {
    if (filters.empty() || wbytes <= 0 || h <= 0 || raw.size() < size_t(wbytes) * h * 5) return raw;
    // A remembered picture is found by its key alone; `raw` then only gives the length and the
    // bytes behind the planes.
    if (const auto found = done.find(key); found != done.end())
        return encode_masked(found->second, wbytes, h, std::move(raw));
    const ImageRecord img = decode_masked(raw, wbytes, h);
    const ImageRecord &result = run(key, img);
    // The address tells whether anything changed, since `run` hands back its own argument if not.
    return &result == &img ? raw : encode_masked(result, wbytes, h, std::move(raw));
}

Bytes AssetStage::encode_masked(const ImageRecord &img, int wbytes, int h, Bytes like) {
    const size_t stride = size_t(wbytes) * h;
    // With sizes that don't match, `like` comes back untouched.
    if (img.pixels.size() != stride * 8 || img.cover.size() != stride * 8 || like.size() < stride * 5) return like;
    for (size_t i = 0; i < stride; ++i) {
        std::array<uint8_t, 5> bytes{};
        for (int b = 0; b < 8; ++b) {
            const uint8_t bit = uint8_t(128 >> b), pixel = img.pixels[i * 8 + b];
            if (!img.cover[i * 8 + b]) bytes[0] |= bit;
            for (int p = 0; p < 4; ++p)
                if (pixel >> p & 1) bytes[p + 1] |= bit;
        }
        for (int p = 0; p < 5; ++p) like[stride * p + i] = bytes[p];
    }
    return like;
}

// Compares in 64 bits, so `first + count` can't overflow, and a key is checked before it is
// narrowed to int.
static bool in_range(int64_t key, int first, int count) { return key >= first && key < int64_t(first) + count; }

AssetStage::Names AssetStage::vedezu_names(const VarFile &chunk_names, int first, int count) {
    Names names;
    for (const std::string &name : chunk_names.int_order)
        if (const int64_t chunk = chunk_names.get_int(name); in_range(chunk, first, count))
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

AssetStage::Names AssetStage::doruvidez_names(std::span<const std::string_view> list) {
    Names names;
    for (size_t i = 0; i < list.size(); ++i) names.emplace(int(i), list[i]);
    return names;
}
