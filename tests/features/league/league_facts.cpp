#include "config/rows/league_rows.h"
#include "core/app/is_in.h"
#include "features/battle/league_war_model.h"
#include "features/league/league_boss_ready_model.h"
#include "features/league/league_model.h"
#include "features/league/league_shop_model.h"
#include "game/kept.h"
#include "map/creatures/plunder_line_up_data.h"

static void ReadOwnPart(Facts& facts) {
    const LeagueBaseData* own = LeagueModel::BaseData();
    if (!own) return;
    facts["league"] =
        Format("{0}, badge {1}, led by {2}: {3}", own->LeagueName, own->Icon, own->LeaderID, own->Announcement);
    facts["league points"] = Format("{0}, stages {1} and {2}", LeagueModel::ActivityTaskScore,
                                    LeagueModel::ActivityTaskRewardStage, LeagueModel::ActivityTaskLeagueRewardStage);
    // Between two rounds, the task of the previous round is still set but no longer counts.
    const auto& task = LeagueModel::CurTask();
    facts["league task"] = task && LeagueModel::ActivityTaskIsOpen
                               ? Format("{0} at {1}", task->tableData->id, task->CurrentCount())
                               : "none";
}

/// Reads the line-up for the boss. It is known only in the garden, where the player's creatures are loaded.
static void ReadLineUp(Facts& facts) {
    if (!IsIn(GameState::MainSceneMode)) return;
    std::string& lineUp = facts["league line-up"];
    for (const PlunderLineUpData* creature : LeagueBossReadyModel::battleLineUpList)
        lineUp += Format("{0} ", creature ? creature->monsterOnlyId : 0);
}

/// Reads the choices that the player has made for wars against the boss.
static void ReadChoices(Facts& facts) {
    facts["league war speed"] = TextOf(LeagueWarModel::AddSpeedIndex);
    facts["league line-up sorted by"] = TextOf(static_cast<int>(LeagueBossReadyModel::sort.sortRule));
}

/// Reads what other players or the passing of time can change.
static void ReadWhatOthersChange(Facts& facts) {
    if (!LeagueModel::BaseData()) return;
    for (const LeaguePlayerData& member : LeagueModel::MemberList()) {
        facts[Format("league member {0}", member.UserID())] = LeagueModel::IsViceLeader(member.UserID()) ? "vice" : "";
    }
    facts["league level"] = TextOf(LeagueModel::BaseData()->Level);
    facts["league technologies"] = Format("{0} and {1}", LeagueModel::AttackLevel(), LeagueModel::HPLevel());
    for (const auto& entry : LeagueShopModel::refreshList)
        facts["league shop"] += Format("{0}{1} ", entry->data ? entry->data->id : 0, entry->isBuy ? " sold" : "");
}

static const Kept ownPart{Kept::Fetched, &ReadOwnPart}, lineUp{Kept::OnMap, &ReadLineUp},
    choices{Kept::Loose, &ReadChoices}, others{Kept::Loose, &ReadWhatOthersChange};
