// The whole main screen in a window, steered by pad events alone wherever a player could.
#include "shell/launcher.h"

#include <gtest/gtest.h>
#ifndef _WIN32
#include <signal.h>
#include <unistd.h>
#endif

#include <atomic>
#include <cmath>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/worker.h"
#include "platform/recording_canvas.h"
#include "platform/system.h"
#include "shell/export_page.h"
#include "shell/library/folder_chooser.h"
#include "shell/library/game_import.h"
#include "shell/look/launcher_page.h"
#include "shell/look/tova_theme.h"
#include "shell/play/game_host.h"
#include "shell/play/game_thread.h"
#include "tests/releases/releases.h"
#include "tests/support/obstacles.h"
#include "tests/support/pad.h"

namespace {

// The made-up releases are known, and lie in `place` in whatever form a test gives them.
class LauncherTest : public testing::Test {
protected:
    LauncherTest() : ui(window) {
        replace_platform_user_dir(join_path(disk.path, "user"));
        auto known = std::make_shared<KnownReleases>(KnownReleases::built_in());
        known->add_json(made_up_table());
        KnownReleases::use(known);
        EXPECT_TRUE(window.open("test", 1280, 720));
        ui.resize(1280, 720);
    }
    ~LauncherTest() override {
        if (launcher) launcher->close();
        turns(2);
        turns_until([] { return !Worker::any_at_work(); });  // what was left behind still reads what goes now
        KnownReleases::use(nullptr);
        replace_platform_user_dir(home);
    }

    void open(bool wait_for_scan = true) {
        if (launcher) launcher->close();
        launcher = &ui.add<Launcher>();
        launcher->library.make_art = art;
        launcher->library.folders = {place};
        launcher->library.make_finder = [this] {
            auto finder = std::make_shared<GameFinder>();
            finder->steam_folders = [this] { return std::vector<std::string>{steam}; };
            finder->gog_games = [this] {
                while (silent_drive) sleep_usec(1000);
                return std::vector<GogGame>();
            };
            return finder;
        };
        ui.layout();
        launcher->start();
        if (wait_for_scan) scanned();
    }
    void turns(int count) {
        for (int i = 0; i < count; ++i) turn_window(window, ui);
    }
    bool turns_until(const std::function<bool()> &happened) {
        for (int i = 0; i < 6000; ++i) {
            turn_window(window, ui);
            if (happened()) return true;
            sleep_usec(2000);
        }
        return false;
    }
    void scanned() {
        turns(2);
        ASSERT_TRUE(turns_until([&] { return !launcher->library.scanning(); }));
        turns(2);
    }
    void pad(int button) { tap_pad(window, ui, button, 2); }
    bool playing() { return launcher->host() && launcher->host()->running(); }
    std::string focus_text() {
        const auto *button = dynamic_cast<Button *>(ui.focus());
        return button ? button->text() : ui.focus() ? ui.focus()->name : "";
    }
    // Walks to a control as a player would, by the directions that lead there.
    bool go_to(const std::string &text, std::initializer_list<int> way) {
        for (const int button : way)
            for (int step = 0; step < 12 && focus_text() != text; ++step) {
                const Control *before = ui.focus();
                pad(button);
                if (ui.focus() == before) break;
            }
        return focus_text() == text;
    }

    static std::string texts_of(const Control &page) {
        const auto *label = dynamic_cast<const Label *>(&page);
        std::string text = label ? label->text() + "\n" : "";
        for (const auto &child : page.children())
            if (child->shown()) text += texts_of(*child);
        return text;
    }

    const std::string home = platform_user_dir();
    TemporaryFolder disk;
    const std::string place = join_path(disk.path, "stick/place"), steam = join_path(disk.path, "steam");
    const std::string drive_away = system_name() == "Windows" ? "Q:/" : "/media/me/stick";
    bool art = false;
    std::atomic<bool> silent_drive = false;
    Window window;
    Ui ui;
    Launcher *launcher = nullptr;
};

}  // namespace

TEST_F(LauncherTest, AnEmptyMachineIsToldWhatToGetAndWhereToPutIt) {
    make_folders(place);
    open();
    EXPECT_EQ(launcher->tiles().summary(), "No games found yet. Each tile says what Tovaglider looks for.");
    EXPECT_EQ(focus_text(), "zuvu1");
    EXPECT_NE(launcher->tiles().details().find("Looks for ZUVU1.EXE"), std::string::npos)
        << launcher->tiles().details();
    EXPECT_NE(launcher->tiles().details().find("Add its folder with Add a folder"), std::string::npos);
}

