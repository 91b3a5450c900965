#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/describe.h"
#include "features/plunder/into_battle_sort.h"
#include "features/plunder/plunder_line_up_data.h"

namespace GameProto {
class Alliance_boss_level_response;
}

/// Saved settings of the boss war.
struct LeagueCacheData {
    int addSpeed = 1;
    bool showTip = false;
};
BOOST_DESCRIBE_STRUCT(LeagueCacheData, (), (addSpeed, showTip))

/// The line-up against the boss, which is saved on the device only, and the price of the next attack.
class LeagueBossReadyModel {
public:
    static void LoadPlunderFromLocalCache();
    static void LoadSortData();
    static void InitData();  ///< call this after the creatures of the home map have changed
    static void Forget();
    static void BindEvent();  ///< call this once, when the application starts

    static void LoadDataFromServer(const GameProto::Alliance_boss_level_response& reply);
    /// Returns the price of the next attack. The first attack of a day is free; after that, the price doubles with each
    /// attack, up to the sixth paid one.
    static int GetCostDiamondCount();

    /// Returns the creatures of the line-up, followed by all others that pass the filters.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData_Sort();
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);
    static int FindLineUpPostion();  ///< the first empty slot, or -1
    static int GetCurrentBattleLineUpMount();
    static PlunderLineUp& GetCurrentLineupData() { return battleLineUpList; }
    static void OnCancelLineUp(PlunderLineUpData* creature);
    static void RefreshLineUpList();  ///< copies the slots to `battleServerData` and saves them

    static constinit inline Event<void()> Event_RefreshUI;
    static constinit inline PlunderLineUp battleLineUpList{};
    static constinit inline std::vector<int> battleServerData;  ///< unique ids of the creatures in the slots; 0: empty
    static constinit inline std::vector<PlunderLineUpData*> OperateMonsterList;
    static constinit inline IntoBattleSort sort;
    static constinit inline int attackCount = 0;
    /// when `attackCount` restarts, in seconds of the server's clock
    static constinit inline std::int64_t attackCountEnd = 0;
    /// when the bosses are revived, in seconds of the server's clock
    static constinit inline std::int64_t bossesEnd = 0;
    static constinit inline int attackRefreshTime = 0;  ///< the timer until the next free attack
    static constinit inline int diamondsOfAttack = 0;   ///< the price of the latest attack

private:
    static void OnMapLoaded();
    static void refreshTimeOver();

    static constinit inline bool isSortLoaded = false;
};
