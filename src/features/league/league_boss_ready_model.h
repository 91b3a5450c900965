#pragma once

#include <cstdint>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/describe.h"
#include "features/creatures/line_up/into_battle_sort.h"
#include "map/creatures/plunder_line_up_data.h"

namespace GameProto {
class Alliance_boss_level_response;
}

/// Settings saved on the device: the playback speed of wars, and whether the bosses have a red dot.
struct LeagueCacheData {
    int addSpeed = 1;
    bool showTip = false;
};
BOOST_DESCRIBE_STRUCT(LeagueCacheData, (), (addSpeed, showTip))

/// The player's line-up for attacks on the boss that the alliance is fighting, and the price of the next attack. The
/// line-up is saved on the device only.
class LeagueBossReadyModel {
public:
    static void LoadPlunderFromLocalCache();
    static void LoadSortData();
    /// Fills the line-up from `battleServerData`. Call this after the creatures of the home map have changed.
    static void InitData();
    static void BindEvent();  ///< call this once, when the application starts

    static void LoadDataFromServer(const GameProto::Alliance_boss_level_response& reply);
    /// Counts an attack that the server has just counted, so that the next one has its price before new data arrives.
    /// `dayEnd` is the value of `attackCountEnd` when the attack began: attacks of earlier days don't count.
    static void CountAttack(std::int64_t dayEnd);
    /// Returns the price of the next attack, in diamonds. The first attack of a day is free. After that, the price
    /// doubles with each attack until the sixth paid one, and then stays the same.
    static int GetCostDiamondCount();

    /// Returns the creatures of the line-up, followed by all others that pass the filters.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData_Sort();
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);
    static int FindLineUpPostion();  ///< index of the first empty slot, or -1
    static int GetCurrentBattleLineUpMount();
    static PlunderLineUp& GetCurrentLineupData() { return battleLineUpList; }
    static void OnCancelLineUp(PlunderLineUpData* creature);
    static void RefreshLineUpList();  ///< copies the line-up to `battleServerData` and saves it on the device

    static constinit inline Event<void()> Event_RefreshUI;
    static inline auto& battleLineUpList = PlayerState<PlunderLineUp>();
    /// unique ids of the creatures in the slots; 0: empty
    static inline auto& battleServerData = PlayerState<std::vector<int>>();
    static inline auto& OperateMonsterList = PlayerState<std::vector<PlunderLineUpData*>>();
    static constinit inline IntoBattleSort sort;
    static inline auto& attackCount = PlayerState<int>();
    /// server time, in seconds, at which `attackCount` is reset to 0
    static inline auto& attackCountEnd = PlayerState<std::int64_t>();
    /// server time, in seconds, at which the bosses are revived
    static inline auto& bossesEnd = PlayerState<std::int64_t>();
    /// id of the timer that runs until the next free attack
    static inline auto& attackRefreshTime = PlayerState<OwnedTimer>();
    static inline auto& diamondsOfAttack = PlayerState<int>();  ///< the price of the latest attack
    /// `attackCountEnd` and `bossesEnd` when the latest attack began
    static constinit inline std::int64_t dayEndOfAttack = 0, bossesEndOfAttack = 0;

private:
    static void OnMapLoaded();
    static void refreshTimeOver();
    static void FollowAttackCount();

    static inline auto& isSortLoaded = PlayerState<bool>();
};
