// The three pages of the asset suite with all made-up games, steered by a pad wherever a player could.
#include <gtest/gtest.h>

#include <set>

#include "base/text.h"
#include "platform/ui/ui.h"
#include "shell/suite/closet_page.h"
#include "shell/suite/packs_page.h"
#include "shell/suite/studio_page.h"
#include "tests/suite/pack_maker.h"
#include "tests/support/made_up_games.h"
#include "tests/support/obstacles.h"
#include "tests/support/pad.h"

namespace {

// Holds a window, its Ui, a library of made-up games and a player's folder with settings of its
// own. A test opens a page, steers it with press or a button's own press(), and then reads the
// page's texts, the focus or the stored settings. window stands before ui among the members
// because ui is built on it.
class SuitePages : public testing::Test {
protected:
    SuitePages() : ui(window) {
        EXPECT_TRUE(window.open("test", 1280, 720));
        ui.resize(1280, 720);
        library.make_art = false;
    }

    // Closes the page before, gives the library just the games in found (an empty list means a
    // player without games) and shows the new page for game. The two turns let it settle before a
    // test reads its texts or focus. The reference is good for the page opened last, which page
    // points to as well.
    template <class Page>
    Page &open(const std::string &game, const std::vector<std::string> &found = ALL_GAMES) {
        if (page) page->close();
        std::vector<FoundGame> games;
        for (const std::string &id : found) games.push_back(made_up_game(id));
        library.take(games);
        Page &opened = ui.add<Page>(library, player.settings, game);
        page = &opened;
        opened.left = [this] { left = true; };
        opened.open();
        turns(2);
        return opened;
    }
    void turns(int count) {
        for (int i = 0; i < count; ++i) turn_window(window, ui);
    }
    void press(std::initializer_list<int> buttons) {
        for (const int button : buttons) tap_pad(window, ui, button, 2);
    }
    std::string message() { return dynamic_cast<Label &>(*page->find("message")).text(); }
    // Also "" when nothing has the focus or when it is on something other than a button, such as a
    // sprite.
    std::string focus() {
        const auto *button = dynamic_cast<Button *>(ui.focus());
        return button ? button->text() : "";
    }

    // What stands on the page, in its order: texts of labels and buttons.
    static void read(const Control &from, std::vector<std::string> &texts) {
        if (!from.shown()) return;
        if (const auto *label = dynamic_cast<const Label *>(&from)) texts.push_back(label->text());
        if (const auto *button = dynamic_cast<const Button *>(&from)) texts.push_back(button->text());
        for (const auto &child : from.children()) read(*child, texts);
    }
    std::vector<std::string> texts() {
        std::vector<std::string> all;
        read(*page, all);
        return all;
    }
    // The one that stands so many texts behind that one.
    std::string text_after(const std::string &text, int by) {
        const auto all = texts();
        const auto found = std::ranges::find(all, text);
        // Counts from the first match. With three entries left, the match among them, by may be 2
        // at most; a larger one gives "nothing" instead of reading past the end.
        return found == all.end() || all.end() - found <= by ? "nothing" : found[by];
    }
    Button *button_after(const std::string &caption, const std::string &text) { return look(*page, caption, text); }
    // Searches depth first, in the page's order, for a shown button with this text that comes
    // after the label caption. Buttons of many rows have the same text, such as ">", so the
    // caption tells which is meant. If its own row has no such button, one from a later row is
    // returned; null if there is none, and most callers use the result unchecked.
    Button *look(const Control &from, const std::string &caption, const std::string &text, bool *passed = nullptr) {
        bool here = false;
        // The outermost call owns the flag and the calls below share it, so a label found deep in
        // one branch counts for the branches after it.
        if (!passed) passed = &here;
        if (!from.shown()) return nullptr;
        if (const auto *label = dynamic_cast<const Label *>(&from)) *passed |= label->text() == caption;
        for (const auto &child : from.children()) {
            auto *button = dynamic_cast<Button *>(child.get());
            if (*passed && button && button->shown() && button->text() == text) return button;
            if (Button *found = look(*child, caption, text, passed)) return found;
        }
        return nullptr;
    }

