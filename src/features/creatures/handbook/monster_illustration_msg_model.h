#pragma once

#include <vector>

#include "core/player/player_state.h"
#include "engine/base/event.h"

class MapObject;
struct MonsterHandBookSort;

/// The list of the creature handbook. It contains the creatures of the home map and the anniversary map, filtered and
/// sorted by the player's settings.
class MonsterIllustrationMsgModel {
public:
    using Creatures = std::vector<MapObject*>;

    /// Restores the saved sort rule and direction, but not the filters.
    static void Initialize();
    static MonsterHandBookSort& sort();

    static void InitData();
    static void StartNewSort();
    static void GetMonsterTypeData(const std::vector<int>& roles);
    /// Returns the current list. Call `InitData` first, because the list may contain creatures that are gone.
    static const Creatures& currentOperatingMonsterList();
    /// number of creatures and their total power, including creatures that a filter hides
    static inline auto& total = PlayerState<int>();
    static inline auto& allDragonPower = PlayerState<int>();

    // --- merging from the list
    /// Returns three or five creatures to merge, beginning with `target`; empty if `target` cannot merge now or has too
    /// few partners. Only creatures in the list are considered as partners.
    static Creatures GetOneMonsterMergeList(MapObject& target);
    /// Returns the index of a creature to scroll to: the first that can merge in a group of five, or else in a group of
    /// three. Returns -1 if there is none.
    static int GetOneMonsterCanMergeIndex();
    static void StartMergeMonster(const Creatures& group);
    /// Returns how many groups of five equal, mergeable creatures the home map has.
    static int CanMergeMonsterMount() { return GetMergeMount(); }
    static int GetMergeMount();

    static bool ShowMerge();
    static void SetShowMerge(bool show);

    static constinit inline Event<void()> Event_SortChange;
};
