// The table of known releases, and tables that players and tests bring along.
#include "games/releases/known_releases.h"

#include <gmock/gmock.h>

#include <set>

#include "tests/support/tiny_releases.h"

TEST(KnownReleases, HoldsEveryFileOfEveryRelease) {
    // The rows stand in the order of the built-in table, because the loop compares row i with
    // release i. The id alone couldn't serve as a key: vadadir is here twice, with different
    // versions.
    const struct {
        const char *id, *version, *exe;
        size_t files;
        uint64_t bytes;
    } expected[] = {
        {"zuvu1", "v1.31 EGA (Steam)", "ZUVU1.EXE", 31, 278969},
        {"zuvu2", "v1.31 EGA (Steam)", "ZUVU2.EXE", 24, 308767},
        {"zuvu3", "v1.31 EGA (Steam)", "ZUVU3.EXE", 24, 335217},
        {"zuvu4", "v1.4 EGA (Steam)", "ZUVU4E.EXE", 4, 758054},
        {"zuvu5", "v1.4 EGA (Steam)", "ZUVU5E.EXE", 4, 855792},
        {"zuvu6", "v1.0 EGA", "ZUVU6C.EXE", 4, 713933},
        {"vadadir", "v1.00 EGA (registered)", "VADADIR.EXE", 4, 357734},
        {"vadadir", "v1.93 EGA", "VADADIR.EXE", 5, 377552},
    };
    const auto &releases = KnownReleases::built_in().releases;
    // This must stop the test, since a table longer than the rows would make the loop read past
    // their end.
    ASSERT_EQ(releases.size(), std::size(expected));
    for (size_t i = 0; i < releases.size(); ++i) {
        const KnownRelease &release = releases[i];
        EXPECT_EQ(release.id, expected[i].id);
        EXPECT_EQ(release.version, expected[i].version);
        EXPECT_EQ(release.files.size(), expected[i].files) << release.id;
        EXPECT_EQ(release.total_bytes(), expected[i].bytes) << release.id;
        ASSERT_NE(release.file(expected[i].exe), nullptr);
        // A SHA-256 sum has 32 bytes, each written as two hex digits, hence 64 characters.
        EXPECT_EQ(release.file(release.exe)->sha256.size(), 64u);
    }
}

// Renamed files are told by extension and size, which works only while these differ.
TEST(KnownReleases, TellsFilesOfOneReleaseApartBySize) {
    for (const KnownRelease &release : KnownReleases::built_in().releases) {
        // Made anew for each release: two releases may share a pair of extension and size, but
        // within one release the second insert of a pair fails.
        std::set<std::pair<std::string, uint64_t>> seen;
        for (const ReleaseFile &file : release.files)
            EXPECT_TRUE(seen.insert({extension_of(file.name), file.size}).second) << release.id << " " << file.name;
    }
}

TEST(KnownReleases, SaysWhatAGameIsLookedForBy) {
    EXPECT_EQ(KnownReleases::built_in().looks_for("vadadir"),
              "VADADIR.EXE v1.00 EGA (registered) or VADADIR.EXE v1.93 EGA");
    for (const KnownGame &game : KNOWN_GAMES) EXPECT_THAT(remedy(game.id), testing::StartsWith("Tovaglider reads "));
}

