/*
 * Moves an index through a list of edits: undo returns the set at the index and then steps back,
 * redo steps forward first.
 */
#include "map/tilemap/tile_history.h"

namespace Universal::TileMapping {

ChangeSet Timeline::Undo() {
    return CanUndo() ? *changes[static_cast<std::size_t>(current--)] : ChangeSet();
}

ChangeSet Timeline::Redo() {
    return CanRedo() ? *changes[static_cast<std::size_t>(++current)] : ChangeSet();
}

void Timeline::PushChanges(std::shared_ptr<ChangeSet> set) {
    if (!set || set->empty()) return;
    // After the increment, `current` is both the number of edits to keep and the index of the new
    // one.
    changes.resize(static_cast<std::size_t>(++current));
    changes.push_back(std::move(set));
}

}  // namespace Universal::TileMapping
