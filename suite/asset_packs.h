// Asset packs: folders of PNG pictures, each named after the sprite that it replaces. A game's packs lie in mods/GAME of the
// player's folder; those that are switched on change its sprites while it is loaded, and of two pictures for one sprite the
// later pack's wins.
//
// Pictures as large as the sprite are drawn everywhere, in the sixteen colours; larger ones show in the redrawn view alone.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/settings.h"
#include "games/releases/game_contents.h"

// What became of something that the player asked for. The message is a whole sentence, shown as it is.
struct SuiteResult {
    bool ok = false;
    std::string message;
};

struct PackEntry {
    std::string name;
    bool on = true;
    bool operator==(const PackEntry &) const = default;
};
using PackList = std::vector<PackEntry>;  // in the player's order

struct PackPicture {
    std::string path, pack;
    int w = 0, h = 0;  // as the file's header tells them
};

struct PackShared : SuiteResult {
    std::string folder, zip;
    int count = 0;  // pictures
};
struct PackBrought : SuiteResult {
    std::string game, pack;  // where it is now; switching it on is the caller's
    int count = 0;
};
struct TemplatesWritten {
    std::string folder;  // "": nothing could be written
    int failed = 0;      // pictures
};

class AssetPacks {
public:
    static constexpr const char *PACK_INFO = "pack.cfg";

    // asset_packs.cpp: the folders, and a game's packs in their order. What changes settings saves them; false: it couldn't.
    static std::string mods_dir(const std::string &game_id);
    static std::string templates_dir(const std::string &game_id);
    static PackList listing(const Settings &settings, const std::string &game_id);
    static bool store(Settings &settings, const std::string &game_id, const PackList &packs);
    static bool switch_on(Settings &settings, const std::string &game_id, const std::string &pack);
    static bool is_png(const std::string &file);            // by its name, as all pictures of a pack are chosen
    static std::string sprite_of(const std::string &file);  // the sprite that it replaces: "zuvu.png" is ZUVU
    // 0 and 0: no picture that can be used; -1 and -1: it can't be read now
    static std::pair<int, int> png_size(const std::string &path);
    static int times_the_size(const ImageRecord &sprite, int w, int h);  // 0: no whole number of times

    // asset_packs_filter.cpp: what a game's sprites go through while it is loaded
    static void apply(AssetStage &stage, const Settings &settings, const std::string &game_id);
    void load_packs(const std::string &game_id, const std::vector<std::string> &packs, AssetStage &stage);
    ImageRecord filter(AssetStage &stage, const std::string &name, const ImageRecord &img);
    static Picture to_image(const ImageRecord &img);  // in the sixteen colours; empty for an empty one
    // A pack's picture for that sprite, none when it can't be read; and any picture with the detail that is shown of it
    static std::optional<Picture> load_picture(const PackPicture &file, const ImageRecord &sprite);
    static Picture in_shown_detail(Picture picture, const ImageRecord &sprite);
    static ImageRecord in_ega_colors(const Picture &picture);  // as the game takes one of the sprite's own size
    std::string game;
    std::map<std::string, PackPicture> files;  // by the sprite's name

    // pack_templates.cpp: every sprite as a picture to paint over, and sheets of those that belong together
    static TemplatesWritten export_templates(const GameContents &contents);

    // pack_exchange.cpp: packs as folders and ZIPs for other players
    static std::vector<std::string> pack_pictures(const std::string &game_id, const std::string &pack);
    static std::string no_pictures(const std::string &pack);  // what is told of an empty one
    static PackShared export_pack(const std::string &game_id, const std::string &pack, const std::string &dest);
    static PackBrought import_pack(const std::string &source, const std::string &fallback_game);
    static std::string _safe_name(const std::string &name);  // of a folder or file on every system

private:
    void _note(AssetStage &stage, const std::string &text);
    int64_t kept_bytes = 0;      // of the pictures that show more detail
    int64_t unpacked_bytes = 0;  // of all
};
