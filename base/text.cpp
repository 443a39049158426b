/*
 * Fills printf-style places through fmt and holds small helpers for cutting, joining and replacing
 * text. text_format() wraps its arguments as TextArgument and passes them to fill_text(), which
 * unpacks each to its real type again. The helpers work on single bytes and return new strings.
 */
#include "base/text.h"

#include <fmt/args.h>
#include <fmt/printf.h>

std::string fill_text(const char *format, std::initializer_list<TextArgument> arguments) {
    fmt::dynamic_format_arg_store<fmt::printf_context> store;
    for (const TextArgument &argument : arguments)
        std::visit([&](const auto &value) { store.push_back(value); }, argument.value);
    try {
        return fmt::vsprintf(fmt::string_view(format), fmt::basic_format_args<fmt::printf_context>(store));
    } catch (const std::exception &wrong) {
        return std::string(format) + " (" + wrong.what() + ")";
    }
}

std::string strip(std::string_view text) {
    const char *const blanks = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(blanks);
    // Text that is empty or all blanks has no first character to keep; substr() would throw at
    // npos.
    if (first == std::string_view::npos) return "";
    return std::string(text.substr(first, text.find_last_not_of(blanks) - first + 1));
}

// Gives one part more than there are separators: "a,,b" gives "a", "" and "b", and empty text
// gives one empty part.
std::vector<std::string> split(std::string_view text, char at) {
    std::vector<std::string> parts;
    for (size_t from = 0;;) {
        const size_t to = text.find(at, from);
        parts.emplace_back(text.substr(from, to == std::string_view::npos ? to : to - from));
        if (to == std::string_view::npos) return parts;
        from = to + 1;
    }
}

std::string join(const std::vector<std::string> &parts, std::string_view between) {
    std::string all;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (i > 0) all += between;
        all += parts[i];
    }
    return all;
}

std::string replace_all(std::string text, std::string_view what, std::string_view with) {
    // An empty `what` would be found again at every step, and the loop would not end.
    if (what.empty()) return text;
    // Goes on behind the inserted text, so replacing "a" with "aa" ends.
    for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
    return text;
}
