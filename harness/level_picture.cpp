#include "harness/level_picture.h"

#include "base/not_ported.h"

LevelPicture::LevelPicture(const GameContents & /*contents*/, const GameLevel & /*level*/, bool /*with_front*/) {}
void LevelPicture::put(int /*x*/, int /*y*/, Rgb /*color*/) { not_ported("LevelPicture::put"); }
void LevelPicture::blend(int /*x*/, int /*y*/, Rgb /*color*/, double /*share*/) { not_ported("LevelPicture::blend"); }
void LevelPicture::tint_cell(LevelCell /*cell*/, Rgb /*color*/, double /*share*/) {
    not_ported("LevelPicture::tint_cell");
}
void LevelPicture::outline(LevelCell /*cell*/, Rgb /*color*/) { not_ported("LevelPicture::outline"); }
void LevelPicture::dot(LevelCell /*cell*/, Rgb /*color*/) { not_ported("LevelPicture::dot"); }
void LevelPicture::grid() { not_ported("LevelPicture::grid"); }
