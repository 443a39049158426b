// What the operating system does for us besides the window: processes, drives, the file manager.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

int64_t process_id();
bool process_running(int64_t id);
std::string process_program(int64_t id);  // path of its executable; "" where the system doesn't tell
uint64_t memory_in_use();                 // of this process, in bytes; 0 where the system doesn't tell
std::string system_name();                // "Linux", "Windows", ...

void keep_system_quiet();  // once at the start: else Windows asks for a disk whenever we look at a drive without one
void heed_hang_up();       // from now on a closed terminal closes the window, and nobody has to read what we print
void show_message_box(const std::string &text);  // for what has to be said without a window of our own

bool is_hidden(const std::string &path);                                  // the desktop's file manager leaves it out
bool open_folder(const std::string &path, std::string *error = nullptr);  // in the desktop's file manager
std::vector<std::string> drives();                                        // "C:\", ... on Windows, else empty
bool holds_drives(const std::string &folder);                             // they come and go in it, as in "/media"

// The registry of Windows, which is empty elsewhere. A key is named whole: "HKEY_CURRENT_USER\Software\Valve\Steam".
std::string registry_text(const std::string &key, const std::string &name);  // paths with "/"; "" when there is none
std::vector<std::string> registry_keys(const std::string &key);              // the names of those right below
