// Help for who is new: the tour round the editor's page, and a tip for whatever is in the player's hand.
#include <algorithm>

#include "base/text.h"
#include "shell/look/tova_theme.h"
#include "shell/maker/maker_editor.h"

using namespace maker_texts;

void MakerEditor::start_tour() { show_tour(0); }

// The panel keeps away from what it speaks of: in the other half of the window, or beside what is too high for that.
static void make_room(Margins &room, const Rect &about) {
    const Rect &window = room.box();
    const float w = window.w, h = window.h;
    // A thing lower than 0.6 of the window leaves half of the height free. In a window 600 high,
    // one from 50 to 150 has its middle at 100, in the upper half, so the top margin becomes 300
    // and the panel goes below it.
    if (about.h < 0.6f * h) {
        const bool above = about.y + about.h / 2 < h / 2;
        room.set_margins(0, above ? std::floor(h / 2) : 0, 0, above ? 0 : std::floor(h / 2));
    } else {
        // One that is 360 or higher in that window is avoided sideways: if its middle is in the
        // left half, the left margin takes 0.4 of the width, 320 of 800.
        const bool right = about.x + about.w / 2 > w / 2;
        room.set_margins(right ? 0 : std::floor(0.4f * w), 0, right ? std::floor(0.4f * w) : 0, 0);
    }
}

void MakerEditor::show_tour(int step) {
    // The last step's button asks for the step after it as well, and so ends the tour here.
    if (step >= int(TOUR.size())) return end_tour();
    const TourStep &now = TOUR[size_t(step)];
    const bool last = step + 1 == int(TOUR.size());
    Layer &layer = around.ask(text_format("(%d/%d)  %s", step + 1, TOUR.size(), now.text),
                              {{last ? "Let's build!" : "Next", [this, step] { show_tour(step + 1); }},
                               {"Skip the tour", [this] { end_tour(); }}});
    tour = layer, tour_at = step;
    sounds.play("pick");

    // The style may be shared, so a copy gets the other veil. This has to be registered after ask
    // has registered its own fit for the layer: they run in that order when the scale changes, and
    // the later style is the one that stays.
    around.sized(layer, [this, &layer] {
        auto bright = std::make_shared<Style>(around.style());
        bright->veil = {0, 0, 0, 89};
        layer.set_style(bright);
    });
    Control *const target = find(now.points_at);
    // With nothing to point at, the question stays in the middle of the window and the tour can
    // still go on.
    if (!target) return;
    // The frame holds a reference that can be asked whether its control still exists, since the
    // page may lose it while the layer is open.
    auto frame = std::make_unique<CanvasBox>(
        [about = Ref<Control>(*target), edge = float(std::max(2, around.pages_scale()))](Canvas &canvas, const Rect &) {
            if (about) canvas.outline_rect(about->box().inset(-4), TovaTheme::ega(14), edge);
        });
    frame->grow = 1;
    layer.adopt(std::move(frame), 0);
    Margins &room = static_cast<Margins &>(*layer.find("room"));
    room.resized = [&room, about = Ref<Control>(*target)] {
        if (about) make_room(room, about->box());
    };
    // make_room works from the boxes of the room and the target, so the layout must have placed
    // them first.
    ui()->layout();
    make_room(room, target->box());
}

void MakerEditor::end_tour() {
    around.close_dialog();
    // Skipping counts as much as finishing: both come through here.
    settings.set_value("maker_tour_done", true);
    // The comma keeps refresh within the condition.
    if (!settings.save()) notice("The settings can't be saved: the tour will come again.", 8), refresh();
}

std::string MakerEditor::tip() const {
    const auto is = [&](KitEntry::Kind kind) { return canvas->chosen(kind) != nullptr; };
    const auto fits = [&](TipFor part) {
        switch (part) {
            case PAINTED: return is(KitEntry::TERRAIN) || is(KitEntry::BACKDROP);
            case DRAGGED: return is(KitEntry::SLOPE) || is(KitEntry::STRETCH);
            case GROUND: return is(KitEntry::TERRAIN);
            case BACKDROP: return is(KitEntry::BACKDROP);
            case OBJECT: return canvas->part.in_kit();
            case MARKER: return canvas->part.plane == model.parts->marker_plane();
            default: return true;
        }
    };
    // The first tip that matches both tool and part wins, so the order of TIPS matters: a backdrop
    // fits PAINTED as well as BACKDROP, and the narrower tip is only seen if it stands first.
    const auto found =
        std::ranges::find_if(TIPS, [&](const Tip &tip) { return tip.tool == canvas->tool && fits(tip.part); });
    return found == TIPS.end() ? "" : found->text;
}
