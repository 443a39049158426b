// Every sprite as a picture to paint over, and sheets of those that belong together.
#include "suite/asset_packs.h"

#include <algorithm>

#include "base/text.h"
#include "games/formats/ega_colors.h"
#include "suite/many_files.h"

namespace {

struct Frame {
    std::string name;
    Picture picture;
};
struct Sheet {
    std::string name;
    std::vector<Frame> frames;
};

// Four letters tell who it is: ZUVU, or a creature.
std::string sheet_of(std::string_view sprite) {
    if (sprite.starts_with("SPR_")) sprite.remove_prefix(4);
    return std::string(sprite.substr(0, 4));
}

// Lays the frames out in a grid, eight to a row at most, and writes the picture with a text
// listing beside it. The sheet must have a frame: with none, columns would be 0 and the division
// for rows would fail.
bool write_sheet(const std::string &folder, const Sheet &sheet) {
    constexpr int64_t MOST_PIXELS = 64 << 20;
    int cell_w = 1, cell_h = 1;
    // The largest width and the largest height may come from different frames; every cell gets
    // both, so each frame fits.
    for (const Frame &frame : sheet.frames)
        cell_w = std::max(cell_w, frame.picture.w), cell_h = std::max(cell_h, frame.picture.h);
    const int count = int(sheet.frames.size()), columns = std::min(8, count), rows = (count + columns - 1) / columns;
    // Each cell brings one grid line and the last line closes the sheet. Ten frames of 16x24 make
    // 8 columns and 2 rows, so 8 * 17 + 1 = 137 by 2 * 25 + 1 = 51 pixels. In 64 bits the product
    // can be checked before anything is allocated or narrowed to int.
    const int64_t w = int64_t(columns) * (cell_w + 1) + 1, h = int64_t(rows) * (cell_h + 1) + 1;
    if (w * h > MOST_PIXELS) return false;

    Picture picture{int(w), int(h)};
    const Rgb grey = EGA_COLORS[8];
    const uint8_t line[] = {grey.r, grey.g, grey.b, 255};
    for (int y = 0; y < picture.h; ++y)
        for (int x = 0; x < picture.w; ++x)
            if (x % (cell_w + 1) == 0 || y % (cell_h + 1) == 0) std::ranges::copy(line, picture.at(x, y));

    std::string listing =
        text_format("cell (column, row): name, size; cells %dx%d, a one-pixel grid\n", cell_w, cell_h);
    for (int i = 0; i < count; ++i) {
        const auto &[name, frame] = sheet.frames[size_t(i)];
        const int column = i % columns, row = i / columns;
        // Copied row by row, four bytes a pixel, since the sheet is wider than the frame. The
        // added 1 steps over the grid line; a smaller frame sits at its cell's top left.
        for (int y = 0; y < frame.h; ++y)
            std::copy_n(frame.at(0, y), frame.w * 4, picture.at(1 + column * (cell_w + 1), 1 + row * (cell_h + 1) + y));
        listing += text_format("(%d, %d): %s, %dx%d\n", column, row, name, frame.w, frame.h);
    }
    const std::string path = join_path(folder, sheet.name);
    return write_one_of_many(path + ".png", write_png(picture)) && write_one_of_many(path + ".txt", view_of(listing));
}

}  // namespace

// Writes each sprite by itself and gathers it into its sheet on the way; the sheets follow once
// all frames are known.
TemplatesWritten AssetPacks::export_templates(const GameContents &contents) {
    const std::string root = templates_dir(contents.game.id);
    const std::string sprites = join_path(root, "sprites"), sheet_folder = join_path(root, "sheets");
    if (!make_folders(sprites) || !make_folders(sheet_folder)) return {};

    int written = 0, failed = 0;
    const auto count = [&](bool done) { ++(done ? written : failed); };
    std::vector<Sheet> sheets;
    for (int i = 0; i < contents.sprite_count(); ++i) {
        const int key = contents.first_sprite() + i;
        const ImageRecord img = contents.sprite(key);
        // An empty sprite counts neither as written nor as failed.
        if (img.empty()) continue;
        Frame frame{contents.sprite_name(key), to_image(img)};
        count(write_one_of_many(join_path(sprites, frame.name + ".png"), write_png(frame.picture)));
        const std::string name = sheet_of(frame.name);
        auto sheet = std::ranges::find(sheets, name, &Sheet::name);
        // Inserting may move the vector's contents, so the iterator is taken anew from insert.
        // Sheets keep the order in which their first sprite came.
        if (sheet == sheets.end()) sheet = sheets.insert(sheet, {name, {}});
        sheet->frames.push_back(std::move(frame));
    }
    for (const Sheet &sheet : sheets) count(write_sheet(sheet_folder, sheet));
    // One written file, sprite or sheet, is enough to return the folder; the failures are told
    // either way.
    return written > 0 ? TemplatesWritten{root, failed} : TemplatesWritten{"", failed};
}
