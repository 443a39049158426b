// The card's picture, enlarged, and the choice of the other views by family.
#include "render/frame_view.h"

#include "render/doru_native_view.h"
#include "render/shaders.h"

namespace {

class PictureView : public FrameView {
public:
    PictureView() {
        shader.source = even_pixels(INDEXED_COLORS);
        shader.opaque = true;
        shader.palette = std::make_shared<Texture>(16, 1, Texture::RGBA8);
    }
    void show_frame(const FramePtr &frame) override {
        indices.update(frame->indices);
        Bytes colors(16 * 4, 255);
        for (size_t i = 0; i < 16; ++i) std::copy_n(&frame->palette[i * 3], 3, &colors[i * 4]);
        shader.palette->update(colors);
    }
    void draw(Canvas &canvas, const StagePlace &place) override {
        canvas.picture(indices, place.picture, {0, 0, GameFrame::W, GameFrame::H}, WHITE, &shader);
    }

private:
    Texture indices{GameFrame::W, GameFrame::H, Texture::R8};
    Shader shader;
};

}  // namespace

std::unique_ptr<FrameView> make_picture_view() { return std::make_unique<PictureView>(); }
std::unique_ptr<FrameView> make_text_view() { return nullptr; }
std::unique_ptr<NativeView> make_native_view(const GameData &game) {
    return game.doru ? std::make_unique<DoruNativeView>(game.doru) : nullptr;
}
std::unique_ptr<Backdrop> make_backdrop(const GameData &) { return nullptr; }
