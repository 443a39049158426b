/*
 * Runs a simulated PC step by step and checks what it delivers and at which moment: timer ticks,
 * retraces, keys, pictures and sounds. The tests set the machine's handlers, move its clock `now`
 * by waiting or by charging work, and compare the times to the unit. Keyboard gathers the key
 * events together with their times. Snapshots are compared as a whole, so they also show
 * remainders and debts that the clock alone doesn't.
 */
#include "sim/dos_machine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

// A millisecond has PIT_HZ units, so one count of the timer chip is exactly 1000 units and the
// periods below need no rounding.
constexpr int64_t MS = DosMachine::PIT_HZ;

void set_timer(DosMachine &pc, int ticks) {
    pc.out8(0x43, 0x36);
    pc.out8(0x40, ticks & 255);
    pc.out8(0x40, ticks >> 8);
}

struct KeyEvent {
    int64_t at;
    int code;
    bool operator==(const KeyEvent &) const = default;
};
void PrintTo(const KeyEvent &event, std::ostream *out) {
    *out << event.code << " at " << double(event.at) / MS << " ms";
}

// The key events that a machine delivers, in order.
struct Keyboard {
    // The handler refers to this object and to the machine, so both have to stay in place while
    // the machine runs. It reads port 0x60 at once, since the next key replaces the byte.
    explicit Keyboard(DosMachine &pc) {
        pc.int9 = [&] { events.push_back({pc.now, pc.in8(0x60)}); };
    }
    std::vector<KeyEvent> events;
};

}  // namespace

TEST(DosMachine, DeliversEventsOfOneInstantInOrder) {
    DosMachine pc;
    std::string log;
    pc.pace = [&] { log += 'p'; };
    pc.int8 = [&] { log += pc.vbl_count == 2 ? 'T' : 't'; };
    pc.int9 = [&] { log += 'k'; };
    pc.on_display = [&] { log += 'd'; };
    pc.advance_to(100);
    pc.add_key(0.000005, 31);  // at 5000 or a little later
    const int64_t instant = DosMachine::seconds_to_units(0.000005);
    // The picture, the tick and the key now fall due at the same moment. The log shows their
    // order, with a call of `pace` before each and one at the end.
    pc.display_due = pc.next_tick = instant, pc.band = 49;
    log.clear();
    pc.advance_to(instant);
    EXPECT_EQ(log, "pdptpkp");

    pc.next_tick = pc.next_vbl = instant + 10;
    log.clear();
    pc.advance_to(instant + 10);
    EXPECT_EQ(log, "ppTp") << "the retrace comes before the tick";

    log.clear();
    // A time that has passed already changes nothing: the clock doesn't go back, and no handler
    // runs.
    pc.advance_to(10);
    EXPECT_EQ(pc.now, instant + 10);
    EXPECT_EQ(log, "");
}

TEST(DosMachine, ScansThePictureWhileTheRefreshRuns) {
    DosMachine pc;
    std::vector<int64_t> shown;
    pc.on_display = [&] { shown.push_back(pc.now); };
    pc.advance_to(DosMachine::VBL_PERIOD * 2 - 1);
    EXPECT_THAT(shown, ElementsAre(16265964, 16265964 + DosMachine::VBL_PERIOD));

    pc.card.bios_set_active_page(1);
    // A new page waits for the retrace; until then the old start stays in use.
    EXPECT_EQ(pc.card.display_start, 0);
    pc.wait_retrace_start();
    EXPECT_EQ(pc.card.display_start, 8192);
    EXPECT_TRUE(pc.in_retrace());

    const int64_t start = pc.now;
    pc.cpu_work(10);
    pc.wait_vbl(1);
    // The 10 units of work are part of the wait: it ends at the next retrace, not a whole period
    // after the work.
    EXPECT_EQ(pc.now, start + DosMachine::VBL_PERIOD);
    pc.wait_in_retrace();
    EXPECT_EQ(pc.now, start + DosMachine::VBL_PERIOD);
    pc.wait_retrace_end();
    EXPECT_EQ(pc.now, start + DosMachine::VBL_PERIOD + DosMachine::RETRACE_LEN);
}

