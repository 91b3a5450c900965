#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "protocol/forward.h"

struct PlunderLineUpData;

/// The pages of the raid window.
enum class PlunderUIEnum : int {
    PlunderMainUI,
    PlunderBattleUI,
    PlunderDefensiveUI,
    PlunderBattleCombatRecordUI,
    PlunderArenaUI,
};

/// The player's two line-ups, and what the raid window shows.
class PlunderUIModel {
public:
    static void LoadDataFromServer(const GameProto::Plunder_army_data& army);
    static void LoadCacheRewardData();
    static void RemoveMonster(const PlunderLineUpData& creature);  ///< from both line-ups

    static constinit PlunderUIEnum uiState;
    /// For each slot of attack and defence the creature's only id, 0 for none, and its id in the tables.
    static constinit std::vector<int> battleServerData, battleIdServerData, defendServerData, defendIdServerData;

    static bool ShowDefensiveRedDot() { return false; }  // STUB
    static bool ShowBattleRedDot() { return false; }     // STUB
    static constinit inline std::array<std::shared_ptr<PlunderLineUpData>, 5> battleLineUpList, defensiveLineUpList;
    static constinit inline Event<void()> Event_RedotRefresh;
};
