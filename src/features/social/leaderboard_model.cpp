/*
 * Turns ranking replies into rows with a change of rank, all kept in one `State`. Login loads the
 * ranks seen last from the local cache and then requests new rankings; a timer repeats the
 * requests. The replies go to `GetRankData`, which lets `RankRows` number the rows and
 * `CompareWithLastLook` compare them with the ranks seen last, then stores the result and raises
 * `Event_RefreshRank`. Arena replies take a separate path from `GetPlunderRankData` to
 * `GetRankChange`, which raises no event.
 */
#include "features/social/leaderboard_model.h"

#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/player_profile.h"
#include "storage/result_table.h"

using GameProto::Rank_info;
using GameProto::Rank_response;
using Type = LeaderboardModel::Type;
using Ranking = LeaderboardModel::Ranking;

namespace {

struct State {
    std::map<Type, Ranking> rankDic;
    std::map<Type, std::shared_ptr<LeaderboardData>> myRankData;
    // For the four rankings of the window, `rankIndex` is the display rank seen last. For the
    // arena it is the last change of rank, and the position in the vector is the place.
    std::map<Type, std::vector<LastRankData>> lastRankValueDic;
    std::map<Type, LastRankData> lastMyRankValueDic;
    std::map<Type, bool> initFinish;
};

State& TheState() {
    static auto& state = PlayerState<State>();
    return state;
}

constexpr std::array kOwnRankColumns = {"monster_rank", "task_rank", "handbook_rank", "level_rank", "plunder_rank"};

// Type numbers start at 1, so position 0 in `tableName` and `kOwnRankColumns` belongs to type 1.
// Reordering either array would attach stored ranks to the wrong ranking.
Type TypeAt(std::size_t index) {
    return static_cast<Type>(index + 1);
}

int UserOf(const LeaderboardData& row) {
    return static_cast<int>(row.info->user_id());
}

Rank_info WithPlayerData(Rank_info info) {
    if (!info.has_player_data()) *info.mutable_player_data() = GlobalVariable::GetGPPlayerData();
    return info;
}

std::shared_ptr<LeaderboardData> MakeRow(const Rank_info& info, int actual, int display, int change) {
    return std::make_shared<LeaderboardData>(
        LeaderboardData{std::make_shared<Rank_info>(info), actual, display, change});
}

/// Returns the seconds until the next hourly refresh of the rankings.
int SecondsToNextRefresh() {
    constexpr int kPeriod = LeaderboardModel::REFRESH_TIME;
    const int now = TimerMgr::GetSeconds();
    const bool isKnown = PlayerProfile::HasKey(PlayerProfile::KeyLeaderboardRefreshStamp);
    const std::int64_t stamp = isKnown ? PlayerProfile::LoadLeaderboardStamp() : now;
    if (now < stamp && stamp <= now + kPeriod) return static_cast<int>(stamp - now);
    // Steps a past stamp forward in whole periods, so the rhythm survives a restart. With a period
    // of 3600, a stamp 4000 seconds old gives 3600 - 400 = 3200. A stamp more than one period
    // ahead is replaced by a full period. The result is at least 1, so the refresh timer does not
    // fire again at once.
    const int wait = now < stamp ? kPeriod : kPeriod - static_cast<int>((now - stamp) % kPeriod);
    PlayerProfile::SaveLeaderboardStamp(now + wait);
    return wait;
}

/// Returns the server's rows with their ranks, and copies the player's ranks to `own`. Adds `own` if the server has not
/// listed the player and the score is high enough.
Ranking RankRows(const GameProto::Rank_data& data, const std::shared_ptr<LeaderboardData>& own) {
    Ranking rows;
    int display = 0;
    bool isListed = false;
    for (const Rank_info& info : data.info() | std::views::take(LeaderboardModel::MAX_PLAYER_COUNT)) {
        // Equal scores share a display rank, and the next score takes the next number: 50, 50, 40
        // gives display 1, 1, 2 and actual 1, 2, 3.
        if (rows.empty() || info.score() != rows.back()->info->score()) ++display;
        const int actual = static_cast<int>(rows.size()) + 1;
        rows.push_back(LeaderboardModel::ConvertServerData(WithPlayerData(info), actual, display, data.type()));
        // The listed row and `own` remain separate objects, which is why `CompareWithLastLook` has
        // to copy swapped ranks back to the row.
        if (info.user_id() != own->info->user_id()) continue;
        *own = {own->info, actual, display, rows.back()->rankingChange};
        isListed = true;
    }
    // Needs at least one row, which `GetRankData` ensures by calling this just for a non-empty
    // list. An unlisted player takes the last row's display rank but keeps the actual rank from
    // the server.
    if (!isListed && own->info->has_player_data() && own->info->score() >= rows.back()->info->score()) {
        own->displayRanking = display;
        rows.push_back(own);
    }
    return rows;
}

/// Puts the player first among equal scores, and calculates how much each rank has changed since the last reply.
void CompareWithLastLook(const Ranking& rows, LeaderboardData& own, Type type) {
    // Trades rank numbers with the first row of the same score. If the player is third of three
    // equal scores, the actual ranks 1, 2, 3 become 3, 2, 1, and the sort in `GetRankData` then
    // moves the player's row to the front.
    const auto equal = std::ranges::find(rows, own.info->score(), [](const auto& row) { return row->info->score(); });
    if (equal != rows.end() && own.info->has_player_data()) {
        std::swap((*equal)->actualRanking, own.actualRanking);
        std::swap((*equal)->displayRanking, own.displayRanking);
    }
    const std::vector<LastRankData>& lastLook = TheState().lastRankValueDic[type];
    const bool isFirstLook = lastLook.empty();  // the loop fills the list
    for (const auto& row : rows) {
        const bool isOwn = UserOf(*row) == UserOf(own);
        if (isOwn) {
            row->actualRanking = own.actualRanking;
            row->displayRanking = own.displayRanking;
        }
        const auto last = std::ranges::find(lastLook, UserOf(*row), &LastRankData::userID);
        // Copied before `UpdateLastRankData` may grow the vector and invalidate `last`. A player
        // not seen before counts as coming from the list's limit.
        const int lastRank = last == lastLook.end() ? LeaderboardModel::MAX_PLAYER_COUNT : last->rankIndex;
        // Positive means climbed: from 7 to 4 gives 3.
        row->rankingChange = isFirstLook ? 0 : lastRank - row->displayRanking;
        if (isOwn) own.rankingChange = row->rankingChange;
        LeaderboardModel::UpdateLastRankData(type, UserOf(*row), row->displayRanking);
    }
}

/// Returns the arena's rows with their changes of rank. If the order is the same as in the last reply, the previous
/// changes are kept.
Ranking ArenaRows(const GameProto::Rank_data& data, const std::vector<LastRankData>& lastLook) {
    const auto userOf = [](const Rank_info& info) { return static_cast<int>(info.user_id()); };
    const bool isUnchanged = std::ranges::equal(data.info(), lastLook, {}, userOf, &LastRankData::userID);
    Ranking rows;
    for (int place = 0; place < data.info_size(); ++place) {
        const Rank_info info = WithPlayerData(data.info(place));
        const auto last = std::ranges::find(lastLook, userOf(info), &LastRankData::userID);
        // Places count from 0, and upward moves are positive: from index 5 to place 2 gives 3. A
        // newcomer gets 0.
        int change = last == lastLook.end() ? 0 : static_cast<int>(last - lastLook.begin()) - place;
        // With an unchanged order the line above gives 0 for every row, which would wipe the
        // changes shown so far. Equal lengths make `lastLook[place]` valid.
        if (isUnchanged) change = lastLook[place].rankIndex;
        rows.push_back(MakeRow(info, place, place, change));
    }
    return rows;
}

/// Returns the player's rank, limited so that calculations with it cannot overflow.
int OwnRank(const Rank_response& response) {
    constexpr int kLowest = 999'999'999;
    return std::clamp(response.my_rank(), LeaderboardModel::INIT_RANK, kLowest);
}

}  // namespace

