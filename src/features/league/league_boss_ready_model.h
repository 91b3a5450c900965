#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/describe.h"
#include "features/plunder/into_battle_sort.h"
#include "features/plunder/plunder_line_up_data.h"

namespace GameProto {
class Alliance_boss_level_response;
}

/// What the device remembers of the boss war besides the line-up.
struct LeagueCacheData {
    int addSpeed = 1;
    bool showTip = false;
};
BOOST_DESCRIBE_STRUCT(LeagueCacheData, (), (addSpeed, showTip))

/// The line-up against the boss, which only the device keeps, and what the next attack costs.
class LeagueBossReadyModel {
public:
    static void LoadPlunderFromLocalCache();
    static void LoadSortData();
    static void InitData();  ///< after the creatures of the home map have changed
    static void Forget();
    static void BindEvent();  ///< once, when the application starts

    static void LoadDataFromServer(const GameProto::Alliance_boss_level_response& reply);
    /// Doubles with each attack, up to the sixth.
    static int GetCostDiamondCount();

    /// The candidates that the filters leave, and in front of them those of the line-up.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData_Sort();
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);
    static int FindLineUpPostion();  ///< the first empty slot, or -1
    static int GetCurrentBattleLineUpMount();
    static PlunderLineUp& GetCurrentLineupData() { return battleLineUpList; }
    static void OnCancelLineUp(PlunderLineUpData* creature);
    static void RefreshLineUpList();  ///< `battleServerData` follows the slots

    static constinit inline Event<void()> Event_RefreshUI;
    static constinit inline PlunderLineUp battleLineUpList{};
    static constinit inline std::vector<int> battleServerData;  ///< the slots' creatures by their own numbers; 0: empty
    static constinit inline std::vector<PlunderLineUpData*> OperateMonsterList;
    static constinit inline IntoBattleSort sort;
    static constinit inline int attackCount = 0;
    static constinit inline std::int64_t attackCountEnd = 0;  ///< the server's second at which the count starts anew
    static constinit inline int attackRefreshTime = 0;        ///< the timer until an attack is free again
    static constinit inline int diamondsOfAttack = 0;         ///< what the last one that was sent costs

private:
    static void OnMapLoaded();
    static void refreshTimeOver();

    static constinit inline bool isSortLoaded = false;
};
