/*
 * Ties the editor's sound events to sound names: each has three lists of names and a number, and
 * "paint" has two names in every list. The methods hand their own names to not_ported(), and those
 * that return a sound by value return an empty one. Events are matched by text: follow_up() plays
 * "ask" and the canvas's built callback plays its own kind, so a renamed event must change there
 * too.
 */
#include "shell/maker_sounds.h"

#include "base/not_ported.h"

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

void MakerSounds::use(GameContentsPtr /*contents*/, double /*volume*/) { not_ported("MakerSounds::use"); }
void MakerSounds::play(const std::string & /*event*/) { not_ported("MakerSounds::play"); }
const MakerSounds::Wave &MakerSounds::_sound(const char *name) {
    not_ported("MakerSounds::_sound");
    // Refers to the entry inside waves, which keeps owning it.
    return waves[name];
}
MakerSounds::Wave MakerSounds::_speaker(const std::vector<uint16_t> & /*divisors*/) {
    not_ported("MakerSounds::_speaker");
    return {};
}
MakerSounds::Wave MakerSounds::_adlib(ByteView /*chunk*/) {
    not_ported("MakerSounds::_adlib");
    return {};
}
MakerSounds::Wave MakerSounds::_wav(std::vector<double> /*samples*/, int /*rate*/) {
    not_ported("MakerSounds::_wav");
    return {};
}