std::map<Type, Ranking>& LeaderboardModel::RankDic() {
    return TheState().rankDic;
}
std::map<Type, std::shared_ptr<LeaderboardData>>& LeaderboardModel::MyRankData() {
    return TheState().myRankData;
}
std::map<Type, std::vector<LastRankData>>& LeaderboardModel::LastRankValueDic() {
    return TheState().lastRankValueDic;
}
std::map<Type, LastRankData>& LeaderboardModel::LastMyRankValueDic() {
    return TheState().lastMyRankValueDic;
}
std::map<Type, bool>& LeaderboardModel::InitFinish() {
    return TheState().initFinish;
}

// --- login

void LeaderboardModel::InitDataFromServer() {
    // Clears everything but the ranking lists, which remain available until new replies replace
    // them.
    TheState() = {.rankDic = std::move(RankDic())};
    for (std::size_t i = 0; i < tableName.size(); ++i) {
        InitFinish()[TypeAt(i)] = false;
        LoadLastRankData(tableName[i], TypeAt(i));
    }
    LoadMySelfLastRankData();
    // Comes after both loads, because a reply is compared with the loaded ranks.
    RequestAllRankData();
}

void LeaderboardModel::LoadLastRankData(std::string_view table, Type type) {
    const ResultTable rows = LocalCache::LoadTable(table);
    std::vector<LastRankData>& lastLook = LastRankValueDic()[type];
    lastLook.clear();
    for (std::size_t i = 0; i < rows.RowCount(); ++i) {
        lastLook.push_back({static_cast<int>(rows.Integer(i, "user_id")), static_cast<int>(rows.Integer(i, "value"))});
    }
}

