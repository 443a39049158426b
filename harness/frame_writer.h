// Stores a run of game pictures in two files: the pictures packed one after another, and an index that says where each lies and how
// many frames it stood.
#pragma once

#include <cstdio>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "base/json.h"

class FrameWriter {
public:
    static constexpr int WIDTH = 320, HEIGHT = 200, FRAME_BYTES = WIDTH * HEIGHT * 3;

    FrameWriter() = default;
    ~FrameWriter();
    FrameWriter(const FrameWriter &) = delete;

    // False: `error` says why.
    bool open(const std::string &folder);
    void start_level();  // the next picture is stored even if it equals the last one
    bool add(ByteView rgb, const std::string &kind = "P");
    bool add_indexed(ByteView indices, ByteView palette, const std::string &kind = "P");
    bool close(const Json &meta = Json::object());
    std::string error;

private:
    struct Stored {
        uint64_t at = 0, length = 0;
        int count = 1;
        std::string digest, kind;
    };
    bool store(Bytes picture, const std::string &kind);

    std::string folder, last_digest;
    std::FILE *file = nullptr;
    uint64_t end = 0;
    int offered = 0;
    bool indexed = false;
    std::vector<Stored> frames;
    std::vector<size_t> level_starts;
};
