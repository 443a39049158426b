// The command-line tools and the options they take: tovaglider --tool=NAME --option=value
#pragma once

#include <map>
#include <string>
#include <vector>

class Launcher;
struct Picture;
class Ui;
class Window;

// The options of a command line, "--name=value" or "--name" (whose value is "1").
class ToolOptions {
public:
    ToolOptions() = default;
    ToolOptions(int argc, char **argv);

    bool has(const std::string &name) const { return values.count(name) > 0; }
    std::string text(const std::string &name, const std::string &otherwise = "") const;
    double number(const std::string &name, double otherwise) const;
    int whole(const std::string &name, int otherwise) const;       // within a million
    std::vector<std::string> list(const std::string &name) const;  // comma-separated

    std::map<std::string, std::string> values;
};

struct Tool {
    const char *name;
    const char *what;  // for --help, with every option: nothing else tells them. One shown with a number takes no text
    int (*run)(const ToolOptions &options);
};

// Every tool of the program, in tools.cpp. A new one has its row there, its function here, and a line in tools_test.cpp.
const std::vector<Tool> &tools();

// harness/headless.cpp
int run_headless(const ToolOptions &options);

// harness/shell_shots.cpp
int run_gallery(const ToolOptions &options);
int run_shell_shot(const ToolOptions &options);

// harness/game_shots.cpp
int run_play(const ToolOptions &options);
int run_perf_shot(const ToolOptions &options);
int run_dreams_shot(const ToolOptions &options);
int run_reveal_shot(const ToolOptions &options);

// harness/native_shot.cpp
int run_native_shot(const ToolOptions &options);

// What levels hide; each in the source of its name
int run_secrets_cells(const ToolOptions &options);
int run_secrets_regions(const ToolOptions &options);
int run_secrets_doru(const ToolOptions &options);
int run_secrets_json(const ToolOptions &options);
int run_secrets_check(const ToolOptions &options);
int run_secrets_dreams(const ToolOptions &options);
int run_secret_report(const ToolOptions &options);

// harness/maker_shots.cpp
int run_maker_shot(const ToolOptions &options);

// harness/main_screen.cpp
int run_main_screen(const ToolOptions &options);
Launcher &add_main_screen(Ui &ui, const ToolOptions &options, const std::string &settings_error = "");
bool prepare_folders(const ToolOptions &options);  // for --known_releases and --sample; false: told on the error output

// harness/tools.cpp
int run_program(int argc, char **argv);
bool save_picture(const std::string &path, const Picture &picture);  // false: told on the error output
// In the size that --size names, else `size`. False: told on the error output.
bool open_window(Window &window, const ToolOptions &options, const std::string &size, bool full_screen = false);