TEST_F(LauncherTest, ATileWithoutItsGameTellsWhatToDoAndTheKeysReadOn) {
    open();
    pad(PAD_RIGHT);
    EXPECT_NE(texts_of(ui.root).find("What it needs: Enter / A"), std::string::npos);
    pad(PAD_A);
    EXPECT_FALSE(launcher->host());
    EXPECT_EQ(focus_text(), "Back");
    const std::string text = texts_of(ui.root);
    EXPECT_LT(text.find("Zizevidur Azer 2\n"), text.find("What each game needs")) << text;
    EXPECT_NE(text.find("Dere Zavazo: "), std::string::npos);
    EXPECT_NE(text.find("also need a list"), std::string::npos) << "told before anybody buys Zuvu 4 to 6";
    const auto *last = dynamic_cast<const Label *>(ui.root.find("last"));
    ASSERT_TRUE(last);
    const float before = last->box().y;
    pad(PAD_DOWN);
    EXPECT_LT(last->box().y, before) << "it scrolls, though Back has the focus";
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "zuvu2");
}

TEST_F(LauncherTest, FindsGamesInFoldersArchivesAndShopsUnderAnyName) {
    const auto write = [](const std::string &folder, const std::string &id, const std::string &prefix) {
        for (const auto &[name, bytes] : made_up_release(id).files) write_file(join_path(folder, prefix + name), bytes);
    };
    write(join_path(place, "old games/Mars"), "zuvu1", "My copy of ");
    ZipWriter zip;
    make_folders(place);
    ASSERT_TRUE(zip.open(join_path(place, "second.zip")));
    for (const auto &[name, bytes] : made_up_release("zuvu2").files) zip.add("disk/" + lower_case(name), bytes);
    ASSERT_TRUE(zip.close());
    write(join_path(steam, "steamapps/common/A pack/three"), "zuvu3", "");
    open();
    EXPECT_EQ(launcher->tiles().summary(), "3 of 7 games found.");
    for (const char *id : {"zuvu1", "zuvu2", "zuvu3"}) {
        EXPECT_EQ(launcher->tiles().tile(id).status(), "Ready · made up");
        ASSERT_TRUE(launcher->launch(id)) << launcher->tiles().tile(id).status();
        EXPECT_TRUE(turns_until([&] { return launcher->host()->frames_shown > 3; })) << id;
        launcher->host()->stop();
        EXPECT_TRUE(turns_until([&] { return !launcher->host(); }));
    }
}

TEST_F(LauncherTest, ADriveThatDoesNotAnswerKeepsNoOtherGameAndNobodyFromLeaving) {
    const auto add_game = [&](const std::string &id, const std::string &folder) {
        for (const auto &[name, bytes] : made_up_release(id).files) write_file(join_path(folder, name), bytes);
    };
    const auto comes = [&](const std::string &id) {
        return turns_until([&] { return launcher->tiles().tile(id).status() == "Ready · made up"; });
    };
    add_game("zuvu3", place);
    silent_drive = true;
    open(false);
    EXPECT_TRUE(comes("zuvu3"));
    EXPECT_TRUE(launcher->library.scanning());
    EXPECT_EQ(launcher->library.game("zuvu1").state, GameState::LOOKING) << "it may lie on that drive";

    const std::string later = join_path(disk.path, "later");
    add_game("zuvu1", later);
    launcher->add_folder(later);
    EXPECT_TRUE(launcher->library.waits_for(later));
    EXPECT_TRUE(comes("zuvu1"));
    EXPECT_FALSE(launcher->library.waits_for(later)) << "the next chooser may begin there";

    launcher->library.say("zuvu1", "It stopped");
    silent_drive = false;
    scanned();
    EXPECT_EQ(launcher->tiles().tile("zuvu1").status(), "It stopped") << "the late answer brought no other copy";
    launcher->library.scan();
    scanned();
    EXPECT_EQ(launcher->tiles().tile("zuvu1").status(), "Ready · made up") << "it may have been mended";
    silent_drive = true;
    launcher->library.scan();

    launcher->close();
    launcher = nullptr;
    turns(2);
    EXPECT_TRUE(Worker::any_at_work()) << "left behind";
    silent_drive = false;
    EXPECT_TRUE(turns_until([&] { return !Worker::any_at_work(); }));
}

