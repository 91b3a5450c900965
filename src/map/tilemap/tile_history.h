#pragma once

#include <memory>
#include <vector>

class ScriptableTile;
/// Tiles are shared by many cells and compared by identity.
using TilePtr = std::shared_ptr<ScriptableTile>;

/// One cell got another tile; either may be none.
struct ChangeElement {
    int x = 0, y = 0;
    TilePtr from, to;
};
using ChangeSet = std::vector<ChangeElement>;

namespace Universal::TileMapping {

/// The edits of a tile map that can be undone and done again.
class Timeline {
public:
    bool CanUndo() const { return current != -1; }
    bool CanRedo() const { return current + 1 != static_cast<int>(changes.size()); }
    /// Both give an empty set when there is nothing to do.
    ChangeSet Undo();
    ChangeSet Redo();
    /// Drops what could have been done again. The set may still grow afterwards.
    void PushChanges(std::shared_ptr<ChangeSet> set);

private:
    std::vector<std::shared_ptr<ChangeSet>> changes;
    int current = -1;  ///< the newest set that is applied
};

}  // namespace Universal::TileMapping