TEST(DosMachine, TimerTicksFollowTheProgrammedPeriod) {
    DosMachine pc;
    std::vector<int64_t> ticks;
    pc.int8 = [&] {
        ticks.push_back(pc.now);
        if (ticks.size() < 3) return;
        // Without this, the offset would shift the new period too. The fourth tick then comes 1000
        // counts, or 1000000 units, after the third: 16384000 + 1000000 = 17384000.
        pc.timer_offset = 0;
        set_timer(pc, 1000);  // replaces the tick planned before the handler ran
    };
    pc.advance_to(1000);
    pc.timer_offset = -2539712;
    pc.out8(0x40, 99);    // a low byte alone changes nothing
    pc.out8(0x43, 0x36);  // and this forgets it
    set_timer(pc, 8192);
    // 8192 counts are 8192000 units, and the offset takes away 2539712, which leaves 5652288 after
    // the 1000 already gone.
    const int64_t first = 1000 + 5652288;
    pc.advance_to(first + 17999999);
    EXPECT_THAT(ticks, ElementsAre(first, first + 8192000, first + 16384000, first + 17384000));
    set_timer(pc, 0);
    EXPECT_EQ(pc.pit0_reload, 65536);
}

TEST(DosMachine, SmallChargesAddUpToALargeOne) {
    DosMachine one, many;
    one.set_cycles(20000), many.set_cycles(20000);
    one.instructions(1000);
    for (int i = 0; i < 1000; ++i) many.instructions(1);
    EXPECT_EQ(one.now, 59659);
    // 1000 instructions at 20000 per millisecond take 59659.1 units. The tenth is kept as a
    // remainder; if it were dropped at each call, a thousand single instructions would add up to
    // only 59000.
    EXPECT_EQ(one.instr_rem, 2000000);
    EXPECT_EQ(many.snapshot(), one.snapshot());
}

TEST(DosMachine, ChargesCardAccesses) {
    DosMachine pc;
    pc.card.mem_read(0);
    pc.cpu_work(0);
    EXPECT_EQ(pc.now, 0);
    pc.vga_access_units = 50;
    pc.card.mem_read(0);
    // A 16-bit write counts as two accesses, so with the read before it three are owed. They reach
    // the clock at the next cpu_work().
    pc.out16(EgaCard::GC_INDEX, 5);

    // What is still owed at a snapshot is owed after it is restored, however busy the card was in between.
    const DosMachine::Snapshot before = pc.snapshot();
    pc.card.color_fill(0, 1, 1000);
    pc.cpu_work(7);
    EXPECT_EQ(pc.now, 50 * 1003 + 7);
    pc.restore(before);
    pc.cpu_work(7);
    EXPECT_EQ(pc.now, 50 * 3 + 7);
}

TEST(DosMachine, NotesEverySoundInOneList) {
    DosMachine pc;
    pc.record_sounds = true;
    pc.out8(0x43, 0xB6);
    pc.out8(0x42, 0x34), pc.out8(0x42, 0x12);
    pc.cpu_work(10);
    pc.out8(0x61, 1);  // half on is off
    pc.out8(0x61, 3);
    pc.cpu_work(10);
    // The new count is noted once, when its high byte has arrived; the half-written one leaves no
    // entry.
    pc.out8(0x42, 0x35), pc.out8(0x42, 0x12);
    pc.out8(0x61, 0);
    pc.effect(7);
    pc.adlib(0xB0, 0x32);
    const auto speaker = [](int64_t at, uint16_t count) { return SoundEvent{at, SoundEvent::SPEAKER, count}; };
    EXPECT_THAT(pc.sounds,
                ElementsAre(speaker(0, 0), speaker(10, 0x1234), speaker(20, 0x1235), speaker(20, 0),
                            SoundEvent{20, SoundEvent::EFFECT, 7}, SoundEvent{20, SoundEvent::ADLIB, 0x32, 0xB0}));
    EXPECT_EQ(pc.in8(0x201), 255);
}

