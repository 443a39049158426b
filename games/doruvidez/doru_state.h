// What the play state of Zuvu 1-3 holds beside numbers: objects, the routines that they name, and the saved game's own
// record.
#pragma once

#include "games/doruvidez/doru_records.h"
#include "games/engine/state_stream.h"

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

class DoruStream : public StateStream {
public:
    DoruStream(ByteWriter &to, const DoruRoutines &known) : StateStream(to), routines(known) {}
    DoruStream(ByteView from, Mode how, const DoruRoutines &known) : StateStream(from, how), routines(known) {}

    void object(Obj &ob, int sprites);
    void object(PObj &pob);
    void game(GameState &state);
    void routine(Fn &fn, bool known(const DoruRoutines &, Fn));  // stored by name

private:
    const DoruRoutines &routines;
};

}  // namespace doru
