/*
 * Drives the feed with a made-up game clock and a made-up sound device, and checks how much sound
 * it hands over and how far its own clock has come. Output keeps the device's queue: a step plays
 * some of it away, tells the feed how much room there is and adds what comes back. Other tests
 * call the feed directly with chosen times and rooms. A feed keeps its state between steps, so the
 * order of the calls matters.
 */
#include "shell/play/audio_feed.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace {

constexpr int EMPTY = SoundStream::QUEUE;

SoundEvent written(double at, int reg, int value) {
    return {DosMachine::seconds_to_units(at), SoundEvent::ADLIB, uint16_t(value), uint8_t(reg)};
}

// A device that plays what it is fed while the game's clock runs.
struct Output {
    explicit Output(AudioFeed &feed) : feed(feed) {}
    size_t step(double machine_t, double seconds_played = 0.005) {
        queued = std::max(0.0, queued - seconds_played * SOUND_RATE);
        // The queue is rounded up, so the feed isn't told of more room than there is. The exchange
        // empties events, so each is handed over once.
        const size_t got = feed.step(std::exchange(events, {}), machine_t, EMPTY - int(std::ceil(queued)), 0).size();
        queued += double(got);
        return got;
    }
    AudioFeed &feed;
    std::vector<SoundEvent> events;
    double queued = 0;
};

TEST(AudioFeed, FollowsTheGameAtAFixedDistance) {
    AudioFeed feed;
    Output output(feed);
    double t = 0;
    for (; t <= 0.12; t += 0.005) EXPECT_EQ(output.step(t, 0), 0u);
    for (; t < 3; t += 0.005) {
        output.step(t);
        ASSERT_NEAR(output.queued / SOUND_RATE, AudioFeed::LATENCY, 0.006) << t;
        ASSERT_NEAR(feed.audio.t, t, 0.001);
    }
}

// Sound devices take their sound in blocks, and may stand still for a moment.
TEST(AudioFeed, IsOnTimeAgainTwoSecondsAfterTheDeviceStoodStill) {
    for (const double block : {0.005, 0.02, 0.04, 0.085})
        for (const double stop : {0.0, 0.1, 0.3, 0.45, 0.7}) {
            SCOPED_TRACE(testing::Message() << "blocks of " << block << " s, a stop of " << stop << " s");
            AudioFeed feed;
            Output output(feed);
            double due = 0.12, least = 1, left_out = 0;
            for (double t = 0; t < 8; t += 0.005) {
                // Steps are 0.005 apart and sums of doubles aren't exact, so this narrow window
                // hits the one step at 3 s and adds the stop once.
                if (std::abs(t - 3) < 0.002) due += stop;
                const bool takes = t >= due;
                if (takes) due += block;
                const double before = feed.audio.t;
                const size_t got = output.step(t, takes ? block : 0);
                // What the feed's clock gains beyond the frames it handed over is sound left out;
                // one more frame is allowed for rounding.
                if (t > 0.13) left_out += std::max(0.0, feed.audio.t - before - double(got + 1) / SOUND_RATE);
                // The queue plus what the feed is behind the game makes the whole delay, measured
                // from 2.1 s after the stop.
                if (t > 3 + stop + 2.1) least = std::min(least, output.queued / SOUND_RATE + t - feed.audio.t);
            }
            EXPECT_LT(least, 0.2);
            EXPECT_GT(least, 0.03);
            EXPECT_TRUE(stop > 0 || left_out == 0) << "without need";
        }
}

