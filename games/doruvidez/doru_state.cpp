// The play state as bytes: for quick saves, and to tell whether two runs are alike. Each class lists its members once,
// for writing and for reading.
//
// Left out are the release and what is made of it, the display and sound drivers, the player's controls, the shell's
// links and its cheat switches: a quick load leaves all these as they are.
#include "base/digest.h"
#include "games/doruvidez/doru_zuvu3.h"

namespace doru {

// Turns the play state into bytes and back through one chain of play_state methods, in which each
// class calls its base first and then passes its own members to a DoruStream. The stream's mode
// decides whether that pass writes, checks or reads, so the order of the members is the format
// itself. restore_play_state lets a full check pass go before the reading one. Snapshots add the
// drivers and the machine, which the play state leaves out. Raise STATE_VERSION when members are
// added, removed or moved, or older bytes will be taken for the new layout.
static constexpr uint8_t STATE_VERSION = 1;

Bytes DoruLib::play_state_bytes() {
    ByteWriter out;
    out.data.reserve(BIGBUFFERSIZE + 32768);
    out.text("DORU");
    out.u8(STATE_VERSION), out.u8(uint8_t(episode));
    DoruStream stream(out, routines);
    play_state(stream);
    // Named as a move because a member of a local isn't moved out by itself; the big buffer would
    // be copied.
    return std::move(out.data);
}

// Four letters, the version and the episode: 4 + 1 + 1.
static constexpr size_t STATE_HEAD = 6;

bool DoruLib::fits_play_state(ByteView bytes) {
    ByteReader head(bytes);
    // After this test the head has been read in full, so the bytes can be cut behind it.
    if (head.text(4) != "DORU" || head.u8() != STATE_VERSION || head.u8() != episode || !head.ok()) return false;
    DoruStream check(bytes.subspan(STATE_HEAD), DoruStream::CHECK, routines);
    play_state(check);
    // Bytes left over count as a misfit too, not only missing or wrong ones.
    return check.ok() && check.at_end();
}

bool DoruLib::restore_play_state(ByteView bytes) {
    // Checked as a whole beforehand, so that bytes that don't fit change nothing in the running
    // game.
    if (!fits_play_state(bytes)) return false;
    DoruStream read(bytes.subspan(STATE_HEAD), DoruStream::READ, routines);
    play_state(read);
    return true;
}

// Covers the play state alone: two runs that differ only in sound or display still hash alike.
uint64_t DoruLib::state_hash() { return hash64(play_state_bytes()); }

DoruLib::Snapshot DoruLib::state_snapshot() {
    Snapshot snapshot{play_state_bytes(), {}, vm->snapshot()};
    ByteWriter out;
    DoruStream stream(out, routines);
    driver_state(stream);
    snapshot.drivers = std::move(out.data);
    return snapshot;
}

bool DoruLib::state_restore(const Snapshot &snapshot) {
    // False here means that nothing was changed. False from the last line comes after the play
    // state and the machine have been set.
    if (!restore_play_state(snapshot.play)) return false;
    DoruStream stream(snapshot.drivers, DoruStream::READ, routines);
    driver_state(stream);
    vm->restore(snapshot.machine);
    return stream.ok();
}

// Routines are stored by name, so their numbers may change between builds. A name must be NONE or
// have an entry in the table that `known` looks at, or the stream fails; a check pass stops there
// and leaves fn as it was.
void DoruStream::routine(Fn &fn, bool known(const DoruRoutines &, Fn)) {
    const auto found = fn_by_name(name(fn_name(fn)));
    if (!found || (*found != Fn::NONE && !known(routines, *found)))
        fail();
    else if (reading())
        fn = *found;
}

void DoruStream::object(Obj &ob, int sprites) {
    numbers(ob.obclass, ob.active, ob.x, ob.y, ob.left, ob.top, ob.right, ob.bottom, ob.xmove, ob.ymove, ob.xspeed,
            ob.yspeed, ob.health);
    // The shapes must be numbers of sprites this release has, so 0 to sprites - 1.
    number(ob.baseshape, 0, sprites - 1);
    number(ob.shapenum, 0, sprites - 1);
    numbers(ob.temp1, ob.temp2, ob.temp3, ob.temp4);
    // Thinks and contacts have tables of their own: a name that is fit for one can be refused for
    // the other.
    routine(ob.think, [](const DoruRoutines &known, Fn name) { return known.thinks[size_t(name)] != nullptr; });
    routine(ob.contact, [](const DoruRoutines &known, Fn name) { return known.contacts[size_t(name)] != nullptr; });
}

void DoruStream::object(PObj &pob) {
    numbers(pob.x, pob.y, pob.type);
    list(pob.temp);
    routine(pob.think, [](const DoruRoutines &known, Fn name) { return known.pthinks[size_t(name)] != nullptr; });
}

void DoruStream::game(GameState &state) {
    // The bytes of the present state are what a writing pass puts out. A reading pass replaces
    // them and hands them back to the state; a check pass leaves the state alone.
    Bytes stored = state.to_bytes();
    bytes(stored);
    if (reading()) state.from_bytes(stored);
}

void DoruLib::play_state(DoruStream &s) {
    s.section("lib");
    s.bytes(bigbuffer);
    s.list(mapplane);
    for (int *size : {&mapwwide, &mapbwide, &mapwidthextra, &mapheight}) s.number(*size, -65535, 65535);
    s.number(level, 0, 99);
    s.numbers(originx, originy, originxmin, originymin, originxmax, originymax);
    s.number(cyclespeed, 0, 15);
    s.number(timecount, 0, s.ANY);
    s.number(rndindex, 0, 255);
    s.list(RndArray);
    s.number(indexi, 2, 34);
    s.number(indexj, 2, 34);
    s.numbers(LastRnd);
}

// Called for snapshots only. A quick load goes without it, so sound, pages and keys go on as they
// are.
void DoruLib::driver_state(DoruStream &s) {
    s.bytes(keydown);
    keys.stream(s);
    pages.stream(s);
    window.stream(s);
    speaker.stream(s);
    s.numbers(animtable, sx, sy, leftedge, soundmode);
}

void DoruLib::Keys::stream(DoruStream &s) {
    s.numbers(NBKscan, NBKascii);
    s.bytes(state);
}

void DoruLib::Pages::stream(DoruStream &s) {
    s.numbers(EGApage, drawseg, screenseg, screenstart, screenpan);
    s.list(oldtiles);
    s.list(oldtiles2);
}

void DoruLib::TextWindow::stream(DoruStream &s) { s.numbers(win_xl, win_yl, win_xh, win_yh); }

void DoruLib::Speaker::stream(DoruStream &s) {
    s.number(SndPtr, 0, s.ANY);
    s.number(pausesndptr, 0, s.ANY);
    s.numbers(SPKactive, intcount, SndPriority, pausepriority, pauseintcount);
}

void DoruMain::play_state(DoruStream &s) {
    DoruLib::play_state(s);
    s.section("main");
    s.game(gamestate);
    s.number(numobj, 0, MAXOBJECTS);
    // The whole list goes through, whatever numobj says, so the number of objects stored doesn't
    // depend on the level.
    for (Obj &ob : objlist) s.object(ob, numsprites);
    s.number(tics, 0, MAXTICS);
    s.number(lasttimecount, 0, s.ANY);
    s.number(lastextra, -s.ANY, s.ANY);
    s.numbers(ox, oy, monxmax, monymax, playerxmax, playerymax);
    s.numbers(lastdir, LevelNumber, ankhtime, infoBlockMask, cheatmode);
    s.number(LevelDone, ex_nothing, ex_shellwarp);
}

void DoruScreens::play_state(DoruStream &s) {
    DoruMain::play_state(s);
    s.section("screens");
    // SaveMenu copies the world position from here into gamestate when it saves. In between the
    // two can differ, so both are stored.
    s.numbers(restoredGame, worldzuvux, worldzuvuy, worldCamX, worldCamY, oldx, oldy, ravorastate);
}

void DoruDemo::play_state(DoruStream &s) {
    DoruScreens::play_state(s);
    s.section("demo");
    for (Entrance &entrance : entrances) s.numbers(entrance.x, entrance.y, entrance.type);
}

void DoruActs::play_state(DoruStream &s) {
    DoruDemo::play_state(s);
    s.section("acts");
    s.number(pobjcount, 0, MAXPOBJECTS);
    for (PObj &pob : pobjlist) s.object(pob);
    s.object(obon, numsprites);
    for (ControlRecord *record : {&ctrl, &ctrl2}) {
        // Only the values of the direction enum from north to nodir pass.
        s.number(record->dir, north, nodir);
        s.numbers(record->button1, record->button2);
    }
    s.numbers(buttontouched, switchxtile, switchytile, lightson, sparksgone);
}

void DoruZuvu3::play_state(DoruStream &s) {
    DoruActs::play_state(s);
    s.section("zuvu3");
    for (Warp &warp : warps) s.numbers(warp.x, warp.y, warp.to);
    s.numbers(ravorax, ravoray, ravoraxmove, ravoraymove, ravoracount, ravoracooldown, ravoraoldtilex, ravoraoldtiley);
    s.number(ravorashape, 0, numsprites - 1);
}

}  // namespace doru
