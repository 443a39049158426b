// A game comes in whole or not at all, and the copy that was there before survives whatever goes wrong.
#include "shell/library/game_import.h"

#include <gmock/gmock.h>
#ifndef _WIN32
#include <sys/stat.h>
#endif

#include "base/text.h"
#include "games/engines.h"
#include "games/releases/owners_list.h"
#include "shell/library/game_export.h"
#include "tests/releases/releases.h"
#include "tests/support/obstacles.h"
#include "tests/support/tiny_releases.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;
using testing::UnorderedElementsAre;

namespace {

class Importer : public testing::Test {
protected:
    // The trial load is switched off, since the tiny releases are only there to be recognised and
    // copied. Tests that need a game to be really loaded make an importer of their own.
    Importer() { importer.load = no_trial; }
    std::string at(const std::string &path) const { return disk.path + "/" + path; }
    // Takes a folder relative to the temporary disk. The parameter hides the member of the same
    // name, so a test can pass in an importer that fails or loads.
    std::vector<std::string> run(GameImporter &importer, const std::string &folder) {
        FolderSource source(at(folder));
        return lines_of(importer.import_from(source));
    }
    static std::vector<std::string> lines_of(const std::vector<ImportResult> &results) {
        std::vector<std::string> lines;
        // The sign in front carries the result's ok flag, so a single comparison of text checks
        // both success and message.
        for (const ImportResult &result : results) lines.push_back((result.ok ? "+ " : "- ") + result.message);
        return lines;
    }
    // Looks at the disk afresh instead of believing what the importer reported.
    std::vector<FoundGame> imported() const { return GameFinder(tiny_table()).scan_folder(at("storage/games")); }
    std::vector<FoundGame> found(const std::string &folder) { return GameFinder(tiny_table()).scan_folder(at(folder)); }

    // Must stay declared before the importer, whose initializer calls at() and so needs the path
    // already.
    const TemporaryFolder disk;
    GameImporter importer{tiny_table(), at("storage")};
};

}  // namespace

TEST_F(Importer, TakesInWhatWasExported) {
    TINY_ONE.write_to(at("pc/one"));
    TINY_FOUR.write_to(at("pc/four"));
    write_text(at("pc/four/GFXCHUNK.CK4"), "# by its owner");  // no release has it, but without it nobody can play
    GameExporter exporter(tiny_table());
    exporter.load = no_trial;
    exporter.export_folder(found("pc/four"), at("phone folder"));
    // The second export goes into the same folder as the first. The list read below must still
    // name the file from the first one, so an export adds to the list and doesn't start it anew.
    exporter.export_folder(found("pc/one"), at("phone folder"));
    EXPECT_THAT(*read_text(at("phone folder/Tovaglider Games/tovaglider-export.json")), HasSubstr("GFXCHUNK.CK4"));
    exporter.export_zip(found("pc"), at("phone zip/games.zip"));
    for (const char *from : {"phone folder", "phone zip"}) {
        // An empty storage makes the second round a first import again, not a replacement.
        remove_tree(at("storage"));
        EXPECT_THAT(run(importer, from),
                    UnorderedElementsAre("+ Tiny One v1: 5 files imported.", "+ Tiny Four v4: 5 files imported."));
        ASSERT_EQ(imported().size(), 2u);
        EXPECT_EQ(imported()[0].folder, at("storage/games/zuvu1"));
        EXPECT_EQ(read_text(at("storage/games/zuvu4/GFXCHUNK.CK4")), "# by its owner");
        EXPECT_FALSE(exists(importer.staging_root));
    }
}

