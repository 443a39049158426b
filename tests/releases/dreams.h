// Packs releases of Dere Zavazo in the genuine formats, 1.00 or 1.93: the made-up game (dreams_game.cpp), and small
// ones with just enough in them for the tests of what reads them.
#pragma once

#include <map>
#include <string>

#include "games/dreams/data/dreams_data.h"
#include "tests/releases/chunk_packer.h"

struct DreamsParts {
    std::vector<Chunk> pictures, sounds;  // by chunk
    std::map<int, MapRecord> levels;
    Bytes tileinfo;                      // table after table
    std::map<std::string, Bytes> texts;  // by the name of their place in the program
    Bytes further;                       // what else the program holds
    Bytes title;                         // of 1.93: 320 x 200 colour numbers
};

struct MadeUpDreams {
    std::map<std::string, Bytes> files;  // by upper-case name
    dreams::Versions versions;           // where their programs' tables lie, with checksums of their own
    HuffDict map_dict;
    Bytes image;  // of the program before it was packed
};
MadeUpDreams pack_dreams(const DreamsParts &parts, bool later);
const MadeUpDreams &made_up_dreams(bool later);  // a small one, 1.93, else 1.00. Built at the first call and kept

Bytes pack_dreams_program(const Bytes &image, bool later);

struct PackedMaps {
    Bytes maphead, gamemaps;
};
PackedMaps pack_dreams_maps(const std::map<int, MapRecord> &levels, const HuffDict &dict, ByteView tileinfo = {});

Bytes pack_softlib(const std::string &name, ByteView file, bool lzh);  // an archive of that file
Bytes write_ilbm(ByteView pixels, int w, int h, bool packed);          // of colour numbers, a byte each
