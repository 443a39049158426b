// What a game's sprites go through while it is loaded.
#include "suite/asset_packs.h"

#include <algorithm>
#include <memory>

#include "base/files.h"
#include "base/log.h"
#include "base/text.h"
#include "games/formats/ega_colors.h"

// Nobody sees more detail than this, and every GPU takes such pictures. What is larger is reduced.
static constexpr int MOST_DETAIL = 16, LONGEST_SIDE = 2048;
static constexpr int64_t MOST_KEPT = 256 << 20;             // bytes of all pictures that a game keeps
// The cast comes before the shift because 2 << 30 is one more than a 32-bit int can hold.
static constexpr int64_t MOST_UNPACKED = int64_t(2) << 30;  // a small file can hold a picture that takes half a second

void AssetPacks::apply(AssetStage &stage, const Settings &settings, const std::string &game_id) {
    std::vector<std::string> on;
    for (const PackEntry &pack : listing(settings, game_id))
        if (pack.on) on.push_back(pack.name);
    // The filter may run after this function has returned, so it shares ownership: its copies all
    // work on one list of files and one pair of byte totals.
    const auto packs = std::make_shared<AssetPacks>();
    packs->load_packs(game_id, on, stage);
    if (packs->files.empty()) return;
    stage.add_filter([packs](AssetStage &to, int, const std::string &name, const ImageRecord &img) {
        return packs->filter(to, name, img);
    });
}

// Only the headers are read here; the pixels wait until `filter` meets the sprite. An assignment
// to `files` overwrites, so for each sprite the last pack with a usable picture wins.
void AssetPacks::load_packs(const std::string &game_id, const std::vector<std::string> &packs, AssetStage &stage) {
    game = game_id;
    for (const std::string &pack : packs) {
        const std::string folder = join_path(mods_dir(game_id), pack);
        for (const FileEntry &file : list_folder(folder)) {
            if (!file.regular || !is_png(file.name)) continue;
            const std::string path = join_path(folder, file.name);
            const auto [w, h] = png_size(path);
            if (w > 0)
                files[sprite_of(file.name)] = {path, pack, w, h};
            else
                _note(stage, text_format("%s/%s: %s; the original is kept", pack, file.name,
                                         w < 0 ? "could not be read" : "not a PNG picture"));
        }
    }
}

void AssetPacks::_note(AssetStage &stage, const std::string &text) {
    const std::string line = "asset pack: " + text;
    stage.notes.push_back(line);
    log_line(line);
}

// The mean of the pixels that come together in one; a see-through one has no colour to add.
static Picture reduced(const Picture &from, int w, int h) {
    Picture to(w, h);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) {
            // Neighbouring blocks share an edge, so they leave no gap and don't overlap, also at
            // uneven ratios: from 3000 to 2000 columns, x = 0 takes column 0 and x = 1 takes
            // columns 1 and 2. No block is empty as long as the target isn't larger than the
            // source.
            const int top = int(int64_t(y) * from.h / h), bottom = int(int64_t(y + 1) * from.h / h);
            const int left = int(int64_t(x) * from.w / w), right = int(int64_t(x + 1) * from.w / w);
            uint64_t sum[4] = {};
            for (int row = top; row < bottom; ++row)
                for (int column = left; column < right; ++column) {
                    const uint8_t *pixel = from.at(column, row);
                    // Weighting by alpha keeps hidden colours out: a red of 200 at alpha 255
                    // beside a clear black pixel gives red 200 at alpha 127, not red 100.
                    for (int part = 0; part < 3; ++part) sum[part] += uint64_t(pixel[part]) * pixel[3];
                    sum[3] += pixel[3];
                }
            if (sum[3] == 0) continue;
            for (int part = 0; part < 3; ++part) to.at(x, y)[part] = uint8_t(sum[part] / sum[3]);
            to.at(x, y)[3] = uint8_t(sum[3] / (uint64_t(bottom - top) * uint64_t(right - left)));
        }
    return to;
}

