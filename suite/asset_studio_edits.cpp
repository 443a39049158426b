// The player's pictures.
#include "suite/asset_studio.h"

#include <algorithm>

#include "base/text.h"

std::string AssetStudio::my_dir() const { return join_path(AssetPacks::mods_dir(game), MY_PACK); }

// What stands behind the last dot of a file's name; "" without one.
static std::string extension_of(const std::string &file) {
    // The result is in lower case and without the dot: "Zuvu.old.JPG" gives "jpg". A name that
    // ends in a dot gives "" too.
    const size_t dot = file.rfind('.');
    return dot == std::string::npos ? "" : lower_case(file.substr(dot + 1));
}

static PictureCheck refused(const std::string &why) {
    PictureCheck result;
    result.message = why;
    return result;
}

static PictureCheck accepted(const std::string &file, const std::string &name, const ImageRecord &sprite,
                             Picture picture) {
    PictureCheck result;
    result.ok = true;
    result.scale = AssetPacks::times_the_size(sprite, picture.w, picture.h);
    bool see_through = false;
    // Each fourth byte from index 3 on is an alpha. The limit of 128 is the one by which
    // `in_ega_colors` leaves a pixel out.
    for (size_t i = 3; i < picture.rgba.size() && !see_through; i += 4) see_through = picture.rgba[i] < 128;
    // A sprite without clear pixels is a solid box already, so there is nothing to warn of.
    if (!see_through && std::ranges::count(sprite.cover, 0) > 0)
        result.note =
            " Nothing in it is see-through, so it draws as a solid box; to see through a part, make it transparent "
            "(alpha under half) in your paint program.";
    const std::string drawn =
        result.scale == 1
            ? "its own size: drawn in every view, each colour as the nearest of the 16 EGA colours"
            : text_format(
                  "%dx: drawn at %d times the detail in Enhanced; Classic and the 320x200 picture keep the original",
                  result.scale, result.scale);
    result.message = text_format("%s (%dx%d) replaces %s, %s.%s", file, picture.w, picture.h, name, drawn, result.note);
    // This comes last because the message tells the file's own size, and the move takes the
    // picture away.
    result.image = AssetPacks::in_shown_detail(std::move(picture), sprite);
    return result;
}

// A trial: nothing is written, and the bytes that were read are dropped.
PictureCheck AssetStudio::check(const std::string &path, const std::string &name) const {
    Bytes bytes;
    return _check(path, name, bytes);
}

// `bytes` are those that were checked: the file may change before it is copied.
PictureCheck AssetStudio::_check(const std::string &path, const std::string &name, Bytes &bytes) const {
    const std::string file = file_name(path);
    const auto found = sprites.find(name);
    if (found == sprites.end()) return refused(text_format("%s: %s has no picture named %s.", file, title(), name));
    if (!AssetPacks::is_png(file)) {
        const std::string ending = extension_of(file);
        return refused(
            text_format("%s is not a PNG picture (%s). Save it as PNG (.png) in your paint program and try again.",
                        file, ending.empty() ? "it has no .png ending" : text_format("a .%s file", ending)));
    }
    // A width of -1 passes: the file couldn't be read just now, which doesn't make it a wrong
    // format. It is tried again below, where a failed read leaves `bytes` empty.
    if (AssetPacks::png_size(path).first == 0)
        return refused(
            text_format("%s ends in .png but is not a PNG picture inside. Save it as PNG again and try again.", file));
    bytes = read_file(path).value_or(Bytes());
    const auto [w, h] = png_size(bytes);
    const ImageRecord &sprite = found->second;
    // Checked before the pixels are unpacked, so a picture of the wrong size is refused early. For
    // a 16x24 sprite, 32x48 is 2 times its size; 32x50 is refused, as 2 * 24 isn't 50.
    if (w > 0 && AssetPacks::times_the_size(sprite, w, h) == 0)
        return refused(
            text_format("%s is %dx%d. %s needs %dx%d, or a whole multiple of that: %dx%d (2x), %dx%d (3x), %dx%d (4x).",
                        file, w, h, name, sprite.w, sprite.h, sprite.w * 2, sprite.h * 2, sprite.w * 3, sprite.h * 3,
                        sprite.w * 4, sprite.h * 4));
    std::optional<Picture> picture = read_png(bytes);
    if (!picture)
        return refused(text_format("%s could not be read as a picture. Save it as PNG again and try again.", file));
    return accepted(file, name, sprite, std::move(*picture));
}

// `sprite_of` gives upper case, so "zuvu.png" and "ZUVU.PNG" are both found for ZUVU.
std::vector<std::string> AssetStudio::_my_files(const std::string &name) const {
    std::vector<std::string> found;
    for (const FileEntry &file : list_folder(my_dir()))
        if (!file.folder && AssetPacks::is_png(file.name) && AssetPacks::sprite_of(file.name) == name)
            found.push_back(file.name);
    return found;
}

