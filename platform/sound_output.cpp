#include "platform/sound_output.h"

#include <algorithm>
#include <utility>

#include "base/clock.h"
#include "base/log.h"
#include "base/main_thread.h"

static constexpr int64_t LOOK_USEC = 2'000'000;  // between two looks for another device
static constexpr int REST_SECONDS = 60;          // without anything to play, after which the device is closed

std::shared_ptr<SoundOutput> SoundOutput::shared() {
    static std::mutex guard;
    static std::weak_ptr<SoundOutput> known;
    std::lock_guard lock(guard);
    std::shared_ptr<SoundOutput> output = known.lock();
    if (!output) {
        known = output = std::make_shared<SoundOutput>();
        SDL_AddEventWatch(notice, output.get());
        output->open();
    }
    return output;
}

SoundOutput::~SoundOutput() {
    SDL_DelEventWatch(notice, this);
    for (int ms = 0; ms < 50 && still_fades(); ++ms) sleep_usec(1000);
    close();
}

void SoundOutput::open() {
    if (!audio) audio = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
    SDL_AudioSpec wanted{}, given{};
    wanted.freq = SOUND_RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = callback;
    wanted.userdata = this;
    const SDL_AudioDeviceID opened =
        audio ? SDL_OpenAudioDevice(nullptr, 0, &wanted, &given, SDL_AUDIO_ALLOW_FREQUENCY_CHANGE) : 0;
    const std::string why = opened ? "" : SDL_GetError();
    const int listed = SDL_GetNumAudioDevices(0);
    expected = listed;
    {
        std::lock_guard lock(mutex);
        device = opened;
        device_rate = opened ? given.freq : SOUND_RATE;
        silent_since = clock_usec();
        // What is listed but can't be had is held by another program, until that ends.
        if (opened || next_look || listed > 0) next_look = silent_since + LOOK_USEC;
    }
    if (opened)
        SDL_PauseAudioDevice(opened, 0);
    else if (!told)
        log_line("There is no sound: " + why);
    told = !opened;
}

// SDL's sound ends with the device: newer SDLs (2.32 does it) connect to the sound server once, when it begins.
void SoundOutput::close() {
    SDL_AudioDeviceID closing = 0;
    {
        std::lock_guard lock(mutex);
        std::swap(closing, device);
        silent_since = clock_usec();
    }
    if (closing) SDL_CloseAudioDevice(closing);  // waits for the callback, which takes the lock
    if (audio) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    audio = false;
}

// SDL tells of devices on any thread; they are changed between two frames.
int SoundOutput::notice(void *self, SDL_Event *event) {
    if (event->type != SDL_AUDIODEVICEREMOVED && event->type != SDL_AUDIODEVICEADDED) return 0;
    if (event->adevice.iscapture) return 0;
    const bool removed = event->type == SDL_AUDIODEVICEREMOVED;
    static_cast<SoundOutput *>(self)->expected += removed ? -1 : 1;
    const std::weak_ptr<SoundOutput> output = static_cast<SoundOutput *>(self)->weak_from_this();
    const SDL_AudioDeviceID which = event->adevice.which;
    call_deferred([output, removed, which] {
        const std::shared_ptr<SoundOutput> still = output.lock();
        if (!still) return;
        // 0 is a device that isn't in use, or, with newer SDLs, ours as well: that one stays listed, and so there are more
        // than SDL told of.
        const int listed = SDL_GetNumAudioDevices(0);
        const int expected = still->expected.exchange(listed);
        const bool ours = which == still->device || (which == 0 && listed > expected);
        if (removed && still->has_device() && ours) still->device_gone();
        if (!removed && !still->has_device()) still->open();
    });
    return 0;
}

void SoundOutput::device_gone() {
    log_line("The sound device is gone; another one is used as soon as there is one.");
    told = true;
    // The driver stays: another one would take the sound card from a server that is about to start.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
    close();
    open();
}

// Windows and macOS don't sleep while a device is open. Whoever needs it next has it opened by pass_time().
void SoundOutput::rest() {
    close();
    std::lock_guard lock(mutex);
    next_look = silent_since;
}

void SoundOutput::add(SoundSource *source) {
    std::lock_guard lock(mutex);
    sources.push_back(source);
}

// A wave that is cut off clicks: what the source would have played next fades out.
void SoundOutput::remove(SoundSource *source) {
    std::lock_guard lock(mutex);
    std::vector<StereoFrame> rest(size_t(device_rate) / 200);  // 5 ms
    source->mix(rest, device_rate);
    fading.resize(std::max(fading.size(), rest.size()));
    for (size_t i = 0; i < rest.size(); ++i) {
        const float level = 1 - float(i + 1) / float(rest.size());
        fading[i].left += rest[i].left * level;
        fading[i].right += rest[i].right * level;
    }
    // Nobody waits for silence.
    while (!fading.empty() && fading.back().left == 0 && fading.back().right == 0) fading.pop_back();
    sources.erase(std::remove(sources.begin(), sources.end(), source), sources.end());
}

bool SoundOutput::still_fades() const {
    std::lock_guard lock(mutex);
    return device && !fading.empty();
}

int SoundOutput::rate() const {
    std::lock_guard lock(mutex);
    return device_rate;
}

bool SoundOutput::has_device() const {
    std::lock_guard lock(mutex);
    return device != 0;
}

void SoundOutput::callback(void *self, uint8_t *bytes, int count) {
    auto *output = static_cast<SoundOutput *>(self);
    const std::span frames(reinterpret_cast<StereoFrame *>(bytes), size_t(count) / sizeof(StereoFrame));
    std::lock_guard lock(output->mutex);
    output->unneeded = output->play(frames, output->device_rate) ? 0 : output->unneeded + int(frames.size());
    if (output->unneeded < REST_SECONDS * output->device_rate) return;
    output->unneeded = 0;
    call_deferred([output = output->weak_from_this()] {
        if (const std::shared_ptr<SoundOutput> still = output.lock()) still->rest();
    });
}

bool SoundOutput::play(std::span<StereoFrame> out, int at_rate) {
    std::fill(out.begin(), out.end(), StereoFrame());
    bool needed = false;
    for (SoundSource *source : sources) needed |= source->mix(out, at_rate);
    const size_t heard = std::min(out.size(), fading.size());
    for (size_t i = 0; i < heard; ++i) {
        out[i].left += fading[i].left;
        out[i].right += fading[i].right;
    }
    fading.erase(fading.begin(), fading.begin() + ptrdiff_t(heard));
    for (StereoFrame &frame : out) {
        frame.left = std::clamp(frame.left, -1.0f, 1.0f);
        frame.right = std::clamp(frame.right, -1.0f, 1.0f);
    }
    return needed;
}

void SoundOutput::pass_time() {
    std::lock_guard lock(mutex);
    if (device) return;
    const int64_t now = clock_usec();
    // A sound server that starts again is announced by nobody.
    if (next_look && now >= next_look) {
        next_look = now + LOOK_USEC;
        call_deferred([output = weak_from_this()] {
            if (const std::shared_ptr<SoundOutput> still = output.lock(); still && !still->has_device()) still->open();
        });
    }
    const int64_t passed = (now - silent_since) * SOUND_RATE / 1'000'000;
    const int64_t frames = std::min<int64_t>(passed, SOUND_RATE);  // no more than a second at once
    if (frames < 256) return;
    silent_since = passed > frames ? now : silent_since + frames * 1'000'000 / SOUND_RATE;
    std::vector<StereoFrame> unheard(static_cast<size_t>(frames));
    play(unheard, SOUND_RATE);
}
