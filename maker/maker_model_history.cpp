#include "maker/maker_model.h"

#include "base/not_ported.h"

void MakerModel::end_stroke() { not_ported("MakerModel::end_stroke"); }
bool MakerModel::undo() {
    not_ported("MakerModel::undo");
    return {};
}
bool MakerModel::redo() {
    not_ported("MakerModel::redo");
    return {};
}
