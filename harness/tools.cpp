// The table of command-line tools, and the choice between them and the main screen.
#include "harness/tools.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <optional>

#include "base/folders.h"
#include "base/picture.h"
#include "base/shell_messages.h"
#include "base/text.h"
#include "platform/system.h"
#include "platform/window.h"

// Arguments without "--" are skipped without a word, and of a repeated option the last one counts.
// Nothing is checked here: an unknown name is stored like a known one.
ToolOptions::ToolOptions(int argc, char **argv) {
    for (int i = 1; i < argc; ++i) {
        const std::string argument = argv[i];
        if (!argument.starts_with("--")) continue;
        // Only the first "=" divides, so "--out=a=b" stores "a=b" under "out". "--out=" stores an
        // empty text, which has() still counts as given.
        const size_t equals = argument.find('=');
        if (equals == std::string::npos)
            values[argument.substr(2)] = "1";
        else
            values[argument.substr(2, equals - 2)] = argument.substr(equals + 1);
    }
}

// `otherwise` is for an option that is absent. One given as "--out=" yields its empty text
// instead.
std::string ToolOptions::text(const std::string &name, const std::string &otherwise) const {
    const auto found = values.find(name);
    return found == values.end() ? otherwise : found->second;
}

// The whole text must be a number: strtod stops at the first character it can't use, so "5x"
// leaves `end` on the "x" and gives none. Empty text, infinity and NaN give none as well, while
// "1e3" is 1000.
static std::optional<double> number_of(const std::string &text) {
    char *end = nullptr;
    const double value = std::strtod(text.c_str(), &end);
    return !text.empty() && *end == 0 && std::isfinite(value) ? std::optional(value) : std::nullopt;
}

// Falls back both when the option is absent and when its text is no number. A bare "--jump" has
// the value "1" and therefore counts as the number 1.
double ToolOptions::number(const std::string &name, double otherwise) const {
    return has(name) ? number_of(text(name)).value_or(otherwise) : otherwise;
}

// Clamps before the conversion, because turning a double that is out of range into an int is
// undefined. The limits hold for `otherwise` too, and fractions are cut towards zero: 2.9 becomes
// 2.
int ToolOptions::whole(const std::string &name, int otherwise) const {
    constexpr double MOST = 1e6;
    return int(std::clamp(number(name, otherwise), -MOST, MOST));
}

// Empty parts are dropped, so "down,,accept," gives two entries, and an absent option gives an
// empty list rather than one empty entry.
std::vector<std::string> ToolOptions::list(const std::string &name) const {
    std::vector<std::string> parts = split(text(name), ',');
    std::erase(parts, "");
    return parts;
}

