// The asset studio: every sprite of a game in categories, the picked one large and moving, and the player's own pictures for it.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "shell/suite_page.h"
#include "suite/asset_studio.h"

class StudioPage : public SuitePage {
public:
    using SuitePage::SuitePage;
    void open() override;
    void frame(double seconds) override;
    bool input(const Event &event) override;  // files dropped on the window
    std::function<void()> packs_wanted;       // "Asset packs" was pressed

    // studio_page.cpp: categories, tiles, and what is done with a picture
    void show_category(int index);
    void pick(const std::string &name);
    void drop_files(const std::vector<std::string> &paths);
    void replace_with(const std::vector<std::string> &paths);
    void bring_in(const std::string &path);

protected:
    bool offers(const LibraryGame &found) const override { return found.good(); }  // also what can only be read
    void game_shown() override;

private:
    // studio_page_build.cpp
    void build();
    void fill_tile(const std::string &name);
    void fill_inspector();
    void fit_columns();
    void after_change();  // of any pack: every tile anew

    std::unique_ptr<AssetStudio> studio;
    int category = -1;
    std::string picked;
    std::map<std::string, Control *> tiles;
    std::vector<TexturePtr> moving;
    int steps = 0;
    double since_step = 0;
};
