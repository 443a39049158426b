// The made-up game of Dere Zavazo as its engine will get it, what its program says, and what work costs.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "base/files.h"
#include "games/dreams/actors/dreams_game.h"
#include "games/engines.h"
#include "tests/releases/releases.h"
#include "tests/support/made_up_games.h"

namespace dreams {

// A failed load is reported with its reason, but the data is returned all the same, so a test goes
// on with what there is.
static std::unique_ptr<DreamsData> load(const std::string &folder) {
    const MadeUpRelease &release = made_up_release(folder);
    auto data = std::make_unique<DreamsData>();
    EXPECT_TRUE(data->load_game(ReleaseFiles(release.files), versions_of(&release.known))) << data->error;
    return data;
}

// Both releases go through the same checks, and the differences hang on the version that was
// recognized: only the later one has a title picture, and only the earlier one a piracy screen.
TEST(DreamsMadeUpGame, BothReleasesAreWhole) {
    for (const char *folder : {"vadadir", "vadadir193"}) {
        const auto data = load(folder);
        const bool later = data->version.id == "e193";
        EXPECT_EQ(later, std::string(folder) == "vadadir193");
        for (int chunk = STARTPICS; chunk <= STARTTILE8M; ++chunk) EXPECT_FALSE(data->chunk(chunk).empty()) << chunk;
        // A sprite is kept in 1, 2 or 4 shifted copies; another number has no meaning to the
        // drawing code tested here.
        for (const SpriteInfo &sprite : data->sprite_table)
            EXPECT_TRUE(sprite.shifts == 1 || sprite.shifts == 2 || sprite.shifts == 4);
        const SpriteInfo &score = data->sprite_table[212 - STARTSPRITES];  // digits are drawn into it
        EXPECT_TRUE(score.shifts == 4 && score.width >= 8 && score.height >= 32);
        for (int sound = 0; sound < 56; ++sound) EXPECT_GT(data->audio_chunk(sound).size(), 6u) << sound;
        for (const int map : {0, 1, 2, 15, 20}) EXPECT_TRUE(data->load_map(map)) << map;
        EXPECT_EQ(data->title_picture().empty(), !later);
        EXPECT_THAT(text_of(data->game_text), testing::HasSubstr("~"));
        EXPECT_EQ(data->piracy_screen.size(), later ? 0u : 4001u);
    }
}

TEST(DreamsMadeUpGame, GoesOnWithASoundWhoseLengthIsDamaged) {
    // The table of sounds isn't public in DreamsData, and the test needs it to find the bytes to
    // damage.
    struct Opened : DreamsData {
        using DreamsData::sounds;
    };
    const MadeUpRelease &release = made_up_release("vadadir193");
    // A copy is damaged, as the release itself is shared with whoever asks for it.
    std::map<std::string, Bytes> files = release.files;
    const auto data = std::make_shared<Opened>();
    // The first round loads whole files, to learn where the sounds begin, and then spoils them.
    // The second loads the spoilt ones; its own writes put the same bytes there again and are not
    // read.
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(data->load_game(ReleaseFiles(files), versions_of(&release.known))) << data->error;
        // A sound begins with its length, lowest byte first. 255 in the fourth byte claims more
        // than 4 billion bytes, and 2 in the third claims at least 131072.
        files["VADADIR.AUD"].at(size_t(data->sounds.start(40)) + 3) = 255;  // it says that it is huge
        files["VADADIR.AUD"].at(size_t(data->sounds.start(41)) + 2) = 2;    // and this one, that it fills the memory
    }
    // The impossible length leaves an empty sound. The other is still read, with its true content
    // at the front, which is compared with an undamaged copy.
    EXPECT_TRUE(data->audio_chunk(40).empty());
    EXPECT_THAT(text_of(data->audio_chunk(41)), testing::StartsWith(text_of(load("vadadir193")->audio_chunk(41))));
    // The machine is declared before the engine that points to it, so it is destroyed after it.
    DosMachine vm;
    DreamsGame engine(data);
    engine.vm = &vm;
    engine.prepare_machine();
    // Nobody plays here, so the time limit stops the engine after 5 seconds. An empty message then
    // shows that the damage didn't end the game earlier.
    vm.time_limit = DosMachine::seconds_to_units(5);
    vm.on_limit = [&] { engine.stop(); };
    engine.run();
    EXPECT_EQ(engine.quit_message, "");
}

