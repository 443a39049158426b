// What the Zuvu 4-6 engine's state is made of.
//
// State stands in parts, and each part is a base of the class that works with it: so every routine uses its members by
// bare name, and whoever looks for a member finds it with its neighbours. A part's state() lists what decides how play
// goes on, for the hash that tells whether two runs are alike; parts without one don't decide it. Saved games have the
// DOS games' own format (flow/gal_game_saves.cpp).
#pragma once

#include <type_traits>

#include "games/packed_data.h"
#include "games/state_stream.h"

namespace vedezu {

class GalStream : public StateStream {
public:
    explicit GalStream(ByteWriter &to) : StateStream(to) {}

    void words(Words &values) { bytes({reinterpret_cast<uint8_t *>(values.data()), 2 * values.size()}); }
    // A record by its place in its pool; none is -1.
    template <class Record>
    void place(const Record *record, const Record *first) {
        int64_t at = record ? record - first : -1;
        number(at);
    }
};

// Holds a member at another value for a while, and gives the old one back however the while ends: a quit can come out of
// any call that lets time pass.
//
//     const Meanwhile drawing(vl_screen, &ck_statusSurface);
template <class Value>
class Meanwhile {
public:
    Meanwhile(Value &member, std::type_identity_t<Value> value) : member(member), before(std::move(member)) {
        member = std::move(value);
    }
    ~Meanwhile() { member = std::move(before); }
    Meanwhile(const Meanwhile &) = delete;
    Meanwhile &operator=(const Meanwhile &) = delete;

private:
    Value &member;
    Value before;
};

}  // namespace vedezu
