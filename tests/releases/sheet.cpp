// Contact sheets: all that a made-up release shows, on a few large pictures.
#include <algorithm>

#include "base/text.h"
#include "tests/releases/build.h"

namespace {

struct Sheet {
    Drawing all;
    int x = 2, y = 2, row = 0;

    explicit Sheet(int width) : all(width, 4) {}
    void put(const Drawing &one) {
        if (x + one.w + 2 > all.w) x = 2, y += row + 2, row = 0;
        all.grow(all.w, y + one.h + 2);
        all.draw(one, x, y);
        x += one.w + 4, row = std::max(row, one.h);
    }
    void save(const std::string &file, int zoom) {
        std::string error;
        if (!save_png(file, all.zoomed(zoom).picture(), false, &error))
            fprintf(stderr, "%s: %s\n", file.c_str(), error.c_str());
    }
};

Drawing level_picture(const MadeUpParts &parts, const Level &level, const std::map<int, std::string> &actors) {
    Drawing all(level.w * 16, level.h * 16, 0);
    for (int y = 0; y < level.h; ++y)
        for (int x = 0; x < level.w; ++x) {
            if (!level.back.empty()) all.draw(parts.back_tiles[level.back[size_t(y * level.w + x)]], x * 16, y * 16);
            const int tile = level.tile(x, y);
            if (tile < int(parts.tiles.size())) all.draw(parts.tiles[tile], x * 16, y * 16);
        }
    if (!level.back.empty() && actors.empty()) {  // Zuvu 4-6 have too many marks for pictures: their numbers will do
        for (int i = 0; i < level.w * level.h; ++i) {
            const std::string mark = level.info[size_t(i)] ? std::to_string(level.info[size_t(i)] & 255) : "";
            for (size_t digit = 0; digit < mark.size(); ++digit) {
                const int x = i % level.w * 16 + int(digit) * 5, y = i / level.w * 16 + 4;
                for (int dot = 0; dot < 64; ++dot)
                    if (parts.art.font[size_t(mark[digit])].get(dot % 8, dot / 8) == 1)
                        all.set(x + dot % 8, y + dot / 8, 15);
            }
        }
        return all;
    }
    for (int y = 0; y < level.h; ++y)
        for (int x = 0; x < level.w; ++x)
            if (const auto actor = actors.find(level.mark(x, y)); actor != actors.end())
                if (const Drawing *sprite = parts.art.find(actor->second)) {
                    const bool hangs = actor->second.starts_with("GRAPE") || actor->second.starts_with("MELON");
                    const int below = level.back.empty() ? (sprite->h == 24 ? 8 : 0) : hangs ? 0 : 16 - sprite->h;
                    all.draw(*sprite, x * 16, y * 16 + below);
                }
    return all;
}

// The sprites that stand for the marks of a level; the world map has marks of its own.
std::map<int, std::string> actors_of(const std::string &id, int level) {
    if (id.starts_with("vadadir"))
        return {{1, "ZUVUSTANDRSPR"},       {2, "ZUVUSTANDLSPR"},
                {19, "WORLDZUVUD3SPR"},     {21, "PEPPERMINT1SPR"},
                {22, "COOKIE1SPR"},         {23, "CANDYCANE1SPR"},
                {24, "CANDYBAR1SPR"},       {25, "LOLLIPOP1SPR"},
                {26, "COTTONCANDY1SPR"},    {27, "EXTRAZUVU1SPR"},
                {28, "SUPERBONUS1SPR"},     {29, "FLOWERPOWER1SPR"},
                {30, "FLOWERPOWERUP1SPR"},  {31, "DADIVOBOMB1SPR"},
                {32, "MAGICKEY1SPR"},       {33, "DOORSPR"},
                {41, "BROCCOLASHRUNL1SPR"}, {42, "TOMATOOTHL1SPR"},
                {43, "CARROTRUNL1SPR"},     {45, "ASPARAGUSRUNL1SPR"},
                {46, "GRAPEONVINESPR"},     {47, "TATERTROOPWALKL1SPR"},
                {48, "CANTCARTL1SPR"},      {49, "FRENCHYRUNL1SPR"},
                {50, "MELONLIPSL1SPR"},     {51, "MELONLIPSR1SPR"},
                {52, "MELONLIPSD1SPR"},     {57, "SQUASHERWALKL1SPR"},
                {58, "APELWALKL1SPR"},      {59, "PEAPODRUNL1SPR"},
                {60, "PEABRAINWALKL1SPR"},  {61, "DADIVOWALKL1SPR"}};
    if (id.starts_with("zuvu") && id >= "zuvu4") return {};
    if (level >= 80) return {{255, "MAPZUVUD1SPR"}};
    if (id == "zuvu1")
        return {{255, "ZUVUWALKR1SPR"}, {1, "ZIVASTAND1SPR"}, {2, "ZERUSTAND1SPR"}, {3, "DORUSTAND1SPR"},
                {4, "CANSTAND1SPR"},    {5, "TANKSTAND1SPR"}, {6, "ICESHOTSPR"},    {7, "ICESHOTSPR"},
                {8, "ICESHOTSPR"},      {9, "ICESHOTSPR"},    {10, "CHAINSPR"}};
    if (id == "zuvu2")
        return {{255, "ZUVUWALKR1SPR"}, {1, "GRUNTSTAND1SPR"}, {2, "YOUTHLEFT1SPR"}, {3, "ELITELEFT1SPR"},
                {4, "SCRUBL1SPR"},      {5, "GUARDSTAND1SPR"}, {6, "PLATFORM1SPR"},  {7, "SPARK1SPR"}};
    return {{255, "ZUVUWALKR1SPR"}, {1, "GRUNTSTAND1SPR"}, {2, "YOUTHLEFT1SPR"}, {3, "WOMANL1SPR"},
            {4, "MEEPL1SPR"},       {5, "NINJAL1SPR"},     {6, "FOOBL1SPR"},     {7, "BALLSPR"},
            {8, "JACK1SPR"},        {9, "PLATFORM1SPR"},   {10, "PLATFORM1SPR"}, {12, "SPARK1SPR"},
            {13, "HEART1SPR"},      {14, "TANKSHOTSPR"},   {15, "VTANKSHOTSPR"}};
}

}  // namespace

