// Small releases of Dere Zavazo in the genuine formats, with just enough in them for the tests of what reads them: nobody
// could play them.
#pragma once

#include <map>
#include <string>

#include "games/dreams/data/dreams_data.h"

struct MadeUpDreams {
    std::map<std::string, Bytes> files;  // by upper-case name
    dreams::Versions versions;           // where their programs' tables lie, with checksums of their own
    HuffDict map_dict;
    Bytes image;  // of the program before it was packed
};
const MadeUpDreams &made_up_dreams(bool later);  // 1.93, else 1.00. Built at the first call and kept

Bytes pack_dreams_program(const Bytes &image, bool later);

struct PackedMaps {
    Bytes maphead, gamemaps;
};
PackedMaps pack_dreams_maps(const std::map<int, MapRecord> &levels, const HuffDict &dict);

Bytes pack_softlib(const std::string &name, ByteView file, bool lzh);  // an archive of that file
Bytes write_ilbm(ByteView pixels, int w, int h, bool packed);          // of colour numbers, a byte each
