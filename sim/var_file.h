// Variable files: the text format in which the program's data folder describes an episode (named numbers, texts, lists
// and action rows).
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class VarFile {
public:
    struct Action {
        std::string alias;                // the name of another action, or
        std::vector<std::string> fields;  // the row's own fields
        bool operator==(const Action &) const = default;
    };

    // One object reads one file and all that it includes. Both stop at the first error, which then stays in `error`.
    bool load(const std::string &path);
    bool parse(std::string_view text, const std::string &path = "<text>");

    // Look-ups change nothing and allocate nothing: an engine may ask in every frame.
    int64_t get_int(std::string_view name, int64_t or_else = 0) const;
    std::string_view get_string(std::string_view name, std::string_view or_else = "") const;
    // A number as the files write it ("12", "$FF", "@NAME"), also in the fields of an action; none when it isn't one.
    std::optional<int64_t> number(std::string_view token) const;

    template <typename Value>
    using Named = std::map<std::string, Value, std::less<>>;
    Named<int64_t> ints;
    std::vector<std::string> int_order;  // the names of `ints` as they were first defined
    Named<std::string> strings;
    Named<std::vector<int32_t>> int_arrays;
    Named<std::vector<std::string>> string_arrays;
    Named<std::string> functions;             // alias to function name
    std::vector<std::string> function_order;  // the aliases; one defined twice is listed twice
    Named<Action> actions;
    std::vector<std::string> action_order;  // likewise
    std::string error;

private:
    struct Token {
        enum Kind { END, TEXT, COMMA, WORD } kind = END;
        std::string text;
    };
    struct Reader {
        std::string_view text;
        std::string folder, name;  // of the file
        size_t at = 0;
        int line = 1;
    };

    void skip_blanks();
    Token next_token();
    bool next_is(Token::Kind kind);
    std::string read_quoted();

    void read_directive();
    void read_include();
    void read_ints(std::vector<int32_t> &list);
    void read_texts(std::vector<std::string> &list);
    void read_action();
    int64_t read_int();
    std::string read_joined_texts();
    void fail(const std::string &message);

    Reader reader;
    int depth = 0;
};
