// The card's picture, enlarged, and the choice of the other views by family.
#include "render/frame_view.h"

// A screen pixel on the border of two picture pixels gets some of both colours, so that all picture pixels look equally
// large at any scale, and inside them everything stays sharp.
const char EVEN_PIXELS[] = R"(
vec3 color_at(vec2 at) {
    return texelFetch(palette, ivec2(int(texel_at(at).r * 255.0 + 0.5) & 15, 0), 0).rgb;
}
vec4 texel(vec4 color, vec2 at) {
    vec2 border = floor(at + 0.5);
    vec2 beyond = clamp((at - border) / max(fwidth(at), vec2(0.0001)) + 0.5, 0.0, 1.0);
    vec2 first = border - 0.5, second = border + 0.5;
    vec3 above = mix(color_at(first), color_at(vec2(second.x, first.y)), beyond.x);
    vec3 below = mix(color_at(vec2(first.x, second.y)), color_at(second), beyond.x);
    return vec4(mix(above, below, beyond.y), 1.0);
})";

namespace {

class PictureView : public FrameView {
public:
    PictureView() {
        shader.source = EVEN_PIXELS;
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
std::unique_ptr<NativeView> make_native_view(const GameData &) { return nullptr; }
std::unique_ptr<Backdrop> make_backdrop(const GameData &) { return nullptr; }
