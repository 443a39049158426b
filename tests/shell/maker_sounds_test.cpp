// What the level editor sounds like.
#include "shell/maker/maker_sounds.h"

#include <gtest/gtest.h>

#include "base/clock.h"
#include "games/engines.h"
#include "tests/support/made_up_games.h"

// Takes the distance from zero, so a wave that swings further down than up is measured as well; an
// empty wave gives 0.
static int peak_of(const MakerSounds::Wave &wave) {
    int peak = 0;
    for (const int sample : wave.samples) peak = std::max(peak, std::abs(sample));
    return peak;
}

TEST(MakerSounds, EveryEventIsHeardInEveryGame) {
    const SoundPlayer keeps_the_device_open;
    for (const char *id : {"zuvu1", "zuvu5", "vadadir"}) {
        const GameContentsPtr contents = load_contents(made_up_game(id));
        ASSERT_TRUE(contents) << id;
        for (const MakerSounds::Event &event : MakerSounds::EVENTS) {
            // A new object for each event, so playing() counts that event alone. Volume 0 comes
            // first: the same object must then stay at 0, and reach 1 at 0.5.
            MakerSounds sounds;
            sounds.use(contents, 0);
            sounds.play(event.name);
            EXPECT_EQ(sounds.playing(), 0) << "switched off";
            sounds.use(contents, 0.5);
            sounds.play(event.name);
            EXPECT_EQ(sounds.playing(), 1) << id << " " << event.name;
        }
    }
}

TEST(MakerSounds, AStrokeDoesNotRattle) {
    MakerSounds sounds;
    sounds.use(load_contents(made_up_game("zuvu1")), 1);
    for (int i = 0; i < 5; ++i) sounds.play("paint");
    EXPECT_EQ(sounds.playing(), 1);
}

TEST(MakerSounds, TheSpeakerKeepsItsToneForATickAndIsEquallyLoud) {
    constexpr size_t TICK = 157;
    const MakerSounds::Wave wave = MakerSounds::_speaker({1193, 0, 2386});  // 1000 Hz, nothing, 500 Hz
    ASSERT_EQ(wave.samples.size(), 3 * TICK);
    EXPECT_EQ(peak_of(wave), MakerSounds::PEAK);
    // Counts changes between neighbouring samples inside one tick. It starts at the second sample,
    // so a jump from the tick before is left out.
    const auto turns = [&](size_t tick) {
        int count = 0;
        for (size_t i = tick * TICK + 1; i < (tick + 1) * TICK; ++i) count += wave.samples[i] != wave.samples[i - 1];
        return count;
    };
    // A square wave turns twice a period, so half the frequency gives half the turns: 14 and 7.
    // One more or less is allowed, as a turn may fall on either side of the tick's edge.
    EXPECT_NEAR(turns(0), 14, 1);
    EXPECT_EQ(wave.samples[TICK + 5], 0);
    EXPECT_NEAR(turns(2), 7, 1);
    EXPECT_EQ(peak_of(MakerSounds::_speaker({0, 0})), 0);
}

TEST(MakerSounds, AnEndlessAdLibSoundIsCut) {
    Bytes chunk(23 + 100'000, 60);
    chunk[0] = 0xFF, chunk[1] = 0xFF, chunk[2] = 0xFF, chunk[3] = 0;
    // The limit is in samples: ten seconds at SOUND_RATE.
    EXPECT_LE(MakerSounds::_adlib(chunk).samples.size(), size_t(10 * SOUND_RATE));
    EXPECT_TRUE(MakerSounds::_adlib(Bytes(23)).samples.empty());
}
