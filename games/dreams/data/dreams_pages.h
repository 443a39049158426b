// Pages of text that lie about in Dere Zavazo's program, between its own words: found by what they say, since no table
// names their places. What isn't found stays empty, and the engine has words of its own.
#pragma once

#include <string>
#include <vector>

#include "base/bytes.h"

namespace dreams {

struct ProgramPages {
    std::string credits, publisher;   // of 1.00's title
    std::vector<std::string> finale;  // five pages of 1.00, three of 1.93: all or none
};
ProgramPages find_pages(ByteView image, bool later);

}  // namespace dreams
