#include "tests/releases/sounds.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "base/text.h"
#include "tests/releases/art.h"

static constexpr double TIMER_HZ = 1193182;

void SpeakerSound::tone(double hz) {
    steps.push_back(hz < 20 ? 0 : uint16_t(std::clamp(TIMER_HZ / hz, 20.0, 65000.0)));
}

double pitch(const std::string &note) {
    const std::string letters = "c d ef g a b";
    const size_t step = letters.find(note[0]);
    if (note == "-" || step == std::string::npos) return 0;
    const int half = note.find('#') != std::string::npos ? 1 : note.find('b', 1) != std::string::npos ? -1 : 0;
    return 440 * std::pow(2, (int(step) + half - 9) / 12.0 + (note.back() - '4'));
}

static bool add(SpeakerSound &sound, const std::vector<std::string> &words) {
    const auto value = [&](size_t at) { return at < words.size() ? std::atof(words[at].c_str()) : 0; };
    if (words[0] == "slide") {
        const int ticks = std::max(1, int(value(3)));
        for (int i = 0; i < ticks; ++i) sound.tone(value(1) + (value(2) - value(1)) * i / std::max(1, ticks - 1));
    } else if (words[0] == "rest") {
        for (int i = 0; i < value(1); ++i) sound.tone(0);
    } else if (words[0] == "tune") {
        for (size_t at = 2; at < words.size(); ++at)
            for (int i = 0; i < value(1); ++i) sound.tone(pitch(words[at]));
    } else if (words[0] == "noise") {
        uint32_t seed = uint32_t(sound.steps.size()) * 77777u + 5;
        for (int i = 0; i < value(3); ++i) {
            seed = seed * 1664525u + 1013904223u;
            sound.tone(value(1) + (value(2) - value(1)) * (seed >> 16) / 65536.0);
        }
    } else {
        return false;
    }
    return true;
}

std::map<std::string, SpeakerSound> read_sounds(const std::string &text, std::vector<std::string> &errors) {
    std::map<std::string, SpeakerSound> sounds;
    SpeakerSound *sound = nullptr;
    for (const std::string &line : split(text, '\n')) {
        const std::vector<std::string> words = words_of(strip(line));
        if (words.empty() || words[0] == "//") continue;
        if (words[0] == "sound" && words.size() == 3) {
            sound = &sounds[words[1]];
            sound->priority = std::atoi(words[2].c_str());
        } else if (!sound || !add(*sound, words)) {
            errors.push_back("sounds.txt: what is \"" + line + "\"?");
        }
    }
    return sounds;
}

Bytes make_sounds(const std::string &text, const std::vector<std::string> &names, std::vector<std::string> &errors) {
    const std::map<std::string, SpeakerSound> sounds = read_sounds(text, errors);
    ByteWriter out;
    out.text(std::string("SND\0", 4));
    out.u16(0), out.u16(uint16_t(names.size()));
    out.fill_to(16 * (names.size() + 1));
    for (size_t i = 0; i < names.size(); ++i) {
        const auto found = sounds.find(names[i]);
        if (found == sounds.end()) {
            errors.push_back("no sound " + names[i]);
            continue;
        }
        const size_t entry = 16 * (i + 1);
        out.put_u16(entry, uint16_t(out.data.size()));
        out.data[entry + 2] = uint8_t(found->second.priority), out.data[entry + 3] = 8;
        for (size_t letter = 0; letter < std::min<size_t>(12, names[i].size()); ++letter)
            out.data[entry + 4 + letter] = uint8_t(names[i][letter]);
        for (const uint16_t step : found->second.steps) out.u16(step);
        out.u16(0xFFFF);
    }
    return out.data;
}
