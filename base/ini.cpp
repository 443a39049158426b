/*
 * Turns INI text into sections of Json values and back. parse_ini goes over the text twice:
 * looks_like_config first judges each line by its shape alone, then IniParser walks the whole text
 * with one position, at, and fills the file. The parser leans on the first pass, for instance for
 * the closing bracket of a section. In the other direction value_text lays out records so that
 * this first pass accepts them again. Comments aren't stored, so reading and writing a file loses
 * them.
 */
#include "base/ini.h"

#include <algorithm>
#include <charconv>
#include <locale>
#include <sstream>

#include "base/text.h"

// Each nested list or record is one more level of recursion on the stack, so the input may not
// choose the depth.
static const int DEEPEST = 64;

// A carriage return is blank so that lines ending in \r\n read like others; a line break is not,
// as it ends a setting.
static bool blank(char c) { return c == ' ' || c == '\t' || c == '\r'; }

static bool key_character(char c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') || (c >= '0' && c <= '9') || c == '_' || c == '.' ||
           c == '/' || c == '-';
}

// Where a text in double quotes ends (behind its closing quote), 0 when it doesn't.
static size_t text_end(std::string_view line) {
    for (size_t i = 1; i < line.size(); ++i) {
        if (line[i] == '\\')
            ++i;
        else if (line[i] == '"')
            return i + 1;
    }
    // 0 is free to mean failure: the shortest text, "", already ends at 2.
    return 0;
}

// Not every system's std::from_chars reads these.
static std::optional<double> real_number(std::string_view word) {
    std::istringstream in{std::string(word)};
    in.imbue(std::locale::classic());
    double value = 0;
    // The peek demands that the whole word was read, so 1.5x is no number. The classic locale
    // keeps the point as decimal sign.
    return in >> value && in.peek() == EOF ? std::optional(value) : std::nullopt;
}

// Every line must look like one of a settings file before any value is believed.
static bool looks_like_config(std::string_view line) {
    while (!line.empty() && blank(line.front())) line.remove_prefix(1);
    while (!line.empty() && blank(line.back())) line.remove_suffix(1);
    if (line.empty() || line == "}" || line[0] == ';' || line[0] == '#') return true;
    // The first ] must be the last character, so neither [] nor a comment behind the header
    // passes.
    if (line[0] == '[') return line.size() > 2 && line.find(']') == line.size() - 1;
    size_t at = 0;
    const bool entry = line[0] == '"';
    if (entry)
        at = text_end(line);
    else
        while (at < line.size() && key_character(line[at])) ++at;
    if (at == 0) return false;
    while (at < line.size() && blank(line[at])) ++at;
    // A quoted name belongs to a record and needs a colon, a bare key an equals sign. What follows
    // isn't looked at. Lines inside a longer value must pass too, so one with only ] or }, is
    // refused.
    return at < line.size() && line[at] == (entry ? ':' : '=');
}

namespace {

class IniParser {
public:
    // Keeps only a view: the text must outlive the parser.
    explicit IniParser(std::string_view whole) : text(whole) {}

    bool parse(IniFile &file) {
        std::string section;
        while (skip_to_line()) {
            if (take('[')) {
                // looks_like_config has seen a ] on this line, so find can't miss; without that
                // check end could be npos.
                const size_t end = text.find(']', at);
                section = text.substr(at, end - at);
                at = end + 1;
                // Makes the section even when no key follows; a header that comes twice adds to
                // the same section.
                file[section];
                continue;
            }
            const size_t start = at;
            while (at < text.size() && key_character(text[at])) ++at;
            const std::string key(text.substr(start, at - start));
            skip_blanks();
            if (key.empty() || !take('=')) return wrong("a value without its key");
            Json value;
            if (!parse_value(value, 0)) return false;
            if (!line_ends()) return wrong("something follows the value");
            // A key given twice keeps its last value. Keys before the first header land in section
            // "".
            file[section][key] = std::move(value);
        }
        return true;
    }

    std::string error;

private:
    bool wrong(const char *what) {
        if (error.empty())
            error = text_format("line %d: %s", 1 + std::count(text.begin(), text.begin() + long(at), '\n'), what);
        return false;
    }
    bool take(char c) {
        if (at >= text.size() || text[at] != c) return false;
        ++at;
        return true;
    }
    void skip_blanks() {
        while (at < text.size() && blank(text[at])) ++at;
    }
    void skip_blanks_and_breaks() {
        while (at < text.size() && (blank(text[at]) || text[at] == '\n')) ++at;
    }
    void skip_comment() {
        // Stops on the line break, not behind it, so that line_ends still sees it. Without a break
        // the comment runs to the end of the text.
        if (at < text.size() && (text[at] == ';' || text[at] == '#')) at = std::min(text.find('\n', at), text.size());
    }
    bool skip_to_line() {
        // Blank lines and comments may alternate, so rounds go on until one moves nothing. The
        // start value lies beyond any position, which lets the first round run.
        for (size_t before = text.size() + 1; at != before;) {
            before = at;
            skip_blanks_and_breaks();
            skip_comment();
        }
        return at < text.size();
    }
    bool line_ends() {
        skip_blanks();
        skip_comment();
        return at == text.size() || text[at] == '\n';
    }

