#pragma once

#include <vector>

#include "core/player/player_state.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "features/creatures/line_up/into_battle_sort.h"
#include "features/plunder/raid/interrupted_raid.h"
#include "map/creatures/plunder_line_up_data.h"

namespace GameProto {
class Plunder_army_data;
}

/// The pages of the raid window.
enum class PlunderUIEnum : int {
    PlunderMainUI,
    PlunderBattleUI,     ///< editing the attack line-up
    PlunderDefensiveUI,  ///< editing the defence line-up
    PlunderBattleCombatRecordUI,
    PlunderArenaUI,
};

/// The player's two line-ups, and the state of the raid window.
class PlunderUIModel : public InterruptedRaid {
public:
    /// Loads both line-ups. `army` is null if the server has none.
    static void LoadDataFromServer(const GameProto::Plunder_army_data* army);
    /// Makes `OnMapLoaded` run after each load of a map.
    static void FollowMapLoads();
    /// Finds the creatures of both line-ups on the home map.
    static void InitData();
    /// Sends both line-ups to the server.
    static void RefreshLineUpList();
    static void RemoveMonster(const PlunderLineUpData& creature);  ///< removes the creature from both line-ups

    /// True if the line-up has room and the player has creatures that are not in it.
    static bool ShowBattleRedDot();
    static bool ShowDefensiveRedDot();
    static int GetCurrentBattleLineUpMount();

    // --- the line-up that is being edited
    static PlunderLineUp* GetCurrentLineupData();  ///< null if none is being edited
    static BiologicalState EditedState();          ///< the flag of creatures in the edited line-up
    static int GetLineUpMount();
    static int FindLineUpPostion();  ///< index of the first empty slot, or -1
    static void OnCancelLineUp(PlunderLineUpData& creature);
    /// Fills `OperateMonsterList` with all creatures that pass the filters set in `sort`, and with the members of the
    /// line-up even if they don't.
    static const std::vector<PlunderLineUpData*>& GetMonsterTypeData_Sort();
    /// Return a negative number if `a` comes first.
    static int SortAttackMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);
    static int SortDefendMonster(const PlunderLineUpData& a, const PlunderLineUpData& b);

    // --- rewards for the day's wins
    static std::vector<int> GetPlunderStageCount();  ///< number of wins that each stage needs
    /// Returns a random reward for the stage: item ids with their counts.
    static OrderedMap<int, int> GetPlunderStageReward(int stage);

    static constinit Event<void()> Event_RedotRefresh;
    /// Raised when the raid window opens, and when the player opens, changes or closes a line-up.
    static constinit inline Event<void()> Event_LineUpEdited;
    static inline auto& uiState = PlayerState<PlunderUIEnum>();
    static inline auto& battleLineUpList = PlayerState<PlunderLineUp>();
    static inline auto& defensiveLineUpList = PlayerState<PlunderLineUp>();
    /// The line-ups as lists of ids, with one entry for each slot. `battleServerData` and `defendServerData` contain
    /// the ids of individual creatures, or 0 for an empty slot. The other two contain the ids of their types, which may
    /// be outdated.
    static inline auto& battleServerData = PlayerState<std::vector<int>>();
    static inline auto& battleIdServerData = PlayerState<std::vector<int>>();
    static inline auto& defendServerData = PlayerState<std::vector<int>>();
    static inline auto& defendIdServerData = PlayerState<std::vector<int>>();
    static inline auto& OperateMonsterList = PlayerState<std::vector<PlunderLineUpData*>>();
    static constinit MonsterType choiceType;
    static constinit IntoBattleSort sort;
    /// true if the raid window is to open when the home map has loaded
    static inline auto& ShowPlunderUI = PlayerState<bool>();

private:
    static void OnMapLoaded();
};
