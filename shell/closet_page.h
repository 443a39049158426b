// Dare'v Arodar: Zuvu's clothes, in looks and outfits or in any colour, on a Zuvu who runs in them.
#pragma once

#include <array>
#include <map>
#include <vector>

#include "shell/suite_page.h"
#include "suite/zuvu_closet.h"

class ClosetPage : public SuitePage {
public:
    using SuitePage::SuitePage;
    void open() override;
    void frame(double seconds) override;

    static std::vector<Rgb> choices();  // the colours that "<" and ">" lead through: the sixteen, then 48 more

protected:
    void game_shown() override;

private:
    // closet_page.cpp: the page and its modes
    void build();
    void refresh();
    void switch_mode();
    Clothes clothes() const;
    void store(const Clothes &clothes);
    void step_colour(const std::string &region, int by);
    void step_look(const std::string &item, int by);
    void step_outfit(int by);
    void random_outfit();

    // closet_preview.cpp: the moving pictures, and what the rules couldn't settle
    void read_frames();
    void paint_previews();
    Picture painted(const ImageRecord &frame) const;

    std::map<std::string, ImageRecord> frames;  // of Zuvu, by the sprite's name
    std::vector<std::pair<std::string, std::string>> report;
    std::array<std::vector<TexturePtr>, 3> previews;
    int outfit = 0, steps = 0;
    double since_step = 0;
};
