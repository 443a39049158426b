// Not written yet.
#include "games/doruvidez/doru_texts.h"

std::string_view doru_text(std::string_view key) { return key; }
