// Sound out: the stereo stream that a running game feeds, short sounds for pages, and the AdLib chip.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

constexpr int SOUND_RATE = 49716;  // frames a second: what the AdLib chip puts out

struct StereoFrame {
    float left = 0, right = 0;  // -1 to 1; louder is clipped
};

// A queue of a quarter of a second that the sound device empties. Any thread may feed it. A device that wants another
// rate gets the stream resampled. When there is no device, or it vanishes, the queue empties at the same pace in
// silence, the log tells once, and the next device that appears takes over: who feeds it needn't care.
class SoundStream {
public:
    static constexpr int QUEUE = SOUND_RATE / 4;

    SoundStream();
    ~SoundStream();
    SoundStream(const SoundStream &) = delete;
    SoundStream &operator=(const SoundStream &) = delete;

    int room() const;                               // frames it can take now; QUEUE when empty
    int push(std::span<const StereoFrame> frames);  // how many it took
    uint64_t missing() const;                       // frames played without data since the first push
    void set_paused(bool on);                       // paused: the queue stays as it is
    bool has_device() const;

    struct Inner;

private:
    std::shared_ptr<Inner> inner;
};

// Up to six short mono sounds at once; a seventh takes the place of the oldest. Main thread.
class SoundPlayer {
public:
    SoundPlayer();
    ~SoundPlayer();
    SoundPlayer(const SoundPlayer &) = delete;
    SoundPlayer &operator=(const SoundPlayer &) = delete;

    void play(std::span<const int16_t> wave, int rate, float gain = 1);
    void stop();
    int playing() const;

    struct Inner;

private:
    std::shared_ptr<Inner> inner;
};

// The AdLib sound chip (OPL2). It starts silent; a write takes effect in the next sample.
class OplChip {
public:
    virtual ~OplChip() = default;
    virtual void write(int reg, int value) = 0;  // both 0 to 255
    virtual int16_t sample() = 0;                // the next one at SOUND_RATE
};
std::unique_ptr<OplChip> make_opl_chip();