    bool parse_value(Json &value, int depth) {
        if (depth > DEEPEST) return wrong("nested too deeply");
        skip_blanks();
        if (at == text.size()) return wrong("the value is missing");
        if (text[at] == '"') return parse_text(value);
        if (take('[')) return parse_list(value, depth);
        if (take('{')) return parse_record(value, depth);
        return parse_word(value);
    }

    bool parse_text(Json &value) {
        std::string result;
        for (++at; at < text.size() && text[at] != '\n'; ++at) {
            if (text[at] == '"') {
                ++at;
                value = std::move(result);
                return true;
            }
            if (text[at] == '\\' && at + 1 < text.size()) {
                const char c = text[++at];
                // Any other character behind a backslash stands for itself, which covers \" and
                // \\.
                result += c == 'n' ? '\n' : c == 'r' ? '\r' : c == 't' ? '\t' : c;
            } else {
                result += text[at];
            }
        }
        return wrong("a text without its closing quote");
    }

    bool parse_list(Json &value, int depth) {
        value = Json::array();
        for (;;) {
            skip_blanks_and_breaks();
            if (take(']')) return true;
            // Only the first entry goes without a comma. [1, 2,] is accepted, as the bracket is
            // tried again behind the comma; [1 2] isn't.
            if (!value.empty() && !take(',')) return wrong("a list without its end");
            skip_blanks_and_breaks();
            if (take(']')) return true;
            Json entry;
            if (!parse_value(entry, depth + 1)) return false;
            value.push_back(std::move(entry));
        }
    }

    bool parse_record(Json &value, int depth) {
        value = Json::object();
        for (;;) {
            skip_blanks_and_breaks();
            if (take('}')) return true;
            if (!value.empty() && !take(',')) return wrong("a record without its end");
            skip_blanks_and_breaks();
            if (take('}')) return true;
            Json key, entry;
            if (at == text.size() || text[at] != '"') return wrong("an entry without its name");
            if (!parse_text(key)) return false;
            skip_blanks();
            if (!take(':')) return wrong("an entry without its value");
            if (!parse_value(entry, depth + 1)) return false;
            value[key.get<std::string>()] = std::move(entry);
        }
    }

    bool parse_word(Json &value) {
        const size_t start = at;
        while (at < text.size() && (key_character(text[at]) || text[at] == '+')) ++at;
        const std::string_view word = text.substr(start, at - start);
        if (word == "true" || word == "false" || word == "null") {
            // For null the value is left alone: callers pass a fresh Json, which is null.
            if (word != "null") value = word == "true";
            return true;
        }
        const char *const end = word.data() + word.size();
        int64_t whole = 0;
        // 12 is read to its end and stays an integer. 1.5 stops at the point, +5 isn't accepted
        // and twenty nines overflow, so these three go on to real_number.
        if (const auto read = std::from_chars(word.data(), end, whole); read.ec == std::errc() && read.ptr == end) {
            value = whole;
            return true;
        }
        if (const auto real = real_number(word)) {
            value = *real;
            return true;
        }
        at = start;
        return wrong("the value is no number, text, list or record");
    }

    std::string_view text;
    size_t at = 0;
};

}  // namespace

std::optional<IniFile> parse_ini(std::string_view text, std::string *error) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // some editors put this mark in front
    int number = 0;
    for (const std::string &line : split(text, '\n')) {
        ++number;
        if (looks_like_config(line)) continue;
        if (error) *error = text_format("line %d is no setting", number);
        return std::nullopt;
    }
    IniFile file;
    IniParser parser(text);
    // A file filled halfway is dropped on failure, so the caller gets all settings or none.
    if (parser.parse(file)) return file;
    if (error) *error = parser.error;
    return std::nullopt;
}

static std::string quoted(const std::string &text) {
    std::string result = "\"";
    for (const char c : text) {
        if (c == '\\' || c == '"')
            (result += '\\') += c;
        else if (c == '\n')
            result += "\\n";
        else if (c == '\r')
            result += "\\r";
        else if (c == '\t')
            result += "\\t";
        else
            result += c;
    }
    return result + '"';
}

// A record stands over several lines, but one inside another value on its own line only: the line check asks for it.
static std::string value_text(const Json &value, bool inside = false) {
    if (value.is_string()) return quoted(value.get_ref<const std::string &>());
    std::vector<std::string> parts;
    if (value.is_array()) {
        for (const Json &entry : value) parts.push_back(value_text(entry, true));
        return "[" + join(parts, ", ") + "]";
    }
    if (value.is_object()) {
        for (const auto &[key, entry] : value.items()) parts.push_back(quoted(key) + ": " + value_text(entry, true));
        // Each entry of an outer record gets a line that starts with its quoted name, and } stands
        // alone. Spread out the same way, an inner record could leave a line with only }, which is
        // refused on reading.
        return inside || parts.empty() ? "{" + join(parts, ", ") + "}" : "{\n" + join(parts, ",\n") + "\n}";
    }
    return value.dump();
}

std::string write_ini(const IniFile &file) {
    std::string text;
    for (const auto &[section, keys] : file) {
        // The map is sorted, so section "" comes first and its keys need no header; [] would be
        // refused on reading.
        if (!section.empty()) text += (text.empty() ? "[" : "\n[") + section + "]\n";
        for (const auto &[key, value] : keys) text += key + "=" + value_text(value) + "\n";
    }
    return text;
}
