// The pieces of a Zuvu 1-3 frame, put together again, are the picture that the card shows.
#include "render/doru_draw_layout.h"

#include "games/doruvidez/doru_data.h"
#include "tests/render/played_game.h"

namespace {

constexpr int H = 200;

// 200 rows of colour numbers; 255 where nothing was drawn.
class Composer {
public:
    Composer(const DoruData &data, int w) : data(data), w(w), picture(size_t(w) * H, 255) {}

    Bytes compose(const DrawOps &ops) {
        for (const DrawOp &op : ops) {
            const int x = int(std::lround(op.x)), y = int(std::lround(op.y));
            if (op.kind == DrawOp::TILE) {
                draw(x, y, 16, 16, [&](int i, uint8_t) { return data.tiles[size_t(op.id) * 256 + i]; });
            } else if (op.kind == DrawOp::MTILE) {
                const uint8_t *const tile = &data.tiles[size_t(op.id) * 256], *const mask = tile + 256;
                draw(x, y, 16, 16, [&](int i, uint8_t old) { return (old & mask[i]) | (tile[i] & ~mask[i] & 15); });
            } else if (op.kind == DrawOp::SPRITE) {
                const auto &sprite = data.sprites[size_t(op.id)];
                draw(x, y, sprite.w, sprite.h,
                     [&](int i, uint8_t old) { return sprite.cover[i] ? sprite.pixels[i] : old | sprite.pixels[i]; });
            } else if (op.kind == DrawOp::MASK) {
                draw(x, 0, int(std::lround(op.w)), H, [](int, uint8_t) { return 0; });
            }
        }
        return std::move(picture);
    }

private:
    template <class Pixel>
    void draw(int x, int y, int pw, int ph, Pixel pixel) {
        for (int i = 0; i < pw * ph; ++i) {
            const int to_x = x + i % pw, to_y = y + i / pw;
            if (to_x < 0 || to_x >= w || to_y < 0 || to_y >= H) continue;
            uint8_t &to = picture[size_t(to_y) * w + to_x];
            to = uint8_t(pixel(i, to));
        }
    }

    const DoruData &data;
    const int w;
    Bytes picture;
};

const DoruDrawList &list_of(const FramePtr &frame) { return static_cast<const DoruDrawList &>(*frame->notes.list); }

Bytes compose(const DrawOps &ops, const DoruDrawList &list, int w = 320) {
    return Composer(*list.tables->data, w).compose(ops);
}

const std::vector<PlayedGame> GAMES = {{1, 1}, {1, 4, 30},  {1, 8},     {1, -1, 40}, {2, 1, 30},
                                       {2, 2}, {2, -1, 40}, {3, 1, 30}, {3, 2},      {3, -1, 40}};

std::string name_of(const PlayedGame &game) {
    return "zuvu" + std::to_string(game.episode) + " level " + std::to_string(game.level);
}

// Everything but the game's windows, which the view takes from the card.
int differences(const Bytes &made, const GameFrame &frame) {
    const FrameNotes &notes = frame.notes;
    int count = 0;
    for (int i = 0; i < 320 * H; ++i) {
        const int x = i % 320 - notes.overlay_x, y = i / 320 - notes.overlay_y;
        const bool covered = x >= 0 && y >= 0 && x < notes.overlay_w && y < notes.overlay_h;
        count += !covered && made[size_t(i)] != frame.indices[size_t(i)];
    }
    return count;
}

TEST(DoruDrawLayout, EqualsTheCardsPictureWhereverTheGameGoes) {
    for (const PlayedGame &game : GAMES) {
        int frames = 0, wrong = 0;
        play_frames(game, [&](const FramePtr &frame) {
            const DoruDrawList &list = list_of(frame);
            ++frames;
            wrong += differences(compose(DoruDrawLayout::ops(list), list), *frame) > 0;
        });
        EXPECT_GT(frames, 300) << name_of(game);
        EXPECT_EQ(wrong, 0) << name_of(game) << ", of " << frames;
    }
}

}  // namespace