TEST_F(Importer, SaysWhatIsWrong) {
    const std::string copy = " Copy that release's files to the phone, then import again.";
    TINY_ONE.write_to(at("damaged"));
    // Three bytes are not the size this file should have, and a file of the wrong size is reported
    // as missing.
    write_text(at("damaged/LEVEL01.CK1"), "cut");
    make_folders(at("empty"));
    write_file(at("refused/VADADIR.EXE"), Bytes(73, 9));
    // One line is expected from this list: the game that is named twice is told once, and an id
    // that is a path, an entry without an id and a bare number are passed over. The odd capitals
    // in the file's name must not keep it from being found.
    write_text(at("export/tovaglider-EXPORT.json"),
               R"({"games": [{"id": "zuvu4"}, {"id": "zuvu4"}, {"id": "../x"}, {"title": "no id"}, 3]})");
    const struct {
        const char *folder;
        std::string line;
    } cases[] = {
        {"damaged", "- Tiny One: This copy is incomplete: LEVEL01.CK1 is missing." + copy},
        {"empty",
         "- No Zuvu game was found in that folder. Pick the folder that holds a game's files (or a Tovaglider "
         "export), then import again."},
        {"refused", "- Tiny Dreams CGA: not supported. " + remedy("vadadir") + copy},
        {"export",
         "- Tiny Four is listed in the export but did not come in whole. Export it again from the computer, copy "
         "the whole export to the phone, then import again."},
    };
    for (const auto &c : cases) EXPECT_THAT(run(importer, c.folder), ElementsAre(c.line)) << c.folder;
}

// A copy whose files all carry other names, on its way from a player's disk through a ZIP to the phone's engine.
TEST_F(Importer, BringsRenamedGamesToTheEngine) {
    auto table = std::make_shared<KnownReleases>();
    std::string why;
    ASSERT_TRUE(table->add_json(made_up_table(), &why)) << why;
    for (const std::string &id : MADE_UP_IDS) {
        int number = 0;
        // The files become 1.dat, 2.dat and so on, counted anew for each game, so nothing but
        // their contents can tell what they are. The owner's list keeps its name, because it is
        // known by its name.
        for (const auto &[name, bytes] : made_up_release(id).files)
            write_file(at(text_format("pc/%s/%s", id, is_owners_list(name) ? name : text_format("%d.dat", ++number))),
                       bytes);
    }
    GameExporter exporter(table);
    exporter.export_zip(GameFinder(table).scan_folder(at("pc")), at("phone/games.zip"));
    FolderSource source(at("phone"));
    GameImporter(table, at("storage")).import_from(source);

    const auto games = GameFinder(table).scan_folder(at("storage/games"));
    // Several made-up releases can belong to the same game, and the storage has one place for each
    // game.
    ASSERT_EQ(games.size(), KNOWN_GAMES.size()) << exporter.error << "one release of each";
    for (const FoundGame &game : games) {
        // Loaded from the imported folder itself, so this shows that the files ended up under
        // names the loader finds, and that the game can also be played.
        const GameDataPtr data = load_game_data(game, &why);
        ASSERT_TRUE(data) << why;
        EXPECT_EQ(data->why_not_played(), "");
    }
}

// A damaged entry has the right size in the archive's listing: only reading it shows the damage.
TEST_F(Importer, RefusesAGameFromADamagedArchive) {
    ZipWriter zip;
    ASSERT_TRUE(zip.open(at("phone/a.zip")));
    for (const auto &[name, bytes] : TINY_ONE.files) ASSERT_TRUE(zip.add(name, bytes));
    ASSERT_TRUE(zip.close());
    Bytes archive = *read_file(at("phone/a.zip"));
    const std::string text = text_of(archive);
    // The first hit is the name in front of the entry's data; the directory that repeats it comes
    // at the end of a ZIP. The name has 11 characters, so 12 further on lies the second byte
    // behind it. Flipping all its bits makes sure that the byte changes, while the sizes stay as
    // they were.
    archive[text.find("LEVEL02.CK1") + 12] ^= 0xFF;
    write_file(at("phone/a.zip"), archive);
    EXPECT_THAT(run(importer, "phone"), ElementsAre(StartsWith("- Tiny One: LEVEL02.CK1 is damaged.")));
    EXPECT_TRUE(imported().empty());
}