PictureCheck AssetStudio::_put(const std::string &path, const std::string &name) const {
    Bytes bytes;
    PictureCheck result = _check(path, name, bytes);
    if (!result.ok) return result;
    const std::string file = name + ".png";
    // Where the system doesn't tell cases apart, this may write into an existing "zuvu.png", which
    // is then the one file listed. Hence the removal below waits for more than one: deleting a
    // sole file for its other spelling would delete the new picture.
    bool done = write_file(join_path(my_dir(), file), bytes);
    // One that a player put there as "name.png" would win over the new one.
    if (const std::vector<std::string> all = _my_files(name); done && all.size() > 1)
        for (const std::string &other : all) done &= other == file || remove_file(join_path(my_dir(), other));
    // Also reached when another spelling couldn't be removed; the new file is then in the folder
    // already.
    if (!done) return refused(text_format("Tovaglider could not write into %s.", shown_path(my_dir())));
    result.message += " Saved in My pack; it shows the next time you play.";
    return result;
}

PictureCheck AssetStudio::replace(const std::string &path, const std::string &name, Settings &settings) {
    PictureCheck result = _put(path, name);
    if (!result.ok) return result;
    // Must come before `refresh`, which asks the settings what packs are on. A failed save shows
    // in `settings_saved` alone; the result stays ok, as the picture is in its place.
    result.settings_saved = put_my_pack_on(settings);
    refresh(settings);
    return result;
}

AssetStudio::Replaced AssetStudio::replace_files(const std::vector<std::string> &paths, const std::string &picked,
                                                 Settings &settings) {
    Replaced result;
    const std::string example = !picked.empty()      ? picked
                                : categories.empty() ? "SPR_ZUVUSTANDR"
                                                     : categories[0].sprites[0];
    const auto refuse = [&](const std::string &line) {
        result.lines.push_back(line);
        result.refused.push_back(line);
    };
    for (const std::string &path : paths) {
        const std::string file = file_name(path);
        // The picked sprite counts for a single file only. Otherwise the file's name decides:
        // "zuvu.png" goes to ZUVU, and a name without a dot is taken whole, since `substr` then
        // runs to the end.
        const std::string name =
            paths.size() == 1 && !picked.empty() ? picked : upper_case(file.substr(0, file.rfind('.')));
        if (!sprites.count(name)) {
            refuse(text_format("%s: %s has no picture named %s (name the file as the picture it replaces, as %s.png).",
                               file, title(), name, example));
            continue;
        }
        const PictureCheck put = _put(path, name);
        if (!put.ok) {
            refuse(put.message);
            continue;
        }
        result.lines.push_back(put.message);
        result.names.push_back(name);
    }
    // Once for the whole batch, as `_put` changes neither the settings nor the lists. When all
    // files were refused, the settings stay untouched.
    if (!result.names.empty()) {
        result.settings_saved = put_my_pack_on(settings);
        refresh(settings);
    }
    return result;
}

bool AssetStudio::put_my_pack_on(Settings &settings) const {
    PackList packs = AssetPacks::listing(settings, game);
    // The old entry goes first, or the pack would be listed twice. The others keep their order and
    // their switches.
    std::erase_if(packs, [](const PackEntry &pack) { return pack.name == MY_PACK; });
    packs.push_back({MY_PACK, true});
    return AssetPacks::store(settings, game, packs);
}

SuiteResult AssetStudio::revert(const std::string &name, const Settings &settings) {
    const std::vector<std::string> files = _my_files(name);
    if (files.empty()) return {false, text_format("%s is not replaced in My pack.", name)};
    bool gone = true;
    // `&=` doesn't stop at a failure, so the remaining spellings are still deleted.
    for (const std::string &file : files) gone &= remove_file(join_path(my_dir(), file));
    // Needed before any of the answers: after a failure the lists must show what is left, and
    // otherwise `replaced` tells whether another pack has a picture for this sprite.
    refresh(settings);
    if (!gone)
        return {false, text_format("Tovaglider could not delete My pack's picture in %s.", shown_path(my_dir()))};
    const auto other = replaced.find(name);
    if (other == replaced.end())
        return {true, text_format("%s is the game's own again (from the next time you play).", name)};
    return {true,
            text_format("My pack's %s is gone; the pack \"%s\" still replaces it (switch it off on the Asset packs "
                        "page).",
                        name, other->second.pack)};
}

std::string AssetStudio::export_template(const std::string &name) const {
    const std::string path = join_path(join_path(AssetPacks::templates_dir(game), "sprites"), name + ".png");
    // This is the game's own picture, even while a pack replaces it.
    return save_png(path, original(name)) ? path : "";
}
