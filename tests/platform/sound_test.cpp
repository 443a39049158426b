// Sound: what the queue counts, tones that keep their pitch at another rate, and the AdLib chip.
#include "platform/sound.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <numbers>
#include <thread>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/main_thread.h"
#include "platform/resampler.h"

static bool wait_for(const std::function<bool()> &what) {
    for (int i = 0; i < 2000 && !what(); ++i) sleep_usec(5000);
    return what();
}

// The same accounts whether a device plays (SDL's dummy one, at its own pace) or none is there.
class Stream : public testing::TestWithParam<const char *> {};

TEST_P(Stream, CountsItsRoomAndWhatWasMissing) {
    set_environment("SDL_AUDIODRIVER", GetParam());
    SoundStream stream;
    EXPECT_EQ(stream.has_device(), std::string(GetParam()) == "dummy");
    sleep_usec(50'000);
    EXPECT_EQ(stream.missing(), 0u) << "nothing was promised yet";

    stream.set_paused(true);
    const std::vector<StereoFrame> frames(20'000);
    EXPECT_EQ(stream.push(frames), SoundStream::QUEUE) << "takes what fits";
    EXPECT_EQ(stream.push(frames), 0);
    sleep_usec(50'000);
    EXPECT_EQ(stream.room(), 0) << "paused";

    const int64_t start = clock_usec();
    stream.set_paused(false);
    EXPECT_TRUE(wait_for([&] { return stream.room() == SoundStream::QUEUE; }));
    EXPECT_GT(clock_usec() - start, 150'000) << "a quarter of a second of sound, less what the device takes ahead";
    EXPECT_TRUE(wait_for([&] { return stream.missing() > 1000; }));
}

INSTANTIATE_TEST_SUITE_P(Devices, Stream, testing::Values("dummy", "nowhere"));

// As SDL tells of devices that come and go.
static void tell(uint32_t type, uint32_t which) {
    SDL_Event event{};
    event.type = type;
    event.adevice.which = which;
    SDL_PushEvent(&event);
}

static void lose_the_device() {
    for (uint32_t id = 1; id < 10; ++id) tell(SDL_AUDIODEVICEREMOVED, id);  // one of them is ours
    run_deferred_calls();
}

TEST(SoundStream, GoesOnWhenItsDeviceVanishes) {
    set_environment("SDL_AUDIODRIVER", "dummy");
    SoundStream stream;
    std::jthread feeder([&](const std::stop_token &enough) {
        for (; !enough.stop_requested(); sleep_usec(2000)) stream.push(std::vector<StereoFrame>(SoundStream::QUEUE));
    });
    sleep_usec(600'000);
    testing::internal::CaptureStdout();
    lose_the_device();
    const std::string said = testing::internal::GetCapturedStdout();
    EXPECT_NE(said.find("The sound device is gone"), std::string::npos) << said;
    EXPECT_TRUE(stream.has_device()) << "another one was there";
    EXPECT_LT(stream.missing(), 2500u) << "what was played before isn't taken once more";
    feeder = {};
    EXPECT_TRUE(wait_for([&] { return stream.room() == SoundStream::QUEUE; }));
}

// 0 is another device, or, with newer SDLs, ours: that one stays in SDL's list.
TEST(SoundStream, KeepsItsDeviceWhenOthersComeAndGo) {
    set_environment("SDL_AUDIODRIVER", "dummy");
    const SoundStream stream;
    run_deferred_calls();
    const auto said_when = [](const std::vector<uint32_t> &told) {
        testing::internal::CaptureStdout();
        for (const uint32_t type : told) tell(type, 0);
        run_deferred_calls();
        return testing::internal::GetCapturedStdout();
    };
    EXPECT_EQ(said_when({SDL_AUDIODEVICEREMOVED, SDL_AUDIODEVICEADDED}), "");
    EXPECT_NE(said_when({SDL_AUDIODEVICEREMOVED}), "");
}

// As when another program has the device for itself at first, and when the sound server starts again: nobody tells that it
// can be had.
TEST(SoundStream, FindsADeviceThatCouldNotBeHad) {
    const TemporaryFolder disk;
    const std::string there = join_path(disk.path, "heard.raw"), gone = join_path(disk.path, "no folder/heard.raw");
    set_environment("SDL_AUDIODRIVER", "disk");
    set_environment("SDL_DISKAUDIOFILE", gone);
    SoundStream stream;
    for (const char *const when : {"taken at first", "lost"}) {
        run_deferred_calls();  // SDL tells once what there is
        EXPECT_FALSE(stream.has_device()) << when;
        set_environment("SDL_DISKAUDIOFILE", there);
        EXPECT_TRUE(wait_for([&] {
            stream.room();  // as a running game asks all the time
            run_deferred_calls();
            return stream.has_device();
        })) << when;
        set_environment("SDL_DISKAUDIOFILE", gone);
        lose_the_device();
    }
}

// What SDL would have played is written to a file.
static std::vector<float> values_in(const std::string &path) {
    const Bytes file = read_file(path).value_or(Bytes());
    std::vector<float> values(file.size() / sizeof(float));
    if (!values.empty()) std::memcpy(values.data(), file.data(), values.size() * sizeof(float));
    return values;
}

TEST(SoundStream, EndsWithoutAClick) {
    const TemporaryFolder disk;
    const std::string heard = join_path(disk.path, "heard.raw");
    set_environment("SDL_AUDIODRIVER", "disk");
    set_environment("SDL_DISKAUDIOFILE", heard);
    {
        SoundStream stream;
        std::vector<StereoFrame> frames(SoundStream::QUEUE, {0.5f, 0.5f});
        for (size_t i = 0; i < 1000; ++i) frames[i] = {float(i) / 2000, float(i) / 2000};
        stream.push(frames);
        EXPECT_TRUE(wait_for([&] { return stream.room() > 3000; }));
    }
    const std::vector<float> values = values_in(heard);
    float before = 0, jump = 0, loudest = 0;
    for (size_t i = 0; i < values.size(); i += 2) {
        jump = std::max(jump, std::abs(values[i] - std::exchange(before, values[i])));
        loudest = std::max(loudest, values[i]);
    }
    EXPECT_EQ(loudest, 0.5f);
    EXPECT_EQ(before, 0);
    EXPECT_LT(jump, 0.01f);
}

TEST(SoundPlayer, PlaysSixAtOnceToTheirEnd) {
    set_environment("SDL_AUDIODRIVER", "dummy");
    SoundPlayer player;
    const std::vector<int16_t> wave(22050, 1000);  // a second: a slow machine still gets all nine in
    for (int i = 0; i < 9; ++i) player.play(wave, 22050);
    EXPECT_EQ(player.playing(), 6);
    EXPECT_TRUE(wait_for([&] { return player.playing() == 0; }));
}

#ifndef _WIN32  // there SDL takes the delay for the file's name
// A minute of silence passes at once: this device is as fast as can be.
TEST(SoundPlayer, LetsTheDeviceRestAndIsHeardWholeAfterwards) {
    const TemporaryFolder disk;
    const std::string heard = join_path(disk.path, "heard.raw");
    set_environment("SDL_AUDIODRIVER", "disk");
    set_environment("SDL_DISKAUDIOFILE", heard);
    set_environment("SDL_DISKAUDIODELAY", "0");
    SoundStream game;
    SoundPlayer player;
    const auto a_minute_passed = [&] {
        return list_folder(disk.path).front().size > 61 * SOUND_RATE * sizeof(StereoFrame);
    };
    EXPECT_TRUE(wait_for(a_minute_passed));
    run_deferred_calls();
    EXPECT_TRUE(game.has_device()) << "a game that runs can be heard at any time";
    game.set_paused(true);
    EXPECT_TRUE(wait_for([&] { return run_deferred_calls(), !game.has_device(); }));

    set_environment("SDL_DISKAUDIODELAY", "20");
    player.play(std::vector<int16_t>(5000, 16384), SOUND_RATE);
    run_deferred_calls();
    EXPECT_TRUE(game.has_device());
    EXPECT_TRUE(wait_for([&] { return std::ranges::count(values_in(heard), 0.5f) == 2 * 5000; }));
}
#endif

TEST(Resampler, KeepsPitchAndLoudness) {
    const struct {
        double from, to, tone;
    } cases[] = {
        {SOUND_RATE, 48000, 1000}, {SOUND_RATE, 44100, 8000}, {22050, SOUND_RATE, 440}, {SOUND_RATE, 96000, 5000}};
    for (const auto &c : cases) {
        Resampler resampler(c.from, c.to);
        double fed = 0, error = 0;
        int made = 0;
        for (int block = 0; block < 20; ++block) {
            std::vector<StereoFrame> out(size_t(300 + block * 7));
            for (int i = resampler.needed(int(out.size())); i > 0; --i) {
                const float value = float(std::sin(2 * std::numbers::pi * c.tone * fed++ / c.from));
                resampler.add({value, -value});
            }
            EXPECT_EQ(resampler.needed(int(out.size())), 0);
            resampler.make(out);
            for (const StereoFrame &frame : out) {
                const double ideal = std::sin(2 * std::numbers::pi * c.tone * made++ / c.to);
                if (made > 100) error = std::max({error, std::abs(frame.left - ideal), std::abs(frame.right + ideal)});
            }
        }
        EXPECT_LT(error, 0.01) << c.from << " to " << c.to;
    }
}

// A plain sine from the second operator, at frequency number 577 in block 4: 437 Hz.
static void sound_note(OplChip &chip, int channel) {
    const int operators = channel % 3 + channel / 3 * 8;
    const int writes[][2] = {{0x20 + operators, 0x21},
                             {0x23 + operators, 0x21},
                             {0x40 + operators, 0x3F},
                             {0x43 + operators, 0x00},
                             {0x60 + operators, 0xF0},
                             {0x63 + operators, 0xF0},
                             {0x80 + operators, 0x0F},
                             {0x83 + operators, 0x0F},
                             {0xC0 + channel, 0x01},
                             {0xA0 + channel, 577 & 255},
                             {0xB0 + channel, 0x20 | 4 << 2 | 577 >> 8}};
    for (const auto &[reg, value] : writes) chip.write(reg, value);
}

TEST(OplChip, StartsSilentAndSoundsTheWrittenNotes) {
    const auto chip = make_opl_chip();
    for (int i = 0; i < 1000; ++i) ASSERT_LE(std::abs(chip->sample()), 2);
    int peak = 0, jump = 0, before = 0;
    const auto rises = [&] {
        int count = 0;
        for (int i = 0; i < SOUND_RATE; ++i) {
            const int sample = chip->sample();
            count += before < 0 && sample >= 0;
            peak = std::max(peak, sample);
            jump = std::max(jump, std::abs(sample - std::exchange(before, sample)));
        }
        return count;
    };
    sound_note(*chip, 0);
    EXPECT_NEAR(rises(), 577.0 * SOUND_RATE / (1 << 16), 2);
    EXPECT_GT(peak, 6000) << "as loud as the speaker, or effects drown the music";
    for (int channel = 1; channel < 9; ++channel) sound_note(*chip, channel);
    rises();
    EXPECT_EQ(peak, 32767) << "more than fits";
    EXPECT_LT(jump, 20000) << "and yet no wave is torn";
}