    static void focusables(const Control &from, std::set<const Control *> &found) {
        // A hidden or disabled control takes its children out too.
        if (!from.shown() || !from.enabled()) return;
        if (from.focusable) found.insert(&from);
        for (const auto &child : from.children()) focusables(*child, found);
    }
    // Whatever the directions lead to from where the focus stands, and from there.
    std::set<const Control *> walked() {
        // Needs a control with the focus to start from. The walk really moves the focus, because
        // ui.neighbor goes by where it stands, and leaves it on the control tried last.
        std::set<const Control *> seen = {ui.focus()};
        std::vector<Control *> open = {ui.focus()};
        while (!open.empty()) {
            Control *const from = open.back();
            open.pop_back();
            for (const Event::Action way : {Event::UP, Event::DOWN, Event::LEFT, Event::RIGHT}) {
                from->grab_focus();
                Control *const to = ui.neighbor(way);
                // A control is put on the stack just the first time it is seen, so directions that
                // lead round in a circle still come to an end.
                if (to && seen.insert(to).second) open.push_back(to);
            }
        }
        return seen;
    }
    // "" when the focus comes to every control but sprites, which change with their category; else those left out.
    std::string out_of_reach() {
        const std::set<const Control *> reached = walked();
        std::set<const Control *> there;
        focusables(*page, there);
        // With nothing to reach, nothing could be missed; a page with five or fewer controls for
        // the focus therefore fails by itself.
        std::string missed = there.size() > 5 ? "" : "an empty page";
        for (const Control *one : there) {
            const auto *button = dynamic_cast<const Button *>(one);
            if (!dynamic_cast<const SpriteTile *>(one) && !reached.count(one))
                missed += (button ? button->text() : one->name) + ", ";
        }
        return missed;
    }

    PlayersFolder player;
    Window window;
    Ui ui;
    GameLibrary library;
    LauncherPage *page = nullptr;
    bool left = false;
};

}  // namespace

TEST_F(SuitePages, APadReachesEveryButtonInWindowsOfAnyShape) {
    // Two packs, so that the packs page has rows whose buttons must be reached as well.
    player.put("zuvu4", "One", "A.png", {});
    player.put("zuvu4", "Two", "A.png", {});
    for (const auto &[w, h] : {std::pair(1280, 720), {800, 600}, {1024, 768}, {720, 1280}}) {
        SCOPED_TRACE(std::to_string(w) + " x " + std::to_string(h));
        window.resize(w, h);
        ui.resize(w, h);
        for (const char *mode : {"simple", "advanced"}) {
            player.settings.set_value("closet_mode", mode);
            open<ClosetPage>("zuvu4");
            EXPECT_EQ(focus(), "<");
            EXPECT_EQ(out_of_reach(), "") << mode;
        }
        open<PacksPage>("zuvu4");
        EXPECT_EQ(out_of_reach(), "");

        // Here a category shows its sprites as soon as it has the focus.
        open<StudioPage>("zuvu1");
        press({PAD_DOWN, PAD_DOWN, PAD_RIGHT, PAD_A});
        EXPECT_EQ(focus(), "Replace...");
        press({PAD_LEFT});
        EXPECT_TRUE(dynamic_cast<SpriteTile *>(ui.focus())) << "back to the picked one";
        EXPECT_EQ(out_of_reach(), "");
    }
}

TEST_F(SuitePages, AResizedPageKeepsTheFocusAndWhatWasPicked) {
    auto &studio = open<StudioPage>("zuvu1");
    press({PAD_DOWN, PAD_DOWN, PAD_RIGHT, PAD_RIGHT, PAD_A});
    const std::vector<std::string> before = texts();
    ui.resize(1920, 1080);
    // The larger scale shows that the page was really laid out anew; without it, the same focus
    // and texts would prove little.
    EXPECT_EQ(studio.style().scale, 3);
    EXPECT_EQ(focus(), "Replace...");
    EXPECT_EQ(texts(), before);
}

// A picture costs as much as a game's, so a page that stands still asks for none.
TEST_F(SuitePages, AnOpenPageIsDrawnOnlyWhenItsPicturesMove) {
    // Plays one second in 60 steps and draws just when the Ui asks for it, as a window's loop
    // would. The two turns before it use up what opening the page left to draw.
    const auto drawn_in_a_second = [&] {
        turns(2);
        int drawn = 0;
        for (int i = 0; i < 60; ++i) {
            ui.frame(1 / 60.0);
            if (!ui.needs_frame()) continue;
            ++drawn;
            ui.draw(window.start_picture());
        }
        return drawn;
    };
    open<ClosetPage>("zuvu4");
    // A new picture each 0.15 s makes 6.7 in a second; the tolerance lets 6 to 8 pass. For the
    // studio's 0.12 s it is 7 to 9.
    EXPECT_NEAR(drawn_in_a_second(), 1 / 0.15, 1.5);
    open<StudioPage>("zuvu4").pick("SPR_ZUVURUNR1");
    EXPECT_NEAR(drawn_in_a_second(), 1 / 0.12, 1.5);
    open<PacksPage>("zuvu4");
    EXPECT_EQ(drawn_in_a_second(), 0);
}

