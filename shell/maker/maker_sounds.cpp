/*
 * Gives the level maker's actions short sounds taken from the opened game itself. play() looks up
 * an event by name, picks the sound names for the game's family, and drops repeats that come too
 * soon. Each sound is turned into samples on first use, from AdLib data if the game has it and
 * else from PC speaker divisors, then kept until use() is given another game. Both ways end in
 * _wav(), which brings them to the same peak. Until use() has supplied contents, play() stays
 * silent.
 */
#include "shell/maker/maker_sounds.h"

#include <algorithm>
#include <cmath>

#include "base/clock.h"
#include "games/engine/effect_player.h"
#include "shell/play/vedezu_sounds.h"

// clang-format off
const std::vector<MakerSounds::Event> MakerSounds::EVENTS = {
    {"place", {{"ZUVULANDSND"}, {"SOUND_ZUVULAND"}, {"LANDSND"}}, 30},
    {"paint", {{"ZUVUWALKSND", "ZUVUWLK2SND"}, {"SOUND_ZUVUWALK0", "SOUND_ZUVUWALK1"}, {"ZUVUWALK1SND", "ZUVUWALK2SND"}}, 90},
    {"erase", {{"ZUVUFIRESND"}, {"SOUND_ZUVUSHOOT"}, {"THROWSND"}}, 30},
    {"box", {{"ZUVUPOGOSND"}, {"SOUND_ZUVUPOGO"}, {"BOUNCESND"}}, 30},
    {"undo", {{"ZUVUJUMPSND"}, {"SOUND_ZUVUJUMP"}, {"JUMPSND"}}, 30},
    {"link", {{"DOOROPENSND"}, {"SOUND_FLAGFLIP"}, {"OPENDOORSND"}}, 30},
    {"ask", {{"GETCARDSND"}, {"SOUND_GOTITEM"}, {"GETKEYSND"}}, 30},
    {"pick", {{"CLICKSND"}, {"SOUND_ZUVUPADDLE"}, {"CLICKSND"}}, 60},
};
// clang-format on

static size_t column_of(GameFamily family) {
    // The result picks one of the three lists of names in each entry of EVENTS, so the order here
    // and there must agree.
    switch (family) {
        case GameFamily::DORUVIDEZ: return 0;
        case GameFamily::VEDEZU: return 1;
        case GameFamily::NONE:
        case GameFamily::DREAMS: break;
    }
    return 2;
}

void MakerSounds::use(GameContentsPtr opened, double loudness) {
    contents = std::move(opened);
    volume = std::clamp(loudness, 0.0, 1.0);
    // The same name can stand for another sound in another game, so the kept samples must go along
    // with the old contents.
    waves.clear();
}

void MakerSounds::play(const std::string &name) {
    const auto event = std::ranges::find(EVENTS, name, &Event::name);
    if (!contents || volume == 0 || event == EVENTS.end()) return;
    Heard &last = heard[name];
    const int64_t now = clock_usec();
    // The gap is in milliseconds and the clock in microseconds: for "paint", 90 becomes 90,000.
    // The first call always passes, as there is no earlier time to compare with. A dropped call
    // doesn't move last.at, so steady calls can't hold the sound back for good.
    if (last.times > 0 && now - last.at < event->gap_msec * 1000) return;
    last.at = now;

    const auto &sounds = event->sounds[column_of(contents->game.family)];
    // With two names the count gives 0, 1, 0, 1 and so on; with one it is always 0. Dropped calls
    // don't advance it.
    const Wave &wave = _sound(sounds[last.times++ % sounds.size()]);  // steps take turns
    if (!wave.samples.empty()) player.play(wave.samples, wave.rate, float(volume * 0.8));
}

const MakerSounds::Wave &MakerSounds::_sound(const char *name) {
    // An empty entry is made first and filled only if it is new. A sound that yields no samples is
    // kept as empty and not tried again.
    const auto [known, is_new] = waves.try_emplace(name);
    if (is_new) {
        const GameSound sound = contents->sound(name);
        known->second = sound.adlib.empty() ? _speaker(sound.speaker) : _adlib(sound.adlib);
    }
    return known->second;
}

MakerSounds::Wave MakerSounds::_speaker(const std::vector<uint16_t> &divisors) {
    // The speaker's tone is this clock divided by the divisor: 1193 gives about 1000 Hz.
    constexpr double TIMER = 1'193'182;  // Hz
    std::vector<double> samples;
    double phase = 0;
    for (const uint16_t divisor : divisors)
        for (int i = 0; i < SPEAKER_RATE / EffectPlayer::STEPS_PER_SECOND; ++i) {
            // The phase runs from 0 to 1 per wave and carries over from step to step, so a change
            // of tone doesn't restart the wave. A divisor of 0 is silence, and also must not be
            // divided by.
            if (divisor) phase = std::fmod(phase + TIMER / divisor / SPEAKER_RATE, 1);
            samples.push_back(divisor == 0 ? 0 : phase < 0.5 ? 1 : -1);
        }
    return _wav(samples, SPEAKER_RATE);
}

MakerSounds::Wave MakerSounds::_adlib(ByteView chunk) {
    constexpr double FADES_FOR = 0.25, LONGEST = 10;  // seconds
    constexpr int WAVES = 1, ALL_WAVES = 0x20;        // the register that lets instruments choose their wave
    if (chunk.size() <= EffectPlayer::ADLIB_TONES) return {};
    const std::vector<HostAudio::Write> writes = VedezuSounds::writes(chunk, 0);
    const std::unique_ptr<OplChip> chip = make_opl_chip();
    chip->write(WAVES, ALL_WAVES);
    // Lasts a quarter of a second beyond the last write, so the tone can fade, but at most ten
    // seconds: a last write at 1.5 s gives 1.75 s.
    std::vector<double> samples(size_t(std::min(writes.back().at + FADES_FOR, LONGEST) * SOUND_RATE));
    auto next = writes.begin();
    for (size_t i = 0; i < samples.size(); ++i) {
        // Writes that are due by this sample's time go to the chip before it is sampled, in their
        // order.
        for (; next != writes.end() && next->at <= double(i) / SOUND_RATE; ++next) chip->write(next->reg, next->value);
        samples[i] = chip->sample();
    }
    return _wav(samples, SOUND_RATE);
}

MakerSounds::Wave MakerSounds::_wav(const std::vector<double> &samples, int rate) {
    double peak = 0;
    for (const double sample : samples) peak = std::max(peak, std::abs(sample));
    // Silence has no peak; 1 avoids dividing by zero and leaves the samples at 0.
    if (peak == 0) peak = 1;
    Wave wave{{}, rate};
    // The loudest sample lands on PEAK or -PEAK and the others keep their proportion: with a peak
    // of 0.25, a sample of 0.125 becomes half of PEAK.
    for (const double sample : samples) wave.samples.push_back(int16_t(sample * PEAK / peak));
    return wave;
}
