// What Dere Zavazo tells by itself: how it ends, and the two pages over 1.00's title.
//
// The player's own program has these texts. Ours take their place where they aren't found in it.
#pragma once

#include <string>
#include <vector>

#include "games/dreams/data/dreams_data.h"

namespace dreams {

struct StoryPage {
    std::string text;
    int down = 0;  // pixels from its window's top
};
std::vector<StoryPage> finale_pages(const DreamsData &data);

struct TitlePages {
    std::string credits, publisher;
};
TitlePages title_pages(const DreamsData &data);

}  // namespace dreams