TEST_F(SuitePages, AColourIsChosenWhileTheWindowChangesItsSize) {
    player.settings.set_value("closet_mode", "advanced");
    open<ClosetPage>("zuvu4");
    button_after("Shirt", "Any colour")->grab_focus();
    press({PAD_A});
    // The colours are open on top of the page at this moment, so both have to take the new size,
    // and the next direction must still go to the chooser.
    ui.resize(1920, 1080);
    turns(2);
    press({PAD_RIGHT});
    // The colour is worn as soon as the focus is on it; B merely closes the chooser and gives the
    // focus back to the button that opened it.
    EXPECT_EQ(text_after("Shirt", 3), "#ff2000");
    press({PAD_B});
    EXPECT_EQ(page->style().scale, 3);
    EXPECT_EQ(ui.focus(), button_after("Shirt", "Any colour"));
    // Settings read afresh from the path show that the choice is in the file and not just in the
    // page's memory.
    EXPECT_EQ(json_text(Settings(player.settings.path).get_value("closet", "zuvu4"), "shirt"), "#ff2000");
}

TEST_F(SuitePages, WhoDressesZuvuIsToldHowToPlayInIt) {
    // Comparing with 0 asks for the message to begin with these words, not just to hold them.
    const auto told = [&] { return message().find("Switch on") == 0; };
    open<ClosetPage>("zuvu4");
    EXPECT_FALSE(told());
    button_after("Helmet", ">")->press();
    EXPECT_TRUE(told());
    // One step down from where the focus stands is the switch that lets the game use the closet;
    // once it is on, the advice goes away.
    press({PAD_DOWN, PAD_A});
    EXPECT_TRUE(Settings(player.settings.path).get_bool("closet_on", "zuvu4"));
    EXPECT_FALSE(told());
}

TEST_F(SuitePages, ColoursGoRoundThroughZuvusOwn) {
    const std::vector<Rgb> choices = ClosetPage::choices();
    ASSERT_EQ(choices.size(), 64u);
    EXPECT_EQ(html_of(choices[16]) + html_of(choices[17]) + html_of(choices[18]) + html_of(choices[19]),
              "#ff8c8c#ff2626#b21212#6b0b0b");
    player.settings.set_value("closet_mode", "advanced");
    const std::string last = html_of(choices[63]);
    // Zuvu's own colour, "" here, is a place in the ring between the last choice and the first. A
    // colour that isn't among the choices of the view counts like it: from #123456 the next is
    // #000000 and the previous is the last. The classic view ends its ring with #ffffff, while the
    // enhanced one goes on from there to choices[16], #ff8c8c, which is why that colour is a
    // stranger to the classic view.
    const struct {
        const char *view;
        std::string from;
        const char *button;
        std::string to;
    } cases[] = {
        {"enhanced", "", "<", last},
        {"enhanced", last, ">", ""},
        {"enhanced", "", ">", "#000000"},
        {"enhanced", "#123456", ">", "#000000"},
        {"enhanced", "#123456", "<", last},
        {"classic", "", "<", "#ffffff"},
        {"classic", "#ffffff", ">", ""},
        {"classic", "#ff8c8c", ">", "#000000"},
        {"enhanced", "#ffffff", ">", "#ff8c8c"},
    };
    for (const auto &one : cases) {
        Settings of_game(player.settings.path);
        of_game.set_value("view", one.view, "zuvu4");
        ASSERT_TRUE(of_game.save());
        // Zuvu's own colour is stored by leaving the shirt out, so an empty from becomes an object
        // without entries.
        player.settings.set_value("closet", one.from.empty() ? Json::object() : Json{{"shirt", one.from}}, "zuvu4");
        open<ClosetPage>("zuvu4");
        button_after("Shirt", one.button)->press();
        EXPECT_EQ(json_text(Settings(player.settings.path).get_value("closet", "zuvu4"), "shirt"), one.to)
            << one.view << " " << one.from << " " << one.button;
        EXPECT_EQ(text_after("Shirt", 3), one.to.empty() ? "Zuvu's own" : one.to);
    }
}

