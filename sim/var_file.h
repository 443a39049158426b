// Variable files: the text format in which the program's data folder describes an episode (named numbers, texts, lists
// and action rows).
#pragma once

#include <cstdint>
#include <map>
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

    int64_t get_int(const std::string &name, int64_t or_else = 0) const;
    std::string get_string(const std::string &name, const std::string &or_else = "") const;
    int64_t int_value(const std::string &token);  // a number as the files write it; action rows hold such numbers too

    std::map<std::string, int64_t> ints;
    std::vector<std::string> int_order;  // the names of `ints` as they were first defined
    std::map<std::string, std::string> strings;
    std::map<std::string, std::vector<int32_t>> int_arrays;
    std::map<std::string, std::vector<std::string>> string_arrays;
    std::map<std::string, std::string> functions;  // alias to function name
    std::map<std::string, Action> actions;
    std::vector<std::string> action_order;  // a name defined twice is listed twice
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
    int64_t read_int() { return int_value(next_token().text); }
    std::string read_joined_texts();
    void fail(const std::string &message);

    Reader reader;
    int depth = 0;
};
