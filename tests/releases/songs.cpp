#include "tests/releases/songs.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/text.h"
#include "tests/releases/art.h"

namespace {

constexpr double STEPS_A_SECOND = 560.71, CHIP_HZ = 49716;
constexpr int MOST_VOICES = 8;  // channel 0 belongs to the sounds
constexpr int MODULATOR[9] = {0, 1, 2, 8, 9, 10, 16, 17, 18};

using Instrument = std::array<uint8_t, 11>;

struct Event {
    int at;  // step
    uint8_t reg, value;
};

// The chip's number for a pitch, and the octave that it counts in: the lowest that can hold it is the most exact.
std::pair<int, int> chip_pitch(double hz, int most) {
    int block = 0;
    double number = hz * (1 << 20) / CHIP_HZ;
    for (; number > most && block < 7; ++block) number /= 2;
    return {std::min(int(std::lround(number)), most), block};
}

class Voice {
public:
    Voice(int channel, const Instrument &instrument, double quarter, std::vector<Event> &events)
        : channel(channel), instrument(instrument), quarter(quarter), events(events) {
        constexpr int REGISTERS[] = {0x20, 0x40, 0x60, 0x80, 0xE0};
        for (size_t i = 0; i < 5; ++i)
            for (int wave = 0; wave < 2; ++wave)
                put(REGISTERS[i] + MODULATOR[channel] + 3 * wave, instrument[2 * i + size_t(wave)]);
        put(0xC0 + channel, instrument[10]);
    }

    // False, with the place where it stopped, when something isn't a note.
    bool play(const std::string &notes, size_t &at, int depth = 0) {
        while (at < notes.size()) {
            const char sign = notes[at];
            if (sign == '[') {
                const size_t start = ++at;
                int times = 1;
                for (int round = 0; round < times; ++round) {
                    at = start;
                    if (depth > 3 || !play(notes, at, depth + 1) || at >= notes.size()) return false;
                    ++at;  // behind the "]"
                    times = std::clamp(number(notes, at, 2), 1, 64);
                }
            } else if (sign == ']') {
                return depth > 0;
            } else if (sign == ' ' || sign == '|') {
                ++at;
            } else if (sign == '>' || sign == '<') {
                octave += sign == '>' ? 1 : -1, ++at;
            } else if (sign == 'o') {
                octave = number(notes, ++at, 4);
            } else if (sign == 'v') {
                const int quiet = (15 - std::clamp(number(notes, ++at, 15), 0, 15)) * 3;
                const int own = instrument[3] & 63;
                put(0x43 + MODULATOR[channel], uint8_t((instrument[3] & 0xC0) | std::min(63, own + quiet)));
            } else if (sign == 'l') {
                usual = length(notes, ++at);
            } else if (sign == 'r') {
                now += length(notes, ++at);
            } else if (sign >= 'a' && sign <= 'g') {
                note(notes, at);
            } else {
                return false;
            }
        }
        return depth == 0;
    }
    int end() const { return int(std::lround(now)); }

private:
    void put(int reg, uint8_t value) { events.push_back({end(), uint8_t(reg), value}); }

    static int number(const std::string &notes, size_t &at, int otherwise) {
        if (at >= notes.size() || !isdigit(uint8_t(notes[at]))) return otherwise;
        int value = 0;
        while (at < notes.size() && isdigit(uint8_t(notes[at]))) value = std::min(value * 10 + notes[at++] - '0', 1000);
        return value;
    }
    double length(const std::string &notes, size_t &at) const {
        const int part = number(notes, at, 0);
        double steps = part ? 4 * quarter / part : usual;
        for (double more = steps / 2; at < notes.size() && notes[at] == '.'; ++at, more /= 2) steps += more;
        return steps;
    }
    void note(const std::string &notes, size_t &at) {
        std::string name(1, notes[at++]);
        if (at < notes.size() && (notes[at] == '+' || notes[at] == '#')) name += '#', ++at;
        if (at < notes.size() && notes[at] == '-') name += 'b', ++at;
        const double steps = length(notes, at);
        const auto [value, block] = chip_pitch(pitch(name + std::to_string(std::clamp(octave, 0, 9))), 1023);
        const uint8_t high = uint8_t(block << 2 | value >> 8);
        if (!held) put(0xA0 + channel, uint8_t(value)), put(0xB0 + channel, uint8_t(high | 0x20));
        held = at < notes.size() && notes[at] == '&' && ++at;
        const double start = now;
        now = start + steps * 0.9;
        if (!held) put(0xB0 + channel, high);
        now = start + steps;
    }

