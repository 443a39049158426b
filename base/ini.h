// INI files whose values are true, numbers, "texts", [lists] and {"records"}: sections of keys and Json values.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "base/json.h"

using IniSection = std::map<std::string, Json>;
using IniFile = std::map<std::string, IniSection>;

std::optional<IniFile> parse_ini(std::string_view text, std::string *error = nullptr);
std::string write_ini(const IniFile &file);