// Sizes say nothing about contents: a copy that can't be loaded never takes the place of one that can.
TEST_F(Importer, TakesTheCopyThatLoads) {
    auto table = std::make_shared<KnownReleases>();
    ASSERT_TRUE(table->add_json(made_up_table()));
    const auto &files = made_up_release("zuvu1").files;
    const auto write_copy = [&](const std::string &folder, int damaged_bytes) {
        // The pair is taken by value, so the damage goes into a copy and the release in memory
        // stays whole for the later comparison.
        for (auto [name, bytes] : files) {
            if (name == "LEVEL03.CK1") std::fill_n(bytes.begin(), damaged_bytes, 0xFF);
            write_file(at(folder + "/" + name), bytes);
        }
    };
    KnownReleases::use(table);  // the loader asks it which levels the game needs
    // A shared_ptr that was given a deleter calls it even for a null pointer. This one puts the
    // built-in table back when the test ends, also when an ASSERT leaves it early.
    const std::shared_ptr<void> built_in_again(nullptr, [](void *) { KnownReleases::use(nullptr); });
    GameImporter real(table, at("storage"));
    write_copy("good", 0);
    ASSERT_THAT(run(real, "good"), ElementsAre(StartsWith("+ ")));
    // Its first 200 bytes are overwritten but its length stays, so the file is recognised and only
    // the trial load can refuse it.
    write_copy("two/a", 200);
    EXPECT_THAT(run(real, "two"), ElementsAre(testing::AllOf(HasSubstr("LEVEL03.CK1 is damaged ("),
                                                             HasSubstr("the copy imported before stays"))));
    EXPECT_EQ(read_file(at("storage/games/zuvu1/LEVEL03.CK1")), files.at("LEVEL03.CK1"));

    remove_tree(at("storage"));
    // Now the damaged copy and a whole one lie side by side. One good line is expected, without a
    // complaint about the first.
    write_copy("two/b", 0);
    EXPECT_THAT(run(real, "two"), ElementsAre(StartsWith("+ "))) << "the next copy is tried";
}

TEST_F(Importer, ComparesAnExportWithItsList) {
    TINY_ONE.write_to(at("pc"));
    GameExporter exporter(tiny_table());
    exporter.load = no_trial;
    exporter.export_folder(found("pc"), at("phone"));
    // The size still fits the release, so only the comparison with the export's list can notice
    // the change.
    write_file(at("phone/Tovaglider Games/zuvu1/LEVEL01.CK1"), Bytes(31, 99));  // of the right size
    EXPECT_THAT(run(importer, "phone"), ElementsAre(StartsWith("- Tiny One: LEVEL01.CK1 is damaged."),
                                                    HasSubstr("is listed in the export but did not come in whole")));

    // Not even when another game was exported beside it since.
    TINY_ONE.write_to(at("storage/games/zuvu1"));
    TINY_FOUR.write_to(at("pc4"));
    // This rewrites the list in the same folder. It must keep what it said about Tiny One, and not
    // take over the changed file as the right one.
    exporter.export_folder(found("pc4"), at("phone"));
    EXPECT_THAT(run(importer, "phone"),
                testing::Contains(HasSubstr("LEVEL01.CK1 is damaged; the copy imported before stays.")));
    EXPECT_EQ(read_file(at("storage/games/zuvu1/LEVEL01.CK1")), TINY_ONE.files.at("LEVEL01.CK1"));

    struct Failing : FolderSource {
        using FolderSource::FolderSource;
        // Games can be copied from this source, but the list can't. Without it nothing proves that
        // the changed file is bad, so the importer must say that it couldn't compare and leave the
        // stored copy alone.
        bool copy(const SourceEntry &entry, const std::string &destination) override {
            return extension_of(entry.name) != "JSON" && FolderSource::copy(entry, destination);
        }
    };
    Failing source(at("phone"));
    const std::string told = join(lines_of(importer.import_from(source)), "\n");
    EXPECT_THAT(told, HasSubstr("- Tiny One could not be compared with the export's list; the copy imported before"));
    EXPECT_THAT(told, HasSubstr("tovaglider-export.json could not be read, so no game was compared with it"));
    EXPECT_EQ(read_file(at("storage/games/zuvu1/LEVEL01.CK1")), TINY_ONE.files.at("LEVEL01.CK1"));
}

TEST_F(Importer, ReadsArchivesWhereTheyAre) {
    ZipWriter zip;
    ASSERT_TRUE(zip.open(at("phone/a.zip")));
    // Some archives name their entries this way; the leading "./" must not hide the game.
    for (const auto &[name, bytes] : TINY_ONE.files) ASSERT_TRUE(zip.add("./" + name, bytes));
    ASSERT_TRUE(zip.close());
    // A ZIP keeps its directory at the end, so the first 200 bytes can't be searched. The whole
    // archive beside it must still come in.
    write_file(at("phone/half.zip"), ByteView(*read_file(at("phone/a.zip"))).first(200));
    // Progress is reported for files that are copied first. An archive in a plain folder can be
    // read in place, so a call here is a failure.
    importer.progress = [](auto &path, int, int) { ADD_FAILURE() << path << " was copied"; };
    EXPECT_THAT(
        run(importer, "phone"),
        ElementsAre("+ Tiny One v1: 5 files imported.",
                    "- half.zip can't be searched: it is damaged or incomplete. Copy it to the phone again, then "
                    "import again."));
}

