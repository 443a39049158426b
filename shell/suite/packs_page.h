// A game's asset packs: on and off, in which order, shared and brought in.
#pragma once

#include <array>
#include <vector>

#include "shell/suite/suite_page.h"

class PacksPage : public SuitePage {
public:
    using SuitePage::SuitePage;

protected:
    void read_game() override;
    void build() override;
    void packs_changed(const std::string &game_id) override;

private:
    void say_where();
    void fill_rows();
    void add_pack_row(size_t at);
    void store();
    void move(size_t at, int by);
    void export_templates();
    void open_mods_folder();

    PackList packs;
    std::vector<std::array<Button *, 2>> movers;  // "Up" and "Down" of each row
    Column *rows = nullptr;
    Button *bring_button = nullptr;
    bool lost = false;  // the last change couldn't be saved, and the page says so
};
