// The native view of Zuvu 1-3.
#pragma once

#include <vector>

#include "render/scene_view.h"

namespace doru {

class DoruData;

class DoruNativeView : public SceneView {
public:
    explicit DoruNativeView(std::shared_ptr<const DoruData> data);

protected:
    DrawOps ops(const DrawList *before, const DrawList &list, double alpha, const ViewShape &shape) const override;
    int level(const DrawList &list) const override;
    Point camera(const DrawList &list) const override;
    const ImageSheet::Image *image(const DrawOp &op) const override;

private:
    // Shared, so the release lives at least as long as the view.
    const std::shared_ptr<const DoruData> data;
    // Indexed by a piece's `id`. A picture that the sheet couldn't take still holds its place as
    // an empty image, or later numbers would shift.
    std::vector<ImageSheet::Image> tiles, masked_tiles, sprites, pics;
};

}  // namespace doru