TEST(DosMachine, ReachesItsTimeLimitOnce) {
    DosMachine pc;
    std::vector<int64_t> reached;
    pc.on_limit = [&] { reached.push_back(pc.now); };
    // The limit lies between two events, so it is noticed at the retrace 5 units later, and not
    // again on the way to a full second.
    pc.time_limit = DosMachine::VBL_PERIOD - 5;
    pc.advance_to(DosMachine::SECOND);
    EXPECT_THAT(reached, ElementsAre(DosMachine::VBL_PERIOD));
}

TEST(DosMachine, PollsReachTheNextEvent) {
    DosMachine pc;
    // The first poll() delivers what is due already and takes no time; the next one has to move
    // the clock.
    pc.poll();  // the retrace at 0
    EXPECT_EQ(pc.now, 0);
    pc.poll();
    EXPECT_EQ(pc.now, 37916 * 37);
    pc.poll_event();  // over the other bands
    EXPECT_EQ(pc.now, DosMachine::VBL_PERIOD);
}

TEST(DosKeyboard, RepeatsTheKeyPressedLast) {
    DosMachine pc;
    Keyboard keys(pc);
    const int64_t start = 10 * MS + 357955;
    pc.advance_to(start - 1);
    pc.key_down_now(30);
    // Time for two repeats: the first after 500 ms, the second 33 ms later. A third would come at
    // 566 ms.
    pc.advance_to(start + 540 * MS);
    EXPECT_THAT(keys.events,
                ElementsAre(KeyEvent{start, 30}, KeyEvent{start + 500 * MS, 30}, KeyEvent{start + 533 * MS, 30}));

    keys.events.clear();
    pc.key_down_now(31);
    pc.advance_to(pc.now + 505 * MS);
    pc.key_up_now(31);  // 30 is still down, but repeats no more
    pc.advance_to(pc.now + 2000 * MS);
    ASSERT_EQ(keys.events.size(), 3u);
    EXPECT_EQ(keys.events[1].code, 31);
    EXPECT_EQ(keys.events[2].code, 31 + 128);

    // The same key again without a release: the short pause.
    keys.events.clear();
    pc.key_down_now(32);
    pc.advance_to(pc.now + 100 * MS);
    pc.key_down_now(32);
    // The key repeats after 33 ms this time, which makes three events: two presses and one repeat.
    // The long pause would leave two.
    pc.advance_to(pc.now + 34 * MS);
    EXPECT_EQ(keys.events.size(), 3u);
}

// Held for minutes, a key falls silent after one; whatever comes next must not bring the missed repeats.
TEST(DosKeyboard, ALongHeldKeyNeverFloodsTheGame) {
    DosMachine pc;
    Keyboard keys(pc);
    pc.key_down_now(30);
    pc.advance_to(300 * DosMachine::SECOND);
    // After the pause of 500 ms the repeats go on for a minute, 33 ms apart: 1 + 60000 / 33 =
    // 1819, besides the press itself.
    EXPECT_EQ(keys.events.size(), 1u + 1819);
    keys.events.clear();
    // An event left over in the past would be reported on stderr, so the output has to stay empty.
    testing::internal::CaptureStderr();
    pc.key_down_now(31);
    pc.key_up_now(31);
    pc.key_up_now(30);
    pc.advance_to(pc.now + DosMachine::SECOND);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
    std::vector<int> codes;
    for (const KeyEvent &event : keys.events) codes.push_back(event.code);
    EXPECT_THAT(codes, ElementsAre(31, 31 + 128, 30 + 128));
}

