// Thousands of damaged copies of a good file, the same ones in every run: whatever a file from outside holds, its reader
// answers.
#pragma once

#include <algorithm>
#include <random>

#include "base/bytes.h"

// A good file with some of its bytes replaced, repeated or left out.
inline Bytes damaged(Bytes file, std::mt19937 &random) {
    for (int changes = 1 + int(random() % 4); changes > 0 && !file.empty(); --changes) {
        const size_t at = random() % file.size();
        const size_t count = std::min<size_t>(random() % 8, file.size() - at);
        switch (random() % 4) {
            case 0: file[at] = uint8_t(random()); break;
            case 1: file[at] ^= uint8_t(1 << random() % 8); break;
            case 2: file.erase(file.begin() + ptrdiff_t(at), file.begin() + ptrdiff_t(at + count)); break;
            case 3: {
                const Bytes again(file.begin() + ptrdiff_t(at), file.begin() + ptrdiff_t(at + count));
                file.insert(file.begin() + ptrdiff_t(at), again.begin(), again.end());
            }
        }
    }
    return file;
}

// How many of them could be read.
template <typename Reader>
int read_damaged(const Bytes &good, Reader read) {
    std::mt19937 random(1);
    int readable = 0;
    for (int i = 0; i < 3000; ++i) readable += read(damaged(good, random)) ? 1 : 0;
    return readable;
}
