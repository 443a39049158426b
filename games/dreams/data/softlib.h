// SoftLib archives, in which Dere Zavazo 1.93 ships its title picture, and the IFF pictures in them.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/bytes.h"
#include "base/files.h"
#include "games/formats/asset_stage.h"

namespace dreams {

std::vector<std::string> names_in_lib(ByteView archive);  // in upper case

// Names count in any case; of several files with one name the last is it.
std::optional<Bytes> load_lib_file(ByteView archive, const std::string &name, ErrorText error = nullptr);

struct LibShape {
    int w = 0, h = 0, x = 0, y = 0;
    int d = 0, trans = 0, comp = 0, pad = 0;  // planes, kind of mask, packed or not, a filling byte
    int bpr = 0;                              // bytes of a plane's row
    Bytes data;                               // as stored

    // What a screen of 320 x 200 with four planes shows of it from its upper left corner.
    ImageRecord on_screen() const;
};
std::optional<LibShape> load_lib_shape(ByteView archive, const std::string &name, ErrorText error = nullptr);

}  // namespace dreams