TEST(DosKeyboard, FollowsAScript) {
    DosMachine pc;
    // 0 turns repeats off; otherwise key 28, held from second 3 to the end, would fill the list.
    pc.repeat_pause_ms = 0;
    Keyboard keys(pc);
    pc.add_key_after("menu", 1, 57);
    pc.add_key(3, 28, 5);
    pc.add_key(2, 72, 0.5);
    const int64_t late = DosMachine::seconds_to_units(8);
    // Takes back the release at 3 + 5 seconds, so key 28 stays down. The second try finds nothing
    // left to cancel.
    EXPECT_TRUE(pc.cancel_key(28 + 128, late));
    EXPECT_FALSE(pc.cancel_key(28 + 128, late));
    pc.advance_to(DosMachine::SECOND / 2);
    pc.mark("menu");
    // The key was planned by the first mark, at 0.5 + 1 seconds; a second mark doesn't play it
    // again.
    pc.mark("menu");
    pc.add_key_after("menu", 1, 1);  // too late
    pc.advance_to(10 * DosMachine::SECOND);
    const auto event = [](double at, int code) { return KeyEvent{DosMachine::seconds_to_units(at), code}; };
    EXPECT_THAT(keys.events, ElementsAreArray({event(1.5, 57), event(1.6, 57 + 128), event(2, 72), event(2.5, 72 + 128),
                                               event(3, 28)}));
    EXPECT_FALSE(pc.cancel_key(28, DosMachine::seconds_to_units(3)));
}

TEST(DosKeyboard, SkipsAKeyOfThePast) {
    DosMachine pc;
    Keyboard keys(pc);
    pc.advance_to(DosMachine::SECOND);
    testing::internal::CaptureStderr();
    pc.add_key(0.5, 30, 1);
    pc.poll();
    EXPECT_EQ(pc.now, DosMachine::SECOND);
    EXPECT_THAT(testing::internal::GetCapturedStderr(),
                testing::HasSubstr("DosMachine: an undelivered key event lies in the past (index 0)"));
    pc.advance_to(2 * DosMachine::SECOND);
    EXPECT_EQ(keys.events.back().code, 30 + 128);
    EXPECT_GE(keys.events.front().at, DosMachine::SECOND);
}

TEST(DosMachine, RunsOnAlikeFromASnapshot) {
    DosMachine pc;
    Keyboard keys(pc);
    // The graphics mode and the held key give the snapshot more to keep than a clock: the card's
    // state and a repeat that is under way.
    pc.card.bios_set_video_mode(EgaCard::MODE_EGA);
    pc.key_down_now(30);
    pc.advance_to(DosMachine::SECOND);
    const DosMachine::Snapshot middle = pc.snapshot();
    const auto run = [&] {
        keys.events.clear();
        pc.card.color_fill(100, 3, 500);
        pc.advance_to(2 * DosMachine::SECOND);
        return keys.events;
    };
    const std::vector<KeyEvent> first = run();
    const DosMachine::Snapshot end = pc.snapshot();
    pc.restore(middle);
    EXPECT_EQ(run(), first);
    EXPECT_EQ(pc.snapshot(), end);
}

TEST(DosMachine, TakesASnapshotOfAMachineThatHadMoreKeys) {
    DosMachine busy, quiet;
    // Leaves 200 delivered events behind in one machine. The other has none of its own, and after
    // the restore its new key still has to arrive, alone.
    for (int i = 0; i < 100; ++i) busy.add_key(0.01 * i, 30, 0.001);
    busy.advance_to(2 * DosMachine::SECOND);
    quiet.restore(busy.snapshot());
    std::vector<int> bytes;
    quiet.int9 = [&] { bytes.push_back(quiet.port60); };
    quiet.key_down_now(57);
    quiet.cpu_work(DosMachine::SECOND / 100);
    EXPECT_THAT(bytes, ElementsAre(57));
}