    const int channel;
    const Instrument instrument;
    const double quarter;
    std::vector<Event> &events;
    double now = 0, usual = quarter;
    int octave = 4;
    bool held = false;
};

struct Score {
    std::string name;
    double quarter = 280;                                     // steps
    std::vector<std::pair<std::string, std::string>> voices;  // "flute 2" and its notes
};

Bytes song_chunk(const Score &score, const std::map<std::string, Instrument> &instruments,
                 std::vector<std::string> &errors) {
    std::vector<Event> events;
    int end = 0, channel = 0;
    for (const auto &[who, notes] : score.voices) {
        const auto found = instruments.find(words_of(who)[0]);
        if (found == instruments.end() || ++channel > MOST_VOICES) {
            errors.push_back("song " + score.name + ": no instrument or no room for \"" + who + "\"");
            continue;
        }
        Voice voice(channel, found->second, score.quarter, events);
        size_t at = 0;
        if (!voice.play(notes, at))
            errors.push_back("song " + score.name + ", " + who + ": what is \"" + notes.substr(at, 12) + "\"?");
        end = std::max(end, voice.end());
    }
    std::ranges::stable_sort(events, {}, &Event::at);
    events.push_back({end, 0xBD, 0});  // the song lasts as long as its longest voice
    ByteWriter out;
    out.u16(uint16_t(events.size() * 4));
    for (size_t i = 0; i < events.size(); ++i) {
        out.u8(events[i].reg), out.u8(events[i].value);
        const int next = i + 1 < events.size() ? events[i + 1].at : end;
        out.u16(uint16_t(std::min(next - events[i].at, 65535)));
    }
    if (events.size() * 4 > 65535) errors.push_back("song " + score.name + " is too long");
    return out.data;
}

}  // namespace

std::vector<Song> make_songs(const std::string &text, std::vector<std::string> &errors) {
    std::map<std::string, Instrument> instruments;
    std::vector<Score> scores;
    for (const std::string &line : split(text, '\n')) {
        const std::vector<std::string> words = words_of(strip(line));
        const size_t colon = line.find(':');
        if (words.empty() || words[0] == "//") continue;
        if (words[0] == "instrument" && words.size() == 13) {
            for (size_t i = 0; i < 11; ++i)
                instruments[words[1]][i] = uint8_t(std::strtol(words[i + 2].c_str(), nullptr, 16));
        } else if (words[0] == "song" && words.size() == 3) {
            scores.push_back({words[1], STEPS_A_SECOND * 60 / std::max(20, std::atoi(words[2].c_str())), {}});
        } else if (colon != std::string::npos && colon > 0 && !scores.empty()) {
            auto &voices = scores.back().voices;
            const std::string who = strip(line.substr(0, colon)), notes = line.substr(colon + 1);
            const auto found = std::ranges::find(voices, who, &std::pair<std::string, std::string>::first);
            if (found == voices.end())
                voices.emplace_back(who, notes);
            else
                found->second += " " + notes;
        } else {
            errors.push_back("songs.txt: what is \"" + line + "\"?");
        }
    }
    std::vector<Song> songs;
    for (const Score &score : scores) songs.push_back({score.name, song_chunk(score, instruments, errors)});
    return songs;
}

Bytes speaker_chunk(const SpeakerSound &sound) {
    ByteWriter out;
    out.u32(uint32_t(sound.steps.size())), out.u16(uint16_t(sound.priority));
    for (const uint16_t step : sound.steps) out.u8(step ? uint8_t(std::clamp((step + 30) / 60, 1, 255)) : 0);
    return out.data;
}

// One octave holds the whole sound, so its highest tone says which.
Bytes adlib_chunk(const SpeakerSound &sound) {
    constexpr uint8_t INSTRUMENT[16] = {0x21, 0x21, 0x18, 0x00, 0xF3, 0xF2, 0x55, 0x46};
    constexpr double TIMER_HZ = 1193182;
    double highest = 20;
    for (const uint16_t step : sound.steps)
        if (step) highest = std::max(highest, TIMER_HZ / step);
    const int block = chip_pitch(highest, 255).second;
    ByteWriter out;
    out.u32(uint32_t(sound.steps.size())), out.u16(uint16_t(sound.priority));
    out.bytes(INSTRUMENT);
    out.u8(uint8_t(block));
    for (const uint16_t step : sound.steps) {
        const double number = step ? TIMER_HZ / step * (1 << 20) / CHIP_HZ / (1 << block) : 0;
        out.u8(step ? uint8_t(std::clamp(int(std::lround(number)), 1, 255)) : 0);
    }
    return out.data;
}
