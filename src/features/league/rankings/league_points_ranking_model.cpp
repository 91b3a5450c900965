/*
 * Turns the server's reply into a sorted list of alliances and works out how many places each has
 * moved since the order saved on the device. ReadRanking fills the static lists that the window
 * reads: it sorts the rows, numbers them, finds the player's alliance, compares with the saved
 * order and then saves the new one. The order of these steps matters, as each uses the results of
 * earlier ones.
 */
#include "features/league/rankings/league_points_ranking_model.h"

#include "core/app/player_wait.h"
#include "core/basics/saturated.h"
#include "engine/base/json_if_good.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace {

// Text that yields no list counts as an empty one, so the comparison then starts without an old
// order.
std::vector<int> ReadNumbers(const std::string& json) {
    return FromJsonIfGood<std::vector<int>>(json, "The last ranking of the alliances").value_or(std::vector<int>());
}

}  // namespace

void LeaguePointsRankingModel::ReqeustLeagueRankData() {
    const auto answered = [](const auto& answer) {
        if (answer) {
            // The reply is read before the window opens, because the window takes its rows from
            // the static list as it is shown.
            ReadRanking(*answer);
            UIMgr::ShowUI("LeaguePointsRankingUI");
        }
        Event_ActivationLeagueRankButton();
    };
    Ask<GameProto::Alliance_rank_response>(CmdProto::RankSerCmdAllianceTaskRank, Awaited(answered));
}

void LeaguePointsRankingModel::ReadRanking(const GameProto::Alliance_rank_response& reply) {
    auto& rows = leaguePointsRankingDataList;
    rows.clear();
    for (const auto& item : reply.data()) {
        rows.push_back({.id = static_cast<int>(item.alliance_id()),
                        .iconId = Saturated(item.alliance_icon()),
                        .name = item.alliance_name(),
                        .totalScore = Saturated(item.score())});
    }
    // Most points first. Equal points are ordered by the higher id, so (50, 8) comes before (50,
    // 3) whatever order the reply has.
    std::ranges::sort(rows, std::greater(), [](const auto& row) { return std::pair(row.totalScore, row.id); });

    rankingChangeIdList.clear();
    mineIndex = -1;
    for (LeaguePointsRankingData& row : rows) {
        rankingChangeIdList.push_back(row.id);
        row.ranking = static_cast<int>(rankingChangeIdList.size());
        // `ranking` counts from 1 and mineIndex from 0; -1 remains if the player's alliance is not
        // in the reply.
        if (LeagueModel::LeaguePlayer() && row.id == LeagueModel::BaseData()->ID) mineIndex = row.ranking - 1;
    }
    // Must run before the new ids are saved, since it loads the old ids from the same place. The
    // spacer comes last so that it gets no place and is not saved.
    ShowRankingChangeList();
    PlayerProfile::SaveRankingChangeIdList(ToJson(rankingChangeIdList));
    AddFakeData();
}

const std::vector<int>& LeaguePointsRankingModel::ShowRankingChangeList() {
    std::vector<int> oldChanges = ReadNumbers(PlayerProfile::LoadRankingChangeList());
    std::vector<int> oldIds = ReadNumbers(PlayerProfile::LoadRankingChangeIdList());
    const bool isNewActivity = PlayerProfile::LoadRankingEndTime() != lastEndTime;
    if (isNewActivity) PlayerProfile::SaveRankingEndTime(lastEndTime);
    // The saved changes and ids belong together by position. Dropping the ids when the lengths
    // differ keeps `oldChanges[place]` below from reading past the end.
    if (isNewActivity || oldChanges.size() != oldIds.size()) oldIds.clear();

    // Show the same arrows as last time if the order has not changed. An alliance that is new in the ranking is treated
    // as if it had been just below the last place.
    const bool isSameOrder = oldIds == rankingChangeIdList;
    rankingChangeList.clear();
    for (LeaguePointsRankingData& row : leaguePointsRankingDataList) {
        const auto found = std::ranges::find(oldIds, row.id);
        const auto before = found == oldIds.end() ? std::ssize(rankingChangeIdList) : found - oldIds.begin();
        const std::size_t place = rankingChangeList.size();
        // With old ids {7, 3} and new ids {3, 7, 9}, alliance 3 gets 1 - 0 = 1, alliance 7 gets 0
        // - 1 = -1, and the new alliance 9 gets 3 - 2 = 1.
        row.rankingChange = isSameOrder ? oldChanges[place] : static_cast<int>(before) - static_cast<int>(place);
        rankingChangeList.push_back(row.rankingChange);
    }
    PlayerProfile::SaveRankingChangeList(ToJson(rankingChangeList));
    return rankingChangeList;
}

void LeaguePointsRankingModel::AddFakeData() {
    constexpr std::size_t kRowsAbovePinned = 4;
    if (leaguePointsRankingDataList.size() <= kRowsAbovePinned) return;
    leaguePointsRankingDataList.push_back({.id = LeaguePointsRankingData::kSpacer, .name = "fake"});
}

LeaguePointsRankingData LeaguePointsRankingModel::mineData() {
    if (isHaveMyself()) return leaguePointsRankingDataList[static_cast<std::size_t>(mineIndex)];
    const LeagueBaseData own = LeagueModel::LeaguePlayer() ? *LeagueModel::BaseData() : LeagueBaseData();
    return {.id = own.ID, .iconId = own.Icon, .name = own.LeagueName, .totalScore = LeagueModel::LeagueTotalScore};
}