TEST_F(Importer, CanBeStopped) {
    TINY_ONE.write_to(at("phone"));
    // The wish to stop comes from within the import, at its first report, when the staging folder
    // may already be in use. It must be gone afterwards.
    importer.progress = [&](auto &, int, int) { importer.cancel = true; };
    EXPECT_THAT(run(importer, "phone"), ElementsAre(StartsWith("- The import was stopped.")));
    EXPECT_TRUE(imported().empty());
    EXPECT_FALSE(exists(importer.staging_root));
}

// At every write and every rename, a failure and a sudden end: some whole copy of the game is there afterwards, with the
// list that only its owner could write again.
TEST_F(Importer, NeverLosesTheCopyItReplaces) {
    TINY_FOUR.write_to(at("phone"));
    for (const bool sudden_end : {false, true})
        for (int good_steps = 0; good_steps < 7; ++good_steps) {
            remove_tree(at("storage"));
            TINY_FOUR.write_to(at("storage/games/zuvu4"));
            write_text(at("storage/games/zuvu4/GFXCHUNK.CK4"), "# by its owner");
            GameImporter failing(tiny_table(), at("storage"));
            failing.load = no_trial;
            int steps = 0;
            const auto fails = [&] {
                // With good_steps at 2, calls one and two go through and the third fails, as steps
                // is then 3. The fourth works again, so the importer can put things back. After a
                // sudden end every further call throws, so nothing can be put back.
                if (steps++ < good_steps) return false;
                if (sudden_end) throw std::runtime_error("the phone is off");
                return steps == good_steps + 1;  // one failure, then the drive works again
            };
            // Writes and renames share one counter, so the trouble wanders through them in the
            // order in which the import does them.
            failing.write = [&](auto &path, auto bytes, auto error) {
                return !fails() && write_file(path, bytes, error);
            };
            failing.move = [&](auto &from, auto &to, auto error) { return !fails() && move_path(from, to, error); };
            try {
                EXPECT_THAT(run(failing, "phone"),
                            ElementsAre(StartsWith("- Tiny Four could not be written to the app's storage.")));
            } catch (const std::runtime_error &) {
            }
            // Has to run before the storage is looked at: after a sudden end the whole copy may
            // not be in its place yet.
            GameImporter::bring_back_games(at("storage/games"));
            ASSERT_EQ(imported().size(), 1u) << good_steps;
            EXPECT_EQ(imported()[0].status, FoundGame::OK) << good_steps;
            EXPECT_EQ(read_text(at("storage/games/zuvu4/GFXCHUNK.CK4")), "# by its owner") << good_steps;
            // The usual importer works on what the broken import left behind. It counts 4 files
            // because the list isn't in the source; it is carried over from the stored copy.
            EXPECT_THAT(run(importer, "phone"), ElementsAre("+ Tiny Four v4: 4 files imported."));
            EXPECT_EQ(read_text(at("storage/games/zuvu4/GFXCHUNK.CK4")), "# by its owner") << good_steps;
            EXPECT_EQ(list_folder(at("storage/games")).size(), 1u) << "nothing is left over";
        }
}

TEST_F(Importer, KeepsThePlayersListOfNumbers) {
    TINY_FOUR.write_to(at("phone"));
    run(importer, "phone");
    // Written in small letters and read back in capitals below: the list is recognised either way
    // and gets its usual name when the game is imported again.
    write_text(at("storage/games/zuvu4/gfxchunk.ck4"), "# of many evenings");
    EXPECT_THAT(run(importer, "phone"), ElementsAre("+ Tiny Four v4: 4 files imported."));
    EXPECT_EQ(read_text(at("storage/games/zuvu4/GFXCHUNK.CK4")), "# of many evenings");
    // A list under another name also counts as the owner's list, so the new one takes the old
    // one's place.
    write_text(at("phone/gfxchunk-new.ck4"), "# a better one");
    run(importer, "phone");
    EXPECT_EQ(read_text(at("storage/games/zuvu4/GFXCHUNK-NEW.CK4")), "# a better one");
    EXPECT_FALSE(exists(at("storage/games/zuvu4/GFXCHUNK.CK4"))) << "it could count in place of the new one";
}

