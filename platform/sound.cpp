/*
 * Feeds two kinds of sound to the one shared SoundOutput: a ring of frames that a game fills, and
 * a few finished waves for pages. Each Inner is a source whose mix() the output calls, from the
 * device's callback or, without a device, from pass_time(). mix() locks the Inner's mutex, so the
 * owner's methods call pass_time() before they lock it themselves; the other way round they would
 * block for good.
 */
#include "platform/sound.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "platform/resampler.h"
#include "platform/sound_output.h"

// --- The stream of a running game

struct SoundStream::Inner : SoundSource {
    bool mix(std::span<StereoFrame> out, int rate) override;
    StereoFrame next();

    mutable std::mutex mutex;  // guards all below
    std::vector<StereoFrame> queue = std::vector<StereoFrame>(QUEUE);
    int first = 0, count = 0;
    uint64_t missing = 0;
    bool paused = false, started = false;
    StereoFrame last;  // fades out where frames are missing, so that nothing clicks
    std::optional<Resampler> resampler;
    int resampled_to = SOUND_RATE;

    std::shared_ptr<SoundOutput> output;
};

// With nothing to play, the last frame is repeated 1% quieter each time: after 100 frames, about 2
// ms, 37% is left. An empty queue counts as missing only after the first push, and not during a
// pause.
StereoFrame SoundStream::Inner::next() {
    if (paused || count == 0) {
        missing += started && !paused;
        last = {last.left * 0.99f, last.right * 0.99f};
        return last;
    }
    last = queue[size_t(first)];
    first = (first + 1) % QUEUE;
    --count;
    return last;
}

bool SoundStream::Inner::mix(std::span<StereoFrame> out, int rate) {
    std::lock_guard lock(mutex);
    if (rate == SOUND_RATE) {
        for (StereoFrame &frame : out) {
            const StereoFrame ours = next();
            frame.left += ours.left;
            frame.right += ours.right;
        }
        // An empty queue still needs the device; only a pause tells the output that this stream
        // doesn't.
        return !paused;
    }
    // The weights hold for one pair of rates, so another device rate needs a new table.
    if (!resampler || resampled_to != rate) {
        resampler.emplace(SOUND_RATE, rate);
        resampled_to = rate;
    }
    for (int i = resampler->needed(int(out.size())); i > 0; --i) resampler->add(next());
    resampler->make(out);
    return !paused;
}

SoundStream::SoundStream() : inner(std::make_shared<Inner>()) {
    inner->output = SoundOutput::shared();
    inner->output->add(inner.get());
}

// The output keeps a bare pointer, and remove() calls mix() once more for the fade: inner must
// still be whole, and its mutex free.
SoundStream::~SoundStream() { inner->output->remove(inner.get()); }

int SoundStream::room() const {
    inner->output->pass_time();
    std::lock_guard lock(inner->mutex);
    return QUEUE - inner->count;
}

int SoundStream::push(std::span<const StereoFrame> frames) {
    // Without a device, the time gone by is taken from the old queue first, not from the frames
    // that come now.
    inner->output->pass_time();
    std::lock_guard lock(inner->mutex);
    const int taken = std::min(int(frames.size()), QUEUE - inner->count);
    // The ring wraps: with first at 12000 and count 1000, the next frame goes to 13000 - 12429 =
    // 571.
    for (int i = 0; i < taken; ++i) inner->queue[size_t((inner->first + inner->count + i) % QUEUE)] = frames[size_t(i)];
    inner->count += taken;
    inner->started |= taken > 0;
    return taken;
}

uint64_t SoundStream::missing() const {
    inner->output->pass_time();
    std::lock_guard lock(inner->mutex);
    return inner->missing;
}

void SoundStream::set_paused(bool on) {
    inner->output->pass_time();
    std::lock_guard lock(inner->mutex);
    inner->paused = on;
}

bool SoundStream::has_device() const { return inner->output->has_device(); }

// --- Short sounds of pages

struct SoundPlayer::Inner : SoundSource {
    struct Voice {
        std::vector<StereoFrame> frames;
        size_t at = 0;
    };
    bool mix(std::span<StereoFrame> out, int) override {
        std::lock_guard lock(mutex);
        // Asked before the finished voices go, so that the call that plays the last frames still
        // counts as needed.
        const bool needed = !voices.empty();
        for (Voice &voice : voices)
            for (size_t i = 0; i < out.size() && voice.at < voice.frames.size(); ++i, ++voice.at) {
                out[i].left += voice.frames[voice.at].left;
                out[i].right += voice.frames[voice.at].right;
            }
        std::erase_if(voices, [](const Voice &voice) { return voice.at == voice.frames.size(); });
        return needed;
    }

    std::mutex mutex;
    std::vector<Voice> voices;  // oldest first
    std::shared_ptr<SoundOutput> output;
};

SoundPlayer::SoundPlayer() : inner(std::make_shared<Inner>()) {
    inner->output = SoundOutput::shared();
    inner->output->add(inner.get());
}

SoundPlayer::~SoundPlayer() { inner->output->remove(inner.get()); }

void SoundPlayer::play(std::span<const int16_t> wave, int rate, float gain) {
    if (wave.empty() || rate <= 0) return;
    const int device_rate = inner->output->rate();
    Inner::Voice voice;
    // A second at 11025 becomes 49716 + 1 frames at SOUND_RATE; the extra one makes up for the
    // fraction cut off.
    voice.frames.resize(size_t(double(wave.size()) * device_rate / rate) + 1);
    // The resampler asks for frames beyond the wave's end and gets silence there.
    const auto frame = [&](size_t at) {
        const float value = at < wave.size() ? wave[at] * gain / 32768 : 0;
        return StereoFrame{value, value};
    };
    if (rate == device_rate) {
        for (size_t i = 0; i < wave.size(); ++i) voice.frames[i] = frame(i);
    } else {
        Resampler resampler(rate, device_rate);
        for (size_t i = 0, count = size_t(resampler.needed(int(voice.frames.size()))); i < count; ++i)
            resampler.add(frame(i));
        resampler.make(voice.frames);
    }
    inner->output->pass_time();
    // Locked only now that the resampling is done, since the device's callback waits for this
    // mutex.
    std::lock_guard lock(inner->mutex);
    if (inner->voices.size() == 6) inner->voices.erase(inner->voices.begin());
    inner->voices.push_back(std::move(voice));
}

void SoundPlayer::stop() {
    std::lock_guard lock(inner->mutex);
    inner->voices.clear();
}

// Without a device it is pass_time() that moves the voices on, so that they come to their end
// there too.
int SoundPlayer::playing() const {
    inner->output->pass_time();
    std::lock_guard lock(inner->mutex);
    return int(inner->voices.size());
}
