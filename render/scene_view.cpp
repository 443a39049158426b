#include "render/scene_view.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <tuple>
#include <utility>

#include "render/shaders.h"

// The more steps a game pixel is drawn in, the finer everything moves. Where the processor does all the work, half
// pixels must do: the picture looks the same and costs half as much.
static constexpr int MOST_STEPS = 6, SOFTWARE_STEPS = 2;
static constexpr double STANDARD_SUM = 6035;  // of the 48 bytes of the standard palette
static constexpr double REFRESH = 0.0143;     // seconds: of the PC's display
static constexpr double CATCH_UP = 0.02;      // a view that is too far behind the game goes so much faster

SceneView::SceneView(const AssetStage &stage) : stage(stage) {
    game_images.source = GAME_IMAGES;
    game_images.palette = std::make_shared<Texture>(16, 1, Texture::RGBA8);
    to_stage.source = EVEN_COLORS;
    to_stage.opaque = true;
}

// Whether the view goes smoothly from one to the other. Then it may show either, so both must be as wide.
static bool glides(const DrawList &from, const DrawList &to) {
    return to.t > from.t && to.t - from.t <= SceneView::MAX_GAP && to.wide == from.wide;
}

// What the game has drawn waits for the next refresh of the PC's display, now longer, now shorter. A view that set out
// anew with each frame would stumble, so it stays behind the game by the longest wait.
bool SceneView::show_frame(const FramePtr &next) {
    const std::shared_ptr<const DrawList> old = frame ? frame->notes.list : nullptr;
    const double t = next->notes.list->t;
    if (!old || t != old->t) earlier = std::exchange(before, old);
    if (old && t != old->t) {
        const double least = std::min(now, next->machine_t) - old->t;  // until now there was nothing newer to go to
        behind = std::clamp(behind - (t - old->t) * CATCH_UP, least, least + REFRESH);
    }
    frame = next;
    return looks_new();
}

Rect SceneView::list_overlay(const FrameNotes &notes) {
    const Rect given{float(notes.overlay_x), float(notes.overlay_y), float(notes.overlay_w), float(notes.overlay_h)};
    return given.meet({0, 0, GameFrame::W, GameFrame::H});
}

Point SceneView::overlay_place(const Rect &overlay, Point camera, Point view, int view_w) {
    return {overlay.x + float(view_w - 320) / 2, camera.y + overlay.y - view.y};
}

SceneView::Moment SceneView::moment(const StagePlace &place) const {
    Moment made;
    made.list = frame->notes.list;
    made.palette = frame->palette;
    made.view_w = place.view_w;
    made.snap = snap;
    if (!snap) {
        const auto steps = [this](float pixel) { return std::clamp(int(std::lround(pixel)), 1, most_steps); };
        made.across = steps(place.picture.w / float(place.view_w)), made.down = steps(place.picture.h / 200);
        made.before = before;
    }
    const Rect overlay = list_overlay(frame->notes);
    if (overlay.w > 0 && overlay.h > 0) {
        made.overlaid = frame;
    } else if (smooth && !snap && before && glides(*before, *made.list)) {
        const double t = now - behind;
        // After a short wait the newest list is there before the view has come to the one before.
        if (t < before->t && earlier && glides(*earlier, *before)) made.list = before, made.before = earlier;
        made.alpha = std::clamp((t - made.before->t) / (made.list->t - made.before->t), 0.0, 1.0);
    }
    if (frame->reveal && secrets) made.secrets = secrets->cells(level(*made.list));
    return made;
}

DrawOps SceneView::pieces_of(const Moment &now) const {
    const Point scale{float(now.across), float(now.down)};
    return ops(now.before.get(), *now.list, now.alpha, {scale, now.snap, now.view_w, now.secrets.get()});
}

bool SceneView::same_look(const Moment &now) const {
    const Moment &old = *drawn;
    if (std::tie(now.palette, now.across, now.down, now.view_w, now.snap) !=
            std::tie(old.palette, old.across, old.down, old.view_w, old.snap) ||
        !now.overlaid != !old.overlaid)
        return false;
    if (now.overlaid) {
        const Rect part = list_overlay(now.overlaid->notes);
        if (part != list_overlay(old.overlaid->notes) || camera(*now.list) != camera(*old.list)) return false;
        const auto rows = [&](const Moment &moment) {
            return ByteView(moment.overlaid->indices)
                .subspan(size_t(part.y) * GameFrame::W, size_t(part.h) * GameFrame::W);
        };
        if (!std::ranges::equal(rows(now), rows(old))) return false;
    }
    return pieces_of(now) == drawn_pieces;
}