TEST_F(Importer, KeepsTheListThatTheGameCanBePlayedWith) {
    auto table = std::make_shared<KnownReleases>();
    ASSERT_TRUE(table->add_json(made_up_table()));
    GameImporter real(table, at("storage"));
    const auto &files = made_up_release("zuvu4").files;
    const std::string good = text_of(files.at("GFXCHUNK.CK4")), better = good + "# and more\n";
    for (const auto &[name, bytes] : files) write_file(at("phone/" + name), bytes);
    // The rounds share one storage, so each finds the list that the one before left. In the third,
    // a list cut off after 500 bytes meets the good one: the import still succeeds, but the good
    // list has to stay.
    const struct {
        std::string brought, then;
        const char *told;
    } cases[] = {{"%int SPR_ZUVUSTANDL 3", "%int SPR_ZUVUSTANDL 3", "files imported."},  // there is none yet
                 {good, good, "files imported."},
                 {good.substr(0, 500), good, "The older list stays: the game can't be played with the new one (GFX"},
                 {better, better, "files imported."}};
    for (const auto &c : cases) {
        write_text(at("phone/GFXCHUNK.CK4"), c.brought);
        EXPECT_THAT(run(real, "phone"), ElementsAre(testing::AllOf(StartsWith("+ "), HasSubstr(c.told))));
        EXPECT_EQ(read_text(at("storage/games/zuvu4/GFXCHUNK.CK4")), c.then);
    }
}

// A text that was lost to a bad sector leaves a game that can be read, but fits no list any more.
TEST_F(Importer, WhatCantBePlayedReplacesNothingThatCan) {
    auto table = std::make_shared<KnownReleases>();
    ASSERT_TRUE(table->add_json(made_up_table()));
    FoundGame game;
    game.id = "zuvu4";
    game.maker_files = made_up_release("zuvu4").files;
    const Bytes good = game.maker_files["EGAGRAPH.CK4"];
    Bytes damaged = good;
    // Goes from the last whole sector to the first, blanking 512 bytes at a time, until the game
    // loads but can't be played. The step of the loop restores the good bytes before the next try;
    // break skips that step, so the damage that was found is kept. If no sector will do, damaged
    // equals good again and the check behind the loop says so.
    for (size_t sector = good.size() / 512; sector-- > 0; damaged = good) {
        std::fill_n(damaged.begin() + ptrdiff_t(sector * 512), 512, uint8_t(0));
        game.maker_files["EGAGRAPH.CK4"] = damaged;
        if (const GameDataPtr data = load_game_data(game); data && !data->why_not_played().empty()) break;
    }
    ASSERT_NE(damaged, good);
    for (const auto &[name, bytes] : made_up_release("zuvu4").files)
        for (const std::string copy : {"good", "good, no list", "damaged", "damaged, no list"})
            if (copy.find("no list") == copy.npos || !is_owners_list(name))
                write_file(at(copy + "/" + name), name != "EGAGRAPH.CK4" ? bytes : copy[0] == 'g' ? good : damaged);

    const struct {
        const char *older, *newer;
        bool replaced;
    } cases[] = {{"good", "damaged", false},
                 {"good", "damaged, no list", false},
                 {"good, no list", "damaged", true},
                 {"damaged", "good", true}};
    for (const auto &c : cases) {
        remove_tree(at("storage"));
        remove_tree(at("phone"));
        std::vector<bool> done;
        for (const char *copy : {c.older, c.newer}) {
            const auto found = GameFinder(table).scan_folder(at(copy));
            FolderSource source(at(copy));
            // Overwritten in the second pass, so what remains is how the newer copy fared against
            // the older one. The folder export, the ZIP export and the import must all decide
            // alike.
            done = {GameExporter(table).export_folder(found, at("phone")).at(0).ok,
                    GameExporter(table).export_zip(found, at("phone/games.zip")).at(0).ok,
                    GameImporter(table, at("storage")).import_from(source).at(0).ok};
        }
        EXPECT_THAT(done, testing::Each(c.replaced)) << c.older << " -> " << c.newer;
    }
#ifndef _WIN32
    // Nor what can't be read now, which may well be good.
    const std::string root = at("phone/") + GameExporter::FOLDER, texts = root + "/zuvu4/EGAGRAPH.CK4";
    GameExporter(table).export_folder(GameFinder(table).scan_folder(at("good")), at("phone"));
    const auto found = GameFinder(table).scan_folder(at("damaged"));
    for (const std::string &folder : {disk.path, root}) chmod(folder.c_str(), 0777);  // for whom a super-user becomes
    {
        // Closed only within this block, so the check after it can read the file again.
        const UnreadableFile closed(texts);
        EXPECT_FALSE(GameExporter(table).export_folder(found, at("phone")).at(0).ok);
    }
    EXPECT_EQ(read_file(texts), good);
#endif
}