TEST(AudioFeed, ADeviceThatStandsStillIsToldOnceUntilItHasBeenOnTimeForAWhile) {
    AudioFeed feed;
    Output output(feed);
    // t belongs to the lambda and goes on from call to call, so the periods below follow each
    // other as one run.
    auto lines = [&, t = 0.0](double seconds, bool plays) mutable {
        testing::internal::CaptureStdout();
        for (const double end = t + seconds; t < end; t += 0.005) output.step(t, plays ? 0.005 : 0);
        return std::ranges::count(testing::internal::GetCapturedStdout(), '\n');
    };
    EXPECT_EQ(lines(3, true), 0);
    EXPECT_EQ(lines(30, false), 1);
    EXPECT_EQ(lines(3, true), 0);
    EXPECT_EQ(lines(3, false), 0) << "still the same trouble";
    EXPECT_EQ(lines(15, true), 0);
    EXPECT_EQ(lines(3, false), 1);
}

TEST(AudioFeed, AStandingGamesSoundIsHeldInsteadOfRunningDry) {
    AudioFeed feed;
    Output output(feed);
    double t = 0;
    for (; t < 1; t += 0.005) output.step(t);
    for (int i = 0; i < 200; ++i) {
        output.step(t);
        ASSERT_GT(output.queued, 0.03 * SOUND_RATE);
    }
    EXPECT_LT(output.queued, 0.13 * SOUND_RATE);
}

TEST(AudioFeed, RefillsOnlyWhatHasNearlyRunDry) {
    EXPECT_EQ(AudioFeed::audio_refill(0.03, 0.01), 0);
    // The two times add up to 0.03 s and are filled up to 0.12 s: 0.12 - 0.02 - 0.01 = 0.09. At
    // 0.04 s in sum nothing is added yet.
    EXPECT_EQ(AudioFeed::audio_refill(0.02, 0.01), int(0.09 * SOUND_RATE));
    EXPECT_EQ(AudioFeed::audio_refill(0, 0), int(0.12 * SOUND_RATE));
}

TEST(AudioFeed, JumpsAheadWhenItHasFallenFarBehind) {
    AudioFeed feed;
    feed.step({}, 0.2, EMPTY, 0);
    feed.step({}, 0.7, 0, 0);
    EXPECT_NEAR(feed.audio.t, 0.2, 0.01) << "no room, but not far enough behind";
    feed.step({}, 0.8, 0, 0);
    // Being 0.6 s behind is too far, so the clock goes to 0.12 s behind the game: 0.8 - 0.12 =
    // 0.68.
    EXPECT_NEAR(feed.audio.t, 0.68, 0.01);
}

// An instrument is set up by many writes of one moment: the last of them must count.
TEST(AudioFeed, WritesOfOneMomentKeepTheirOrder) {
    AudioFeed feed;
    std::vector<SoundEvent> events;
    const int tone[][2] = {{0x20, 0x21}, {0x23, 0x21}, {0x40, 0x3F}, {0x60, 0xF0},
                           {0x63, 0xF0}, {0xC0, 1},    {0xA0, 0x41}};
    for (const auto &[reg, value] : tone) events.push_back(written(0.1, reg, value));
    // Register 0x43 weakens the tone: 63 is quietest and 0 loudest, so the tone reaches full
    // volume if the last write is the one that counts.
    for (int volume = 63; volume >= 0; --volume) events.push_back(written(0.1, 0x43, volume));
    events.push_back(written(0.1, 0xB0, 0x32));
    events.push_back({events.back().at, SoundEvent::EFFECT, 0x32, 0xB0});
    float loudest = 0;
    for (const StereoFrame &frame : feed.step(events, 0.3, EMPTY, 0)) loudest = std::max(loudest, frame.left);
    EXPECT_GT(loudest, 0.05);
    // 7 + 64 + 1 AdLib writes; the EFFECT event with the same register and value isn't counted.
    EXPECT_EQ(feed.audio.writes_applied, 72);
}

TEST(AudioFeed, AFastGameIsSilentAndKeepsNothing) {
    AudioFeed feed(true);
    for (double t = 0; t < 200; t += 0.5) EXPECT_TRUE(feed.step({written(t, 0x20, 1)}, t, EMPTY, 0).empty());
    EXPECT_EQ(feed.audio.writes_applied, 400);
}

}  // namespace