// A game makes frame after frame also while its menu waits or nobody moves. Filling the same pixels again is what costs,
// so the pieces are compared first.
bool SceneView::looks_new() {
    if (!drawn) return true;
    const Moment now = moment(stage_place);
    if (now == *drawn) return picture_changed;
    if (before_drawing(*now.list)) picture_changed = true;
    if (picture_changed || !same_look(now)) return true;
    drawn = now;
    return false;
}

void SceneView::draw(Canvas &canvas, const StagePlace &place) {
    if (!frame) return;
    stage_place = place;
    most_steps = canvas.software ? SOFTWARE_STEPS : MOST_STEPS;
    if (looks_new() || scene->lost()) {
        drawn = moment(place);
        draw_scene(canvas);
    }
    canvas.picture(*scene, place.picture, {0, 0, float(scene->w), float(scene->h)}, WHITE, &to_stage);
    draw_secrets(canvas, place);
}

void SceneView::take_colors(const std::array<uint8_t, 48> &palette) {
    set_colors(*game_images.palette, palette);
    if (stage.is_identity()) return;
    game_images.number = float(std::min(1.0, std::accumulate(palette.begin(), palette.end(), 0) / STANDARD_SUM));
    for (size_t slot = 1; slot < stage.slot_colors.size(); ++slot) {
        const auto [r, g, b] = stage.slot_colors[slot];
        game_images.colors[slot] = {r, g, b};
    }
}

// As GAME_IMAGES reads it.
static Color tint_of(const DrawOp &op) {
    if (op.kind == DrawOp::GHOST) return {255, 255, 255, 89};
    return op.kind == DrawOp::FLASH ? Color{0, 255, 255, 255} : WHITE;
}

void SceneView::draw_scene(Canvas &canvas) {
    const Moment &now = *drawn;
    take_colors(now.palette);
    const int across = now.across, down = now.down, w = now.view_w * across, h = GameFrame::H * down;
    if (scene && scene->w == w && scene->h == h)
        canvas.begin_again(scene);
    else
        canvas.begin_offscreen(w, h);
    const Color black{now.palette[0], now.palette[1], now.palette[2]};
    canvas.fill_rect({0, 0, float(w), float(h)}, black);

    before_drawing(*now.list);
    picture_changed = false;
    drawn_pieces = pieces_of(now);
    marks.clear();
    Point view;
    for (const DrawOp &op : drawn_pieces) {
        const float x = whole_step(op.x), y = whole_step(op.y);
        if (op.kind == DrawOp::VIEW) {
            view = {float(op.x), float(op.y)};
        } else if (op.kind == DrawOp::REVEAL) {
            if (!now.overlaid) marks.push_back(op);
        } else if (op.kind == DrawOp::MASK) {
            canvas.fill_rect({x, 0, whole_step(op.w), float(h)}, black);
        } else if (const ImageSheet::Image *const picture = image(op); picture && picture->page >= 0) {
            const Rect to{x, y, float(picture->w * across), float(picture->h * down)};
            if (to.x < float(w) && to.y < float(h) && to.right() > 0 && to.bottom() > 0)
                canvas.picture(sheet.texture(*picture), to, picture->part, tint_of(op), &game_images);
        }
    }
    if (now.overlaid) draw_overlay(canvas, view);
    scene = canvas.end_offscreen();
}

// The game's own windows keep their exact pixels.
void SceneView::draw_overlay(Canvas &canvas, Point view) {
    const Rect part = list_overlay(frame->notes);
    const int first = int(part.y), rows = int(part.h);
    Bytes pixels(size_t(rows) * GameFrame::W * 2, 255);
    for (size_t i = 0; i < pixels.size() / 2; ++i) pixels[i * 2] = frame->indices[size_t(first) * GameFrame::W + i];
    card.update_rows(first, rows, pixels);
    const auto [x, y] = overlay_place(part, camera(*drawn->list), view, drawn->view_w);
    const float across = float(drawn->across), down = float(drawn->down);
    canvas.picture(card, {std::round(x * across), std::round(y * down), part.w * across, part.h * down}, part, WHITE,
                   &game_images);
}

void SceneView::draw_secrets(Canvas &canvas, const StagePlace &place) const {
    const float across = place.picture.w / float(scene->w), down = place.picture.h / float(scene->h);
    canvas.push_clip(place.picture);
    for (const DrawOp &op : marks) {
        const auto at = [&](double x, double y) {
            return Point{std::round(place.picture.x + float(x) * across),
                         std::round(place.picture.y + float(y) * down)};
        };
        const Point from = at(op.x, op.y), to = at(op.x + op.w, op.y + op.h);
        const Rect cell{from.x, from.y, to.x - from.x, to.y - from.y};
        const Color color = op.trap ? Color{255, 140, 0} : Color{255, 51, 255};
        canvas.fill_rect(cell, {color.r, color.g, color.b, 71});
        canvas.outline_rect(cell, {color.r, color.g, color.b, 204});
    }
    canvas.pop_clip();
}