// The help texts are more than help: wrong_number reads them to learn which options take a number,
// so changing an example there can change what is accepted. Where a text is continued on the next
// row of the source, the space at the end of the piece before must stay, or two options would run
// together into one word.
const std::vector<Tool> &tools() {
    static const std::vector<Tool> table = {
        {"headless",
         "plays without a window: --game=zuvu1 --game_data=DIR --level=1 --seconds=60 --keys=SCRIPT --shots=2,5.5 "
         "--frames=DIR3 --out=DIR2 --save_dir=DIR4",
         run_headless},
        {"play",
         "a release in a window, without the main screen: --game=zuvu1 --game_data=DIR --level=1 --speed=1 "
         "--touch --keys=SCRIPT --shots=2,5.5 --out=PREFIX",
         run_play},
        {"native_shot",
         "pictures of a game's views: --game=zuvu1 --game_data=DIR --level=1 --wait=8 --enters=2 --tour (or --gtour) "
         "--quick --bat --attract=3 --every=3 --frames=9 --walk=4d (the scancode of a key that is held) --native=off "
         "--smooth=off --wide=on --out=FILE.png",
         run_native_shot},
        {"dreams_shot",
         "Dere Zavazo from its start: --folder=vadadir193 --game_data=DIR --enters=1 --shots=6 --every=3 "
         "--out=FILE.png",
         run_dreams_shot},
        {"reveal_shot",
         "a level with its secrets hidden and shown: --game=zuvu4 --game_data=DIR --level=1 --wait=4 --wide=off "
         "--out=FILE.png",
         run_reveal_shot},
        {"perf_shot",
         "a game's speed: --game=zuvu1 --game_data=DIR --level=1 --speed=50 --every=20 --minutes=5 --walk "
         "--native=off",
         run_perf_shot},
        {"secrets_cells",
         "the cells of a level: --game=zuvu1 --level=1 --rect=0,0,10,10 --ascii, or where tiles are: --find=12,13",
         run_secrets_cells},
        {"secrets_regions",
         "what the secret finder sees in a level: --game=zuvu5 --level=1 --look --min=1 --all --body_h=2 --jump=3 "
         "--drift=8 --min_area=1 --fore=0 --gravity=0 --edges=1",
         run_secrets_regions},
        {"secrets_doru",
         "tiles of Zuvu 1-3 that look alike and act differently: --game=zuvu1 --near=40 --any --out=DIR2",
         run_secrets_doru},
        {"secrets_dreams",
         "what hides secrets in Dere Zavazo: --game=vadadir193 --levels=1,2 --cover=75 --compare --rect=0,0,10,10 "
         "--find=12,13 --items --groups --out=DIR2",
         run_secrets_dreams},
        {"secrets_check",
         "pictures of the table of known secrets: --game=zuvu5 --list=FILE --ids=A,B --source=TEXT --misses=1 "
         "--cover=75 "
         "--out=DIR2",
         run_secrets_check},
        {"secrets_json",
         "writes that table from a list (harness/secrets_json.cpp shows one): --game=zuvu5 --spec=FILE --fore=0 "
         "--check --out=FILE2",
         run_secrets_json},
        {"secret_report",
         "the secret finder's report on a game: --game=zuvu4 --levels=1,2 --pictures=0 --show_reach=0 --lives --all "
         "--body_h=2 "
         "--jump=3 --drift=8 --min_area=1 --fore=0 --gravity=0 --edges=1 --out=DIR2",
         run_secret_report},
        {"maker_shot",
         "pictures of the level maker's pages: --game=zuvu4 --game_data=DIR --remix=1 --size=1600x900 --out=FILE.png",
         run_maker_shot},
        {"gallery", "every control of the toolkit; --still without sky and sign", run_gallery},
        {"shell_shot",
         "a picture of the main screen: --size=1280x720 --wait=6 --keys=down,accept --phone --gallery --out=FILE.png",
         run_shell_shot},
    };
    return table;
}

// Without a display the system still gives a window that nobody sees. Pictures can be made of it, but who wants to play,
// or to try the controls, would wait for ever.
static bool lacks_display(const Window &window, const ToolOptions &options) {
    // No tool at all means the main screen. "play" with --keys or --shots runs by itself and can
    // do without a viewer, so only without both of them does it count as played by somebody.
    const std::string tool = options.text("tool");
    const bool for_somebody =
        tool.empty() || tool == "gallery" || (tool == "play" && !options.has("keys") && !options.has("shots"));
    // Whoever sets SDL_VIDEODRIVER has chosen the driver, even one that shows nothing, so the
    // window is then accepted as it is.
    return for_somebody && window.drawn_for_nobody() && environment("SDL_VIDEODRIVER").empty();
}

