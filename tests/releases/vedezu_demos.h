// The demos of a made-up Zuvu 4, 5 or 6. Their scripts (demos.txt, see README.md) say where Zuvu goes; the engine plays them
// while the release is written, and what was held in each frame becomes the demo. So they fit whatever was changed in a level
// or in how he moves.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "games/vedezu/data/gal_data.h"

struct DemoScript {
    struct Step {
        enum Until { FRAMES, COLUMN, ROW, GROUND };
        Until until = FRAMES;
        int number = 0;             // of frames, or the column or row that he gets to
        uint8_t held = 1 | 1 << 2;  // as demos store it: nothing
        std::string line = "";
    };
    int level = 0;
    std::vector<Step> steps;
};
std::vector<DemoScript> read_demos(const std::string &text, std::vector<std::string> &errors);

// A chunk for each. One in which he dies or doesn't get on ends there, and `stuck` tells of it.
std::vector<Bytes> play_demos(int episode, const std::shared_ptr<const vedezu::GalData> &data,
                              const std::vector<DemoScript> &scripts, std::vector<std::string> &stuck);
