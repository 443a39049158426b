// The focus: who may have it, and where a direction leads.
#include <algorithm>
#include <cmath>

#include "platform/ui/ui.h"

bool Ui::can_focus(const Control &control) const {
    if (!control.focusable || !control.visible() || !control.inside(reachable())) return false;
    for (const Control *at = &control; at; at = at->parent())
        if (!at->enabled() || at->blocked) return false;
    return control.ui() == this;
}

bool Ui::set_focus(Control *control, bool reveal) {
    if (control == focus_) return true;
    if (control && !can_focus(*control)) return false;
    Control *const before = std::exchange(focus_, control);
    resting = 0;
    redraw();
    if (const bool types = control && control->types; types != typing) {
        typing = types;
        if (text_input) text_input(types);
    }
    if (before && !before->gone) {
        before->focus_changed(false);
        if (before->unfocused) before->unfocused();
    }
    if (!control || focus_ != control) return true;  // it went on already
    control->focus_changed(true);
    if (control->focused) control->focused();
    if (!reveal) return true;
    if (root.dirty)
        reveal_later = true;
    else
        reveal_focus();
    return true;
}

void Ui::reveal_focus() {
    reveal_later = false;
    if (!focus_) return;
    for (Control *at = focus_->parent(); at; at = at->parent()) at->reveal(focus_->box());
}

std::vector<Control *> Ui::focusables(const Control &within) const {
    std::vector<Control *> found;
    const auto collect = [&](auto &self, const Control &from) -> void {
        if (!from.shown() || !from.enabled() || from.blocked) return;
        if (from.focusable) found.push_back(const_cast<Control *>(&from));
        for (const auto &child : from.children()) self(self, *child);
    };
    if (within.visible()) collect(collect, within);
    return found;
}

bool Ui::focus_first(const Control &within) {
    layout();
    for (Control *control : focusables(within))
        if (set_focus(control)) return true;
    return false;
}

// The innermost control around this one that shows only a part of its children.
static const Control *scrolled_by(const Control &control, const Control &outermost,
                                  const std::function<bool(const Control &)> &clips) {
    for (const Control *at = control.parent(); at && at != &outermost; at = at->parent())
        if (clips(*at)) return at;
    return nullptr;
}

// How far `to` lies from `from` in a direction; below 0 when it doesn't lie there. What is straight ahead comes before
// what is aside.
static float distance(const Rect &from, const Rect &to, Event::Action direction) {
    const bool upright = direction == Event::UP || direction == Event::DOWN;
    const bool forward = direction == Event::DOWN || direction == Event::RIGHT;
    const auto along = [&](const Rect &r) { return upright ? std::pair(r.y, r.bottom()) : std::pair(r.x, r.right()); };
    const auto across = [&](const Rect &r) { return upright ? std::pair(r.x, r.right()) : std::pair(r.y, r.bottom()); };
    const auto [a0, a1] = along(from);
    const auto [b0, b1] = along(to);
    const float ahead = forward ? b0 - a1 : a0 - b1;
    if (ahead < -std::min(a1 - a0, b1 - b0) / 2 - 1) return -1;
    if (forward ? b0 + b1 <= a0 + a1 : b0 + b1 >= a0 + a1) return -1;
    const auto [c0, c1] = across(from);
    const auto [d0, d1] = across(to);
    const float aside = std::max({0.f, d0 - c1, c0 - d1});
    const float middles = std::abs((c0 + c1) - (d0 + d1)) / 2;
    return std::max(0.f, ahead) + (aside > 0 ? 2 * aside + 40 : 0) + middles / 64;
}

Control *Ui::nearest(Event::Action direction) const {
    // Of two below a wide one the first comes, whichever of them got the pixel that was left over.
    constexpr float ALIKE = 2.f / 64;
    const Control &whole = reachable();
    const auto clips = [](const Control &control) { return control.clips(); };
    // First within the scrolled part that holds the focus, then further and further around it.
    for (const Control *scope = focus_; scope;) {
        const Control *around = scrolled_by(*scope, whole, clips);
        const Rect from = scope == focus_ ? focus_->box() : focus_->box().meet(scope->child_clip());
        const Rect start = from.w > 0 && from.h > 0 ? from : scope->box();
        Control *best = nullptr;
        float least = 0;
        for (Control *candidate : focusables(around ? *around : whole)) {
            if (candidate == focus_ || candidate->inside(*focus_) || focus_->inside(*candidate)) continue;
            if (scope != focus_ && candidate->inside(*scope)) continue;
            // What is scrolled out of sight counts as standing at that edge.
            Rect to = candidate->box();
            for (const Control *by = candidate; (by = scrolled_by(*by, whole, clips)) && by != around;) {
                const Rect seen = by->child_clip();
                const float x = std::clamp(to.x, seen.x, seen.right()), y = std::clamp(to.y, seen.y, seen.bottom());
                to = {x, y, std::clamp(to.right(), seen.x, seen.right()) - x,
                      std::clamp(to.bottom(), seen.y, seen.bottom()) - y};
            }
            const float far = distance(start, to, direction);
            if (far >= 0 && (!best || far < least - ALIKE)) best = candidate, least = far;
        }
        if (best) return best;
        scope = around;
    }
    return nullptr;
}

Control *Ui::neighbor(Event::Action direction) const {
    if (!focus_) return nullptr;
    for (const Control *at = focus_; at; at = at->parent())  // a tile's neighbour holds for what stands in it as well
        for (const auto &[way, to] : at->neighbors)
            if (way == direction && to) return to.get();
    if (direction != Event::NEXT && direction != Event::PREVIOUS) return nearest(direction);
    const std::vector<Control *> all = focusables(reachable());
    const auto here = std::find(all.begin(), all.end(), focus_);
    if (here == all.end()) return all.empty() ? nullptr : all.front();
    const size_t at = size_t(here - all.begin()), step = direction == Event::NEXT ? 1 : all.size() - 1;
    return all[(at + step) % all.size()];
}

bool Ui::move_focus(Event::Action direction) {
    layout();
    if (!focus_) return focus_first(reachable());
    Control *const to = neighbor(direction);
    return to && set_focus(to);
}
