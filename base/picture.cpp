#include "base/picture.h"

#include <algorithm>

#include <png.h>

#include "base/files.h"
#include "base/text.h"

static std::optional<Picture> refuse(png_image &image, const std::string &why, std::string *error) {
    if (error) *error = why.empty() ? image.message : why;
    png_image_free(&image);
    return std::nullopt;
}

Picture::Picture(int width, int height, ByteView rgb) : Picture(width, height) {
    const size_t pixels = std::min(rgb.size() / 3, rgba.size() / 4);
    for (size_t i = 0; i < pixels; ++i) {
        std::copy_n(&rgb[i * 3], 3, &rgba[i * 4]);
        rgba[i * 4 + 3] = 255;
    }
}

std::pair<int, int> png_size(ByteView bytes) {
    static constexpr uint8_t SIGNATURE[] = {0x89, 'P', 'N', 'G', '\r', '\n', 0x1A, '\n'};
    if (bytes.size() < 33 || !std::equal(std::begin(SIGNATURE), std::end(SIGNATURE), bytes.begin())) return {0, 0};
    if (text_of(bytes.subspan(12, 4)) != "IHDR") return {0, 0};
    ByteReader in(bytes, 16);
    const uint32_t w = in.u32_big(), h = in.u32_big();
    return !w || !h || w > 8192 || h > 8192 ? std::pair(0, 0) : std::pair(int(w), int(h));
}

std::optional<Picture> read_png(ByteView bytes, int longest_side, std::string *error) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return refuse(image, "", error);
    if (image.width > uint32_t(longest_side) || image.height > uint32_t(longest_side))
        return refuse(image, text_format("%d x %d pixels are too many", image.width, image.height), error);
    // No zlib stream shrinks more than 1,032 times: a few bytes can't claim a huge picture.
    if (uint64_t(image.width) * image.height / 8 / 1032 > bytes.size()) return refuse(image, "ends early", error);
    image.format = PNG_FORMAT_RGBA;
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;  // as others read 16 bits a channel that don't say what they mean
    Picture picture(int(image.width), int(image.height));
    if (!png_image_finish_read(&image, nullptr, picture.rgba.data(), 0, nullptr)) return refuse(image, "", error);
    return picture;
}

Bytes write_png(const Picture &picture, bool alpha) {
    if (picture.empty()) return {};
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(picture.w);
    image.height = png_uint_32(picture.h);
    image.format = alpha ? PNG_FORMAT_RGBA : PNG_FORMAT_RGB;
    Bytes rgb;
    if (!alpha) {
        rgb.reserve(picture.rgba.size() / 4 * 3);
        for (size_t i = 0; i < picture.rgba.size(); i += 4)
            rgb.insert(rgb.end(), &picture.rgba[i], &picture.rgba[i] + 3);
    }
    Bytes packed(PNG_IMAGE_PNG_SIZE_MAX(image));
    png_alloc_size_t size = packed.size();
    const Bytes &pixels = alpha ? picture.rgba : rgb;
    if (!png_image_write_to_memory(&image, packed.data(), &size, 0, pixels.data(), 0, nullptr)) return {};
    packed.resize(size);
    return packed;
}

std::optional<Picture> load_png(const std::string &path, int longest_side, std::string *error) {
    const auto bytes = read_file(path, 256u << 20, error);
    return bytes ? read_png(*bytes, longest_side, error) : std::nullopt;
}

bool save_png(const std::string &path, const Picture &picture, bool alpha, std::string *error) {
    const Bytes bytes = write_png(picture, alpha);
    return bytes.empty() ? fail(error, "the picture is empty") : write_file(path, bytes, error);
}
