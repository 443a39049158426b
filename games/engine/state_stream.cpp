/*
 * Passes values in either direction through one set of calls, where the mode decides whether a
 * value is written, merely tested or taken over.
 */
#include "games/engine/state_stream.h"

#include <algorithm>

void StateStream::section(std::string_view name_here) {
    if (name(name_here) != name_here) fail();
}

std::string StateStream::name(std::string_view now) {
    if (mode != WRITE) return in.text(in.u8());
    now = now.substr(0, 255);
    out->u8(uint8_t(now.size())), out->text(now);
    return std::string(now);
}

void StateStream::pass(int64_t &value, int64_t lowest, int64_t highest) {
    // The limits aren't tested while writing: a value outside them is stored and refused on
    // reading.
    if (mode == WRITE) return out->u64(uint64_t(value));
    value = int64_t(in.u64());
    if (value < lowest || value > highest) fail();
}

void StateStream::bytes(std::span<uint8_t> data) {
    if (mode == WRITE) return out->bytes(data);
    const ByteView stored = in.take(data.size());
    // CHECK has moved past these bytes too, so both passes stay in step.
    if (mode == READ && stored.size() == data.size()) std::copy(stored.begin(), stored.end(), data.begin());
}
