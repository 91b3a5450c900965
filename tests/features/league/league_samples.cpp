/*
 * Registers sample views of the alliance's windows, each filled with invented data. A WindowSample
 * pairs a window's name with a function that first fills the models this window reads and then
 * opens it. The data takes the form of protocol replies that are built here and handed to the same
 * models that read the server's replies. Enter, Ranking and Task supply the parts that several
 * samples share.
 */
#include "config/table_data_mgr.h"
#include "features/battle/hurt_information_model.h"
#include "features/league/boss/league_boss_ui.h"
#include "features/league/boss/league_war_settlement.h"
#include "features/league/league_model.h"
#include "features/league/rankings/alliance_damage_ranking_ui_ctrl.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "features/league/single_contribution_ranking_model.h"
#include "features/league/tasks/league_task_dialogs.h"
#include "protocol/messages.h"
#include "windows/window_sample.h"
#include "windows/window_scene.h"

namespace {

constexpr const char* kNames[] = {"Juniper", "云朵口袋", "Bramble", "风铃草", "Old Oak", "半颗星"};

/// Makes the player a member of a sample alliance.
GameProto::Alliance_data_response Enter() {
    LeagueModel::InitializeTableData();
    LeagueModel::InitializeLocalData();
    GameProto::Alliance_data_response reply;
    GameProto::Alliance_response_data& data = *reply.mutable_data();
    GameProto::Alliance_base_data& base = *data.mutable_base_data();
    base.set_alliance_id(3);
    base.set_alliance_name("Cloud Keepers");
    base.set_notice("Everybody is welcome. Give a little each day.");
    base.set_alliance_icon(6);
    base.set_level(2);
    // Ids 1 and 2 belong to the first two names below, so the list shows a leader, a vice leader
    // and four ordinary members.
    base.set_leader_id(1);
    base.set_member_count(std::size(kNames));
    data.add_vice_leader_list(2);
    // Ids start at 1 and names at index 0, hence id - 1. Dividing by the id gives falling values
    // without a remainder: trophies run 2400, 1200, 800, 600, 480, 400, and donations go from 3600
    // down to 600.
    for (unsigned id = 1; id <= std::size(kNames); ++id) {
        GameProto::Alliance_user_data& user = *data.add_user_list();
        user.set_user_id(id);
        user.mutable_player()->set_name(kNames[id - 1]);
        user.mutable_player()->set_icon(100 << 16 | 100);
        user.mutable_player()->set_vip_level(id % 3);
        user.mutable_essential()->set_level(30 - id);
        user.mutable_essential()->set_trophy(2400 / id);
        user.mutable_donate_list()->add_list()->set_count(3600 / id);
    }
    LeagueModel::InitializeLeagueData(data, false);
    return reply;
}

// Serves both the points and the damage ranking. The scores fall from 9600 to 1600, so the rows
// are already in order.
GameProto::Alliance_rank_response Ranking() {
    GameProto::Alliance_rank_response reply;
    for (unsigned id = 1; id <= std::size(kNames); ++id) {
        GameProto::Alliance_rank_item& item = *reply.add_data();
        item.set_alliance_id(id);
        item.set_alliance_icon(id);
        item.set_alliance_name(kNames[id - 1]);
        item.set_score(9600 / id);
    }
    return reply;
}

LeagueTaskPtr Task() {
    return std::make_shared<LeagueActivity_TaskData>(TableDataMgr::GetSingleLeagueTaskData(1), 2);
}

void ShowLeague() {
    Enter();
    UIMgr::ShowUI("LeagueUI");
}

void ShowSettlement() {
    HurtInformationModel::selfList = {{50102, 320}, {50203, 540}, {50302, 280}};
    // Equals the largest of the three values above; keep the two in step when changing the
    // numbers.
    HurtInformationModel::MaxValue = 540;
    UIMgr::ShowUI<LeagueBossUI>("LeagueBossUI")->settlement->Init();
    WindowScene::Run(25);
}

void ShowPoints() {
    Enter();
    LeaguePointsRankingModel::ReadRanking(Ranking());
    UIMgr::ShowUI("LeaguePointsRankingUI");
}

void ShowContributions() {
    Enter();
    GameProto::Alliance_task_response reply;
    reply.set_begin_time(1);
    GameProto::Member_task_data& record = *reply.mutable_data()->add_member_data();
    // Has to be the id of a member that Enter has created. The other five members have no record
    // in this reply.
    record.set_user_id(3);
    record.set_total_score(85);
    record.set_finish_count(4);
    // Must be set before the callback runs. Nothing here calls ShowUI, because the callback itself
    // opens the window when this flag is set.
    SingleContributionRankingModel::isShowUI = true;
    SingleContributionRankingModel::ReqeustMemberRankDataCallback(reply);
}

void ShowDamage() {
    AllianceDamageRankingModel::ReadAllianceDamage(Ranking());
    UIMgr::ShowUI<AllianceDamageRankingUICtrl>("AllianceDamageRankingUI")
        ->InitData(AllianceDamageRankingType::Alliance, 0);
}

const WindowSample league{"LeagueUI", ShowLeague};
// Enter does two jobs here: it fills the model, and its reply is the argument with which the
// window opens.
const WindowSample detail{"LeagueDetailUI", [] { UIMgr::ShowUI("LeagueDetailUI", Enter()); }};
const WindowSample war{"LeagueBossUI", ShowSettlement};
const WindowSample points{"LeaguePointsRankingUI", ShowPoints};
const WindowSample contributions{"SingleContributionRankingUI", ShowContributions};
const WindowSample damage{"AllianceDamageRankingUI", ShowDamage};
const WindowSample offer{"LeagueActivityTaskReceiveUI", [] { UIMgr::ShowUI("LeagueActivityTaskReceiveUI", Task()); }};
const WindowSample running{"LeagueActivityTaskRuningUI", [] { UIMgr::ShowUI("LeagueActivityTaskRuningUI", Task()); }};
const WindowSample stage{"LeagueActivityStageRewardShowUI", [] {
                             LeagueModel::LeagueTotalScore = 320;
                             LeagueActivityStageRewardShowUICtrl::Open(LeagueActivityStageRewardShowUIType::LeagueScore,
                                                                       2);
                         }};

}  // namespace
