#include "config/rows/map_rows.h"
#include "engine/base/hash.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "monsters/monster_mgr.h"
#include "protocol/messages.h"
#include "storage/cache_writers.h"
#include "storage/player_profile.h"

// The writer of the history stands beside its reader, in plunder_battle_combat_record_model.cpp.

/// The ids of the login would be wrong after an edit of the line-up.
static std::vector<int> IdsOf(const std::vector<int>& onlyIds) {
    std::vector<int> ids;
    for (const int onlyId : onlyIds) {
        const PlunderLineUpData* creature = MonsterMgr::GetMonsterLineUp(onlyId);
        ids.push_back(creature ? creature->objectData->id : 0);
    }
    return ids;
}

/// A harvest is kept only together with the raid that made it, or it could be reported twice.
void CacheWriters::SavePlunderCacheData() {
    using Raid = PlunderInProgressModel;
    const bool isRaiding = !Raid::abnormalExitList.empty();
    PlayerProfile::SaveLeagueRewardData(
        {.attack_army = IdsOf(PlunderUIModel::battleServerData),
         .attack_armyOnlyId = PlunderUIModel::battleServerData,
         .defense_army = IdsOf(PlunderUIModel::defendServerData),
         .defense_armyOnlyId = PlunderUIModel::defendServerData,
         .reward_List = isRaiding ? Raid::AllCollectData : PlunderUIModel::rewardDataList,
         .plunder_abnormal = isRaiding ? Raid::abnormalExitList : PlunderUIModel::abnormalData,
         .unanswered_report = Raid::unansweredReport ? ToBase64(Raid::unansweredReport->SerializeAsString()) : ""});
}
