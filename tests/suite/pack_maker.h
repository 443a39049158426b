// Packs and settings of a player's own, for tests.
#pragma once

#include <gtest/gtest.h>

#include "base/files.h"
#include "base/folders.h"
#include "base/picture.h"
#include "games/formats/ega_colors.h"
#include "suite/asset_packs.h"
#include "suite/many_files.h"

// An empty folder in place of the player's; the settings in it.
struct PlayersFolder {
    PlayersFolder() { replace_platform_user_dir(disk.path); }
    ~PlayersFolder() { replace_platform_user_dir(before); }

    const std::string before = platform_user_dir();
    const TemporaryFolder disk;
    Settings settings{join_path(disk.path, "settings.cfg")};

    std::string put(const std::string &game, const std::string &pack, const std::string &file, ByteView bytes) const {
        const std::string path = join_path(join_path(AssetPacks::mods_dir(game), pack), file);
        EXPECT_TRUE(write_one_of_many(path, bytes));
        return path;
    }
};

inline Picture plain(int w, int h, Rgb color, uint8_t alpha = 255) {
    Picture picture(w, h);
    for (size_t i = 0; i < picture.rgba.size(); i += 4)
        picture.rgba[i] = color.r, picture.rgba[i + 1] = color.g, picture.rgba[i + 2] = color.b,
        picture.rgba[i + 3] = alpha;
    return picture;
}
inline Bytes plain_png(int w, int h, Rgb color = {255, 85, 85}) { return write_png(plain(w, h, color)); }

// Only what the header tells: nothing of it can be decoded.
inline Bytes png_header(uint32_t w, uint32_t h) {
    ByteWriter out;
    out.bytes(ByteView(plain_png(1, 1)).first(16));
    out.u32_big(w), out.u32_big(h);
    out.fill_to(40);
    return out.data;
}
