#pragma once

#include <memory>

struct EntityAndMonsterDataCache;
struct MapDataCache;
struct MapGridPurificationDataCache;

/// A copy of the board of a chapter or a festival, from which it can be loaded again.
struct BoardSnapshot {
    enum class CreatureNumbers : int { ForEachKind, RunningOn };  ///< from 0 in each kind, or from 1 through all

    /// Ends the cures that are under way. In the copy, the creatures are numbered anew.
    static BoardSnapshot Take(int chapterIndex, CreatureNumbers numbers);

    std::shared_ptr<MapDataCache> cells;
    std::shared_ptr<EntityAndMonsterDataCache> objects;
    std::shared_ptr<MapGridPurificationDataCache> purification;
};
