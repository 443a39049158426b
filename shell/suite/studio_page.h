// The asset studio: every sprite of a game in categories, the picked one large and moving, and the player's own pictures
// for it.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "shell/suite/sprite_box.h"
#include "shell/suite/sprite_tile.h"
#include "shell/suite/suite_page.h"
#include "suite/asset_studio.h"

class StudioPage : public SuitePage {
public:
    using SuitePage::SuitePage;
    void frame(double seconds) override;
    bool input(const Event &event) override;  // files dropped on the window
    std::function<void()> packs_wanted;       // "Asset packs" was pressed

    // studio_page.cpp: what is shown, and what is done with a picture
    void show_category(int index);
    void pick(const std::string &name);
    void drop_files(const std::vector<std::string> &paths);
    void replace_with(const std::vector<std::string> &paths, bool settings_saved = true);

protected:
    bool offers(const LibraryGame &found) const override { return found.good(); }  // also what can only be read
    void read_game() override;
    void build() override;
    void packs_changed(const std::string &game_id) override;

private:
    void choose_picture();
    void export_template();
    void revert();
    void after_change();  // of any pack: every tile anew
    std::string pictures_folder() const;

    // studio_page_build.cpp: the categories, the grid and the buttons
    void build_categories(Control &parent);
    void build_grid(Control &parent);
    void build_buttons(Column &page);
    void lead_focus();
    void fill_grid();
    void fit_columns();
    int tile_times() const;
    void fill_tile(const std::string &name);

    // studio_page_inspector.cpp: all about the picked one
    void build_inspector(Control &parent);
    void fill_inspector();
    void fill_details();

    std::unique_ptr<AssetStudio> studio;
    int category = 0;
    std::string picked;
    int steps = 0;
    double since_step = 0;

    std::vector<Button *> category_buttons;
    std::map<std::string, SpriteTile *> tiles;  // of the shown category
    ScrollArea *grid_area = nullptr;
    Grid *grid = nullptr;
    Button *replace_button = nullptr, *template_button = nullptr, *revert_button = nullptr, *back_button = nullptr;
    Label *picked_name = nullptr;
    SpriteBox *original = nullptr, *now = nullptr, *moving = nullptr;
    Column *details = nullptr;
};