// Succeeds only with a window that is open and fit for the tool. A window that opened but lacks a
// display is closed again before the failure is told, so the caller has nothing to clean up after
// false.
bool open_window(Window &window, const ToolOptions &options, const std::string &size, bool full_screen) {
    int w = 0, h = 0;
    std::string error;
    // Both numbers must be found: "1280" fills only `w`, sscanf returns 1, and the size is refused
    // before any window is opened.
    if (std::sscanf(options.text("size", size).c_str(), "%dx%d", &w, &h) != 2)
        return std::fputs("--size wants WIDTHxHEIGHT.\n", stderr), false;
    if (window.open("Tovaglider", w, h, full_screen, &error)) {
        if (!lacks_display(window, options)) return true;
        window.close();
        // Sets the text for the failure path below, which a window that didn't open reaches with
        // the error from open().
        error = "There is no display to open a window on";
    }
    std::fprintf(stderr, "%s\n", error.c_str());
    // Whoever names a tool sits at a terminal; players don't.
    if (!options.has("tool")) show_message_box(ShellMessages::no_window(error));
    return false;
}

bool save_picture(const std::string &path, const Picture &picture) {
    std::string error;
    if (save_png(path, picture, false, &error)) return true;
    std::fprintf(stderr, "%s: %s\n", path.c_str(), error.c_str());
    return false;
}

// What --help shows with a number is one: "--level=abc" would quietly mean the tool's own choice. The first that isn't, or
// "".
static std::string wrong_number(const Tool &tool, const ToolOptions &options) {
    // A copy of each word, since the comma that may follow an option in the help text is cut off
    // before the word is read.
    for (std::string word : split(tool.what, ' ')) {
        if (word.ends_with(',')) word.pop_back();
        const size_t equals = word.find('=');
        // Only an example that is a number as a whole makes its option numeric. "--seconds=60" is
        // checked, so "--seconds=abc" is reported; "--shots=2,5.5", "--size=1280x720" and
        // "--walk=4d" are no numbers, so their options take any text.
        if (!word.starts_with("--") || equals == std::string::npos || !number_of(word.substr(equals + 1))) continue;
        const std::string name = word.substr(2, equals - 2);
        if (options.has(name) && !number_of(options.text(name))) return name;
    }
    return "";
}

// The check comes before the tool starts, so a mistyped number costs no window and no output. A
// bare option passes, as its value is "1".
static int run_tool(const Tool &tool, const ToolOptions &options) {
    const std::string wrong = wrong_number(tool, options);
    if (wrong.empty()) return tool.run(options);
    std::fprintf(stderr, "--%s wants a number and got \"%s\".\n", wrong.c_str(), options.text(wrong).c_str());
    return 1;
}

// Returns 0 for --help. run_program also calls it after an unknown tool name, but ignores that
// result and returns 2.
static int show_help() {
    std::puts(
        "tovaglider                              opens the main screen\n"
        "tovaglider --tool=NAME --option=value   runs a tool (below)\n"
        "With both:\n"
        "  --sample=FOLDER          plays the made-up games that made_up_releases wrote there\n"
        "  --known_releases=FILE    knows the releases of that file as well\n"
        "  --size=1280x800          how large the window is, if there is one\n"
        "Tools; instead of --game_data=DIR --sample will do:");
    for (const Tool &tool : tools()) std::printf("  %-15s %s\n", tool.name, tool.what);
    return 0;
}

// Help comes first so that it works even when the folders can't be prepared; the folders come
// before any tool or the main screen, which may need what --sample and --known_releases name. The
// result is the exit code: 2 for folders that fail or an unknown tool, 1 for a wrong number, else
// what the tool or the main screen returns.
int run_program(int argc, char **argv) {
    keep_system_quiet();
    const ToolOptions options(argc, argv);
    if (options.has("help")) return show_help();
    if (!prepare_folders(options)) return 2;
    const std::string name = options.text("tool");
    for (const Tool &tool : tools())
        if (name == tool.name) return run_tool(tool, options);
    // Reached for "--tool=" as well as without the option, because no row of the table has an
    // empty name.
    if (name.empty()) return run_main_screen(options);
    std::fprintf(stderr, "There is no tool named \"%s\".\n", name.c_str());
    show_help();
    return 2;
}
