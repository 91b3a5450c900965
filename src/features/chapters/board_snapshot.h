#pragma once

#include <memory>

struct EntityAndMonsterDataCache;
struct MapDataCache;
struct MapGridPurificationDataCache;

/// A copy of the board of a chapter or a festival, from which the board can be restored.
struct BoardSnapshot {
    /// How the copied creatures get their `only_id`: from 0 for each kind, or from 1 across all kinds.
    enum class CreatureNumbers : int { ForEachKind, RunningOn };

    /// Copies the current board. First triggers the purifiers, because a cure in progress cannot be saved.
    static BoardSnapshot Take(int chapterIndex, CreatureNumbers numbers);

    std::shared_ptr<MapDataCache> cells;
    std::shared_ptr<EntityAndMonsterDataCache> objects;
    std::shared_ptr<MapGridPurificationDataCache> purification;
};
