// What the shell tells the player when something is missing or goes wrong: what happened, then a next step that
// begins with a verb. Every message is a log note as well.
#pragma once

#include <string>
#include <vector>

class ShellMessages {
public:
    static const std::vector<std::string> NEXT_VERBS;

    static std::string say(const std::string &what, const std::string &next);
    static void note(const std::string &text);
    static std::string log_path();
    static bool android();
    static std::string add_step(const std::string &what);
    static bool has_next_step(const std::string &text);

    static std::string missing(const std::string &looks_for);
    static std::string not_run(const std::string &found, const std::string &folder, const std::string &why);
    static std::string incomplete(const std::string &folder, const std::string &why);
    static std::string cant_load(const std::string &title, const std::string &detail);
    static std::string not_ready(const std::string &title);
    static std::string game_stopped(const std::string &title, const std::string &detail);
    static std::string already_running();
    static std::string settings_reset(const std::string &file, const std::string &reason, const std::string &kept);
    static std::string settings_unreadable(const std::string &file, const std::string &reason);
    static std::string settings_out_of_reach(const std::string &file, const std::string &reason);
    static std::string no_window(const std::string &reason);
    static std::string settings_not_saved(const std::string &file);
    static std::string nothing_to_export();
    static std::string cannot_create(const std::string &path);
    static std::string no_space(const std::string &destination, double megabytes);
};
