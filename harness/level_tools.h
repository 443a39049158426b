// What the tools that look into levels have alike: their game, a level, and their options, read with limits.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "games/engines.h"
#include "games/secrets/secret_finder.h"
#include "harness/tools.h"

// The game that --game and --game_data (else --sample) name. None: told on the error output.
GameContentsPtr contents_for(const ToolOptions &options, const std::string &otherwise);
std::optional<GameLevel> level_for(const GameContents &contents, int number);  // likewise
std::optional<std::array<int, 4>> rect_for(const ToolOptions &options, const GameLevel &level,
                                           const std::string &otherwise);  // --rect, cut to the level
SecretOptions finder_options(const ToolOptions &options);
std::string out_folder(const ToolOptions &options, const std::string &otherwise);  // --out, made; "": it can't be
int tool_failed(const std::string &why);                                           // on the error output; gives 1