// A 320x200 sprite at 8 times is shown at 6, since 2048 / 320 gives 6. One longer than 2048 would
// come to 0, which the outer max lifts to 1. The sprite needs a side above 0, as it divides.
static int shown_times(const ImageRecord &sprite, int times) {
    return std::max(1, std::min({times, MOST_DETAIL, LONGEST_SIDE / std::max(sprite.w, sprite.h)}));
}

Picture AssetPacks::in_shown_detail(Picture picture, const ImageRecord &sprite) {
    const int times = times_the_size(sprite, picture.w, picture.h), shown = shown_times(sprite, times);
    return shown < times ? reduced(picture, sprite.w * shown, sprite.h * shown) : std::move(picture);
}

std::optional<Picture> AssetPacks::load_picture(const PackPicture &file, const ImageRecord &sprite) {
    std::optional<Picture> picture = load_png(file.path);
    // The file may have changed since its header was read.
    if (!picture || picture->w != file.w || picture->h != file.h) return std::nullopt;
    return in_shown_detail(std::move(*picture), sprite);
}

ImageRecord AssetPacks::in_ega_colors(const Picture &picture) {
    ImageRecord img{picture.w, picture.h, {}, {}, {}, {}};
    for (size_t i = 0; i < picture.rgba.size(); i += 4) {
        const uint8_t *pixel = &picture.rgba[i];
        // The game's format knows no half-clear pixels: alpha 127 is left out, 128 is drawn in
        // full.
        const bool drawn = pixel[3] >= 128;
        img.cover.push_back(drawn);
        img.pixels.push_back(drawn ? uint8_t(nearest_ega({pixel[0], pixel[1], pixel[2]})) : 0);
    }
    return img;
}

ImageRecord AssetPacks::filter(AssetStage &stage, const std::string &name, const ImageRecord &img) {
    const auto found = files.find(name);
    if (found == files.end()) return img;
    // A copy, since `keep_original` erases the entry. With that gone, a later call for this name
    // returns the sprite at once and adds no second note.
    const PackPicture file = found->second;
    const auto keep_original = [&](const std::string &why) {
        _note(stage, text_format("%s/%s.png: %s; the original is kept", file.pack, name, why));
        files.erase(name);
        return img;
    };
    const int times = times_the_size(img, file.w, file.h);
    if (times == 0)
        return keep_original(text_format("%dx%d is not %dx%d or a whole multiple of it", file.w, file.h, img.w, img.h));
    // Known from the header, before anything is unpacked. A 16x16 sprite shown at 4 times costs 64
    // * 64 * 4 = 16384 bytes; a picture of the sprite's own size costs 0, as none is kept beside
    // the sprite.
    const int64_t shown = shown_times(img, times), bytes = times == 1 ? 0 : img.w * shown * img.h * shown * 4;
    // Counts the file's full size, and stays counted when the picture is refused: two of
    // 16384x16384 come to exactly 2 GiB and pass, but a third and all after it are refused.
    // `kept_bytes` grows on success alone, so a smaller picture may still fit after one that
    // didn't.
    unpacked_bytes += int64_t(file.w) * file.h * 4;
    if (kept_bytes + bytes > MOST_KEPT || unpacked_bytes > MOST_UNPACKED)
        return keep_original("no room, the packs' pictures are too large together");
    std::optional<Picture> picture = load_picture(file, img);
    if (!picture) return keep_original("could not be read");
    if (times == 1) return in_ega_colors(*picture);  // the game itself draws it
    kept_bytes += bytes;
    ImageRecord result = img;
    result.image = std::move(*picture);
    return result;
}

Picture AssetPacks::to_image(const ImageRecord &img) {
    Picture picture(img.w, img.h);
    for (size_t i = 0; i < img.pixels.size(); ++i) {
        if (!img.cover[i]) continue;
        // The mask keeps the index inside the table of sixteen.
        const Rgb color = EGA_COLORS[img.pixels[i] & 15];
        const uint8_t pixel[] = {color.r, color.g, color.b, 255};
        std::ranges::copy(pixel, &picture.rgba[i * 4]);
    }
    return picture;
}
