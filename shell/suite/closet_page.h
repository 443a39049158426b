// Dare'v Arodar: Zuvu's clothes, in looks and outfits or in any colour, on a Zuvu who runs in them.
#pragma once

#include <array>
#include <functional>
#include <map>
#include <vector>

#include "shell/suite/sprite_box.h"
#include "shell/suite/suite_page.h"
#include "suite/zuvu_closet.h"

class ClosetPage : public SuitePage {
public:
    using SuitePage::SuitePage;
    void frame(double seconds) override;

    static std::vector<Rgb> choices();  // the colours that "<" and ">" lead through: the sixteen, then 48 more

protected:
    void read_game() override;
    void build() override;

private:
    // closet_page.cpp: what he wears
    Clothes clothes() const;
    void save(const char *key, const Json &value, const std::string &game_id);
    void store(const Clothes &clothes);
    void step_colour(const std::string &region, int by);
    void step_look(const std::string &item, int by);
    void step_outfit(int by);
    std::string outfit_name(const Clothes &worn) const;
    void random_outfit();

    // closet_page_build.cpp
    void refresh();
    void say_note(bool settings_saved = true);
    Button &build_mode(Column &column);
    void build_simple(Column &column);
    void build_advanced(Column &column);
    void build_outfits(Column &column);
    Button &build_report(Column &column, ScrollArea &area);

    // closet_preview.cpp: the moving pictures, and what the rules couldn't settle
    void read_frames();
    void build_previews(Control &parent);
    void add_preview(Control &parent, size_t which);
    void paint_previews();
    Picture painted(const ImageRecord &frame) const;

    std::map<std::string, ImageRecord> frames;  // of Zuvu, by the sprite's name
    std::vector<std::pair<std::string, std::string>> report;
    std::array<SpriteBox *, 3> previews{};
    std::vector<std::function<void(const Clothes &)>> shown;  // each tells one thing on the page what he wears
    bool classic = false;                                     // the game is seen in the sixteen colours
    bool report_open = false;
    bool pulled = false;  // a colour is being chosen: it is kept once a frame, however fast the mouse reports
    int outfit = 0, steps = 0;
    double since_step = 0;
};
