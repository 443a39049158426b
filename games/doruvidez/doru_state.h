// Writes the engine's play state and reads it back: one routine a class lists its members once for both ways.
//
// A stored state comes from a file that anybody may have changed, so it is gone through twice: CHECK tests every value
// against its limits and touches nothing, then READ takes the values over.
#pragma once

#include <cstdint>

#include "base/bytes.h"
#include "games/doruvidez/doru_records.h"

namespace doru {

class DoruLib;

// The engine routines that data may name, filled in by each class's constructor.
struct DoruRoutines {
    using Think = void (DoruLib::*)();
    using Contact = void (DoruLib::*)(Obj &ob, Obj &hit);
    using PThink = void (DoruLib::*)(PObj &pob);

    std::array<Think, size_t(Fn::COUNT)> thinks{}, hooks{};
    std::array<Contact, size_t(Fn::COUNT)> contacts{};
    std::array<PThink, size_t(Fn::COUNT)> pthinks{};
};

class StateStream {
public:
    enum Mode { WRITE, CHECK, READ };
    StateStream(ByteWriter &to, const DoruRoutines &known) : mode(WRITE), out(&to), routines(known) {}
    StateStream(ByteView from, Mode how, const DoruRoutines &known) : mode(how), in(from), routines(known) {}

    bool ok() const { return !failed && in.ok(); }
    bool at_end() const { return in.left() == 0; }
    bool reading() const { return mode == READ; }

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
    void object(Obj &ob, int sprites);
    void object(PObj &pob);
    void game(GameState &state);
    void routine(Fn &name, bool known(const DoruRoutines &, Fn));  // stored as text

private:
    void pass(int64_t &value, int64_t lowest, int64_t highest);

    Mode mode;
    bool failed = false;
    ByteWriter *out = nullptr;
    ByteReader in{ByteView()};
    const DoruRoutines &routines;
};

}  // namespace doru