TEST_F(Importer, TakesTheCopyThatCanBePlayed) {
    auto table = std::make_shared<KnownReleases>();
    ASSERT_TRUE(table->add_json(made_up_table()));
    GameImporter real(table, at("storage"));
    for (const char *copy : {"a", "b", "c"})
        for (const auto &[name, bytes] : made_up_release("zuvu4").files)
            if (!is_owners_list(name) || *copy == 'b') write_file(at(text_format("phone/%s/%s", copy, name)), bytes);
    EXPECT_THAT(run(real, "phone"), ElementsAre(StartsWith("+ ")));
    EXPECT_TRUE(exists(at("storage/games/zuvu4/GFXCHUNK.CK4")));
    remove_tree(at("storage"));
    remove_tree(at("phone/b"));
    EXPECT_THAT(run(real, "phone"), ElementsAre(StartsWith("+ "))) << "its owner can still add a list";
}

TEST_F(Importer, TakesNoListThatItCantReadForAMissingOne) {
    struct Failing : FolderSource {
        using FolderSource::FolderSource;
        bool copy(const SourceEntry &entry, const std::string &destination) override {
            // The game's own files come through, and just the list is refused. Importing without
            // it would look like a game that never had one, so the whole game must be turned down
            // and the list named.
            return !is_owners_list(entry.name) && FolderSource::copy(entry, destination);
        }
    };
    TINY_FOUR.write_to(at("phone"));
    write_text(at("phone/GFXCHUNK.CK4"), "# new");
    Failing source(at("phone"));
    EXPECT_THAT(lines_of(importer.import_from(source)),
                ElementsAre(StartsWith("- Tiny Four did not come in whole."), HasSubstr("(GFXCHUNK.CK4)")));
    EXPECT_TRUE(imported().empty());
}

#ifndef _WIN32
TEST_F(Importer, KeepsAListThatCantBeLookedAtNow) {
    TINY_FOUR.write_to(at("phone"));
    TINY_FOUR.write_to(at("storage/games/zuvu4"));
    const std::string list = at("storage/games/zuvu4/GFXCHUNK.CK4");
    // Makes a folder where the list would be. The import has to clear it away, or the link made
    // next at the same path could not be created.
    ASSERT_TRUE(make_folders(list));
    EXPECT_THAT(run(importer, "phone"), ElementsAre(HasSubstr("files imported."))) << "a folder is no list";
    // The link leads nowhere now, but its target may come back. So the list can't be read and
    // can't be called absent either, and the importer must leave both the copy and the link as
    // they are.
    std::filesystem::create_symlink(at("a drive that is away"), list);
    EXPECT_THAT(run(importer, "phone"), ElementsAre(HasSubstr("GFXCHUNK.CK4; the copy imported before stays.")));
    EXPECT_TRUE(is_link(list));
}
#endif

// What a document provider may do: fail now and then, send the wrong length, and name files outside the folder.
class BadSource : public ImportSource {
public:
    std::vector<SourceEntry> list(int) override { return entries; }
    bool copy(const SourceEntry &entry, const std::string &destination) override {
        copied.push_back(destination);
        // Counts down with every call: with 2 failures the first two calls fail and the third
        // writes. The destination is noted before that, so failed tries are recorded as well.
        if (--failures >= 0) return false;
        return write_file(destination, Bytes(entry.size + surplus, 1));
    }
    std::vector<SourceEntry> entries;
    std::vector<std::string> copied;
    int failures = 0, surplus = 0;
};