TEST_F(SuitePages, LooksAndOutfitsAreNamedAsLongAsTheyAreWorn) {
    // Just one of the helmet's colours is set, which matches no look by name. Stepping on from
    // such a mixture begins with the first look, as it does for single colours.
    player.settings.set_value("closet", Json{{"helmet", "#ff5555"}}, "zuvu1");
    open<ClosetPage>("zuvu1");
    EXPECT_EQ(text_after("Helmet", 3), "Your own") << "a helmet without its stripe";
    button_after("Helmet", ">")->press();
    EXPECT_EQ(text_after("Helmet", 3), "Red");
    button_after("Helmet", "<")->press();
    button_after("Helmet", "<")->press();
    EXPECT_EQ(text_after("Helmet", 3), "Black");

    button_after("Mode:", "Simple (change to Advanced)")->press();
    EXPECT_EQ(Settings(player.settings.path).get_text("closet_mode"), "advanced");
    button_after("Outfit:", ">")->press();
    EXPECT_EQ(text_after("Outfit:", 2), "Space marine");
    // One piece that differs is enough for the outfit to lose its name.
    button_after("Shirt", "Zuvu's own")->press();
    EXPECT_EQ(text_after("Outfit:", 2), "Your own");
    button_after("Outfit:", "Random")->press();
    EXPECT_EQ(text_after("Outfit:", 2), "Your own");
    // Back from an outfit of the player's own leads to the end of the ring, and the step forward
    // from there to Zuvu's own.
    button_after("Outfit:", "<")->press();
    button_after("Outfit:", ">")->press();
    EXPECT_EQ(text_after("Outfit:", 2), "Zuvu's own");
    // Wearing Zuvu's own again leaves no entries behind, rather than his colours written out.
    EXPECT_EQ(Settings(player.settings.path).get_value("closet", "zuvu1"), Json::object());
}

TEST_F(SuitePages, PacksAreOrderedAndSwitchedWithAPad) {
    for (const char *pack : {"One", "Two", "Three"}) player.put("zuvu4", pack, "A.png", {});
    const auto stored = [&] { return AssetPacks::listing(Settings(player.settings.path), "zuvu4"); };
    open<PacksPage>("zuvu4");
    press({PAD_DOWN, PAD_RIGHT, PAD_A});  // up, from the first place
    // A move that changes nothing must not write the settings, so the file isn't there yet.
    EXPECT_FALSE(exists(player.settings.path));
    // Down, three times for two places: One, Three, Two becomes Three, One, Two and then Three,
    // Two, One; the third press finds the pack at the end and changes nothing. The focus has to
    // stay with the pack, or the later presses would move another one.
    press({PAD_RIGHT, PAD_A, PAD_A, PAD_A});
    EXPECT_EQ(focus(), "Down") << "it goes along";
    EXPECT_EQ(stored(), (PackList{{"Three", true}, {"Two", true}, {"One", true}}));
    // Switching a pack off keeps its place in the order.
    press({PAD_LEFT, PAD_LEFT, PAD_A});
    EXPECT_EQ(stored(), (PackList{{"Three", true}, {"Two", true}, {"One", false}}));
}

TEST_F(SuitePages, APackThatComesInTurnsThePageToItsGame) {
    const std::string sprite = "ZUVUWALKR1SPR.png";
    player.put("zuvu1", "Red", sprite, plain_png(16, 24));
    const PackShared shared = AssetPacks::export_pack("zuvu1", "Red", player.disk.path);
    ASSERT_TRUE(shared.ok) << shared.message;
    // With the folder gone, the zip is the one source left for the pack, so its listing below
    // comes from bringing it in.
    remove_tree(AssetPacks::mods_dir("zuvu1"));
    auto &packs = open<PacksPage>("zuvu4");
    packs.bring_in(shared.zip);
    EXPECT_EQ(packs.shown_game(), "zuvu1");
    EXPECT_EQ(AssetPacks::listing(player.settings, "zuvu1"), (PackList{{"Red", true}}));
    EXPECT_NE(message().find("Red"), std::string::npos) << message();
    EXPECT_EQ(focus(), "Bring in a pack...");

    // This time the library lacks the game that the pack is for.
    auto &others = open<PacksPage>("zuvu4", {"zuvu4"});
    others.bring_in(shared.zip);
    EXPECT_EQ(others.shown_game(), "zuvu4") << "a game that isn't there can't be shown";
}

