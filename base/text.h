// Texts with printf-style places, filled from typed arguments.
#pragma once

#include <fmt/printf.h>

#include <string>
#include <string_view>
#include <vector>

// text_format("%s: %7.1f MB", name, size). The format is always the program's own text, never data. A place that
// doesn't fit its argument gives a readable text with the format in it, not a crash.
template <typename... Arguments>
std::string text_format(const char *format, const Arguments &...arguments) {
    try {
        return fmt::sprintf(format, arguments...);
    } catch (const std::exception &wrong) {
        return std::string(format) + " (" + wrong.what() + ")";
    }
}

std::string strip(std::string_view text);  // without blanks and line breaks at both ends
std::vector<std::string> split(std::string_view text, char at);
std::string join(const std::vector<std::string> &parts, std::string_view between);
std::string replace_all(std::string text, std::string_view what, std::string_view with);
