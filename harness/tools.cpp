// The table of command-line tools, and the choice between them and the main screen.
#include "harness/tools.h"

#include <cstdio>
#include <cstdlib>

#include "games/known_releases.h"

ToolOptions::ToolOptions(int argc, char **argv) {
    for (int i = 1; i < argc; ++i) {
        const std::string argument = argv[i];
        if (argument.rfind("--", 0) != 0) {
            rest.push_back(argument);
            continue;
        }
        const size_t equals = argument.find('=');
        if (equals == std::string::npos)
            values[argument.substr(2)] = "1";
        else
            values[argument.substr(2, equals - 2)] = argument.substr(equals + 1);
    }
}

std::string ToolOptions::text(const std::string &name, const std::string &otherwise) const {
    const auto found = values.find(name);
    return found == values.end() ? otherwise : found->second;
}

double ToolOptions::number(const std::string &name, double otherwise) const {
    const auto found = values.find(name);
    if (found == values.end()) return otherwise;
    char *end = nullptr;
    const double value = std::strtod(found->second.c_str(), &end);
    return end == found->second.c_str() ? otherwise : value;
}

std::vector<std::string> ToolOptions::list(const std::string &name) const {
    std::vector<std::string> parts;
    const std::string all = text(name);
    for (size_t at = 0; at < all.size();) {
        const size_t comma = std::min(all.find(',', at), all.size());
        if (comma > at) parts.push_back(all.substr(at, comma - at));
        at = comma + 1;
    }
    return parts;
}

const std::vector<Tool> &tools() {
    static const std::vector<Tool> table = {
        {"headless", "plays without a window: --game=zuvu1 --game_data=DIR --keys=SCRIPT --shots=2,5.5 --out=DIR2",
         run_headless},
        {"play",
         "a release in a window, without the main screen: --game=zuvu1 --game_data=DIR --level=N --speed=1 "
         "--keys=SCRIPT --shots=2,5.5 --out=PREFIX",
         run_play},
        {"native_shot", "pictures of a game's views: --game=zuvu1 --game_data=DIR --tour=1 --out=FILE.png",
         run_native_shot},
        {"perf_shot", "a game's speed: --game=zuvu1 --game_data=DIR --speed=50 --every=20 --minutes=5 --walk",
         run_perf_shot},
        {"gallery", "every control of the toolkit; --still without sky and sign", run_gallery},
        {"shell_shot",
         "a picture of the main screen: --size=1280x720 --wait=6 --keys=down,accept --phone --out=FILE.png",
         run_shell_shot},
    };
    return table;
}

static int show_help() {
    std::puts(
        "tovaglider                          opens the main screen\n"
        "           --known_releases=FILE    knows the releases of that file as well (made_up_releases writes one)\n"
        "tovaglider --tool=NAME --option=value   runs a tool:");
    for (const Tool &tool : tools()) std::printf("  %-14s %s\n", tool.name, tool.what);
    return 0;
}

int run_program(int argc, char **argv) {
    const ToolOptions options(argc, argv);
    if (options.has("help")) return show_help();
    std::string why;
    const std::string table = options.text("known_releases");
    if (!table.empty() && !KnownReleases::use_file(table, &why)) {
        std::fprintf(stderr, "%s is no table of releases: %s\n", table.c_str(), why.c_str());
        return 2;
    }
    const std::string name = options.text("tool");
    for (const Tool &tool : tools())
        if (name == tool.name) return tool.run(options);
    if (name.empty()) return run_main_screen(options);
    std::fprintf(stderr, "There is no tool named \"%s\".\n", name.c_str());
    show_help();
    return 2;
}