TEST_F(LauncherTest, AFolderThatIsAwayIsNamedWhileAGameIsMissing) {
    const std::string away = shown_path(drive_away) + " isn't there: connect it and start again.";
    Settings settings;
    settings.set_value("game_folders", {drive_away});
    ASSERT_TRUE(settings.save());
    open();
    EXPECT_EQ(launcher->tiles().summary(), "No games found yet. " + away);
    for (const auto &[name, bytes] : made_up_release("zuvu3").files)
        write_file(join_path(steam, "steamapps/common/A pack/" + name), bytes);
    open();
    EXPECT_EQ(launcher->tiles().summary(), "1 of 7 games found. " + away);
    write_text(join_path(place, "half.zip"), "PK");
    ASSERT_TRUE(write_releases(join_path(steam, "steamapps/common")));
    open();
    EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.");
}

TEST_F(LauncherTest, AFolderIsMissedWhenItsDriveIsAwayAndNotWhenThePlayerRemovedIt) {
    make_folders(join_path(disk.path, "empty"));
    open();
    const auto missed = [&](const std::string &folder) {
        launcher->library.folders = {folder};
        launcher->library.scan();
        scanned();
        return launcher->tiles().summary().find("isn't there") != std::string::npos;
    };
    for (const char *folder : {"games", "empty/games", "removed, too/games"})
        EXPECT_FALSE(missed(join_path(disk.path, folder))) << folder;
#ifdef _WIN32
    for (const char *folder : {"Q:/", "Q:/old/games", "//nobody/old/games"}) EXPECT_TRUE(missed(folder)) << folder;
#else
    for (const char *folder :
         {"/media/me/stick", "/media/me/stick/old/games", "/run/media/me/stick/games", "/mnt/disk/games",
          "/Volumes/stick/old/games", "/run/user/7/gvfs/smb-share:server=nas/games"})
        EXPECT_TRUE(missed(folder)) << folder;
    const ReadOnlyFolder above(disk.path);  // the super-user, who becomes somebody else, finds the next only through it
    const ReadOnlyFolder empty(join_path(disk.path, "empty"));
    EXPECT_TRUE(missed(join_path(disk.path, "empty/games"))) << "a drive's place";
#endif
}

TEST_F(LauncherTest, APadAlonePlaysExportsAndLeaves) {
    ASSERT_TRUE(write_releases(place));
    open();
    pad(PAD_RIGHT);
    EXPECT_EQ(focus_text(), "zuvu2");
    pad(PAD_A);
    ASSERT_TRUE(turns_until([&] { return playing() && launcher->host()->frames_shown > 3; }));
    launcher->host()->stop();
    ASSERT_TRUE(turns_until([&] { return !launcher->host(); }));
    EXPECT_EQ(focus_text(), "zuvu2") << "back on its tile";

    set_environment("USERPROFILE", disk.path);
    make_folders(join_path(disk.path, "Documents"));
    ASSERT_TRUE(go_to("Export for Android", {PAD_UP, PAD_RIGHT, PAD_LEFT}));
    pad(PAD_A);
    ASSERT_EQ(focus_text(), "To a folder");
    pad(PAD_A);
    pad(PAD_START);  // the folder shown will do
    ASSERT_TRUE(turns_until([&] { return focus_text() == "Done"; }));
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Export for Android");

    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Stay");
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Quit");
    pad(PAD_A);
    pad(PAD_LEFT);
    pad(PAD_A);
    EXPECT_TRUE(window.leaving);
}

TEST_F(LauncherTest, ExportedGamesComeInAgainAndPlayInAFreshFolder) {
    ASSERT_TRUE(write_releases(place));
    open();
    const std::string out = join_path(disk.path, "out");
    make_folders(out);
    const std::string zip = join_path(out, "Tovaglider Games.zip");
    for (const bool packed : {false, true}) {
        launcher->show_export()->export_to(packed ? zip : out, packed);
        ASSERT_TRUE(turns_until([&] { return focus_text() == "Done"; }));
        pad(PAD_A);
    }
    ASSERT_TRUE(remove_tree(place));

    for (const std::string &from : {join_path(out, GameExporter::FOLDER), zip}) {
        const std::string fresh = join_path(disk.path, "phone of " + file_name(from));
        const std::string picked = join_path(disk.path, "picked of " + file_name(from));
        make_folders(picked);
        if (from == zip) {
            ASSERT_TRUE(copy_file(zip, join_path(picked, "games.zip")));
        }
        replace_platform_user_dir(fresh);
        open();
        EXPECT_EQ(launcher->tiles().tile("zuvu1").state(), GameState::MISSING);
        launcher->import_games(std::make_shared<FolderSource>(from == zip ? picked : from));
        ASSERT_TRUE(turns_until([&] { return focus_text() == "Done"; }));
        pad(PAD_A);
        scanned();
        EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.") << from;
        ASSERT_TRUE(launcher->launch("zuvu3"));
        EXPECT_TRUE(turns_until([&] { return launcher->host()->frames_shown > 3; }));
        launcher->host()->stop();
        EXPECT_TRUE(turns_until([&] { return !launcher->host(); }));
    }
}