void LeaderboardModel::LoadMySelfLastRankData() {
    const ResultTable rows = LocalCache::LoadTable("player_rank");
    for (std::size_t i = 0; i < kOwnRankColumns.size(); ++i) {
        const int rank = rows.RowCount() == 0 ? INIT_RANK : static_cast<int>(rows.Integer(0, kOwnRankColumns[i]));
        // `GetRankChange` creates the player's arena row from an entry made here, so one is added
        // even without a saved row.
        LastMyRankValueDic()[TypeAt(i)] = {PlayerModel::Data().UserID(), rank};
    }
}

// --- requests

void LeaderboardModel::RequestAllRankData() {
    using enum GameProto::RANK_TYPE;
    for (const Type type : {RANK_TYPE_MONSTER, RANK_TYPE_TASK, RANK_TYPE_SIGN, RANK_TYPE_LEVEL, RANK_TYPE_ALLIANCE,
                            RANK_TYPE_ALLIANCE_TASK}) {
        RequestRankData(type);
    }
    // The callback runs this function again, which opens the next timer and so keeps the refresh
    // going.
    refreshTimer = OpenOneTimerUntil(TimerMgr::GetSeconds() + SecondsToNextRefresh(),
                                     [](const std::any&) { RequestAllRankData(); });
}

void LeaderboardModel::RequestRankData(Type type) {
    if (type == GameProto::RANK_TYPE_PLUNDER) return;
    GameProto::Rank_event event;
    event.set_type(type);
    Ask<Rank_response>(CmdProto::RankSerCmdRank, event, [](const auto& answer) {
        if (answer) GetRankData(*answer);
    });
}

std::string LeaderboardModel::GetCountDownTime() {
    if (!TimerMgr::IsTimerOpen(refreshTimer)) return "00:00:00";
    return TimeUtil::ConvertSecondsToDateTimeString(TimerMgr::GetRemainTimeToInt(refreshTimer), false);
}

