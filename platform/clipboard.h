// The system's clipboard. Without a window it is empty and takes nothing.
#pragma once

#include <string>

std::string clipboard_text();
void set_clipboard_text(const std::string &text);
