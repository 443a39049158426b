// Zuvu 1-3 with the sounds of Zuvu 4.
#include "shell/play/vedezu_sounds.h"

#include <gtest/gtest.h>

#include "games/vedezu/zuvu4/gal_zuvu4.h"
#include "shell/play/audio_feed.h"
#include "tests/releases/releases.h"
#include "tests/support/gal_game.h"
#include "tests/support/heard.h"

namespace {

// Gives each test copies of the made-up games in a temporary folder of its own, with or without
// the GFXCHUNK files that hold the names of the sounds.
class VedezuSoundsTest : public testing::Test {
protected:
    // A copy of the made-up game in a folder, as the finder hands it over.
    FoundGame copy(const std::string &id, bool with_list = true) const {
        FoundGame found;
        found.id = id;
        // The two kinds of copy have different folders, so one test can use both. A second call
        // for the same kind writes the same files again in the same place.
        found.folder = join_path(folder.path, id + (with_list ? "" : "-no-list"));
        make_folders(found.folder);
        for (const auto &[name, bytes] : made_up_release(id).files) {
            if (!with_list && name.starts_with("GFXCHUNK")) continue;
            write_file(join_path(found.folder, name), bytes);
            found.files[name] = name;
        }
        return found;
    }
    const TemporaryFolder folder;
};

using Writes = std::vector<std::array<int, 3>>;  // step, register, value

TEST_F(VedezuSoundsTest, PlaysAnEffectOnChannelZero) {
    Bytes chunk(24);
    // The chunk ends after byte 23 and holds one tone, although its length says nine. The expected
    // list has that one tone, so writes() must stop at the chunk's end.
    chunk[0] = 9;  // more tones than there are
    for (uint8_t i = 0; i < 10; ++i) chunk[size_t(6 + i)] = uint8_t(i + 1);
    chunk[22] = 5, chunk[23] = 77;
    Writes found;
    // Turns the times back into steps of 1/140 second, counted from the start at 2 seconds.
    // Rounding takes away what the floating-point sums leave over.
    for (const auto &write : VedezuSounds::writes(chunk, 2))
        found.push_back({int(std::lround((write.at - 2) * 140)), write.reg, write.value});
    // The channel is silenced before its instrument changes, and the tone follows one step later.
    // Its last write is 52 = 32 + (5 << 2): the bit that turns the note on, with block 5 from byte
    // 22. One step after that, 0 ends the note.
    EXPECT_EQ(found, (Writes{{0, 0xB0, 0},
                             {0, 0x20, 1},
                             {0, 0x23, 2},
                             {0, 0x40, 3},
                             {0, 0x43, 4},
                             {0, 0x60, 5},
                             {0, 0x63, 6},
                             {0, 0x80, 7},
                             {0, 0x83, 8},
                             {0, 0xE0, 9},
                             {0, 0xE3, 10},
                             {0, 0xC0, 0},
                             {1, 0xA0, 77},
                             {1, 0xB0, 52},
                             {2, 0xB0, 0}}));
    EXPECT_EQ(VedezuSounds::writes({}, 0).size(), 1u) << "it ends the one before";
}

TEST_F(VedezuSoundsTest, FindsWhatTheCopiesHave) {
    VedezuSounds sounds({copy("zuvu4")});
    sounds.wait();
    EXPECT_EQ(sounds.why_not("vedezu_sfx"), "");
    EXPECT_FALSE(sounds.sound_for("ZUVUJUMPSND").empty());
    EXPECT_TRUE(sounds.sound_for("USEKEYSND").empty()) << "there is nothing like it";
    // Each call for this name moves on to the other of two steps, so the order of calls counts:
    // first, second, and first again below. The two initialisers run from left to right.
    const Bytes first = sounds.sound_for("WLDWALKSND"), second = sounds.sound_for("WLDWALKSND");
    EXPECT_EQ(first, sounds.sound_for("ZUVUWALKSND"));
    EXPECT_EQ(second, sounds.sound_for("ZUVUWLK2SND"));
    EXPECT_EQ(first, sounds.sound_for("WLDWALKSND"));

    EXPECT_FALSE(sounds.music_for("zuvu1", 0).empty());
    EXPECT_EQ(sounds.music_for("zuvu1", 3), sounds.music_for("zuvu3", 3)) << "without Zuvu 5 they have Zuvu 1's songs";
    // Levels without a song give an empty chunk, both below the range and above it.
    for (const int level : {-1, 17, 80}) EXPECT_TRUE(sounds.music_for("zuvu1", level).empty());
}

TEST_F(VedezuSoundsTest, SaysWhatIsMissing) {
    VedezuSounds without_list({copy("zuvu4", false)}), without_copy({copy("zuvu1")});
    without_list.wait(), without_copy.wait();
    EXPECT_EQ(without_list.why_not("vedezu_sfx"), "Needs GFXCHUNK.CK4");
    // Music needs no list of names, so it stays available when the effects are not.
    EXPECT_EQ(without_list.why_not("vedezu_music"), "");
    EXPECT_TRUE(without_list.sound_for("ZUVUJUMPSND").empty());
    EXPECT_FALSE(without_list.music_for("zuvu1", 0).empty());
    // This list can be read but names no sound. The copy() in the next line uses the same folder
    // and leaves out the GFXCHUNK files, so it doesn't overwrite what is written here.
    write_text(join_path(copy("zuvu4", false).folder, "GFXCHUNK.CK4"), "%int SPR_ZUVUSTANDL 151");
    VedezuSounds silent_list({copy("zuvu4", false)});
    silent_list.wait();
    EXPECT_EQ(silent_list.why_not("vedezu_sfx"), "Needs GFXCHUNK.CK4") << "or the game would fall silent";
    EXPECT_EQ(without_copy.why_not("vedezu_music"), "Needs Zuvu 4 or Zuvu 5");
}

// A note, or a tone of an effect, as its chunk has it.
struct Note {
    double from, to, hz;
};

// The OPL chip's own formula, with SOUND_RATE as the rate at which it makes samples. Each block
// doubles the pitch: number 512 in block 4 gives SOUND_RATE / 128.
double chip_hz(int number, int block) { return number * SOUND_RATE / double(1 << 20) * (1 << block); }

// Replays the song's register writes and notes when each tone ends. After two bytes come events of
// four: register, value and a 16-bit wait before the next event. Notes that still sound at `end`
// are left out, as is an event cut off by the chunk's end.
std::vector<Note> notes_of_song(ByteView chunk, double at, double end) {
    std::vector<Note> notes;
    std::array<uint8_t, 256> registers{};
    std::array<double, 9> since{};
    for (size_t event = 2; event + 4 <= chunk.size() && at < end; event += 4) {
        const uint8_t reg = chunk[event], value = chunk[event + 1], before = registers[reg];
        registers[reg] = value;
        if (reg >= 0xB0 && reg <= 0xB8) {
            const size_t channel = reg - 0xB0u;
            // The old value tells whether a note was sounding, and a new write to the register
            // ends it even if the next one starts at once. In 52, for example, bit 32 is on, the
            // two high bits of the number are 0 and the block is 52 >> 2 & 7 = 5.
            if (before & 32) {
                const int number = registers[0xA0 + channel] | (before & 3) << 8;
                notes.push_back({since[channel], at, chip_hz(number, before >> 2 & 7)});
            }
            since[channel] = at;
        }
        at += word_at(chunk, event + 2) / HostAudio::MUSIC_RATE;
    }
    return notes;
}

std::vector<Note> notes_of_effect(ByteView chunk, double at) {
    std::vector<Note> notes;
    // The tones start at byte 23 and last 1/140 second each. Time moves on before the first of
    // them, because the instrument is set one step ahead of the tone.
    for (size_t i = 23; i < chunk.size(); ++i) {
        at += 1 / 140.0;
        const double hz = chip_hz(chunk[i], chunk[22] & 7);
        // Equal tones in a row become one longer note, since a single step would be too short to
        // measure. A tone of 0 is silence and adds no note.
        if (!notes.empty() && notes.back().hz == hz)
            notes.back().to = at + 1 / 140.0;
        else if (hz > 0)
            notes.push_back({at, at + 1 / 140.0, hz});
    }
    return notes;
}

constexpr double FAINT = 0.0003;

// Each is a peak of the spectrum while it sounds. How many were long enough to tell.
int expect_notes(const std::vector<StereoFrame> &frames, const std::vector<Note> &notes) {
    int heard = 0;
    for (const Note &note : notes) {
        // At most 0.4 seconds of a note are measured. A short stretch blurs the spectrum, so the
        // neighbours to compare with lie farther away the shorter it is: 5 Hz for 0.4 seconds, 13
        // Hz for 0.15.
        const double to = std::min(note.to, note.from + 0.4), apart = 2 / (to - note.from);
        if (to - note.from < 0.15 || note.to * SOUND_RATE > double(frames.size())) continue;
        const double here = strength(frames, note.from, to, note.hz);
        EXPECT_GT(here, FAINT) << note.hz << " Hz at " << note.from;
        for (const double other : {note.hz - apart, note.hz + apart})
            EXPECT_GT(here, 1.5 * strength(frames, note.from, to, other)) << note.hz << " Hz at " << note.from;
        ++heard;
    }
    return heard;
}

// A song and an effect over it, on their way into the window's sound: everything that the chunks say to sound is heard.
TEST_F(VedezuSoundsTest, WhatIsHeardIsWhatTheChunksSay) {
    constexpr double EFFECT_AT = 6, END = 8;
    AudioFeed feed;
    BorrowedSounds &borrowed = feed.borrowed;
    borrowed.from = std::make_unique<VedezuSounds>(std::vector<FoundGame>{copy("zuvu4")});
    borrowed.from->wait();
    // The effect's number counts from 1 in this list, so the event with 2 below asks for
    // LVLDONESND.
    borrowed.game = "zuvu1", borrowed.names = {"ZUVUJUMPSND", "LVLDONESND"};
    borrowed.level = [] { return 1; };
    borrowed.music = borrowed.effects = true;

    std::vector<StereoFrame> frames;
    double queued = 0;
    for (double t = 0; t < END + 0.2; t += 0.005) {
        std::vector<SoundEvent> events;
        // `t` is a sum of many small steps and may miss 6 by a hair. The tolerance is less than
        // half a step, so a single step gets the events.
        if (std::abs(t - EFFECT_AT) < 0.001) {
            const int64_t at = DosMachine::seconds_to_units(EFFECT_AT);
            events = {{at, SoundEvent::SPEAKER, 1000}, {at, SoundEvent::EFFECT, 2}};
        }
        // Plays the part of the sound device: it uses up 5 ms of frames in each step, never more
        // than there are, and the feed is told how much room is left in the queue.
        queued = std::max(0.0, queued - 0.005 * SOUND_RATE);
        const auto &made = feed.step(events, t, SoundStream::QUEUE - int(std::ceil(queued)), 0);
        queued += double(made.size());
        frames.insert(frames.end(), made.begin(), made.end());
    }
    // The output begins with the silence that it holds ready.
    frames.erase(frames.begin(), frames.end() - std::ptrdiff_t(feed.audio.t * SOUND_RATE));
    EXPECT_TRUE(write_wav("zuvu1_with_zuvu4.wav", frames));

    const std::vector<Note> effect = notes_of_effect(borrowed.from->sound_for("LVLDONESND"), EFFECT_AT);
    ASSERT_EQ(effect.size(), 5u);
    for (const Note &note : effect) {
        // The song may already hold this pitch, so an equally long stretch just before the effect
        // is the measure: the tone has to be more than three times as strong.
        const double before = strength(frames, EFFECT_AT - (note.to - note.from), EFFECT_AT, note.hz);
        EXPECT_GT(strength(frames, note.from, note.to, note.hz), FAINT + 3 * before) << note.hz << " Hz";
    }

    std::vector<Note> notes = notes_of_song(borrowed.from->music_for("zuvu1", 1), 0, END);
    // Notes of the song that overlap the effect are left out, as both sound at once there.
    std::erase_if(notes, [&](const Note &note) { return note.to > EFFECT_AT && note.from < effect.back().to; });
    // expect_notes() passes over short notes, so without this count a song of nothing but those
    // would pass unheard.
    EXPECT_GT(expect_notes(frames, notes), 20);
}

// The game itself in a level, with a jump: the chip is told what the song's chunk says, when it says so.
TEST(Zuvu4Sounds, ALevelSoundsAsItsSongAndEffectsSay) {
    constexpr double JUMP_AT = 7.5, END = 8, STEP = 2128 / HostAudio::PIT_HZ;
    vedezu::GalGameOnPc<vedezu::GalZuvu4> pc;
    vedezu::GalZuvu4 &game = pc.engine;
    game.play_level = 1;
    pc.vm.record_sounds = true;
    pc.vm.add_key(JUMP_AT, Scancodes::KEY_CTRL);
    int jump = 0;
    pc.at(JUMP_AT + 0.1, [&] { jump = game.SD_SoundPlaying(); });
    Bytes song;
    double began = 0;
    pc.at(END, [&] {
        if (game.sd_music.chunk) song = *game.sd_music.chunk;
        // The music's own clock counts steps since the song began; taking them from the present
        // time gives the moment of its first event.
        began = pc.vm.seconds() - game.sd_music.time * STEP;
        game.stop();
    });
    game.run();
    EXPECT_EQ(game.quit_message, "");
    EXPECT_EQ(jump, game.CK_SOUNDNUM("SOUND_ZUVUJUMP"));

    HostAudio audio;
    size_t next = 2;
    double due = began;
    for (const SoundEvent &event : pc.vm.sounds) {
        const double at = double(event.at) / double(DosMachine::SECOND);
        if (event.kind != SoundEvent::ADLIB) continue;
        // Every write goes to the audio, also those that the checks below pass over, so the file
        // holds the whole level with its jump.
        audio.push_opl(at, event.reg, event.value);
        if (at < began - STEP || at > END - STEP || HostAudio::is_effects_register(event.reg)) continue;
        ASSERT_LE(next + 4, song.size());
        // Until the song's first register turns up, writes are passed over without moving `next`.
        // From then on each one must match the song's next event.
        if (next == 2 && event.reg != song[2]) continue;  // the one before is ended
        ASSERT_EQ(std::pair(event.reg, event.value), std::pair(song[next], uint16_t(song[next + 1]))) << at;
        // `due` adds up the waits in the chunk and is never set from what was heard, so a small
        // delay that repeated would soon leave the tolerance.
        ASSERT_NEAR(at, due, 1.5 * STEP);
        due += word_at(song, next + 2) * STEP;
        next += 4;
    }
    // `next` starts at 2 and grows by 4, so this asks for at least 125 matching events.
    EXPECT_GT(next, 500u);
    std::vector<StereoFrame> frames;
    audio.render(frames, int(END * SOUND_RATE));
    EXPECT_TRUE(write_wav("zuvu4_level.wav", frames));
}

}  // namespace