TEST_F(LauncherTest, AClosedWindowWaitsForAnExportAndForWhatWentWrongWithIt) {
    ASSERT_TRUE(write_releases(place));
    open();
    const std::string blocked = join_path(disk.path, "blocked"), out = join_path(disk.path, "out");
    write_text(join_path(blocked, GameExporter::FOLDER), "a file in the export's place");
    make_folders(out);
    launcher->show_export()->export_to(blocked, false);
    EXPECT_FALSE(launcher->may_close());
    ASSERT_TRUE(turns_until([&] { return focus_text() == "Done"; }));
    EXPECT_FALSE(window.leaving);
    EXPECT_TRUE(launcher->may_close());
    pad(PAD_A);

    launcher->show_export()->export_to(out, false);
    EXPECT_FALSE(launcher->may_close());
    EXPECT_TRUE(turns_until([&] { return window.leaving; }));
    EXPECT_TRUE(GameExporter::check_export(join_path(out, GameExporter::FOLDER)).ok);
}

TEST_F(LauncherTest, WhoClosesTheWindowAgainNeedntWaitForAnExport) {
    ASSERT_TRUE(write_releases(place));
    open();
    launcher->show_export()->export_to(disk.path, false);
    EXPECT_FALSE(launcher->may_close());
    EXPECT_FALSE(launcher->may_close()) << "a double click";
    sleep_usec(1'000'000);
    EXPECT_TRUE(launcher->may_close());
    EXPECT_TRUE(turns_until([&] { return !Worker::any_at_work(); }));
}

TEST_F(LauncherTest, AFolderIsAddedWithTheChooserAndRemembered) {
    ASSERT_TRUE(write_releases(join_path(disk.path, "home/games")));
    set_environment("USERPROFILE", join_path(disk.path, "home"));
    open();
    ASSERT_TRUE(go_to("Add a folder", {PAD_UP, PAD_LEFT}));
    pad(PAD_A);
    pad(PAD_A);  // into "games"
    pad(PAD_START);
    scanned();
    EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.");
    open();
    EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.");
}

TEST_F(LauncherTest, AFolderWithoutGamesIsToldAndAKnownOneSearchedAgain) {
    const std::string folder = join_path(disk.path, "later");
    make_folders(folder);
    open();
    launcher->add_folder(folder);
    scanned();
    EXPECT_NE(launcher->tiles().summary().find("There is no game in " + shown_path(folder)), std::string::npos)
        << launcher->tiles().summary();
    write_text(join_path(folder, "games.zip"), "PK");
    launcher->add_folder(folder);
    scanned();
    EXPECT_EQ(launcher->tiles().summary().find("There is no game in"), std::string::npos) << "nobody knows";
    ASSERT_TRUE(write_releases(folder));
    launcher->add_folder(folder);
    scanned();
    EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.");
}

TEST_F(LauncherTest, ADamagedCopyMakesRoomForAGoodOne) {
    const std::string bad = join_path(place, "a"), good = join_path(place, "b");
    for (const std::string &folder : {bad, good})
        for (const auto &[name, bytes] : made_up_release("zuvu1").files) write_file(join_path(folder, name), bytes);
    const std::string level = join_path(bad, "LEVEL03.CK1");
    write_file(level, Bytes(file_entry(level)->size, 0xFF));
    open();
    EXPECT_NE(launcher->tiles().details().find(shown_path(bad)), std::string::npos) << "by its sizes it is whole";
    pad(PAD_A);
    ASSERT_TRUE(playing()) << launcher->tiles().details();
    launcher->host()->stop();
    ASSERT_TRUE(turns_until([&] { return !launcher->host(); }));
    EXPECT_NE(launcher->tiles().details().find(shown_path(good)), std::string::npos) << launcher->tiles().details();
}