int LeaderboardModel::GetCurrentRank(Type type) {
    const auto own = MyRankData().find(type);
    return own == MyRankData().end() || !own->second ? 0 : own->second->displayRanking;
}

// --- the four rankings of the window

void LeaderboardModel::GetRankData(const Rank_response& response) {
    const Type type = response.data().type();
    // ignore the rankings of alliances: no window shows them
    if (type < GameProto::RANK_TYPE_MONSTER || type > GameProto::RANK_TYPE_LEVEL) return;
    Rank_info myInfo = response.my_info();
    // The id is still needed to find the player among the rows. Without player data `own` is
    // neither added to the list nor moved among equal scores.
    if (!response.has_my_info()) myInfo.set_user_id(PlayerModel::Data().UserID());
    const int myRank = response.has_my_info() ? OwnRank(response) : INIT_RANK;
    // Has to precede the updates below, which overwrite the last rank that the change is
    // calculated from.
    const auto own = ConvertServerData(myInfo, myRank, myRank, type);

    Ranking rows{own};
    if (response.data().info().empty()) {
        UpdateLastRankData(type, UserOf(*own), own->displayRanking);
    } else {
        rows = RankRows(response.data(), own);
        CompareWithLastLook(rows, *own, type);
    }
    if (rows.size() > MAX_PLAYER_COUNT) rows.erase(rows.begin() + MAX_PLAYER_COUNT);
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->actualRanking; });
    MyRankData()[type] = own;
    RankDic()[type] = std::move(rows);
    InitFinish()[type] = true;
    // Raised last, so that handlers find the new rows and `InitFinish` set.
    Event_RefreshRank(type);
}

std::shared_ptr<LeaderboardData> LeaderboardModel::ConvertServerData(const Rank_info& info, int realRanking,
                                                                     int displayRanking, Type type) {
    const auto row = MakeRow(info, realRanking, displayRanking, 0);
    for (const LastRankData& last : LastRankValueDic()[type]) {
        // A user missing from the last look keeps the 0 given above; from 9 to 6 gives 3.
        if (last.userID == UserOf(*row)) row->rankingChange = last.rankIndex - displayRanking;
    }
    return row;
}

void LeaderboardModel::UpdateLastRankData(Type type, int userId, int rank) {
    std::vector<LastRankData>& lastLook = LastRankValueDic()[type];
    if (std::ranges::count(lastLook, userId, &LastRankData::userID) == 0) lastLook.push_back({userId, rank});
    for (LastRankData& last : lastLook) {
        if (last.userID == userId) last.rankIndex = rank;
    }
}

// --- the arena

void LeaderboardModel::GetPlunderRankData(int, const Reply& reply, bool isSucceed) {
    if (isSucceed) GetRankChange(GameProto::RANK_TYPE_PLUNDER, reply.As<Rank_response>());
}

void LeaderboardModel::GetRankChange(Type type, const Rank_response& response) {
    MyRankData().erase(type);
    if (const auto stored = LastMyRankValueDic().find(type); stored != LastMyRankValueDic().end()) {
        stored->second.rankIndex = OwnRank(response);
        // Stands with display rank 0 unless the loop below finds the player in the list and
        // replaces this row.
        MyRankData()[type] =
            MakeRow(response.has_my_info() ? response.my_info() : WithPlayerData({}), OwnRank(response), 0, 0);
    }
    std::vector<LastRankData>& lastLook = LastRankValueDic()[type];
    const Ranking& rows = RankDic()[type] = ArenaRows(response.data(), lastLook);
    // Cleared after `ArenaRows` has run, because that needs the old order.
    lastLook.clear();
    for (const auto& row : rows) {
        // Keeps the change, not the place, so that a reply with the same order can show it again.
        lastLook.push_back({UserOf(*row), row->rankingChange});
        if (UserOf(*row) == PlayerModel::Data().UserID()) MyRankData()[type] = row;
    }
}
