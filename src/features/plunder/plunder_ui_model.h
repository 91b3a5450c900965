#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "features/plunder/into_battle_sort.h"
#include "features/plunder/plunder_line_up_data.h"
#include "features/plunder/raid/interrupted_raid.h"

namespace GameProto {
class Plunder_army_data;
}

/// The pages of the raid window.
enum class PlunderUIEnum : int {
    PlunderMainUI,
    PlunderBattleUI,     ///< the attack line-up is being edited
    PlunderDefensiveUI,  ///< the defence line-up
    PlunderBattleCombatRecordUI,
    PlunderArenaUI,
};

/// The player's two line-ups, and what the raid window shows.
class PlunderUIModel : public InterruptedRaid {
public:
    /// Null when the server has none.
    static void LoadDataFromServer(const GameProto::Plunder_army_data* army);
    /// From now on the line-ups are found anew whenever the home map has loaded.
    static void FollowMapLoads();
    /// Finds the creatures of both line-ups on the home map.
    static void InitData();
    /// Sends both line-ups.
    static void RefreshLineUpList();
    static void RemoveMonster(const PlunderLineUpData& creature);  ///< from both line-ups
    static void Forget();

    /// The line-up has room, and the player has creatures that are not in it.
    static bool ShowBattleRedDot();
    static bool ShowDefensiveRedDot();
    static int GetCurrentBattleLineUpMount();

    // --- the line-up that is being edited
    static PlunderLineUp* GetCurrentLineupData();  ///< null when there is none
    static BiologicalState EditedState();          ///< what its members carry
    static int GetLineUpMount();
    static int FindLineUpPostion();  ///< its first empty slot, or -1
    static void OnCancelLineUp(PlunderLineUpData& creature);
    /// Fills `OperateMonsterList` with its members and the candidates that `sort` lets through.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData_Sort();
    /// Below 0 when the first comes first.
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);
    static int SortDefendMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);

    // --- rewards for the wins of a day
    static std::vector<int> GetPlunderStageCount();  ///< the wins that each stage needs
    /// Draws the reward: counts by item.
    static OrderedMap<int, int> GetPlunderStageReward(int stage);

    static constinit Event<void()> Event_RedotRefresh;
    static constinit PlunderUIEnum uiState;
    static constinit PlunderLineUp battleLineUpList, defensiveLineUpList;
    /// For each slot of attack and defence the creature's only id, 0 for none, and its id in the tables at the login.
    static constinit std::vector<int> battleServerData, battleIdServerData, defendServerData, defendIdServerData;
    static constinit std::vector<PlunderLineUpData*> OperateMonsterList;
    static constinit MonsterType choiceType;
    static constinit IntoBattleSort sort;
    static constinit bool IsRevenge;      ///< the player chose this opponent
    static constinit bool ShowPlunderUI;  ///< as soon as the home map stands again

private:
    static void OnMapLoaded();
};
