// Texts with printf-style places, filled from typed arguments.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// One value for a place of text_format. What fills the places is compiled once, in text.cpp, not at every use.
class TextArgument {
public:
    template <std::integral Number>
    requires(sizeof(Number) <= 8) TextArgument(Number number) {
        if constexpr (std::same_as<Number, char>)
            value = number;
        else if constexpr (sizeof(Number) <= 4)
            value = std::conditional_t < std::signed_integral<Number> || sizeof(Number)<4, int32_t, uint32_t>(number);
        else
            value = std::conditional_t<std::signed_integral<Number>, int64_t, uint64_t>(number);
    }
    TextArgument(double number) : value(number) {}
    TextArgument(const char *text) : value(std::string_view(text)) {}
    TextArgument(const std::string &text) : value(std::string_view(text)) {}
    TextArgument(std::string_view text) : value(text) {}

    std::variant<int32_t, uint32_t, int64_t, uint64_t, double, char, std::string_view> value;
};
std::string fill_text(const char *format, std::initializer_list<TextArgument> arguments);

// text_format("%s: %7.1f MB", name, size). The format is always the program's own text, never data. A place that
// doesn't fit its argument gives a readable text with the format in it, not a crash.
template <typename... Arguments>
std::string text_format(const char *format, const Arguments &...arguments) {
    return fill_text(format, {TextArgument(arguments)...});
}

std::string strip(std::string_view text);  // without blanks and line breaks at both ends
std::vector<std::string> split(std::string_view text, char at);
std::string join(const std::vector<std::string> &parts, std::string_view between);
std::string replace_all(std::string text, std::string_view what, std::string_view with);
