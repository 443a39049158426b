// JSON, and the one way to read it from outside: no exceptions, no endless nesting.
#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

using Json = nlohmann::json;

std::optional<Json> parse_json(std::string_view text, std::string *error = nullptr);  // at most 64 levels deep
std::string write_json(const Json &value, int indent = 4);

// Members read with a type: the fallback when absent or of another kind.
std::string json_text(const Json &object, const char *key, const std::string &otherwise = "");
int64_t json_int(const Json &object, const char *key, int64_t otherwise = 0);
bool json_bool(const Json &object, const char *key, bool otherwise = false);
