// Redraws a game's frames from their draw lists, with even pixels at any size of the display. Each family adds its
// pictures and its layout.
//
// The scene is drawn in whole steps of a game pixel, several of them where the display can show them, and then fitted to
// the stage. So neighbours always meet, whatever the size and wherever they move.
#pragma once

#include <optional>

#include "render/draw_layout.h"
#include "render/frame_view.h"
#include "render/image_sheet.h"

class SceneView : public NativeView {
public:
    static constexpr double MAX_GAP = 0.25;  // seconds: frames farther apart aren't drawn in between

    bool show_frame(const FramePtr &frame) override;
    void draw(Canvas &canvas, const StagePlace &place) override;
    bool changes_by_itself(double) override {
        return drawn && (drawn->alpha < 1 || drawn->list != frame->notes.list) && looks_new();
    }

    // The part of the card's picture that lies over the list, and where it lies in the view: both in game pixels.
    static Rect list_overlay(const FrameNotes &notes);
    static Point overlay_place(const Rect &overlay, Point camera, Point view, int view_w);

protected:
    explicit SceneView(const AssetStage &stage);

    // Changes pictures that the game itself changed, and says whether there were any.
    virtual bool before_drawing(const DrawList &) { return false; }
    // The moment `alpha` (0 to 1) of the way from the frame before, which also tells what keeps its place.
    virtual DrawOps ops(const DrawList *before, const DrawList &list, double alpha, const ViewShape &shape) const = 0;
    virtual int level(const DrawList &list) const = 0;
    virtual Point camera(const DrawList &list) const = 0;                // the DOS screen's corner in whole game pixels
    virtual const ImageSheet::Image *image(const DrawOp &op) const = 0;  // none: nothing to draw

    ImageSheet sheet;

private:
    struct Moment {  // all that a scene is made of
        std::shared_ptr<const DrawList> before, list;
        double alpha = 1;
        std::array<uint8_t, 48> palette{};
        FramePtr overlaid;  // its picture is part of the scene
        int across = 1, down = 1, view_w = 320;
        bool snap = false;
        RevealedSecrets::Cells secrets;
        bool operator==(const Moment &) const = default;
    };
    Moment moment(const StagePlace &place) const;
    DrawOps pieces_of(const Moment &moment) const;
    bool same_look(const Moment &now) const;
    bool looks_new();
    void draw_scene(Canvas &canvas);
    void draw_overlay(Canvas &canvas, Point view);
    void take_colors(const std::array<uint8_t, 48> &palette);
    void draw_secrets(Canvas &canvas, const StagePlace &place) const;

    const AssetStage &stage;
    FramePtr frame;
    std::shared_ptr<const DrawList> before, earlier;  // the frame's list followed `before`, and that one `earlier`
    double behind = 0;                                // seconds from the moment that smooth motion shows until `now`

    int most_steps = 1;            // that a game pixel is drawn in
    std::optional<Moment> drawn;   // what `scene` shows,
    DrawOps drawn_pieces;          // and of what it is made
    bool picture_changed = false;  // since then, by the game itself
    StagePlace stage_place;        // and where it was drawn
    TexturePtr scene;
    DrawOps marks;  // of secrets, over it
    Texture card{GameFrame::W, GameFrame::H, Texture::RG8};
    Shader game_images, to_stage;
};
