/*
 * Finds AdLib effects and songs for Zuvu 1-3 in the player's copies of the two later games. A
 * background thread fills `releases` with at most one loaded copy per game and then raises
 * `ready`; before that release() gives null and the lookups come back empty. sound_for() and
 * music_for() turn a name or a level into an archive chunk, trying the preferred episode first and
 * the other one after it. writes() needs none of that state: it turns an effect's chunk into timed
 * register writes.
 */
#include "shell/play/vedezu_sounds.h"

#include <algorithm>

#include "base/folders.h"
#include "base/shell_messages.h"
#include "games/engine/effect_player.h"
#include "games/vedezu/data/gal_data.h"
#include "shell/play/options_model.h"

// The first choice that the player has is taken.
const std::vector<VedezuSounds::Effect> VedezuSounds::EFFECTS = {
    {"WLDWALKSND", {{ZUVU4, "ZUVUWALK0"}, {ZUVU5, "ZUVUWALK0"}}},
    {"ZUVUWALKSND", {{ZUVU4, "ZUVUWALK0"}, {ZUVU5, "ZUVUWALK0"}}},
    {"ZUVUWLK2SND", {{ZUVU4, "ZUVUWALK1"}, {ZUVU5, "ZUVUWALK1"}}},
    {"ZUVUJUMPSND", {{ZUVU4, "ZUVUJUMP"}, {ZUVU5, "ZUVUJUMP"}}},
    {"ZUVULANDSND", {{ZUVU4, "ZUVULAND"}, {ZUVU5, "ZUVULAND"}}},
    {"ZUVUDIESND", {{ZUVU4, "ZUVUDIE"}, {ZUVU5, "ZUVUDIE"}}},
    {"GOTBONUSSND", {{ZUVU4, "GOTITEM"}, {ZUVU5, "GOTITEM"}}},
    {"GOTITEMSND", {{ZUVU4, "GOTSTUNNER"}, {ZUVU5, "GOTSTUNNER"}}},
    {"GOTPARTSND", {{ZUVU4, "COUNCILSAVE"}, {ZUVU5, "GOTKEYCARD"}}},
    {"ZUVUFIRESND", {{ZUVU4, "ZUVUSHOOT"}, {ZUVU5, "ZUVUSHOOT"}}},
    {"ZUVUPOGOSND", {{ZUVU4, "ZUVUPOGO"}, {ZUVU5, "ZUVUPOGO"}}},
    {"LVLDONESND", {{ZUVU4, "LEVELEXIT"}, {ZUVU5, "LEVELEXIT"}}},
    {"TELEPORTSND", {{ZUVU5, "MASTERTELE"}, {ZUVU4, "SMIRKYTELE"}}},
    {"CHUNKSMASHSND", {{ZUVU4, "FIREBALLLAND"}, {ZUVU5, "ENEMYSHOTHIT"}}},
    {"BUMPHEADSND", {{ZUVU4, "ZUVUHITCEILING"}, {ZUVU5, "ZUVUHITCEILING"}}},
    {"CANNONFIRESND", {{ZUVU4, "BERKELOIDTHROW"}, {ZUVU5, "ENEMYSHOOT"}}},
    {"CLICKSND", {{ZUVU4, "ZUVUHITCEILING"}, {ZUVU5, "ZUVUHITCEILING"}}},
    {"EXTRAMANSND", {{ZUVU4, "GOTEXTRALIFE"}, {ZUVU5, "GOTEXTRALIFE"}}},
    {"ZIVABUMPSND", {{ZUVU4, "SLICEBUMP"}, {ZUVU5, "SLICEBUMP"}}},
    {"ZIVABOPSND", {{ZUVU5, "AMPTONSTUN"}, {ZUVU4, "ZUVUSHOTHIT"}}},
    {"GETCARDSND", {{ZUVU5, "GOTKEYCARD"}, {ZUVU4, "GOTGEM"}}},
    {"DOOROPENSND", {{ZUVU5, "OPENSECURITYDOOR"}, {ZUVU4, "OPENGEMDOOR"}}},
    {"GUNCLICKSND", {{ZUVU4, "ZUVUOUTOFAMMO"}, {ZUVU5, "ZUVUOUTOFAMMO"}}},
    {"SHOTHITSND", {{ZUVU4, "ZUVUSHOTHIT"}, {ZUVU5, "ZUVUSHOTHIT"}}},
    {"TANKFIRESND", {{ZUVU5, "ENEMYSHOOT"}, {ZUVU4, "SPRITESHOOT"}}},
    {"ZIVASCREAMSND", {{ZUVU4, "SKYPESTSQUISH"}, {ZUVU5, "BARKSHOTDIE"}}},
    {"ZERUSCREAMSND", {{ZUVU5, "BARKSHOTDIE"}, {ZUVU4, "SKYPESTSQUISH"}}},
    {"DORUSCREAMSND", {{ZUVU5, "BARKSHOTDIE"}, {ZUVU4, "SKYPESTSQUISH"}}},
    {"GAMEOVERSND", {{ZUVU4, "ZUVUDIE"}, {ZUVU5, "ZUVUDIE"}}},
    {"ZUVUSLEFTSND", {{ZUVU4, "STATUSUP"}, {ZUVU5, "STATUSUP"}}},
    {"ZUVUSICLESND", {{ZUVU4, "SLICEBUMP"}, {ZUVU5, "SLICEBUMP"}}},
    {"EARTHPOWSND", {{ZUVU5, "VEDEZUEXPLODE"}, {ZUVU4, "CK4MINEEXPLODE"}}},
    {"ANKHSND", {{ZUVU4, "GOTGEM"}, {ZUVU5, "GOTGEM"}}},
    {"MEEPSND", {{ZUVU5, "SHOCKSUNDBARK"}, {ZUVU4, "GULPFISHBURP"}}},
    {"FOOTSLAMSND", {{ZUVU5, "SPINDREDSLAM"}, {ZUVU4, "FIREBALLLAND"}}},
};

