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
    /// `Undo` returns the changes that the caller has to revert, `Redo` those to apply again. Both return an empty set
    /// if there is nothing to undo or redo.
    ChangeSet Undo();
    ChangeSet Redo();
    /// Adds an edit and discards all undone edits, or does nothing if `set` is empty. The caller may still add changes
    /// to a set that was added.
    void PushChanges(std::shared_ptr<ChangeSet> set);

private:
    std::vector<std::shared_ptr<ChangeSet>> changes;
    int current = -1;  ///< index of the latest edit that is not undone; -1 if none
};

}  // namespace Universal::TileMapping
