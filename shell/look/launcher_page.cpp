/*
 * Builds the framed panel that the pages share and takes a work page from waiting to its outcome.
 * Lines from the worker reach the label through teller(), until show_outcome() replaces the
 * content, or quits if closing was asked for and no line is bad. may_close() notes that wish in
 * `closing`.
 */
#include "shell/look/launcher_page.h"

#include <algorithm>

#include "base/clock.h"
#include "base/main_thread.h"
#include "platform/ui/ui.h"
#include "shell/look/tova_theme.h"

// Up to a scale of 2 the units stay as they are; at 4, gap(8) gives 16.
float LauncherPage::gap(float units) const { return units * std::max(1.f, float(style().scale) / 2); }

Column &LauncherPage::add_panel(Height height) {
    Panel &panel = add<Margins>(gap(24)).add<Panel>();
    panel.set_align(Align::FILL, height == FULL ? Align::FILL : Align::CENTER);
    return panel.add<Margins>(gap(8)).add<Column>(gap(12));
}

TextBox &LauncherPage::add_reading(Column &column) {
    reading = &column.add<TextBox>();
    reading->focusable = false;
    reading->grow = 1;
    return *reading;
}

bool LauncherPage::event(const Event &event) {
    return reading && (event.type == Event::ACTION_PRESS || event.type == Event::KEY_PRESS) && reading->event(event);
}

Button &LauncherPage::add_button_below(Column &column, const std::string &text) {
    return column.add<Row>(0, Align::CENTER).add<Button>(text, [this] { leave(); });
}

std::function<void(const std::string &)> WorkPage::teller() {
    return [ref = Ref<WorkPage>(*this)](const std::string &line) {
        // The line may arrive after the page is gone or show_outcome() has removed the label,
        // hence both checks.
        call_deferred([ref, line] {
            if (ref && ref->text) ref->text->set_text(line);
        });
    };
}

bool WorkPage::may_close() {
    if (!worker.busy()) return true;
    constexpr int64_t DOUBLE_CLICK = 1'000'000;  // microseconds
    if (closing) {
        // Half a second after the first wish this is still the same double click and changes
        // nothing; after a full second it stops the work.
        if (clock_usec() < closing + DOUBLE_CLICK) return false;
        stop();
        worker.leave();
        return true;
    }
    closing = clock_usec();
    text->parent()->add<Label>("Tovaglider closes as soon as this is done. Who closes it again stops this.",
                               Label::WRAP);
    return false;
}

void WorkPage::show_outcome(const std::vector<Line> &lines) {
    if (closing && std::ranges::none_of(lines, [](const Line &line) { return line.kind == Line::BAD; }))
        return ui()->window->quit();
    closing = 0;  // there is something to read first
    clear();
    text = nullptr;
    Column &column = add_panel(FULL);
    TextBox &box = add_reading(column);
    for (const Line &line : lines) {
        Label &paragraph = box.add_paragraph(line.text);
        if (line.kind != Line::PLAIN) paragraph.set_color(TovaTheme::ega(line.kind == Line::GOOD ? 10 : 12));
    }
    add_button_below(column, "Done").grab_focus();
}