// Each track is an offset from the episode's startMusic. The order of the rows matters:
// music_for() falls back on row 0 for Zuvu 4's songs and on row 1 for Zuvu 5's.
const std::array<VedezuSounds::Songs, 3> VedezuSounds::SONGS = {{
    {"zuvu1", ZUVU4, {0, 4, 3, 3, 2, 2, 4, 3, 1, 1, 1, 2, 2, 2, 2, 2, 2}},
    {"zuvu2", ZUVU5, {11, 5, 7, 9, 10, 9, 10, 9, 10, 9, 10, 3, 13, 4, 12, 2, 6}},
    {"zuvu3", ZUVU5, {8, 0, 1, 2, 3, 4, 5, 6, 7, 9, 10, 0, 1, 2, 3, 6, 13}},
}};

// `reader` is the last member, so `releases` and `ready` exist before the thread that uses them
// starts. The list moves into the thread's function, which makes it independent of the caller.
VedezuSounds::VedezuSounds(std::vector<FoundGame> copies)
    : reader([this, copies = std::move(copies)] { read(copies); }) {}

void VedezuSounds::wait() {
    // After a join the thread is no longer joinable, so wait() can be called early and again by
    // the destructor.
    if (reader.joinable()) reader.join();
}

void VedezuSounds::read(const std::vector<FoundGame> &copies) {
    for (const FoundGame &copy : copies) {
        // The place in GIVERS is also the Episode: "zuvu4" gives 0, "zuvu5" gives 1, and another
        // game gives 2, the size, and is passed over.
        const size_t episode = size_t(std::ranges::find(GIVERS, copy.id) - GIVERS.begin());
        if (episode == GIVERS.size() || releases[episode]) continue;
        const ReleaseNeeds needs = release_needs(copy.id, copy.version);
        const auto data = std::make_shared<vedezu::GalData>();
        // The slot is filled only on success, so after a failed copy a later one of the same game
        // still gets its turn.
        if (data->load_sounds(ReleaseFiles(copy), needs.extension, join_path(program_data(), needs.episode_data)))
            releases[episode] = data;
        else
            ShellMessages::note("No sounds from " + copy.folder + ": " + data->error);
    }
    // This has to come last: whoever sees the atomic flag set also sees the pointers stored before
    // it. It is set even if no copy could be read, so that why_not() can then give a reason.
    ready = true;
}

// A list of numbers may still be without any.
static bool names_sounds(const vedezu::GalData &data) {
    // The keys are sorted, so if one begins with "SOUND_", the first key not below that prefix
    // does.
    const auto first = data.episode.ints.lower_bound("SOUND_");
    return first != data.episode.ints.end() && first->first.starts_with("SOUND_");
}

