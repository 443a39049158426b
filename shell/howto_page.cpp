#include "shell/howto_page.h"

#include "base/text.h"
#include "shell/game_library.h"
#include "shell/tova_theme.h"

static const std::vector<HowtoPage::Line> ON_A_PHONE = {
    {true, "Bringing games to the phone"},
    {false,
     "Copy a game's folder to the phone, or the folder or ZIP that Export for Android makes on a computer. Press "
     "Import "
     "games and pick it; Android asks once whether Tovaglider may read it."},
    {false,
     "Tovaglider copies the game's files into its own storage, checks each one and says what came in. The copies on "
     "the phone are only read."}};

static const std::vector<HowtoPage::Line> ON_A_COMPUTER = {
    {true, "Where Tovaglider looks"},
    {false,
     "· Your Steam libraries, on every drive: the Zizevidur Azer pack with Zuvu 1 to 5, and Dere Zavazo from the "
     "Definitive Edition's DOS/EGA folder."},
    {false, "· The games that GOG Vedezu has installed."},
    {false, "· Any folder or ZIP that you choose with Add a folder. It is searched two levels deep and remembered."},
    {false,
     "The names of folders and files don't matter. Tovaglider only reads your games: it never changes or adds anything "
     "in a game's folder."}};

std::vector<HowtoPage::Line> HowtoPage::lines(bool phone) {
    std::vector<Line> lines = phone ? ON_A_PHONE : ON_A_COMPUTER;
    lines.push_back({true, "What each game needs"});
    for (const GameLibrary::Name &game : GameLibrary::GAMES)
        lines.push_back({false, text_format("· %s: %s", game.title, remedy(game.id))});
    return lines;
}

void HowtoPage::open() {
    Column &column = add_panel(FULL);
    TextBox &text = column.add<TextBox>();
    text.grow = 1;
    bool first = true;
    for (const Line &line : lines(phone)) {
        if (line.heading && !first) text.add_paragraph(" ");
        first = false;
        Label &paragraph = text.add_paragraph(line.text);
        if (line.heading) paragraph.set_color(TovaTheme::ega(14));
    }
    add_button_below(column, "Back").grab_focus();
}
