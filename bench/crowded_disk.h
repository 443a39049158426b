// 2,000 folders with 20,000 files that are no games.
#pragma once

#include "base/files.h"
#include "base/text.h"

inline void crowd_disk(const std::string &path) {
    for (int folder = 0; folder < 2000; ++folder)
        for (int file = 0; file < 10; ++file)
            write_text(text_format("%s/%d/%d/letter%d.txt", path, folder / 50, folder % 50, file), "x");
}
