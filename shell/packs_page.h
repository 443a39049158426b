// A game's asset packs: on and off, in which order, shared and brought in.
#pragma once

#include "shell/suite_page.h"
#include "suite/asset_packs.h"

class PacksPage : public SuitePage {
public:
    using SuitePage::SuitePage;
    void open() override;
    void bring_in(const std::string &path);

protected:
    void game_shown() override;

private:
    // packs_page.cpp
    void fill_rows();
    void add_pack_row(size_t at);
    void move(size_t at, int by);
    void share(const std::string &pack);
    void export_templates();

    PackList packs;
    Column *rows = nullptr;
};
