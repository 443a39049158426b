// The folder chooser in a window of its own, with real folders.
#include "shell/library/folder_chooser.h"

#include <gtest/gtest.h>

#include "base/clock.h"
#include "base/files.h"
#include "base/folders.h"
#include "base/picture.h"
#include "base/text.h"
#include "base/worker.h"
#include "platform/ui/ui.h"
#include "platform/window.h"
#include "shell/look/tova_theme.h"
#include "tests/support/pad.h"
#include "tests/support/tiny_releases.h"

namespace {

// Gives each test a window, a temporary folder that stands in for the user's home, and a small
// table of known releases. start() or open() shows a folder, press() and turns() let the window
// work through input, and chosen and canceled record what the chooser reports.
class ChooserTest : public testing::Test {
protected:
    ChooserTest() : ui(window) {
        set_environment("USERPROFILE", disk.path);
        KnownReleases::use(tiny_table());
        EXPECT_TRUE(window.open("test", 1280, 720));
        ui.resize(1280, 720);
        chooser = &ui.open_layer().add<FolderChooser>();
        chooser->chosen = [this](const std::string &path) { chosen = path; };
        chooser->canceled = [this] { ++canceled; };
    }
    ~ChooserTest() override {
        chooser->close();
        turns(1);
        while (Worker::any_at_work()) sleep_usec(1000);  // it looks at what the test's end takes down
        KnownReleases::use(nullptr);
        set_environment("USERPROFILE", home);
    }

    void start(const std::string &folder = "") {
        chooser->start_dir = folder.empty() ? disk.path : folder;
        ui.layout();
        chooser->start();
        turns(2);
    }
    void turns(int count) {
        for (int i = 0; i < count; ++i) turn_window(window, ui);
    }
    void press(int button) { tap_pad(window, ui, button); }
    bool notes(const std::string &text) {
        // The look into a folder runs beside the window's loop, so the window is turned until the
        // note arrives. After 2000 rounds with a pause of 1 ms each it gives up.
        for (int i = 0; i < 2000 && chooser->note() != text; ++i, sleep_usec(1000)) turns(1);
        return chooser->note() == text;
    }
    // Makes the folder if need be and gives its path, so the tests also use it to name one that is
    // there already.
    std::string folder(const std::string &name) {
        make_folders(join_path(disk.path, name));
        return join_path(disk.path, name);
    }

    // Read before the constructor's body changes the variable, since members are set up first; the
    // destructor puts this value back.
    const std::string home = environment("USERPROFILE");
    TemporaryFolder disk;
    Window window;
    Ui ui;
    FolderChooser *chooser;
    std::string chosen;
    int canceled = 0;
};

}  // namespace

TEST_F(ChooserTest, APadWalksFoldersInTheOrderOfTheirNumbers) {
    for (const char *name : {"disk 10", "Disk 2/inner", "disk 1", ".hidden"}) folder(name);
    start();
    // Sorted by number and without regard to case, the list is disk 1, Disk 2, disk 10, so one
    // step down reaches Disk 2. Sorted by letters it would be disk 10.
    press(PAD_DOWN);
    press(PAD_A);
    EXPECT_EQ(chooser->current(), folder("Disk 2"));
    press(PAD_A);
    EXPECT_EQ(chooser->current(), folder("Disk 2/inner"));
    press(PAD_Y);
    press(PAD_Y);
    EXPECT_EQ(chooser->current(), disk.path);
    press(PAD_A);
    EXPECT_EQ(chooser->current(), folder("Disk 2")) << "where one came from is chosen";
    press(PAD_START);
    EXPECT_EQ(chosen, folder("Disk 2"));
    press(PAD_B);
    EXPECT_EQ(canceled, 1);

    chooser->open_and_focus("/");
    press(PAD_Y);
    EXPECT_EQ(chooser->current(), absolute_path("/"));
}

