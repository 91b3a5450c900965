#include "config/rows/league_rows.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_model.h"
#include "features/league/league_shop_model.h"
#include "features/plunder/plunder_line_up_data.h"
#include "game/kept.h"

static const Kept league{[](Facts& facts) {
    const LeagueBaseData* own = LeagueModel::BaseData();
    if (!own) return;
    facts["league"] = Format("{0}, level {1}, badge {2}, led by {3}: {4}", own->LeagueName, own->Level, own->Icon,
                             own->LeaderID, own->Announcement);
    for (const LeaguePlayerData& member : LeagueModel::MemberList()) {
        facts[Format("league member {0}", member.UserID())] = LeagueModel::IsViceLeader(member.UserID()) ? "vice" : "";
    }
    facts["league technologies"] = Format("{0} and {1}", LeagueModel::AttackLevel(), LeagueModel::HPLevel());
    facts["league points"] = Format("{0}, stages {1} and {2}", LeagueModel::ActivityTaskScore,
                                    LeagueModel::ActivityTaskRewardStage, LeagueModel::ActivityTaskLeagueRewardStage);
    // None counts between two days.
    if (const auto& task = LeagueModel::CurTask(); task && LeagueModel::ActivityTaskIsOpen)
        facts["league task"] = Format("{0} at {1}", task->tableData->id, task->CurrentCount());
    for (const auto& entry : LeagueShopModel::refreshList)
        facts["league shop"] += Format("{0}{1} ", entry->data ? entry->data->id : 0, entry->isBuy ? " sold" : "");
    for (const PlunderLineUpData* creature : LeagueBossReadyModel::battleLineUpList) {
        facts["league line-up"] += Format("{0} ", creature ? creature->monsterOnlyId : 0);
    }
}};
