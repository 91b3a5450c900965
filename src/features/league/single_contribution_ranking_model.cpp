/*
 * Fetches the members' results in the activity, turns the reply into a ranked list and opens the
 * ranking's window if asked to. The answer leads to the callback, which rebuilds the list from the
 * records, adds members without a record, and then sorts and numbers the rows. The flag `isShowUI`
 * connects the two ends, so a caller that wants the window has to set it before the request.
 */
#include "features/league/single_contribution_ranking_model.h"

#include "core/app/player_wait.h"
#include "core/basics/saturated.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/league/rankings/league_points_ranking_model.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

void SingleContributionRankingModel::ReqeustLeagueRankData() {
    GameProto::Alliance_task_event event;
    event.set_type(GameProto::ACT_TASK_TYPE_INDIVIDUAL_RANK);
    const auto answered = [](const auto& answer) {
        if (answer) ReqeustMemberRankDataCallback(*answer);
        isShowUI = false;  // after a failed request, the next reply must not open the window
        Event_ActivationScoreRankButton();
    };
    using Reply = GameProto::Alliance_task_response;
    if (isShowUI) {
        Ask<Reply>(CmdProto::AllianceCmdActTask, event, Awaited(answered));
    } else {
        Ask<Reply>(CmdProto::AllianceCmdActTask, event, answered);
    }
}

void SingleContributionRankingModel::ReqeustMemberRankDataCallback(const GameProto::Alliance_task_response& reply) {
    singleContributionRankingList.clear();
    // Without data the loop below sees an empty list, and the old end time is kept.
    if (reply.has_data()) LeaguePointsRankingModel::lastEndTime = reply.end_time();
    for (const auto& record : reply.data().member_data()) {
        const int id = static_cast<int>(record.user_id());
        singleContributionRankingList.push_back({.id = id,
                                                 .totalScore = Saturated(record.total_score()),
                                                 .finishCount = Saturated(record.finish_count()),
                                                 .giveUpCount = Saturated(record.give_up_count()),
                                                 .failedCount = Saturated(record.failed_count()),
                                                 .isLeader = LeagueModel::IsLeader(id)});
    }
    // Has to follow the loop, because ids already in the list are skipped, and precede the sort,
    // which gives the places.
    AddSameLeagueMember(reply.begin_time());
    SortSingleContributionRankingList();
    if (std::exchange(isShowUI, false)) UIMgr::ShowUI("SingleContributionRankingUI");
}

void SingleContributionRankingModel::AddSameLeagueMember(std::int64_t beginTime) {
    auto& rows = singleContributionRankingList;
    for (const LeaguePlayerData& member : LeagueModel::MemberList()) {
        const int id = member.UserID();
        // A member who joined at or after the start gets a row only if the reply has a record for
        // that id.
        if (member.joinTime >= beginTime || std::ranges::count(rows, id, &SingleContributionRankingData::id) > 0)
            continue;
        rows.push_back({.id = id, .isLeader = LeagueModel::IsLeader(id)});
    }
}

void SingleContributionRankingModel::SortSingleContributionRankingList() {
    // Sorts by points and then by id, both descending, so that equal points still give a fixed
    // order. With 50 points each, id 9 is placed before id 4, and they get different places.
    std::ranges::sort(singleContributionRankingList, std::greater(),
                      [](const SingleContributionRankingData& row) { return std::pair(row.totalScore, row.id); });
    int place = 0;
    for (SingleContributionRankingData& row : singleContributionRankingList) row.ranking = ++place;
}