TEST(DreamsMadeUpGame, NoTwoPosesOfZuvuLookAlike) {
    const auto data = load("vadadir193");
    // The key is the picture together with its cover, so two poses with the same pixels but
    // another outline count as different.
    std::map<std::pair<Bytes, Bytes>, std::string> seen;
    for (int i = 0; i < NUMSPRITES; ++i) {
        const std::string name = data->stage.name_of(STARTSPRITES + i);
        const ImageRecord image = data->sprite(i);
        if (!name.starts_with("ZUVU")) continue;
        // emplace keeps the entry that is already there and returns it, so the message can name
        // the earlier pose.
        const auto [same, is_new] = seen.emplace(std::pair(image.pixels, image.cover), name);
        EXPECT_TRUE(is_new) << name << " looks like " << same->second;
    }
}

// The control panel's lines must fit their boxes.
TEST(DreamsMadeUpGame, LettersAreNarrow) {
    const auto font = load("vadadir193")->font();
    ASSERT_TRUE(font);
    EXPECT_LE(font->height, 32);
    for (const std::string text : {"D-pad Moves  A Chooses  B Goes Back", "You can't possibly defeat King Duravi Zirid",
                                   "Choose Difficulty for the New Game", "Audio: the Volume of Effects and Music"}) {
        int width = 0;
        // Where char is signed, letters above 127 would be negative, so the index is made
        // unsigned.
        for (const char letter : text) width += font->widths[uint8_t(letter)];
        EXPECT_LT(width, 236) << text;
    }
    // The codes from 128 to 138 aren't in the sentences above, but must have a width too.
    for (int letter = 128; letter <= 138; ++letter) EXPECT_GT(font->widths[size_t(letter)], 0) << letter;
}

TEST(DreamsPages, AreFoundInThePlayersProgram) {
    const ProgramPages early = load("vadadir")->pages, later = load("vadadir193")->pages;
    EXPECT_THAT(early.credits, testing::StartsWith("Levels\nby daylight"));
    EXPECT_THAT(early.publisher, testing::EndsWith("SPACE to Start"));
    // The pages are indexed below, so a wrong number of them must end the test here.
    ASSERT_EQ(early.finale.size(), 5u);
    EXPECT_THAT(early.finale[3], testing::HasSubstr("THE END"));
    EXPECT_THAT(early.finale[4], testing::StartsWith("It was only parsley."));
    EXPECT_EQ(later.credits, "");
    ASSERT_EQ(later.finale.size(), 3u);
    EXPECT_THAT(later.finale[0], testing::StartsWith("King Duravi Zirid yawned."));
    EXPECT_THAT(later.finale[2], testing::EndsWith("THE END"));

    // The later program's finale is looked for, which has 3 pages.
    const auto finale = [](const std::string &image) { return find_pages(bytes_of(image), true).finale.size(); };
    const std::string page = "one\ntwo\nthree and four\nTHE END", none = "no page";
    // A zero ends each text within a program. It is added as a character, since within a literal
    // it would cut the string off.
    const char zero = '\0';
    EXPECT_EQ(finale(page), 0u);
    // The third page has no zero behind it: the end of the image closes it as well.
    EXPECT_EQ(finale(page + zero + page + zero + page), 3u);
    EXPECT_EQ(finale(none + zero + page + zero + page), 0u) << "all or none";
    EXPECT_EQ(finale(page + "\1" + zero + page + zero + page), 0u) << "only what can be printed";
    // An empty image gives empty texts and no failure.
    EXPECT_EQ(find_pages({}, false).publisher, "");
}

// Costs given for a game replace the common ones one by one: vadadir193 has its own vga of 250,
// but still the common grbyte of 7.
TEST(DreamsCosts, AreReadAndAGameMayHaveItsOwn) {
    TemporaryFolder folder;
    const std::string path = join_path(folder.path, "costs.json");
    ASSERT_TRUE(write_text(path, R"({"costs": {"vga": 300, "grbyte": 7}, "by_game": {"vadadir193": {"vga": 250}}})"));
    EXPECT_EQ(read_costs(path, "vadadir").vga, 300);
    EXPECT_EQ(read_costs(path, "vadadir193").vga, 250);
    EXPECT_EQ(read_costs(path, "vadadir193").grbyte, 7);
    // A list, a file cut short and values of the wrong kind are all read as costs of 0.
    for (const char *spoilt : {"[1, 2]", "{", R"({"costs": 3, "by_game": 4})"}) {
        ASSERT_TRUE(write_text(path, spoilt));
        EXPECT_EQ(read_costs(path, "vadadir").vga, 0) << spoilt;
    }
    const GameDataPtr data = load_game_data(made_up_game("vadadir193"));
    ASSERT_TRUE(data);
    EXPECT_GT(static_cast<const DreamsData &>(*data).costs.vga, 0) << "the program's own file";
    EXPECT_EQ(data->needs.save_folder, "vadadir193");
}

}  // namespace dreams
