/*
 * Packs the pictures of a game run into frames.bin and keeps the index in memory until close
 * writes it as frames.json. Both ways to add a picture end in store, which compares its SHA-1 with
 * that of the picture before and either lengthens the last entry or appends a new one. The order
 * is open, then pictures and level starts, then close; without close there is no index to read
 * frames.bin by.
 */
#include "harness/frame_writer.h"

#include <cerrno>
#include <cstring>

#include "base/archive.h"
#include "base/digest.h"
#include "base/files.h"
#include "base/text.h"

FrameWriter::~FrameWriter() {
    if (file) std::fclose(file);
}

bool FrameWriter::fail(const std::string &why) {
    error = why;
    return false;
}

bool FrameWriter::open(const std::string &wanted) {
    std::string why;
    if (file) std::fclose(file);
    // Cleared before the steps that can fail: after a failed open, store then reports that no
    // recording is open, and the destructor doesn't close the old file twice.
    file = nullptr;
    if (!make_folders(wanted, &why)) return fail(text_format("could not create %s (%s)", wanted, why));
    remove_file(join_path(wanted, "frames.json"));  // that of an older run would tell lies about the new pictures
    file = open_file(join_path(wanted, "frames.bin"), "wb");
    if (!file) return fail(text_format("could not write frames.bin (%s)", std::strerror(errno)));
    folder = wanted;
    last_digest.clear(), frames.clear(), level_starts.clear();
    end = 0, offered = 0, indexed = false;
    return true;
}

void FrameWriter::start_level() {
    // This is the index of the next entry. Clearing the digest forces that entry to exist, so a
    // level never begins inside the last picture of the one before.
    level_starts.push_back(frames.size());
    last_digest.clear();
}

bool FrameWriter::add(ByteView rgb, const std::string &kind) {
    if (rgb.size() == FRAME_BYTES) return store(rgb, kind);
    return fail(text_format("a picture must be %d bytes, got %d", FRAME_BYTES, rgb.size()));
}

bool FrameWriter::add_indexed(ByteView indices, ByteView palette, const std::string &kind) {
    if (indices.size() != PIXELS)
        return fail(text_format("a picture must be %d pixels, got %d", PIXELS, indices.size()));
    indexed = true;
    // The palette is part of what is hashed, so a fade that changes only colours still gives new
    // pictures.
    Bytes picture(indices.begin(), indices.end());
    picture.insert(picture.end(), palette.begin(), palette.end());
    return store(picture, kind);
}

bool FrameWriter::store(ByteView picture, const std::string &kind) {
    if (!file) return fail("no recording is open");
    ++offered;
    const std::string digest = sha1(picture);
    if (digest == last_digest) {
        // Two equal pictures of kind "P" become one entry with count 2. A repeat of another kind
        // is dropped and leaves count at 1, though offered has grown by 2. There is an entry to
        // change, as last_digest is empty until one is stored.
        if (kind == "P") ++frames.back().count, frames.back().kind = kind;
        return true;
    }
    const Bytes packed = deflate_bytes(picture);
    if (std::fwrite(packed.data(), 1, packed.size(), file) != packed.size() || std::fflush(file) != 0) {
        const std::string why = std::strerror(errno);
        std::clearerr(file);
        std::fseek(file, long(end), SEEK_SET);  // the next one takes the place of the half that was written
        return fail(text_format("could not write frames.bin (%s)", why));
    }
    frames.push_back({end, packed.size(), 1, digest, kind});
    end += packed.size();
    last_digest = digest;
    return true;
}

bool FrameWriter::close(const Json &meta) {
    if (!file) return fail("no recording is open");
    const bool written = std::fclose(file) == 0;
    // fclose gives up the stream even when it fails, so the pointer must go before the result is
    // looked at.
    file = nullptr;
    if (!written) return fail(text_format("could not write frames.bin (%s)", std::strerror(errno)));

    Json index = {{"width", WIDTH},          {"height", HEIGHT},
                  {"raw_frames", offered},   {"format", indexed ? "indexed" : "rgb"},
                  {"frames", Json::array()}, {"meta", meta.is_object() ? meta : Json::object()}};
    Json kinds = Json::array();
    for (const Stored &frame : frames) {
        index["frames"].push_back(Json::array({frame.at, frame.length, frame.count, frame.digest}));
        kinds.push_back(frame.kind);
    }
    index["meta"]["kinds"] = std::move(kinds);
    index["meta"]["level_starts"] = level_starts;
    std::string why;
    return write_text(join_path(folder, "frames.json"), write_json(index, -1), &why) ||
           fail(text_format("could not write frames.json (%s)", why));
}
