#pragma once

#include <memory>
#include <vector>

class ScriptableTile;
/// Many cells share one tile, so tiles are compared by pointer.
using TilePtr = std::shared_ptr<ScriptableTile>;

/// The change of one cell's tile. Either tile may be null.
struct ChangeElement {
    int x = 0, y = 0;
    TilePtr from, to;
};
using ChangeSet = std::vector<ChangeElement>;

namespace Universal::TileMapping {

/// The history of a tile map's edits, for undo and redo.
class Timeline {
public:
    bool CanUndo() const { return current != -1; }
    bool CanRedo() const { return current + 1 != static_cast<int>(changes.size()); }
    /// The next two functions return the changes of the edit to undo or redo, or an empty set if there is no such edit.
    ChangeSet Undo();
    ChangeSet Redo();
    /// Adds an edit and discards the undone edits, which can then no longer be redone. The caller may still add changes
    /// to `set` afterwards.
    void PushChanges(std::shared_ptr<ChangeSet> set);

private:
    std::vector<std::shared_ptr<ChangeSet>> changes;
    int current = -1;  ///< the latest edit that is applied; -1 if none
};

}  // namespace Universal::TileMapping
