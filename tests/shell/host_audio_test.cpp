/*
 * Feeds timed sound events to a HostAudio and measures the samples it renders, with no sound
 * device involved. Events carry a time in seconds, and rendering moves the audio's own clock on,
 * so successive calls give successive stretches of one sound. Speaker divisors, chip register
 * writes, effects and music tracks all end in the same frames, which the helpers judge by pitch
 * and loudness. Events are therefore queued before the stretch they belong to is rendered.
 */
#include "shell/play/host_audio.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/files.h"
#include "tests/support/doru_game.h"
#include "tests/support/heard.h"

namespace {

using Frames = std::vector<StereoFrame>;

// Renders in blocks of the given size, the last one shorter: 1000 frames in blocks of 247 make
// four whole ones and one of 12. The default is so large that everything comes in one call.
Frames render(HostAudio &audio, double seconds, int block = 1 << 30) {
    Frames frames;
    for (int left = int(seconds * HostAudio::RATE); left > 0; left -= block)
        audio.render(frames, std::min(left, block));
    return frames;
}

// The tone between two moments, from how often the wave rises through its middle.
double pitch(const Frames &frames, double from, double to) {
    const auto at = [](double seconds) { return size_t(seconds * HostAudio::RATE); };
    double first = 0, last = 0;
    // Starts at -1 because the first rise only marks where counting begins. Rises at samples 100,
    // 200 and 300 are two periods over 200 samples, so the pitch is RATE / 100. With fewer than
    // two rises the result is 0.
    int periods = -1;
    // Starts one sample late because each is compared with the one before. An end beyond the last
    // frame is cut off, so callers may pass a generous one.
    for (size_t i = at(from) + 1; i < std::min(at(to), frames.size()); ++i)
        if (frames[i - 1].left < 0 && frames[i].left >= 0) {
            if (++periods == 0) first = double(i);
            last = double(i);
        }
    return periods > 0 ? periods * HostAudio::RATE / (last - first) : 0;
}

// Looks at the left side alone; no frames at all count as silence.
float loudest(const Frames &frames) {
    float most = 0;
    for (const StereoFrame &frame : frames) most = std::max(most, std::abs(frame.left));
    return most;
}

// A lasting tone on a channel of the AdLib chip.
void play_tone(HostAudio &audio, int channel, double at = 0) {
    // The channel is simply added to every register. That fits channels 0 to 2, whose two
    // operators lie at the channel's number and three above it. The write to 0xB0 comes last since
    // it holds the key-on bit, and the tone should start with everything else set.
    const int writes[][2] = {{0x20, 0x21}, {0x23, 0x21}, {0x40, 0x3F}, {0x43, 0x00}, {0x60, 0xF0}, {0x63, 0xF0},
                             {0x80, 0x00}, {0x83, 0x00}, {0xC0, 0x01}, {0xA0, 0x41}, {0xB0, 0x32}};
    for (const auto &write : writes) audio.push_opl(at, write[0] + channel, write[1]);
}

// The timer's 1193182 Hz divided by 1193 is 1000.15 Hz. A divisor of 0 turns the speaker off, and
// silence is expected from 1 ms after that.
TEST(HostAudio, TheSpeakerHasTheTimersPitch) {
    HostAudio audio;
    audio.push_speaker(0, 1193);
    audio.push_speaker(0.5, 0);
    const Frames frames = render(audio, 1);
    EXPECT_NEAR(pitch(frames, 0, 0.5), 1000.15, 2);
    EXPECT_EQ(loudest({frames.begin() + int(0.501 * HostAudio::RATE), frames.end()}), 0);
}

TEST(HostAudio, VolumesChangeMusicAndEffectsApart) {
    // Builds a fresh audio for each measurement, so no volume or ringing tone is carried from one
    // to the next.
    const auto level = [](int channel, double music, double effects) {
        HostAudio audio;
        audio.configure(music, effects);
        play_tone(audio, channel);
        return loudest(render(audio, 0.2));
    };
    const float full = level(1, 1, 1);
    EXPECT_GT(full, 0.05);
    EXPECT_NEAR(level(1, 0.8, 0.4), 0.8 * full, 0.01 * full) << "music";
    EXPECT_NEAR(level(0, 0.8, 0.4), 0.4 * full, 0.01 * full) << "channel 0 plays the effects";
    EXPECT_NEAR(level(0, 0.8, 0.8), 0.8 * full, 0.01 * full) << "one chip for both";
    EXPECT_EQ(level(1, 0, 0), 0);
}

// The tone starts under equal volumes, which then become different while it sounds. Its key-off at
// 0.5 s comes after that change and must still reach it; the last stretch, from 0.6 to 0.8 s, has
// to be quiet.
TEST(HostAudio, AnEffectThatSoundsWhenTheVolumesPartStillEnds) {
    HostAudio audio;
    play_tone(audio, 0);
    // The tone's release rate was set to 0, with which it would not fade after key off. 0x0F gives
    // the fastest release.
    for (const int release : {0x80, 0x83}) audio.push_opl(0, release, 0x0F);
    audio.push_opl(0.5, 0xB0, 0x12);  // key off
    EXPECT_GT(loudest(render(audio, 0.2)), 0.05);
    audio.configure(1, 0.9);
    render(audio, 0.4);
    EXPECT_LT(loudest(render(audio, 0.2)), 0.01);
}

TEST(HostAudio, HeldSoundGoesOnWhileTheClockStands) {
    HostAudio audio;
    audio.push_speaker(0, 1193);
    audio.push_speaker(0.1, 0);
    Frames frames = render(audio, 0.09);
    const double t = audio.t;
    // The clock stands at 0.09 s, so the event at 0.1 s that silences the speaker stays ahead and
    // the tone fills all 5000 frames. The pitch is then measured across the border, where a jump
    // in the wave could add a false rise.
    audio.render(frames, 5000, true);
    EXPECT_EQ(audio.t, t);
    EXPECT_NEAR(pitch(frames, 0, 1), 1000.15, 2) << "no click where the held sound begins";
}

TEST(HostAudio, SkippedEventsTakeEffect) {
    HostAudio audio;
    audio.push_speaker(0.1, 1000);
    audio.push_speaker(5, 2386);
    // Both events lie before 10 s and neither is rendered. The later one decides what sounds:
    // 1193182 / 2386 is about 500 Hz.
    audio.skip_to(10);
    EXPECT_EQ(audio.t, 10);
    EXPECT_NEAR(pitch(render(audio, 0.5), 0, 1), 500, 1);
}

// The first effect would write its key-off at 0.4 s, inside the stretch where the second is
// measured. The pitches are compared as a ratio because only the frequency number differs: 0x280 /
// 0x241 is 640 / 577, about 1.11.
TEST(HostAudio, AnEffectEndsTheOneBefore) {
    HostAudio audio;
    const auto effect = [](double at, int frequency) {
        return std::vector<HostAudio::Write>{
            {at, 0x20, 0x21}, {at, 0x23, 0x21}, {at, 0x40, 0x3F},      {at, 0x43, 0},    {at, 0x60, 0xF0},
            {at, 0x63, 0xF0}, {at, 0xC0, 1},    {at, 0xA0, frequency}, {at, 0xB0, 0x32}, {at + 0.4, 0xB0, 0}};
    };
    audio.play_sfx(0, effect(0, 0x41));
    audio.play_sfx(0.2, effect(0.2, 0x80));
    const Frames frames = render(audio, 0.7);
    const double first = pitch(frames, 0.05, 0.2), second = pitch(frames, 0.25, 0.59);
    EXPECT_NEAR(second / first, double(0x280) / 0x241, 0.01) << "the first one's end no longer counts";
}

// Lays a track out as its length in bytes, then four bytes a record: register, value and a
// two-byte delay. Two records give a length of 8.
Bytes chunk(const std::vector<std::array<int, 3>> &records) {
    ByteWriter out;
    out.u16(uint16_t(records.size() * 4));
    for (const auto &[reg, value, delay] : records)
        out.u8(uint8_t(reg)), out.u8(uint8_t(value)), out.u16(uint16_t(delay));
    return out.data;
}

// One round is a tone and a rest of 56 delay units each, together 0.2 s. Sound and silence are
// looked for in the rounds at 0, 0.2 and 1.8 s, so the track has to repeat. The empty track at 2 s
// ends it.
TEST(HostAudio, MusicPlaysUntilAnotherTrackBegins) {
    const Bytes track = chunk({{0x21, 0x21, 0},
                               {0x24, 0x21, 0},
                               {0x41, 0x3F, 0},
                               {0x44, 0, 0},
                               {0x61, 0xF0, 0},
                               {0x64, 0xF0, 0},
                               {0x81, 0x0F, 0},
                               {0x84, 0x0F, 0},
                               {0xC1, 1, 0},
                               {0xA1, 0x41, 0},
                               {0xB1, 0x32, 56},
                               {0xB1, 0, 56}});
    HostAudio audio;
    audio.play_music(0, track);
    audio.play_music(2, {});
    const Frames frames = render(audio, 2.5);
    const auto level = [&](double from, double to) {
        return loudest({frames.begin() + int(from * HostAudio::RATE), frames.begin() + int(to * HostAudio::RATE)});
    };
    for (const double round : {0.0, 0.2, 1.8}) {
        EXPECT_GT(level(round + 0.02, round + 0.08), 0.05) << round;
        EXPECT_LT(level(round + 0.15, round + 0.18), 0.01) << round;
    }
    EXPECT_LT(level(2.1, 2.5), 0.01);
}

TEST(HostAudio, BrokenMusicIsSilentAndNeverHangs) {
    Bytes longer_than_it_is = chunk({{0xB1, 0x32, 10}, {0xB1, 0, 10}});
    // The length now claims far more than the 8 bytes of records that follow.
    longer_than_it_is[0] = 0xFF;
    // Tracks without data, without records, or with delays of 0 take no time to play. Repeating
    // one of those until time has passed would never finish.
    for (const Bytes &track :
         {Bytes{}, Bytes{4}, chunk({}), chunk({{0xB1, 0x32, 0}}), chunk({{1, 2, 0}, {3, 4, 0}}), longer_than_it_is}) {
        HostAudio audio;
        audio.play_music(0, track);
        EXPECT_LT(loudest(render(audio, 0.5)), 0.01);
    }
}

// Every sound of the made-up games, one after the other, as the games drive the speaker: one divisor a timer tick.
TEST(HostAudio, TheGamesSoundsComeOutCleanAndAtTheirPitch) {
    constexpr double TICK = 1 / 145.652;
    for (const int episode : {1, 2, 3}) {
        struct Tone {
            double from, to, hz;
        };
        std::vector<Tone> tones;
        // Both get the same events but are rendered in different block sizes, so any state lost
        // between two calls shows up as a differing sample.
        HostAudio whole, pieces;
        double at = 0;
        const std::shared_ptr<doru::DoruData> game = doru::doru_data(episode);
        for (const doru::DoruData::Sound &sound : game->sounds) {
            for (const uint16_t divisor : sound.divisors) {
                for (HostAudio *audio : {&whole, &pieces}) audio->push_speaker(at, divisor);
                const double hz = divisor ? HostAudio::PIT_HZ / divisor : 0;
                // Ticks with the same divisor are joined into one longer tone, which gives the
                // pitch more periods to be measured by. A divisor of 0 is kept as a tone of 0 Hz,
                // a silence.
                if (!tones.empty() && tones.back().hz == hz)
                    tones.back().to = at + TICK;
                else
                    tones.push_back({at, at + TICK, hz});
                at += TICK;
            }
        }
        const Frames frames = render(whole, at), same = render(pieces, at, 247);
        EXPECT_TRUE(write_wav("zuvu" + std::to_string(episode) + "_sounds.wav", frames));

        ASSERT_GT(tones.size(), 50u);
        EXPECT_LE(loudest(frames), 0.2001f) << "nothing is clipped";
        EXPECT_EQ(frames.size(), same.size());
        for (size_t i = 0; i < frames.size(); ++i)
            ASSERT_EQ(frames[i].left, same[i].left) << "a block's border can be heard at " << i;
        for (const Tone &tone : tones) {
            const double periods = (tone.to - tone.from) * tone.hz;
            // Short tones can't be measured well: 440 Hz for one tick is about 3 periods and is
            // skipped, for three ticks about 9 and is checked. Silences have 0 periods and are
            // skipped too.
            if (tone.hz > 8000 || periods < 8) continue;
            EXPECT_NEAR(pitch(frames, tone.from, tone.to) / tone.hz, 1, 0.03) << tone.hz << " Hz at " << tone.from;
        }
    }
}

}  // namespace