TEST_F(LauncherTest, WhatGoesWrongIsSaidAndStaysOnThePage) {
    ASSERT_TRUE(write_releases(place));
    const std::string level = join_path(place, "zuvu1/LEVEL03.CK1");
    write_file(level, Bytes(file_entry(level)->size, 0xFF));  // of the right size, so that it is found
    const std::string settings = join_path(user_dir(), "settings.cfg");
    make_folders(settings + ".part/in the way");
    open();
    pad(PAD_A);
    EXPECT_FALSE(launcher->host());
    EXPECT_NE(launcher->tiles().details().find("LEVEL03.CK1"), std::string::npos) << launcher->tiles().details();

    ASSERT_TRUE(launcher->launch("zuvu2"));
    const auto finished = launcher->host()->finished;
    finished("Can't allocate memory", {});
    turns(2);
    EXPECT_EQ(focus_text(), "zuvu2");
    EXPECT_NE(launcher->tiles().details().find("stopped with the game's own error message: Can't allocate memory"),
              std::string::npos);

    launcher->add_folder(disk.path);
    scanned();
    EXPECT_EQ(launcher->tiles().tile("zuvu2").status(), "Ready · made up");
    EXPECT_NE(
        launcher->tiles().summary().find("7 of 7 games found.\nYour settings could not be saved to settings.cfg."),
        std::string::npos)
        << launcher->tiles().summary();
    remove_tree(settings + ".part");
    launcher->add_folder(place);
    scanned();
    EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.");

    write_text(join_path(disk.path, GameExporter::FOLDER), "a file in the export's place");
    launcher->show_export()->export_to(disk.path, false);
    ASSERT_TRUE(turns_until([&] { return focus_text() == "Done"; }));
    const std::string outcome = texts_of(ui.root);
    EXPECT_NE(outcome.find("Tovaglider cannot create"), std::string::npos) << outcome;
    EXPECT_EQ(outcome.find("The export is in"), std::string::npos) << outcome;
}

TEST_F(LauncherTest, AFingerScrollsTheTilesAndATapPlays) {
    ASSERT_TRUE(write_releases(place));
    window.resize(720, 1280);
    ui.resize(720, 1280);
    open();
    const auto finger = [&](Event::Type type, float x) {
        Event event;
        event.type = type;
        event.at = {x, 700};
        event.button = 1;
        event.from_touch = true;
        window.put(event);
        turns(1);
    };
    finger(Event::MOUSE_PRESS, 600);
    for (float x = 600; x >= 100; x -= 50) finger(Event::MOUSE_MOVE, x);
    turns(6);  // at rest, so that it doesn't flick
    finger(Event::MOUSE_RELEASE, 100);
    EXPECT_FALSE(launcher->host()) << "it only scrolled";
    EXPECT_LT(launcher->tiles().tile("zuvu1").box().x, -300);
    const Rect tile = launcher->tiles().tile("zuvu2").box();
    finger(Event::MOUSE_PRESS, std::max(tile.x, 20.f) + 30);
    finger(Event::MOUSE_RELEASE, std::max(tile.x, 20.f) + 30);
    ASSERT_TRUE(launcher->host());
    EXPECT_EQ(launcher->host()->game_id, "zuvu2");
    launcher->host()->stop();
    EXPECT_TRUE(turns_until([&] { return !launcher->host(); }));
}

TEST_F(LauncherTest, AllGamesStayInSightWhateverElseThereIs) {
    // Editions that nobody knows, told at length.
    write_file(join_path(place, "six/ZUVU6C.EXE"), Bytes(1000, 3));
    write_file(join_path(place, "dreams/VADADIR.EXE"), Bytes(1000, 3));
    write_text(join_path(place, "Games from my old computer.zip"), "PK");
    const struct {
        int w, h, scale;
        bool all = true;
    } windows[] = {{800, 600, 1}, {1280, 720, 2}, {1280, 800, 2},  {1920, 1080, 3},      {1024, 768, 2},
                   {960, 540, 1}, {640, 480, 1},  {3840, 2160, 6}, {720, 1280, 2, false}};
    const std::pair<std::string, std::string> said[] = {
        {join_path(drive_away, "A folder of old games/GAMES"), "isn't there"}, {place, "it is damaged"}};
    for (const auto &[folder, what] : said) {
        Settings settings;
        settings.set_value("game_folders", {folder});
        ASSERT_TRUE(settings.save());
        open();
        EXPECT_NE(launcher->tiles().summary().find(what), std::string::npos) << launcher->tiles().summary();
        ASSERT_EQ(launcher->tiles().tile("zuvu6").state(), GameState::UNSUPPORTED);
        for (const auto &size : windows) {
            const std::string which = what + " at " + std::to_string(size.w) + " x " + std::to_string(size.h);
            window.resize(size.w, size.h);
            ui.resize(size.w, size.h);
            turns(2);
            EXPECT_EQ(launcher->style().scale, size.scale) << which;
            const Rect last = launcher->tiles().tile("vadadir").box();
            EXPECT_EQ(window.area().meet(last) == last, size.all) << which;
            const Rect hints = launcher->find("hints")->box();
            EXPECT_EQ(window.area().meet(hints), hints) << which << ": the page is higher than its window";
        }
    }
}

