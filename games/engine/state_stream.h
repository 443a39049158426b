// An engine's play state as bytes: for quick saves, and to tell whether two runs are alike (hash64 of what was written).
// Each class of the engine lists its members once, for writing and for reading.
//
// A stored state comes from a file that anybody may have changed, so it is gone through twice: CHECK tests every value
// against its limits and touches nothing, then READ takes the values over.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/bytes.h"

class StateStream {
public:
    enum Mode { WRITE, CHECK, READ };
    explicit StateStream(ByteWriter &to) : mode(WRITE), out(&to) {}
    StateStream(ByteView from, Mode how) : mode(how), in(from) {}

    bool ok() const { return !failed && in.ok(); }
    bool at_end() const { return in.left() == 0; }
    bool reading() const { return mode == READ; }
    void fail() { failed = true; }  // a stored value can't be

    void section(std::string_view name);  // the same name must come at the same place
    // The usual limits leave room for a frame's arithmetic in 32 bits.
    static constexpr int64_t USUAL = 1 << 26, ANY = int64_t(1) << 32;
    template <typename T>
    void number(T &value, int64_t lowest = -USUAL, int64_t highest = USUAL) {
        int64_t v = int64_t(value);
        pass(v, lowest, highest);
        if (mode == READ) value = T(v);
    }
    template <typename... T>
    void numbers(T &...values) {
        (number(values), ...);
    }
    template <typename List>
    void list(List &values) {  // of fixed length
        for (auto &value : values) {
            auto v = value;
            number(v);
            if (mode == READ) value = v;
        }
    }
    void bytes(std::span<uint8_t> data);
    void words(std::vector<uint16_t> &values) {
        bytes({reinterpret_cast<uint8_t *>(values.data()), 2 * values.size()});
    }
    template <class Record>
    void place(const Record *record, const Record *first) {  // in its pool; none is -1
        int64_t at = record ? record - first : -1;
        number(at);
    }
    std::string name(std::string_view now);  // of up to 255 characters: the stored one, or `now` while writing

private:
    void pass(int64_t &value, int64_t lowest, int64_t highest);

    const Mode mode;
    bool failed = false;
    ByteWriter *out = nullptr;
    ByteReader in{ByteView()};
};
