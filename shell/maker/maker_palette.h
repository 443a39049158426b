// The parts to build with, a kind at a time: tiles and whole things as pictures, creatures and items with their names.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "maker/maker_model.h"
#include "platform/ui/control.h"
#include "shell/maker/maker_tiles.h"

class MakerPalette : public Control {
public:
    static constexpr int COLUMNS = 6, LEAST_ZOOM = 2, MOST_ZOOM = 6;

    MakerPalette(MakerModel &model, MakerTiles &tiles);  // of an open game; shows its first kind
    std::function<void(Part part)> chosen;

    // maker_palette.cpp
    const PartCategory *current() const;
    std::optional<Part> part() const;
    std::string part_name() const;
    void show_category(int index);  // around: -1 is the last
    int shown_category() const { return category; }
    void step(int by);
    bool select_value(Part part);   // false: no kind has it
    void show_chosen();             // brings it into sight
    Rect rect_of(int index) const;  // in window pixels
    void set_zoom(int pixels);
    static float width_for(int scale);  // of the column that it stands in

    bool event(const Event &event) override;

protected:
    float measure_width() override;
    float measure_height(float width) override;
    // maker_palette_draw.cpp
    void draw(Canvas &canvas) override;

private:
    void draw_row(Canvas &canvas, const Rect &row, const PartCategory &kind, int value, const Texture *picture);
    Rect in_sight() const;

    enum Layout { NAMED, OBJECTS, TILES };
    Layout layout() const;
    float cell() const;
    float row_height() const;
    void report();

    MakerModel &model;
    MakerTiles &tiles;
    int category = 0, index = 0, zoom = 2;
};