TEST(KnownReleases, TakesInReleasesFromJson) {
    KnownReleases table = KnownReleases::built_in();
    const std::string digest(64, 'a');
    std::string error;
    // A file's list holds its size and then its digest. The level gives only its size, 7, and is
    // accepted all the same.
    ASSERT_TRUE(table.add_json(R"({"releases": [{"id": "zuvu1", "title": "Made up", "version": "made up",
        "exe": "zuvu1.exe", "files": {"zuvu1.exe": [5, ")" +
                                   digest +
                                   R"("], "LEVEL01.CK1": [7]}, "embedded": {"MAPHEAD": [9, 8, 4000000000]}}]})",
                               &error))
        << error;
    // Eight built-in releases and the one just added, which stands beside the built-in zuvu1
    // because its version is another.
    EXPECT_EQ(table.releases.size(), 9u);
    ASSERT_NE(table.find("zuvu1", "made up"), nullptr);
    // The table spells the program in lower case and the question in upper case, so spelling
    // mustn't matter.
    EXPECT_EQ(table.find("zuvu1", "made up")->file("ZUVU1.EXE")->sha256, digest);
    ASSERT_EQ(table.find("zuvu1", "made up")->embedded.size(), 1u);
    // This is more than 2147483647, the most a signed 32-bit number holds, so the sum has to be
    // read as unsigned.
    EXPECT_EQ(table.find("zuvu1", "made up")->embedded[0].crc32, 4000000000u);
    EXPECT_NE(table.title("zuvu1"), "Made up") << "the first release names the game";
    // The name fits nothing here, but the extension and the 7 bytes fit the LEVEL01.CK1 added
    // above.
    EXPECT_TRUE(table.may_belong("any name.ck1", 7));

    // Replacing without bringing any releases leaves the table empty.
    ASSERT_TRUE(table.add_json(R"({"replace": true})", &error)) << error;
    EXPECT_TRUE(table.releases.empty() && table.refused.empty());
}

TEST(KnownReleases, RefusesATableWithAnythingWrongInIt) {
    // In turn: no text, a list at the top, a release that is a number, an id that climbs out of
    // its folder, a program without a digest, a file name with a path, a negative size, an
    // embedded block with two numbers instead of three, and a refused file with a slash.
    const char *wrong[] = {
        "",
        "[]",
        R"({"releases": [5]})",
        R"({"releases": [{"id": "../zuvu1"}]})",
        R"({"releases": [{"id": "zuvu1", "title": "t", "version": "v", "exe": "A.EXE", "files": {"A.EXE": [5]}}]})",
        R"({"releases": [{"id": "zuvu1", "title": "t", "version": "v", "exe": "A.EXE", "files": {"A.EXE": [5, "d"], "../B": [1]}}]})",
        R"({"releases": [{"id": "zuvu1", "title": "t", "version": "v", "exe": "A.EXE", "files": {"A.EXE": [-5, "d"]}}]})",
        R"({"releases": [{"id": "zuvu1", "title": "t", "version": "v", "exe": "A.EXE", "files": {"A.EXE": [5, "d"]}, "embedded": {"B": [1, 2]}}]})",
        R"({"refused": [{"id": "vadadir", "label": "x", "file": "a/b"}]})",
    };
    for (const char *text : wrong) {
        // Each text gets a fresh table, so that nothing one of them leaves behind can change the
        // result of the next.
        KnownReleases table = *tiny_table();
        std::string error;
        EXPECT_FALSE(table.add_json(text, &error)) << text;
        EXPECT_FALSE(error.empty()) << text;
        // A refused text mustn't leave its releases in the table.
        EXPECT_EQ(table.releases.size(), tiny_table()->releases.size()) << text;
    }
}

TEST(ReleaseNeeds, AreKnownForEveryRelease) {
    // The version makes no difference for this game, while vadadir below gets a save folder for
    // each version.
    EXPECT_EQ(release_needs("zuvu2", "any").extension, "CK2");
    EXPECT_EQ(release_needs("zuvu6", "v1.0 EGA").episode_data, "vedezu");
    EXPECT_EQ(release_needs("vadadir", "v1.93 EGA").family, GameFamily::DREAMS);
    EXPECT_EQ(release_needs("vadadir", "v1.93 EGA").save_folder, "vadadir193") << "its files differ from v1.00's";
    EXPECT_EQ(release_needs("vadadir", "v1.00 EGA (registered)").save_folder, "vadadir");
    // An unknown id is answered with the family NONE, not with a failure.
    EXPECT_EQ(release_needs("other", "").family, GameFamily::NONE);
}
