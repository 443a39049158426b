// Stores a run of game pictures in two files: frames.bin has them packed, one after another, and frames.json says where
// each one lies and how many frames it stood.
#pragma once

#include <cstdio>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "base/json.h"

class FrameWriter {
public:
    static constexpr int WIDTH = 320, HEIGHT = 200, PIXELS = WIDTH * HEIGHT, FRAME_BYTES = PIXELS * 3;

    FrameWriter() = default;
    ~FrameWriter();
    FrameWriter(const FrameWriter &) = delete;

    // All of these tell with false that something went wrong, and `error` says what.
    bool open(const std::string &folder);
    void start_level();  // the next picture is stored even if it equals the last one
    bool add(ByteView rgb, const std::string &kind = "P");
    bool add_indexed(ByteView indices, ByteView palette, const std::string &kind = "P");
    bool close(const Json &meta = Json::object());
    std::string error;

private:
    struct Stored {
        uint64_t at = 0, length = 0;
        int count = 1;  // frames
        std::string digest, kind;
    };
    bool fail(const std::string &why);
    bool store(ByteView picture, const std::string &kind);

    std::string folder, last_digest;
    std::FILE *file = nullptr;
    uint64_t end = 0;  // of what is stored
    int offered = 0;
    bool indexed = false;
    std::vector<Stored> frames;
    std::vector<size_t> level_starts;
};