TEST_F(LauncherTest, NoLineIsCutOrCoveredInWindowsOfAnyShape) {
    ASSERT_TRUE(write_releases(place));
    open();
    for (const float w : {640, 800, 960, 1152, 1280, 1600, 1920})
        for (const float h : {400, 480, 540, 600, 720, 1080}) {
            ui.resize(w, h);
            ui.layout();
            const Rect tile = launcher->tiles().tile("vadadir").box(), last = launcher->find("hints")->box();
            EXPECT_LE(last.y + last.h, h) << "at " << w << " x " << h;
            EXPECT_LE(tile.y + tile.h, last.y) << "at " << w << " x " << h;
        }
}

TEST_F(LauncherTest, TheSuitesPagesComeAndGoByPad) {
    ASSERT_TRUE(write_releases(place));
    open();
    pad(PAD_RIGHT);
    const std::function<Button *(const Control &, const std::string &)> button = [&](const Control &from,
                                                                                     const std::string &text) {
        for (const auto &child : from.children()) {
            auto *found = dynamic_cast<Button *>(child.get());
            if (!found || found->text() != text) found = button(*child, text);
            if (found) return found;
        }
        return static_cast<Button *>(nullptr);
    };
    for (const char *name : {"Dare'v Arodar", "Asset packs", "Asset Studio"}) {
        button(*launcher, name)->grab_focus();
        pad(PAD_A);
        EXPECT_NE(texts_of(ui.root).find(std::string(name) + ": Zizevidur Azer 2"), std::string::npos) << name;
        pad(PAD_B);
        EXPECT_EQ(focus_text(), name);
    }
    pad(PAD_A);
    pad(PAD_RIGHT);
    pad(PAD_A);  // ">": another game
    ASSERT_TRUE(go_to("Asset packs", {PAD_DOWN, PAD_LEFT, PAD_RIGHT}));
    pad(PAD_A);
    EXPECT_NE(texts_of(ui.root).find("Asset packs: Zizevidur Azer 3"), std::string::npos);
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Asset packs");
}

TEST_F(LauncherTest, EveryTextStandsOutFromTheSky) {
    ASSERT_TRUE(write_releases(place));
    open();
    const auto light = [](Color color) {
        const auto part = [](uint8_t value) {
            const double share = value / 255.0;
            return share <= 0.04045 ? share / 12.92 : std::pow((share + 0.055) / 1.055, 2.4);
        };
        return 0.2126 * part(color.r) + 0.7152 * part(color.g) + 0.0722 * part(color.b);
    };
    RecordingCanvas canvas;
    ui.draw(canvas);
    int letters = 0;
    for (const auto &call : canvas.calls) {
        if (call.texture != TovaTheme::font()->texture.get()) continue;
        ++letters;
        EXPECT_GE((light(call.color) + 0.05) / (light(TovaTheme::SPACE) + 0.05), 4.5)
            << "at " << call.to.x << ", " << call.to.y;
    }
    EXPECT_GT(letters, 200);
}

TEST_F(LauncherTest, APlayableCopyWinsAndTheFirstOfThem) {
    make_folders(place);
    open();
    const auto game = [](const char *id, FoundGame::Status status, const char *folder) {
        FoundGame found;
        found.id = id;
        found.title = found.version = "it";
        found.status = status;
        found.folder = folder;
        return found;
    };
    launcher->library.take({game("zuvu1", FoundGame::UNSUPPORTED, "a"), game("zuvu1", FoundGame::OK, "b"),
                            game("zuvu1", FoundGame::OK, "c"), game("zuvu2", FoundGame::UNSUPPORTED, "d"),
                            game("vadadir", FoundGame::OK, "e")});
    EXPECT_EQ(launcher->tiles().details(), "it · it · b");
    EXPECT_EQ(launcher->tiles().tile("zuvu2").state(), GameState::UNSUPPORTED);
    EXPECT_EQ(launcher->tiles().tile("vadadir").status(), "Ready · it");

    FoundGame other = game("zuvu1", FoundGame::OK, "b");
    other.version = "another release";
    launcher->library.take({game("zuvu1", FoundGame::OK, "a"), other, game("zuvu1", FoundGame::OK, "c")});
    std::string order;
    for (const FoundGame &copy : launcher->library.game("zuvu1").copies) order += copy.folder;
    EXPECT_EQ(order, "acb") << "the same release has the same saved games";

    launcher->library.take(
        {game("zuvu2", FoundGame::UNRECOGNISED, "saved games"), game("zuvu2", FoundGame::UNSUPPORTED, "d")});
    EXPECT_EQ(launcher->tiles().summary(), "No playable games yet.");
    EXPECT_EQ(launcher->library.game("zuvu2").copies.front().folder, "d") << "it tells more";
}

