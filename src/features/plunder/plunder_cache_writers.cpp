#include "config/rows/map_rows.h"
#include "engine/base/hash.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/creatures/monster_mgr.h"
#include "protocol/messages.h"
#include "storage/cache_writers.h"
#include "storage/player_profile.h"

// `SavePlunderHistoryArmyData` is in plunder_battle_combat_record_model.cpp, beside the code that reads its table.

/// Looks up the type ids of these creatures, because those in `battleIdServerData` and `defendIdServerData` may be
/// outdated.
static std::vector<int> IdsOf(const std::vector<int>& onlyIds) {
    std::vector<int> ids;
    for (const int onlyId : onlyIds) {
        const PlunderLineUpData* creature = MonsterMgr::GetMonsterLineUp(onlyId);
        ids.push_back(creature ? creature->objectData->id : 0);
    }
    return ids;
}

/// Saves the line-ups, and the current or interrupted raid with its harvests. Once the fight is decided, saves its
/// report instead, which already contains the harvests. Never save harvests without their raid, or they could be
/// reported twice.
void CacheWriters::SavePlunderCacheData() {
    using Raid = PlunderInProgressModel;
    const auto decided = Raid::DecidedReport();
    const bool isRaiding = !decided && !Raid::abnormalExitList.empty();
    const auto& report = decided ? decided : Raid::unansweredReport;
    PlayerProfile::SaveLeagueRewardData(
        {.attack_army = IdsOf(PlunderUIModel::battleServerData),
         .attack_armyOnlyId = PlunderUIModel::battleServerData,
         .defense_army = IdsOf(PlunderUIModel::defendServerData),
         .defense_armyOnlyId = PlunderUIModel::defendServerData,
         .reward_List = isRaiding ? Raid::AllCollectData : PlunderUIModel::rewardDataList,
         .plunder_abnormal = isRaiding ? Raid::abnormalExitList : PlunderUIModel::abnormalData,
         .unanswered_report = report ? ToBase64(report->SerializeAsString()) : ""});
}