TEST_F(ChooserTest, SaysWhatIsInTheFolderShownAndNeverInAnother) {
    TINY_ONE.write_to(folder("games/one"));
    // Three hundred folders with one more in each give the look enough to do that the moves below
    // can interrupt it.
    for (int i = 0; i < 300; ++i) folder(text_format("many/%d/deep", i));
    start(folder("games"));
    EXPECT_TRUE(notes("Zuvu 1 found here.")) << chooser->note();
    chooser->open(folder("many"));
    EXPECT_EQ(chooser->note(), "Looking for Zuvu games in this folder...");
    // Away and back while the first look is still being told to end: its half result doesn't count.
    chooser->open(folder("many"));
    chooser->open(folder("games"));
    chooser->open(folder("many"));
    chooser->open(folder("games"));
    EXPECT_TRUE(notes("Zuvu 1 found here.")) << chooser->note();
    chooser->open(folder("many"));
    EXPECT_TRUE(notes("No Zuvu games in this folder or the two levels of folders inside it."));
}

TEST_F(ChooserTest, AFolderThatCannotBeOpenedLeavesTheOldOneShown) {
    // The temporary folder is also the home, through USERPROFILE, and a start folder that is gone
    // leads there without a complaint.
    start(join_path(disk.path, "gone"));
    EXPECT_EQ(chooser->current(), disk.path) << "home instead";
    EXPECT_EQ(chooser->note().find("can't open"), std::string::npos) << chooser->note();
    write_text(join_path(disk.path, "file"), "no folder");
    for (const char *name : {"gone", "file"}) {
        const std::string path = join_path(disk.path, name);
        EXPECT_FALSE(chooser->open(path));
        EXPECT_EQ(chooser->note(), "Tovaglider can't open " + shown_path(path) + ". Pick another folder or drive.");
        EXPECT_EQ(chooser->current(), disk.path);
    }
}

TEST_F(ChooserTest, FilesOfTheWantedTypesCanBeChosenAndAreShown) {
    save_png(join_path(disk.path, "b.PNG"), Picture(32, 20));
    // The ending decides what is listed, in capitals or not, so this file can be picked though it
    // holds no picture, while c.txt stays out.
    write_text(join_path(disk.path, "a.png"), "no picture");
    write_text(join_path(disk.path, "c.txt"), "other");
    write_file(join_path(disk.path, "pack.zip"), Bytes(1025));
    folder("sub");
    chooser->file_types = {"png", "zip"};
    start();
    press(PAD_START);
    EXPECT_EQ(chooser->note(), "Pick a PNG/ZIP file in the list first.");
    const char *captions[] = {"not a PNG picture", "32x20", "2 KB"}, *names[] = {"a.png", "b.PNG", "pack.zip"};
    for (int i = 0; i < 3; ++i) {
        press(PAD_DOWN);
        EXPECT_EQ(chooser->picked_file(), join_path(disk.path, names[i]));
        EXPECT_EQ(chooser->preview_text(), captions[i]);
    }
    EXPECT_EQ(chooser->note(), "") << "the hint has done its work";
    press(PAD_A);
    EXPECT_EQ(chosen, join_path(disk.path, "pack.zip"));

    // With file types set, Start asked for a file; once folders are allowed too, it takes the
    // folder shown.
    chooser->allow_folder = true;
    chooser->open(folder("sub"));
    press(PAD_START);
    EXPECT_EQ(chosen, folder("sub"));
}

TEST(FolderChooser, CutsTheMiddleOfAPathThatIsTooLong) {
    const BitmapFont &font = *TovaTheme::font();
    const struct {
        const char *text;
        int letters;
        const char *shown;
    } cases[] = {{"/home/me", 8, "/home/me"},
                 {"/home/me/games", 8, "/h…games"},
                 {"/häuser/größe", 7, "/h…röße"},
                 {"abc", 1, "…"},
                 {"abc", 0, "…"}};
    // A letter takes 12 pixels at scale 2, so the width has room for just that many. Of eight, 2
    // stay in front of the mark and 5 behind it. An ä or ß counts as one letter despite its two
    // bytes, and the mark remains even without room.
    for (const auto &c : cases) EXPECT_EQ(font.elide_middle(c.text, 2, float(c.letters * 12)), c.shown) << c.text;
}
