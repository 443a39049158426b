// A frame of Zuvu 4-6 can be made in two ways: by the engine, which draws only what changed, and from its draw list. The
// pictures must be the same to the last pixel.
#include <random>

#include "tests/render/scroll_compose.h"
#include "tests/support/gal_room.h"

namespace vedezu {

namespace {

class RoomPictures : public ScrollPictures {
public:
    explicit RoomPictures(const RoomData &data) : data(data) {}
    const AssetStage &stage() const override { return data.stage; }
    int tile_count() const override { return RoomData::TILES; }
    int masked_tile_count() const override { return RoomData::TILES; }
    int first_sprite() const override { return data.gfx.offSprites; }
    int sprite_count() const override { return data.gfx.numSprites; }
    ImageRecord tile(int number) const override {
        const Bytes planes = data.chunk(data.gfx.offTiles16 + number, nullptr);
        return {16, 16, unplane(planes, 32, 2, 16), Bytes(256, 1), {}, {}};
    }
    ImageRecord masked_tile(int number) const override {
        return AssetStage::decode_masked(data.chunk(data.gfx.offTiles16m + number, nullptr), 2, 16);
    }
    ImageRecord sprite(int chunk) const override {
        const SpriteInfo &info = data.sprite_table[size_t(chunk - data.gfx.offSprites)];
        return AssetStage::decode_masked(data.chunk(chunk, nullptr), info.width, info.height);
    }
    bool covers_sprites(int tile) const override { return data.tileinfo[size_t(7 * RoomData::TILES + tile)] & 128; }
    const SecretsList::Cells &secrets(int) const override { return none; }

private:
    const RoomData &data;
    const SecretsList::Cells none;
};

}  // namespace

TEST(GalFrame, IsTheSameFromTheCardAndFromTheDrawList) {
    GalRoom<GalZuvu4> room;
    auto &engine = room.engine;
    std::minstd_rand random(4);
    const auto below = [&](int end) { return int(random() % unsigned(end)); };

    // Tiles 10 to 12 of both layers are an animation, tiles from 50 on stand before sprites.
    for (const int table : {1, 6})
        for (const auto &[tile, step] : {std::pair(10, 1), {11, 1}, {12, -2}})
            room.data->tileinfo[size_t(table * RoomData::TILES + tile)] = uint8_t(step);
    for (const int table : {0, 8})
        for (int tile = 10; tile < 13; ++tile) room.data->tileinfo[size_t(table * RoomData::TILES + tile)] = 7;
    for (int tile = 50; tile < RoomData::TILES; ++tile) room.data->edges(tile, 0, 0, 0, 0, 128);
    for (size_t i = 0; i < room.data->sprite_table.size(); ++i) {
        SpriteInfo &sprite = room.data->sprite_table[i];
        sprite.width = uint16_t(1 + i % 5), sprite.height = uint16_t(3 + i % 40);
        sprite.originX = int16_t(i * 3 % 200), sprite.originY = int16_t(-int(i % 100));
        sprite.shifts = uint16_t(1 << i % 3);
    }
    const RoomPictures pictures(*room.data);

    room.play([&] {
        for (int i = 0; i < RoomData::WIDTH * RoomData::HEIGHT; ++i) {
            const int x = i % RoomData::WIDTH, y = i / RoomData::WIDTH;
            engine.CA_SetTileAtPos(x, y, 0, below(4) ? below(RoomData::TILES) : 10 + below(3));
            engine.CA_SetTileAtPos(x, y, 1, below(3) ? 0 : below(8) ? below(RoomData::TILES) : 10 + below(3));
        }
        engine.draw_capture = true;
        engine.RF_MarkTileGraphics();
        engine.RF_Reposition(10 * 256, 8 * 256);

        std::array<RF_SpriteDrawEntry *, 50> sprites{};
        int differ = 0, shown = 0;
        for (int frame = 0; frame < 120; ++frame) {
            for (int i = below(20); i > 0; --i) {
                RF_SpriteDrawEntry *&sprite = sprites[size_t(below(int(sprites.size())))];
                const int x = engine.rf_scrollXUnit + below(360 * 16) - 320,
                          y = engine.rf_scrollYUnit + below(3700) - 320;
                sprite = engine.RF_AddSpriteDraw(sprite, x, y, below(8) ? 1 + below(RoomData::SPRITES) : 0,
                                                 below(9) == 0, below(4));
            }
            if (frame % 5 == 0) engine.RF_ReplaceTile(below(RoomData::TILES), below(2), 8 + below(30), 6 + below(20));
            if (frame % 40 == 39)
                engine.RF_Reposition(below(50 * 256), below(30 * 256));
            else
                engine.RF_SmoothScroll(below(400) - 200, below(400) - 200);
            engine.RF_Refresh();

            const auto *const list = static_cast<const ScrollList *>(engine.lists.newest());
            ASSERT_TRUE(list);
            room.vm.card.latch_start();
            const Bytes card = room.vm.card.compose(), made = compose_list(*list, pictures);
            differ += card != made;
            shown += int(std::ranges::count_if(card, [](uint8_t colour) { return colour != 0; }));
            ASSERT_EQ(differ, 0) << "frame " << frame << ", pixel "
                                 << std::ranges::mismatch(card, made).in1 - card.begin();
        }
        EXPECT_GT(shown, 120 * 32000) << "there was something to see";
    });
}

}  // namespace vedezu
