/*
 * Reads a text of %directives into tables of integers, strings, arrays, functions and actions.
 * parse calls read_directive until the text or the first error ends it, and the readers below take
 * tokens from the shared reader. An include runs parse again with a reader of its own. Tables are
 * filled as the text is read, so a value must stand before the @name that uses it, and what was
 * read before an error stays.
 */
#include "sim/var_file.h"

#include <charconv>

#include "base/files.h"
#include "base/text.h"

// Also what stops files that include each other in a circle.
static constexpr int DEEPEST_INCLUDE = 8;

bool VarFile::load(const std::string &path) {
    std::string why;
    const std::optional<std::string> text = read_text(path, 16u << 20, &why);
    if (!text) {
        // An earlier error is kept, and parse then reads nothing, because it never clears error.
        if (error.empty()) error = text_format("%s: cannot open (%s)", file_name(path), why);
        return false;
    }
    return parse(*text, path);
}

bool VarFile::parse(std::string_view text, const std::string &path) {
    // Set aside and put back at the end, so that the including file goes on after its directive
    // with its own line count. The reader looks into text, which must live until parse returns.
    const Reader includer = std::move(reader);
    reader = {text, parent_folder(path), file_name(path)};
    skip_blanks();
    while (error.empty() && reader.at < text.size()) {
        read_directive();
        skip_blanks();
    }
    reader = includer;
    return error.empty();
}

int64_t VarFile::get_int(std::string_view name, int64_t or_else) const {
    const auto found = ints.find(name);
    return found == ints.end() ? or_else : found->second;
}

// The result is a view of the stored string or of or_else, not a copy.
std::string_view VarFile::get_string(std::string_view name, std::string_view or_else) const {
    const auto found = strings.find(name);
    return found == strings.end() ? or_else : std::string_view(found->second);
}

void VarFile::fail(const std::string &message) {
    // The first message wins. It takes file and line from the reader, so it must be called before
    // parse puts the includer's back.
    if (error.empty()) error = text_format("%s line %d: %s", reader.name, reader.line, message);
}

static bool blank(char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; }

void VarFile::skip_blanks() {
    for (; reader.at < reader.text.size(); ++reader.at) {
        const char c = reader.text[reader.at];
        // Jumps to the line feed, not past it, so that the count below sees it. A comment on the
        // last line ends at the end of the text.
        if (c == '#')
            reader.at = std::min(reader.text.find('\n', reader.at), reader.text.size());
        else if (!blank(c))
            return;
        if (reader.at == reader.text.size()) return;
        reader.line += reader.text[reader.at] == '\n';
    }
}

VarFile::Token VarFile::next_token() {
    skip_blanks();
    const size_t start = reader.at;
    if (start == reader.text.size()) return {Token::END, ""};
    if (reader.text[start] == ',') return ++reader.at, Token{Token::COMMA, ","};
    if (reader.text[start] == '"') return {Token::TEXT, read_quoted()};
    // Only a blank or a comma ends a word, so # or a quote inside it belongs to it: a#b is one
    // word.
    while (reader.at < reader.text.size() && !blank(reader.text[reader.at]) && reader.text[reader.at] != ',')
        ++reader.at;
    return {Token::WORD, std::string(reader.text.substr(start, reader.at - start))};
}

// Looks ahead by the same rules as next_token but takes nothing except blanks.
bool VarFile::next_is(Token::Kind kind) {
    skip_blanks();
    if (reader.at == reader.text.size()) return kind == Token::END;
    const char c = reader.text[reader.at];
    return kind == (c == '"' ? Token::TEXT : c == ',' ? Token::COMMA : Token::WORD);
}

// A backslash takes the next character as it stands, except that \n is a line feed.
std::string VarFile::read_quoted() {
    std::string quoted;
    for (++reader.at; reader.at < reader.text.size(); ++reader.at) {
        char c = reader.text[reader.at];
        if (c == '"') {
            ++reader.at;
            break;
        }
        // A backslash at the very end of the text stands for itself.
        const bool escaped = c == '\\' && reader.at + 1 < reader.text.size();
        if (escaped) c = reader.text[++reader.at];
        // Line feeds inside quotes never reach skip_blanks, so they are counted here. The letter n
        // of an escape isn't one.
        reader.line += c == '\n';
        quoted += escaped && c == 'n' ? '\n' : c;
    }
    return quoted;
}

void VarFile::read_directive() {
    const Token what = next_token();
    if (what.kind != Token::WORD || what.text[0] != '%')
        return fail(text_format("expected a %%directive, got '%s'", what.text));
    if (what.text == "%include") return read_include();
    if (what.text == "%action") return read_action();

    const auto name = [&] { return next_token().text; };
    if (what.text == "%int") {
        const std::string of = name();
        const int line = reader.line;
        skip_blanks();
        if (reader.text.substr(reader.at, 1) == "%") reader.line = line;  // the number is missing on that line
        const int64_t value = read_int();
        // A second %int of the same name changes the value but keeps its first place in the order.
        if (ints.insert_or_assign(of, value).second) int_order.push_back(of);
    } else if (what.text == "%string") {
        const std::string of = name();
        strings[of] = read_joined_texts();
    } else if (what.text == "%intarray") {
        const std::string of = name();
        read_ints(int_arrays[of]);
    } else if (what.text == "%stringarray") {
        const std::string of = name();
        read_texts(string_arrays[of]);
    } else if (what.text == "%function") {
        const std::string of = name();
        functions[of] = name();
        function_order.push_back(of);
    } else {
        fail("unknown directive " + what.text);
    }
}