TEST_F(SuitePages, DroppedPicturesReplaceAndRefusedOnesAreToldFirst) {
    auto &studio = open<StudioPage>("zuvu4");
    const std::string good = join_path(player.disk.path, "SPR_ZUVURUNR1.png"),
                      bad = join_path(player.disk.path, "nobody.png");
    const ImageRecord sprite = AssetStudio::open(made_up_game("zuvu4"))->sprites.at("SPR_ZUVURUNR1");
    Picture drawn = plain(sprite.w * 2, sprite.h * 2, {255, 85, 85});
    // The fourth byte is the alpha of the first pixel, so the picture has one clear spot.
    drawn.rgba[3] = 0;
    ASSERT_TRUE(write_file(good, write_png(drawn)) && write_file(bad, plain_png(1, 1)));
    Event drop;
    drop.type = Event::FILE_DROPPED;
    // Several dropped paths come in one text with a zero character between them. It is added as a
    // char; as a string literal it would add nothing.
    drop.text = good + '\0' + bad;
    window.put(drop);
    turns(2);
    // One picture of the two is fit for use, yet the message begins with the refused one, so that
    // it can't be overlooked.
    EXPECT_TRUE(message().starts_with("nobody.png: Zuvu 4 has no picture named NOBODY")) << message();

    studio.pick("SPR_ZUVURUNR1");
    studio.replace_with({good});
    turns(2);
    EXPECT_LE(button_after("Moving", "Revert")->box().bottom(), page->find("message")->box().y)
        << "the way back is seen";
    const auto all = texts();
    // Twice the sprite's width and height gives the "2x"; the count makes sure that the line
    // stands there once and not for each time it was replaced.
    EXPECT_EQ(std::ranges::count(
                  all, text_format("Replaced by the pack \"My pack\": %dx%d (2x).", sprite.w * 2, sprite.h * 2)),
              1);
    button_after("Moving", "Revert")->press();
    EXPECT_EQ(message(), "SPR_ZUVURUNR1 is the game's own again (from the next time you play).");
    // With nothing left to revert the button is disabled and can't keep the focus, which goes to
    // its neighbour.
    EXPECT_FALSE(button_after("Moving", "Revert")->enabled());
    EXPECT_EQ(focus(), "Replace...");
}

TEST_F(SuitePages, AnEmptyPackIsToldBeforeAFolderIsAskedFor) {
    open<StudioPage>("zuvu1");
    Button &share = *button_after("Moving", "Export my pack...");
    share.press();
    EXPECT_EQ(message(), "The pack \"My pack\" has no pictures yet: replace a picture first.");
    EXPECT_FALSE(ui.top_layer());
    // The picture is put into the folder behind the page's back, so the second press has to look
    // at the disk again and not at what it knew when it opened.
    player.put("zuvu1", "My pack", "ZUVUWALKR1SPR.png", plain_png(16, 24));
    share.press();
    EXPECT_TRUE(ui.top_layer());
}

TEST_F(SuitePages, WithoutAGameTheyWaitForOne) {
    // The second text on a page is its title. Without a game the arrow behind it is disabled, and
    // the focus must have found another place than "<", where it stands otherwise.
    const auto waits = [&](const std::string &name) {
        const std::string title = texts()[1];
        EXPECT_EQ(title, name + ": no game found yet (add your games on the main screen)");
        EXPECT_FALSE(button_after(title, ">")->enabled());
        EXPECT_NE(focus(), "<");
    };
    open<ClosetPage>("zuvu1", {});
    waits("Dare'v Arodar");
    EXPECT_FALSE(button_after("Helmet", ">")->enabled());
    open<StudioPage>("zuvu1", {});
    waits("Asset Studio");
    EXPECT_FALSE(button_after("Moving", "Replace...")->enabled());
    auto &packs = open<PacksPage>("zuvu1", {});
    waits("Asset packs");
    EXPECT_FALSE(button_after(texts()[1], "Export templates")->enabled());
    // The library has to have the game before games_changed, which makes the page look there
    // again.
    library.take({made_up_game("zuvu3")});
    packs.games_changed();
    EXPECT_EQ(texts()[1], "Asset packs: Zizevidur Azer 3");
}

#ifndef _WIN32
TEST_F(SuitePages, SettingsThatCannotBeSavedAreTold) {
    player.put("zuvu4", "One", "A.png", {});
    const std::string told = "The settings could not be saved.";
    open<ClosetPage>("zuvu4");
    {
        // The folder is closed just inside this block, around the press that saves; the message is
        // read after it.
        const ReadOnlyFolder closed(player.disk.path);
        button_after("Helmet", ">")->press();
    }
    EXPECT_NE(message().find(told), std::string::npos) << message();
    open<PacksPage>("zuvu4");
    {
        const ReadOnlyFolder closed(player.disk.path);
        press({PAD_DOWN, PAD_A});
    }
    EXPECT_EQ(message(), told);
    // The same switch again, now that the folder can be written: the save succeeds and the
    // complaint gives way to the usual text.
    press({PAD_A});
    EXPECT_TRUE(message().starts_with("Put a pack in")) << "now they are";
}
#endif