std::string VedezuSounds::why_not(const std::string &option) const {
    if (!ready) return "";
    std::string why = OptionsModel::NO_VEDEZU;
    for (const auto &data : releases) {
        if (!data) continue;
        // Songs are found by the numbers in SONGS, so any loaded release will do for music;
        // effects are looked up by name and need the list.
        if (option == "vedezu_music" || names_sounds(*data)) return "";
        why = "Needs GFXCHUNK." + data->ext;  // the list that tells which sound is which
    }
    return why;
}

Bytes VedezuSounds::sound_for(const std::string &name) {
    // On the world map the two sounds of walking take turns.
    const bool step = name == "WLDWALKSND";
    // It starts out true and is flipped before use, so the first step is WLDWALKSND itself and the
    // second becomes ZUVUWLK2SND.
    if (step) second_step = !second_step;
    const std::string wanted = step && second_step ? "ZUVUWLK2SND" : name;
    const auto effect = std::ranges::find(EFFECTS, wanted, &Effect::name);
    if (effect == EFFECTS.end()) return {};
    // A choice is dropped if its episode isn't loaded, its name isn't listed or its chunk holds no
    // tones. TELEPORTSND, for one, tries Zuvu 5's MASTERTELE and then Zuvu 4's SMIRKYTELE.
    for (const Choice &choice : effect->choices) {
        const vedezu::GalData *data = release(choice.from);
        if (!data) continue;
        const auto number = data->episode.ints.find(std::string("SOUND_") + choice.sound);
        if (number == data->episode.ints.end()) continue;
        Bytes chunk = data->audio_chunk(data->aud.startAdlibSounds + int(number->second));
        if (chunk.size() > EffectPlayer::ADLIB_TONES) return chunk;
    }
    return {};
}

Bytes VedezuSounds::music_for(const std::string &game, int level) const {
    const auto own = std::ranges::find(SONGS, game, &Songs::game);
    // The level is checked here because it indexes both rows of tracks below.
    if (own == SONGS.end() || level < 0 || level >= int(own->tracks.size())) return {};
    // Without the episode that suits the game best, it has the other one's songs.
    const Songs &other = SONGS[own->from == ZUVU4 ? 1 : 0];
    // Level 1 of "zuvu1" asks for track 4 of Zuvu 4, and failing that for track 5 of Zuvu 5, from
    // the row of "zuvu2".
    for (const Songs *songs : {&*own, &other}) {
        const vedezu::GalData *data = release(songs->from);
        if (!data) continue;
        Bytes chunk = data->audio_chunk(data->aud.startMusic + songs->tracks[size_t(level)]);
        if (chunk.size() > 6) return chunk;
    }
    return {};
}

std::vector<HostAudio::Write> VedezuSounds::writes(ByteView chunk, double at) {
    // The key is released first, so a tone still held from an earlier effect ends here. For a
    // chunk without tones this is the only write.
    std::vector<HostAudio::Write> all = {{at, EffectPlayer::KEY, 0}};
    if (chunk.size() <= EffectPlayer::ADLIB_TONES) return all;
    for (const auto &[reg, value] : EffectPlayer::instrument(chunk)) all.push_back({at, reg, value});
    constexpr int CONNECTION = 0xC0;
    all.push_back({at, CONNECTION, 0});
    // The length that the chunk states is capped by the bytes it really has: 100 stated with 40
    // present gives 40 tones.
    const size_t tones = std::min<size_t>(long_at(chunk, 0), chunk.size() - EffectPlayer::ADLIB_TONES);
    // Each time is counted from the start, so rounding errors don't add up over a long effect.
    const auto step = [at](size_t number) { return at + double(number) / EffectPlayer::STEPS_PER_SECOND; };
    for (size_t i = 0; i < tones; ++i) {
        const uint8_t tone = chunk[EffectPlayer::ADLIB_TONES + i];
        // The pitch goes out before the key, so that a note doesn't begin on the old one. A tone
        // of 0 is a rest: only the key is released. Tones {50, 0} give pitch and key at step 1, a
        // release at step 2 and the closing release at step 3.
        if (tone) all.push_back({step(i + 1), EffectPlayer::TONE, tone});
        all.push_back({step(i + 1), EffectPlayer::KEY, tone ? EffectPlayer::key_on(chunk) : 0});
    }
    all.push_back({step(tones + 1), EffectPlayer::KEY, 0});
    return all;
}
