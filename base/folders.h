// Where things lie: the player's folder, the program's own data, and the system's folders.
#pragma once

#include <string>

std::string environment(const char *name);                         // "" when unset
void set_environment(const char *name, const std::string &value);  // before any thread starts

std::string executable_path();
std::string executable_folder();
std::string program_data();       // data/ beside the executable, or above it in a build
std::string platform_user_dir();  // the system's per-user data folder for this program (imported games, log)
std::string user_dir();           // TG_USER_DIR, else the portable folder, else platform_user_dir
std::string portable_dir();       // "Tovaglider Data" beside the executable when it counts, else ""
std::string home_dir();
std::string documents_dir();
std::string downloads_dir();
std::string pictures_dir();
std::string temporary_dir();
bool on_android();

void pretend_android(bool on);  // for looking at the phone's texts and pages on a desktop

// Tests and --sample put another folder in place of platform_user_dir ("" = the system's own again).
void replace_platform_user_dir(const std::string &path);
