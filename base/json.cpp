#include "base/json.h"

#include <cmath>
#include <limits>

static const int DEEPEST = 64;

// Counted beforehand, so that no reader or later walk over the value can run out of stack.
static bool nested_too_deep(std::string_view text) {
    int depth = 0;
    bool quoted = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (quoted) {
            if (c == '\\') ++i;
            if (c == '"') quoted = false;
        } else if (c == '"') {
            quoted = true;
        } else if (c == '[' || c == '{') {
            if (++depth > DEEPEST) return true;
        } else if (c == ']' || c == '}') {
            --depth;
        }
    }
    return false;
}

std::optional<Json> parse_json(std::string_view text, std::string *error) {
    std::string wrong = "nested too deeply";
    if (!nested_too_deep(text)) {
        try {
            return Json::parse(text);
        } catch (const Json::exception &thrown) {
            wrong = thrown.what();
            // "[json.exception.parse_error.101] parse error at line 1, column 2: ...": the name helps nobody.
            if (const size_t end = wrong.find("] "); wrong.starts_with("[") && end != std::string::npos)
                wrong.erase(0, end + 2);
        }
    }
    if (error) *error = wrong;
    return std::nullopt;
}

std::string write_json(const Json &value, int indent) {
    return value.dump(indent, ' ', false, Json::error_handler_t::replace);
}

static const Json *member(const Json &object, const char *key) {
    if (!object.is_object()) return nullptr;
    const auto found = object.find(key);
    return found == object.end() ? nullptr : &*found;
}

std::string json_text(const Json &object, const char *key, const std::string &otherwise) {
    const Json *value = member(object, key);
    return value && value->is_string() ? value->get<std::string>() : otherwise;
}

int64_t json_int(const Json &object, const char *key, int64_t otherwise) {
    const Json *value = member(object, key);
    if (value && value->is_number_float()) {  // JSON has one kind of number: 5.0 is 5
        constexpr double EXACT = 9007199254740992;
        const double number = value->get<double>();
        return std::abs(number) <= EXACT && number == std::trunc(number) ? int64_t(number) : otherwise;
    }
    if (!value || !value->is_number_integer()) return otherwise;
    if (value->is_number_unsigned() && value->get<uint64_t>() > uint64_t(std::numeric_limits<int64_t>::max()))
        return otherwise;
    return value->get<int64_t>();
}

bool json_bool(const Json &object, const char *key, bool otherwise) {
    const Json *value = member(object, key);
    return value && value->is_boolean() ? value->get<bool>() : otherwise;
}
