// The native view of games whose levels scroll and have two layers of tiles.
#pragma once

#include "games/engine/scroll_list.h"
#include "render/scene_view.h"

class ScrollView : public SceneView {
public:
    explicit ScrollView(std::shared_ptr<const ScrollPictures> pictures);

protected:
    bool before_drawing(const DrawList &list) override;
    DrawOps ops(const DrawList *before, const DrawList &list, double alpha, const ViewShape &shape) const override;
    int level(const DrawList &list) const override { return static_cast<const ScrollList &>(list).map; }
    Point camera(const DrawList &list) const override;
    const ImageSheet::Image *image(const DrawOp &op) const override;

private:
    const std::shared_ptr<const ScrollPictures> pictures;
    std::vector<ImageSheet::Image> tiles, masked_tiles, sprites;
    Bytes score_planes;  // that the score box's picture shows
};
