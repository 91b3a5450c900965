#pragma once

#include <vector>

#include "engine/base/event.h"

class MapObject;
struct MonsterHandBookSort;

/// The list of the creature handbook: the creatures of both boards, filtered and sorted by the player's settings.
class MonsterIllustrationMsgModel {
public:
    using Creatures = std::vector<MapObject*>;

    /// Of the stored settings only rule and direction come back.
    static void Initialize();
    static void Forget();
    static MonsterHandBookSort& sort();

    static void InitData();
    static void GetAllMonsterData(bool isChangeOrderDer);
    static void StartNewSort();
    static void GetMonsterTypeData(const std::vector<int>& roles, bool isChangeOrderDer);
    /// As the last pass left it; creatures come and go, so whoever shows it begins with `InitData`.
    static const Creatures& currentOperatingMonsterList();
    static constinit inline int total = 0, allDragonPower = 0;  ///< of all creatures, also those that it leaves out

    // --- merging from the list
    /// None, three or five, the target first. Only creatures of the list are partners.
    static Creatures GetOneMonsterMergeList(MapObject& target);
    /// The first place with a group of five, else with one of three, else -1.
    static int GetOneMonsterCanMergeIndex();
    static void StartMergeMonster(const Creatures& group);
    /// How many groups of five the board holds.
    static int CanMergeMonsterMount() { return GetMergeMount(); }
    static int GetMergeMount();

    static bool ShowMerge();
    static void SetShowMerge(bool show);

    static constinit inline Event<void()> Event_SortChange;
};
