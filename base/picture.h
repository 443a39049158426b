// Pictures in memory (red, green, blue, alpha) and PNG files, sizes limited before anything is allocated.
#pragma once

#include <optional>
#include <string>
#include <utility>

#include "base/bytes.h"

struct Picture {
    int w = 0, h = 0;
    Bytes rgba;  // 4 bytes a pixel, rows from the top

    Picture() = default;
    Picture(int width, int height) : w(width), h(height), rgba(size_t(width) * height * 4) {}
    Picture(int width, int height, ByteView rgb);  // three bytes a pixel; nothing is see-through
    bool empty() const { return rgba.empty(); }
    uint8_t *at(int x, int y) { return &rgba[(size_t(y) * w + x) * 4]; }
    const uint8_t *at(int x, int y) const { return &rgba[(size_t(y) * w + x) * 4]; }
    bool operator==(const Picture &) const = default;
};

// Width and height as the file's header tells them; 0 and 0 when it isn't a PNG or a side is longer than 8192.
std::pair<int, int> png_size(ByteView bytes);
std::optional<Picture> read_png(ByteView bytes, int longest_side = 8192, std::string *error = nullptr);
Bytes write_png(const Picture &picture, bool alpha = true);
std::optional<Picture> load_png(const std::string &path, int longest_side = 8192, std::string *error = nullptr);
bool save_png(const std::string &path, const Picture &picture, bool alpha = true, std::string *error = nullptr);
