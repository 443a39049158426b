// Strokes: what was changed between a press and its release, and what undo takes back at once.
#include "maker/maker_model.h"

// Turns the changes that paint() gathers in _stroke into steps to take back or do again. A
// finished stroke goes to _undo and empties _redo; undo() and redo() finish an open one first,
// then pass a stroke from one list to the other. They write with set_word() instead of paint(), so
// nothing is recorded twice, and report each write in recent.
void MakerModel::end_stroke() {
    if (_stroke.empty()) return;
    _undo.push_back(std::exchange(_stroke, {}));
    _redo.clear();
}

void MakerModel::drop_stroke() {
    if (_stroke.empty()) return;
    // Backwards, as a stroke can change a cell twice: 1 to 2 and 2 to 3 must end at 1.
    for (auto change = _stroke.rbegin(); change != _stroke.rend(); ++change) {
        level->set_word(change->plane, change->at.x, change->at.y, change->before);
        recent.push_back({change->plane, change->at, change->after, change->before});
    }
    recent_undo = true;
    dirty = dirty_before;
    _stroke.clear();
}

bool MakerModel::undo() {
    end_stroke();
    if (_undo.empty()) return false;
    Stroke stroke = std::move(_undo.back());
    _undo.pop_back();
    for (auto change = stroke.rbegin(); change != stroke.rend(); ++change) {
        level->set_word(change->plane, change->at.x, change->at.y, change->before);
        recent.push_back({change->plane, change->at, change->after, change->before});
    }
    _redo.push_back(std::move(stroke));
    recent_undo = dirty = true;
    return true;
}

bool MakerModel::redo() {
    end_stroke();  // what was changed since leaves nothing to do again
    if (_redo.empty()) return false;
    Stroke stroke = std::move(_redo.back());
    _redo.pop_back();
    for (const CellChange &change : stroke) {
        level->set_word(change.plane, change.at.x, change.at.y, change.after);
        recent.push_back(change);
    }
    _undo.push_back(std::move(stroke));
    recent_undo = dirty = true;
    return true;
}
