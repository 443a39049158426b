// What a game's tile shows above its name: the title picture, sharp at any size, or a disk while there is none.
#pragma once

#include "base/picture.h"
#include "platform/ui/control.h"

class TitlePicture : public Control {
public:
    explicit TitlePicture(std::string game_id) : id(std::move(game_id)) {}

    void set_picture(Picture picture);
    void set_here(bool yes);  // whether there is a copy of the game: the disk takes its colours from that

protected:
    void draw(Canvas &canvas) override;

private:
    const std::string id;
    Picture title;
    bool here = false;
    TexturePtr fitted;  // the title in the size that it was last drawn in
    TexturePtr disk;
};

// Every pixel is the mean of what it covers: whole multiples stay as they are, other sizes lose no line and no dot.
// Opaque pictures only.
Picture scaled(const Picture &picture, int w, int h);