TEST_F(LauncherTest, NothingIsDrawnWhileAPageIsOnlyRead) {
    open();
    launcher->show_howto();
    turns(2);
    sleep_usec(300000);  // stars twinkle by the clock
    ui.frame(0.3);
    EXPECT_FALSE(ui.needs_frame());
}

// Each search reads them anew.
TEST_F(LauncherTest, ACopyThatLostItsListOfPicturesIsNoLongerReady) {
    FoundGame mine;
    mine.id = "zuvu4", mine.folder = join_path(disk.path, "mine");
    for (const auto &[name, bytes] : made_up_release(mine.id).files) write_file(join_path(mine.folder, name), bytes);
    art = true;
    open();
    bool painted = false;
    launcher->library.painted = [&](const std::string &, const Picture &) { painted = true; };
    launcher->library.take({mine});
    ASSERT_TRUE(turns_until([&] { return painted; }));
    EXPECT_EQ(launcher->library.game(mine.id).state, GameState::READY);
    remove_file(join_path(mine.folder, "GFXCHUNK.CK4"));
    launcher->library.take({mine});
    ASSERT_TRUE(turns_until([&] { return launcher->library.game(mine.id).state == GameState::WAITING; }));
    EXPECT_NE(launcher->tiles().tile(mine.id).status().find("GFXCHUNK.CK4 is missing"), std::string::npos);
    launcher->tiles().tile(mine.id).grab_focus();
    pad(PAD_A);
    const std::string page = texts_of(ui.root);
    EXPECT_NE(page.find("GFXCHUNK.CK4 is missing"), std::string::npos) << page;
    EXPECT_EQ(page.find("is fine"), std::string::npos) << page;
}

// So all pages show the good one, not only the game, which tries one after the other.
TEST_F(LauncherTest, ADamagedCopyComesLastAndTellsWhatIsWrong) {
    std::vector<FoundGame> copies(2);
    for (FoundGame &copy : copies) {
        copy.id = "vadadir", copy.version = made_up_release("vadadir").known.version;
        copy.folder = join_path(disk.path, &copy == &copies[0] ? "damaged" : "good");
        for (const auto &[name, bytes] : made_up_release(copy.id).files)
            write_file(join_path(copy.folder, name), bytes);
    }
    const std::string levels = join_path(copies[0].folder, "GAMEMAPS.KDR");
    write_file(levels, Bytes(read_file(levels)->size(), 0));
    art = true;
    open();
    const auto first = [&] { return launcher->library.game("vadadir").copies.front().folder; };
    launcher->library.take(copies);
    EXPECT_EQ(first(), copies[0].folder);
    EXPECT_TRUE(turns_until([&] { return first() == copies[1].folder; }));
    EXPECT_EQ(launcher->library.game("vadadir").state, GameState::READY);

    launcher->library.take({copies[0]});
    EXPECT_TRUE(turns_until([&] { return launcher->library.game("vadadir").state == GameState::STOPPED; }));
    EXPECT_NE(launcher->tiles().tile("vadadir").status().find("GAMEMAPS.KDR"), std::string::npos);
}

TEST_F(LauncherTest, ACopyThatWentOrWasMendedWhileItsTitleWasMadeIsJudgedAnew) {
    FoundGame copy;
    copy.id = "vadadir", copy.folder = join_path(disk.path, "mine");
    for (const auto &[name, bytes] : made_up_release(copy.id).files) write_file(join_path(copy.folder, name), bytes);
    const std::string levels = join_path(copy.folder, "GAMEMAPS.KDR");
    const Bytes good = *read_file(levels);
    art = true;
    open();
    for (const bool mended : {false, true}) {
        write_file(levels, Bytes(good.size(), 0));
        launcher->library.take({copy});
        while (Worker::any_at_work()) sleep_usec(1000);  // it was read, but the library hasn't heard of it yet
        write_file(levels, good);
        launcher->library.take(mended ? std::vector{copy} : std::vector<FoundGame>());
        turns(1);
        EXPECT_TRUE(turns_until([] { return !Worker::any_at_work(); }));
        turns(1);
        EXPECT_EQ(launcher->library.game(copy.id).state, mended ? GameState::READY : GameState::MISSING);
        launcher->library.say(copy.id, "It was running and has stopped");
        EXPECT_EQ(launcher->library.game(copy.id).playable(), mended);
    }
}

