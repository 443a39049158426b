// The asset studio behind its page: one game's own sprites, sorted; what the next game will show of each; and the player's
// pictures, which go into his own pack and come out of it again.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "games/releases/release_files.h"
#include "suite/asset_packs.h"

struct SpriteCategory {
    enum Kind { ZUVU, CREATURE, ITEMS, EFFECTS, OTHER };
    std::string label;
    std::vector<std::string> sprites;
    Kind kind = OTHER;
    bool operator==(const SpriteCategory &) const = default;
};

struct PictureCheck : SuiteResult {
    int scale = 0;  // how many times the sprite's size
    Picture image;
    std::string note;            // of a picture that is a solid box; else ""
    bool settings_saved = true;  // of one that took its sprite's place
};

class AssetStudio {
public:
    static constexpr const char *MY_PACK = "My pack";

    // asset_studio.cpp: a game's sprites, and what becomes of them in the next game
    static std::unique_ptr<AssetStudio> open(const FoundGame &found);  // none: it can't be read
    explicit AssetStudio(const GameContents &contents);
    void refresh(const Settings &settings);  // the packs have changed
    const std::string game;
    std::map<std::string, ImageRecord> sprites;   // the game's own
    std::vector<std::string> order;               // their names as the game has them
    std::vector<SpriteCategory> categories;       // in the order of the page
    std::map<std::string, PackPicture> replaced;  // by a pack that is switched on
    std::set<std::string> mine;                   // My pack has a picture of these
    std::string title() const;                    // "Zuvu 4"
    std::pair<int, std::vector<std::string>> frames_of(const std::string &name) const;  // its place in its animation
    std::vector<std::pair<int, int>> colours_used(const std::string &name) const;  // and how often, most used first
    int clear_pixels(const std::string &name) const;
    Picture original(const std::string &name) const;
    const Picture &shown(const std::string &name);  // kept until the next refresh
    static Picture as_game_sees(const Picture &picture);

    // sprite_names.cpp: what names tell
    static std::string base(std::string_view sprite);      // without its marker
    static std::string stem(std::string_view sprite);      // nor digits at its end
    static std::string anim_key(std::string_view sprite);  // alike in all frames of an animation
    static std::vector<SpriteCategory> sort_into(const std::string &game_id, const std::vector<std::string> &names);

    // asset_studio_edits.cpp: the player's pictures
    std::string my_dir() const;
    PictureCheck check(const std::string &path, const std::string &name) const;
    PictureCheck replace(const std::string &path, const std::string &name, Settings &settings);
    struct Replaced {
        std::vector<std::string> names;
        std::vector<std::string> lines;    // a message for each file
        std::vector<std::string> refused;  // those of them that say why not
        bool settings_saved = true;
    };
    Replaced replace_files(const std::vector<std::string> &paths, const std::string &picked, Settings &settings);
    SuiteResult revert(const std::string &name, const Settings &settings);
    std::string export_template(const std::string &name) const;  // the file, or ""
    bool put_my_pack_on(Settings &settings) const;               // and last, so that its pictures win

private:
    int _fits(const std::string &name, int width, int height) const;  // how many times the sprite's size; 0: not at all

    PictureCheck _check(const std::string &path, const std::string &name, Bytes &bytes) const;
    PictureCheck _put(const std::string &path, const std::string &name) const;  // into My pack
    std::vector<std::string> _my_files(const std::string &name) const;          // there, however they are spelled

    std::map<std::string, std::vector<std::string>> animations;
    std::map<std::string, Picture> shown_pictures;
};