void VarFile::read_include() {
    const std::string file = next_token().text;
    // Only files beside this one, and no circles.
    std::optional<std::string> text;
    if (plain_name(file) && depth < DEEPEST_INCLUDE) text = read_text(join_path(reader.folder, file));
    if (!text) return fail("cannot include " + file);
    // parse has put this file's reader back when it returns. An error in the included file stays
    // set and ends this one too.
    ++depth;
    parse(*text, join_path(reader.folder, file));
    --depth;
}

void VarFile::read_ints(std::vector<int32_t> &list) {
    list.clear();
    // At least one number, then one more after each comma, also across lines. The cast keeps the
    // low 32 bits, so $FFFFFFFF becomes -1.
    do list.push_back(int32_t(read_int()));
    while (error.empty() && next_is(Token::COMMA) && next_token().kind == Token::COMMA);
}

void VarFile::read_texts(std::vector<std::string> &list) {
    list.clear();
    do list.push_back(read_joined_texts());
    while (error.empty() && next_is(Token::COMMA) && next_token().kind == Token::COMMA);
}

std::string VarFile::read_joined_texts() {
    const Token first = next_token();
    if (first.kind != Token::TEXT) {
        fail(text_format("expected a quoted string, got '%s'", first.text));
        return "";
    }
    // Neighbouring texts join without a separator: "ab" "cd" gives abcd.
    std::string joined = first.text;
    while (next_is(Token::TEXT)) joined += next_token().text;
    return joined;
}

// Either NAME = OTHER or every token that begins on the line of NAME.
void VarFile::read_action() {
    const std::string name = next_token().text;
    const int line = reader.line;
    Action action;
    // Blanks go first, so that reader.line is the line of the next token and not of the last one.
    while (skip_blanks(), reader.line == line && reader.at < reader.text.size()) {
        const Token field = next_token();
        // An unquoted = counts as an alias only in first place; later, or in quotes, it is a
        // field. Commas become fields too.
        if (action.fields.empty() && field.kind == Token::WORD && field.text == "=") {
            action.alias = next_token().text;
            break;
        }
        action.fields.push_back(field.text);
    }
    actions[name] = action;
    action_order.push_back(name);
}

static bool whole_number(std::string_view digits, int base, int64_t &value) {
    const char *const last = digits.data() + digits.size();
    if (base == 10) {
        const auto [end, wrong] = std::from_chars(digits.data(), last, value);
        // Digits must reach the end, so 12x is refused, as are an empty text and a number too
        // large for 64 bits.
        return wrong == std::errc() && end == last;
    }
    uint64_t bits = 0;  // hexadecimal digits give all 64 bits
    const auto [end, wrong] = std::from_chars(digits.data(), last, bits, base);
    // $FFFFFFFFFFFFFFFF becomes -1 here, where reading it as signed would fail as out of range.
    value = int64_t(bits);
    return wrong == std::errc() && end == last;
}

std::optional<int64_t> VarFile::number(std::string_view token) const {
    if (token.starts_with("@")) {
        const auto found = ints.find(token.substr(1));
        return found == ints.end() ? std::nullopt : std::optional(found->second);
    }
    int64_t value = 0;
    bool good = false;
    // from_chars takes a minus but no plus, so the plus is cut off first. +-5 keeps it and is
    // refused. The hexadecimal minus is applied to unsigned bits, which can't overflow: -0x10
    // gives -16.
    if (token.starts_with("$"))
        good = whole_number(token.substr(1), 16, value);
    else if (token.starts_with("0x") || token.starts_with("0X"))
        good = whole_number(token.substr(2), 16, value);
    else if (token.starts_with("-0x"))
        good = whole_number(token.substr(3), 16, value), value = int64_t(-uint64_t(value));
    else if (token.starts_with("+") && !token.starts_with("+-"))
        good = whole_number(token.substr(1), 10, value);
    else
        good = whole_number(token, 10, value);
    return good ? std::optional(value) : std::nullopt;
}

int64_t VarFile::read_int() {
    const Token token = next_token();
    const std::optional<int64_t> value = number(token.text);
    if (!value && token.text.starts_with("@"))
        fail(token.text + " refers to an integer that is not defined");
    else if (!value)
        fail(text_format("'%s' is not a number", token.text));
    // The 0 after a failure is still stored by the caller; the error that is now set ends the
    // parse.
    return value.value_or(0);
}