#ifndef _WIN32
TEST_F(LauncherTest, ASecondCopyAsksBeforeItStarts) {
    const std::string lock = join_path(user_dir(), "tovaglider.lock");
    const auto child = [](bool other_program) {
        const pid_t id = fork();
        if (id) return id;
        if (other_program) execlp("sleep", "sleep", "60", nullptr);
        pause();
        _exit(0);
    };
    const pid_t stranger = child(true), other = child(false);
    // A busy machine takes its time to start it.
    for (int i = 0; i < 1000 && process_program(stranger) == process_program(other); ++i) sleep_usec(10000);
    for (const std::string &text :
         {std::string("no number"), std::string("-4"), std::to_string(process_id()), std::to_string(stranger)}) {
        write_text(lock, text);
        EXPECT_FALSE(ProgramLock().other_copy_running()) << text;
    }
    kill(stranger, SIGKILL);
    write_text(lock, std::to_string(other));
    ASSERT_TRUE(write_releases(place));
    open(false);
    turns(3);
    EXPECT_FALSE(launcher->library.scanning());
    EXPECT_EQ(launcher->tiles().summary(), "") << "nobody has looked for games";
    EXPECT_EQ(read_text(lock), std::to_string(other));
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Stay") << "one may leave it at that";
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Start anyway");
    pad(PAD_START);
    scanned();
    EXPECT_EQ(read_text(lock), std::to_string(process_id()));
    EXPECT_EQ(launcher->tiles().summary(), "7 of 7 games found.");
    kill(other, SIGKILL);
}
#endif

TEST_F(LauncherTest, AGameFillsTheScreenByItsOwnChoiceAndTheMainScreenByIts) {
    ASSERT_TRUE(write_releases(place));
    Settings settings;
    settings.set_value("fullscreen", true, "zuvu1");
    ASSERT_TRUE(settings.save());
    open();
    for (const char *id : {"zuvu1", "zuvu2"}) {
        ASSERT_TRUE(launcher->launch(id));
        turns(2);
        EXPECT_EQ(window.full_screen(), std::string(id) == "zuvu1");
        launcher->host()->stop();
        ASSERT_TRUE(turns_until([&] { return !launcher->host(); }));
        EXPECT_FALSE(window.full_screen());
    }

    settings.set_value("fullscreen", false, "zuvu2");
    ASSERT_TRUE(settings.save());
    launcher->toggle_fullscreen();
    ASSERT_TRUE(launcher->launch("zuvu2"));
    turns(2);
    EXPECT_TRUE(window.full_screen()) << "a stored \"no\" doesn't take it away";
    launcher->host()->stop();
    ASSERT_TRUE(turns_until([&] { return !launcher->host(); }));
}

TEST_F(LauncherTest, LeavingNeverWaitsForWorkAndTheWindowNeverForAGame) {
    art = true;
    ASSERT_TRUE(write_releases(place));
    open();
    const int64_t before = clock_usec();
    launcher->close();
    turns(2);
    EXPECT_LT(clock_usec() - before, 1000000) << "a title picture was being made";
    launcher = nullptr;

    art = false;
    open();
    ASSERT_TRUE(launcher->launch("zuvu1"));
    EXPECT_FALSE(launcher->may_close()) << "first the game ends";
    EXPECT_TRUE(turns_until([&] { return window.leaving; }));
}

namespace {
// Whoever edits something has a question before it goes.
class EditorPage : public LauncherPage {
public:
    void open() override { add<Button>("Save").grab_focus(); }
    bool may_close() override { return saved; }
    bool saved = false;
};
}  // namespace

TEST_F(LauncherTest, APageComesAndGoesAndTheTopmostThingClosesFirst) {
    open();
    Button &opener = launcher->tiles().add_button("Editor", [] {});
    EditorPage *page = launcher->open_page<EditorPage>(opener);
    ASSERT_TRUE(page);
    EXPECT_FALSE(launcher->open_page<EditorPage>(opener)) << "one at a time";
    choose_folder(
        ui, [](FolderChooser &) {}, [](const std::string &) {});
    EXPECT_EQ(launcher->back(), "page closed") << "the chooser";
    EXPECT_EQ(focus_text(), "Save");
    EXPECT_FALSE(launcher->may_close());
    page->saved = true;
    EXPECT_TRUE(launcher->may_close());
    pad(PAD_B);
    EXPECT_EQ(focus_text(), "Editor") << "back on what opened it";
    EXPECT_EQ(launcher->back(), "to the background");
}
