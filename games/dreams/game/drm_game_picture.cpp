// 1.93's title picture: out of its library into the program's memory, and from there onto the card.
#include <algorithm>

#include "games/dreams/game/drm_game.h"
#include "games/formats/packed_data.h"

namespace dreams {

// The release's reader has unpacked it long ago; here it takes its time and its memory.
void DrmGame::LoadLIBShape() {
    constexpr int READER_BYTES = 512, HEADERS = 48;  // of the file, before the picture's rows
    const int64_t bytes = int64_t(data->title_shape.data.size());
    if (!bytes) return;  // a copy without one
    const MemoryKey file = {MemoryKey::SCREEN, TITLE_FILE}, reader = {MemoryKey::SCREEN, TITLE_READER};
    mm.get(file, bytes + HEADERS);
    mm.get(reader, READER_BYTES);
    cost(costs.lzhbyte, bytes + HEADERS);
    mm.free(reader);
    mm.get({MemoryKey::SCREEN, TITLE_SHAPE}, bytes);
    mm.free(file);
}

void DrmGame::FreeShape() {
    if (!data->title_shape.data.empty()) mm.free({MemoryKey::SCREEN, TITLE_SHAPE});
}

void DrmGame::UnpackEGAShapeToScreen(int x, int y) {
    const LibShape &shape = data->title_shape;
    const ImageRecord picture = shape.on_screen();
    const int row_bytes = picture.w / 8, width = std::min(shape.bpr, row_bytes);
    for (int plane = 0; plane < std::min(shape.d, 4); ++plane) {
        const Bytes bits = plane_of(picture.pixels, plane);
        for (int row = 0; row < std::min(shape.h, picture.h); ++row)
            vm->card.write_plane(plane, u16(displayofs + ylookup(y + row) + x / 8), bits, size_t(row * row_bytes),
                                 width);
    }
}

// What is drawn next goes there.
void DrmGame::MoveGfxDst(int x, int y) { bufferofs = displayofs = u16(y * linewidth + x / 8); }

}  // namespace dreams