TEST_F(Importer, TrustsNoSource) {
    // Every entry claims 30 bytes, which the cases about length and room below build on.
    const auto entry = [](const std::string &path) { return SourceEntry{path, file_name(path), 30, false, path}; };
    BadSource source;
    for (const char *path :
         {"../EGAHEAD.CK1", "/EGAHEAD.CK1", "a/../../EGAHEAD.CK1", "a\\..\\EGAHEAD.CK1", "a//EGAHEAD.CK1"})
        source.entries.push_back(entry(path));
    source.entries.push_back(entry("a/EGAHEAD.CK1"));
    source.failures = 2;
    importer.import_from(source);
    EXPECT_THAT(source.copied, testing::Each(importer.staging_root + "/a/EGAHEAD.CK1"));
    // Two tries failed and the third worked, which is also the last one allowed, as the message
    // further down shows.
    EXPECT_EQ(importer.copies_retried, 2);

    // The source now writes 31 bytes for an entry of 30 and reports success. The wrong length must
    // count as a failed copy.
    source.surplus = 1;
    EXPECT_THAT(
        lines_of(importer.import_from(source)),
        ElementsAre("- 1 file(s) could not be copied after 3 tries (a/EGAHEAD.CK1). Check the files are still in the "
                    "folder you picked, then import again."));

    source.entries = {entry("film.zip")};
    // One byte over the limit is refused from the listing alone, before anything is copied.
    source.entries[0].size = GameImporter::MOST_ARCHIVE + 1;
    source.copied.clear();
    EXPECT_THAT(lines_of(importer.import_from(source)), ElementsAre(StartsWith("- film.zip is too large")));
    EXPECT_TRUE(source.copied.empty());

    source.entries = {entry("huge.zip")};
    source.copied.clear();
    // There is room for 29 bytes and the entry has 30, so it must be turned down without a try.
    importer.room = [](const std::string &) { return 29; };
    EXPECT_THAT(lines_of(importer.import_from(source)),
                ElementsAre(HasSubstr("do not fit in the app's storage (huge.zip)")));
    EXPECT_TRUE(source.copied.empty());
}

TEST_F(Importer, AFullPhoneIsNotTakenForADamagedGame) {
    struct Full : FolderSource {
        using FolderSource::FolderSource;
        bool copy(const SourceEntry &entry, const std::string &destination) override {
            return entry.name != "LEVEL02.CK1" && FolderSource::copy(entry, destination);
        }
    };
    TINY_ONE.write_to(at("phone"));
    Full source(at("phone"));
    // No room and no successful write, together with one level that can't be copied: the import
    // has to blame the space and not call the game incomplete, which would send the player looking
    // for other files.
    importer.room = [](const std::string &) { return 0; };
    importer.write = [](const std::string &, ByteView, ErrorText) { return false; };
    EXPECT_THAT(lines_of(importer.import_from(source)),
                ElementsAre("- Tiny One did not come in whole. Check that the phone has free space, then import again.",
                            "- 1 file(s) do not fit in the app's storage (LEVEL02.CK1). Check that the phone has free "
                            "space, then import again."));
}

TEST_F(Importer, ReadsAPhonesFolderThroughTheBridge) {
    // Stands in for the bridge with plain folders: the tree is a path, and a document's id is the
    // path of its file.
    struct Phone : AndroidSaf {
        std::vector<SourceEntry> list_tree(const std::string &tree, int depth) override {
            return FolderSource(tree).list(depth);
        }
        bool copy(const std::string &, const std::string &doc, const std::string &destination) override {
            return copy_file(doc, destination);
        }
    };
    EXPECT_FALSE(AndroidSaf::available());
    EXPECT_EQ(AndroidSaf::bridge()->error, "not an Android build");
    AndroidSaf::replace(std::make_shared<Phone>());
    EXPECT_TRUE(AndroidSaf::available());
    TINY_ONE.write_to(at("tree/games/one"));
    SafSource source(at("tree"));
    // Taken away before the import starts, so the source has to hold on to the bridge it found
    // when it was made.
    AndroidSaf::replace(nullptr);
    EXPECT_THAT(lines_of(importer.import_from(source)), ElementsAre("+ Tiny One v1: 5 files imported."));
}
