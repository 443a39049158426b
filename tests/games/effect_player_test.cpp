// Sound effects of the later games, by what the speaker and the AdLib are told.
#include "games/engine/effect_player.h"

#include <gtest/gtest.h>

// A chunk is the number of tones in four bytes, the priority in two, the head and the tones. The
// head isn't counted: 17 bytes of it and two tones make 25 bytes with a length of 2.
static std::shared_ptr<const Bytes> effect(int priority, const Bytes &tones, const Bytes &head = {}) {
    ByteWriter chunk;
    chunk.u32(uint32_t(tones.size()));
    chunk.u16(uint16_t(priority));
    chunk.bytes(head);
    chunk.bytes(tones);
    return std::make_shared<const Bytes>(chunk.data);
}

static std::vector<std::pair<int, int>> heard(DosMachine &vm) {  // register, value; the speaker's is -1
    std::vector<std::pair<int, int>> events;
    for (const SoundEvent &event : vm.sounds)
        events.emplace_back(event.kind == SoundEvent::SPEAKER ? -1 : event.reg, event.value);
    // Emptied, so that the next call tells just what came since this one.
    vm.sounds.clear();
    return events;
}

using Events = std::vector<std::pair<int, int>>;

TEST(EffectPlayer, DrivesTheSpeaker) {
    DosMachine vm;
    vm.record_sounds = true;
    EffectPlayer player;
    ASSERT_TRUE(player.play(vm, EffectPlayer::SPEAKER, 7, effect(10, {10, 10, 0, 3})));
    // A tone is told to the speaker as 60 times its number: 10 gives 600, 3 gives 180. A repeated
    // tone tells it nothing, 0 makes it silent, and the last step also ends the effect, hence its
    // third event.
    const Events steps[] = {{{-1, 0}, {-1, 600}}, {}, {{-1, 0}}, {{-1, 0}, {-1, 180}, {-1, 0}}};
    for (const Events &step : steps) {
        EXPECT_EQ(player.playing(), 7);
        player.step(vm);
        EXPECT_EQ(heard(vm), step);
    }
    EXPECT_EQ(player.playing(), 0);
    player.step(vm);
    EXPECT_TRUE(vm.sounds.empty());
}

TEST(EffectPlayer, DrivesTheAdlib) {
    DosMachine vm;
    vm.record_sounds = true;
    // The first ten bytes go to the ten registers from 0x20 to 0xE3 in that order. The last gives
    // the octave by its lower three bits: 13 leaves 5, and 5 * 4 + 0x20 is the 0x34 written with
    // the tone.
    const Bytes head = {1, 2, 3, 20, 5, 6, 7, 8, 9, 10, 0, 0, 0, 0, 0, 0, 13};  // the last one: octave 5
    // The level at 0x43 is an attenuation, so the quiet effect has the higher number, 32 instead
    // of 20.
    for (const bool quiet : {false, true}) {
        EffectPlayer player;
        ASSERT_TRUE(player.play(vm, EffectPlayer::ADLIB, 1, effect(10, {90, 0}, head), quiet));
        EXPECT_EQ(heard(vm), (Events{{0xB0, 0},
                                     {0x20, 1},
                                     {0x23, 2},
                                     {0x40, 3},
                                     {0x43, quiet ? 32 : 20},
                                     {0x60, 5},
                                     {0x63, 6},
                                     {0x80, 7},
                                     {0x83, 8},
                                     {0xE0, 9},
                                     {0xE3, 10}}));
        player.step(vm);
        EXPECT_EQ(heard(vm), (Events{{0xA0, 90}, {0xB0, 0x34}}));
        player.step(vm);
        EXPECT_EQ(heard(vm), (Events{{0xB0, 0}, {0xB0, 0}}));
        EXPECT_EQ(player.playing(), 0);
    }
}

TEST(EffectPlayer, LetsTheMoreImportantOneSound) {
    DosMachine vm;
    EffectPlayer player;
    const auto play = [&](int number, int priority) {
        return player.play(vm, EffectPlayer::SPEAKER, number, effect(priority, {1}));
    };
    // The second call is true although effect 1 goes on: the answer says that the chunk is usable,
    // not that it sounds. An equal priority takes over, and after the end even 0 will do.
    EXPECT_TRUE(play(1, 20) && play(2, 10));
    EXPECT_EQ(player.playing(), 1);
    EXPECT_TRUE(play(3, 20));
    EXPECT_EQ(player.playing(), 3);
    player.step(vm);
    EXPECT_TRUE(play(4, 0));
    EXPECT_EQ(player.playing(), 4);

    std::string error;
    // No chunk, one without tones, one too short for its length and priority, and an instrument of
    // zeros. Effect 4 has priority 0, so it isn't the rank of those with 50 that keeps them out.
    const std::shared_ptr<const Bytes> silent[] = {nullptr, effect(50, {}), std::make_shared<const Bytes>(Bytes{1, 0}),
                                                   effect(50, Bytes(3, 1), Bytes(17))};
    for (const auto &chunk : silent) {
        error = "";
        EXPECT_FALSE(player.play(vm, EffectPlayer::ADLIB, 5, chunk, false, &error));
        EXPECT_NE(error, "");
        EXPECT_EQ(player.playing(), 4);
    }
    // A chunk that promises more than it holds ends where its bytes end.
    Bytes damaged = *effect(50, {1, 2});
    damaged[3] = 255;
    EXPECT_TRUE(player.play(vm, EffectPlayer::SPEAKER, 6, std::make_shared<const Bytes>(damaged)));
    player.step(vm), player.step(vm);
    EXPECT_EQ(player.playing(), 0);
}
