// The card's picture, enlarged, and the choice of the other views by family.
#include "render/frame_view.h"

#include "games/doruvidez/doru_data.h"
#include "games/dreams/data/dreams_pictures.h"
#include "games/vedezu/data/gal_pictures.h"
#include "render/doru_native_view.h"
#include "render/scroll_view.h"
#include "render/shaders.h"
#include "render/stage_backdrop.h"
#include "render/text_screen_view.h"

namespace {

// Keeps the picture as colour numbers in one texture and its 16 colours in another, which the
// shader gets as its palette. The pixels kept in `indices` also serve as the copy that the next
// frame is compared with.
class PictureView : public FrameView {
public:
    PictureView() {
        shader.source = even_pixels(INDEXED_COLORS);
        shader.opaque = true;
        shader.palette = std::make_shared<Texture>(16, 1, Texture::RGBA8);
    }
    bool show_frame(const FramePtr &frame) override {
        // The colours are set before the pictures are compared, and in a statement of their own.
        // Behind the other test in one condition, the call could be skipped, and a frame with both
        // a new picture and new colours would show in the old ones.
        const bool same_colors = !set_colors(*shader.palette, frame->palette);
        if (same_colors && frame->indices == indices.pixels) return false;
        indices.update(frame->indices);
        return true;
    }
    void draw(Canvas &canvas, const StagePlace &place) override {
        // The source is the whole 320 x 200 picture whatever the place, so `place.picture` alone
        // decides how far it is stretched.
        canvas.picture(indices, place.picture, {0, 0, GameFrame::W, GameFrame::H}, WHITE, &shader);
    }

private:
    Texture indices{GameFrame::W, GameFrame::H, Texture::R8};
    Shader shader;
};

}  // namespace

std::unique_ptr<FrameView> make_picture_view() { return std::make_unique<PictureView>(); }
std::unique_ptr<FrameView> make_text_view(FontPtr font) { return std::make_unique<TextScreenView>(std::move(font)); }
// The data's runtime type picks the view. A cast that fails gives null and the next family is
// tried; when none matches, the caller gets null and must do without a native view.
std::unique_ptr<NativeView> make_native_view(const GameDataPtr &game) {
    if (auto doru = std::dynamic_pointer_cast<const doru::DoruData>(game))
        return std::make_unique<doru::DoruNativeView>(std::move(doru));
    if (auto gal = std::dynamic_pointer_cast<const vedezu::GalData>(game))
        return std::make_unique<ScrollView>(std::make_shared<vedezu::GalPictures>(std::move(gal)));
    if (auto dreams = std::dynamic_pointer_cast<const dreams::DreamsData>(game))
        return std::make_unique<ScrollView>(std::make_shared<dreams::DreamsPictures>(std::move(dreams)));
    return nullptr;
}
std::unique_ptr<Backdrop> make_backdrop(const GameData &game) {
    const bool doru = game.needs.family == GameFamily::DORUVIDEZ;  // the others have a tile that goes on in itself
    return std::make_unique<StageBackdrop>(game.backdrop_tile(),
                                           doru ? StageBackdrop::PATCH_CELLS : StageBackdrop::EVERY_CELL);
}