void write_sheets(const std::string &file) {
    const std::string stem = file.ends_with(".png") ? file.substr(0, file.size() - 4) : file;
    for (const std::string &id : MADE_UP_IDS) {
        const MadeUpParts &parts = made_up_parts(id);
        const std::string start = stem + "-" + id + "-";
        Sheet sprites(340), tiles(26 * 20), pictures(700);
        for (const std::string &name : parts.sprite_names)
            if (const Drawing *one = parts.art.find(name)) sprites.put(*one);
        sprites.save(start + "sprites.png", 3);
        for (const auto *layer : {&parts.back_tiles, &parts.tiles})
            for (const Drawing &one : *layer)
                if (one.w && (parts.back_tiles.empty() || one.pixels != Drawing(16, 16).pixels)) tiles.put(one);
        tiles.save(start + "tiles.png", 2);
        Drawing font(256, 64);
        for (int i = 0; i < 256; ++i) font.draw(parts.art.font[i], i % 32 * 8, i / 32 * 8);
        pictures.put(font);
        for (const std::string &name : parts.picture_names)
            if (const Drawing *one = parts.art.find(name)) pictures.put(*one);
        for (const auto &[name, screen] : parts.art.screens) pictures.put(screen);
        pictures.save(start + "pictures.png", 2);
        for (const auto &[number, level] : parts.levels) {
            Sheet one(level.w * 16 + 4);
            one.put(level_picture(parts, level, actors_of(id, number)));
            one.save(start + text_format("level%02d.png", number), 1);
        }
    }
}
