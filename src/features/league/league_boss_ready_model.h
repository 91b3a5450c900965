#pragma once

#include <array>

#include "features/plunder/into_battle_sort.h"

struct PlunderLineUpData;

/// The line-up against the boss.
class LeagueBossReadyModel {
public:
    static void LoadPlunderFromLocalCache();

    static void InitData();  ///< after the creatures of the home map have changed

    static constinit inline std::array<PlunderLineUpData*, 5> battleLineUpList{};  ///< null: an empty slot
    static constinit inline IntoBattleSort sort;
};
