/*
 * Keeps the weekly season and the trophy ranking up to date by timers, and runs paid challenges
 * against a chosen player. Loading a season sets a timer for its next change and requests the
 * ranking, which then renews itself by its own timer. A challenge goes from PlunderBattleStart
 * through StartPlunder to EnterPlunderinProgress, where the price is paid and a record is saved on
 * the device. EndChallenge deletes that record; while it exists, ReadPrice sets the price to 0.
 */
#include "features/plunder/plunder_arena_ui_model.h"

#include "assets/sound/sound_mgr.h"
#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/running_game.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_record.h"
#include "core/text/l10n_mgr.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/describe.h"
#include "engine/base/listener.h"
#include "features/battle/world_war_mgr.h"
#include "features/plunder/chosen_opponent.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/social/leaderboard_model.h"
#include "features/social/player_detailed_infor_ui_ctrl.h"
#include "net/requests/request.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/question.h"
#include "ui/notices/news.h"

constinit Event<void(bool)> PlunderArenaUIModel::Event_PlunderStatusChange;
constinit Event<void()> PlunderArenaUIModel::Event_RandDataChange;
constinit int PlunderArenaUIModel::PLUNDER_COST_COUNT = 1;

// --- the season

const GameProto::Plunder_rank* PlunderArenaUIModel::Week() {
    // The pointer refers into plunderRankAllData, which TakeSeason replaces, so fetch it again
    // after a load instead of keeping it.
    return plunderRankAllData && plunderRankAllData->has_week() ? &plunderRankAllData->week() : nullptr;
}

bool PlunderArenaUIModel::IsWeekOpen() {
    return Week() && Week()->status() == GameProto::PLUNDER_RANK_STATUS_OPEN;
}

float PlunderArenaUIModel::WeekTime() {
    return TimerMgr::IsTimerOpen(weeklyArenaTimer) ? TimerMgr::GetRemainTimeToFloat(weeklyArenaTimer) : 0;
}

void PlunderArenaUIModel::InitDataFormServer() {
    Ask<GameProto::Plunder_rank_response>(CmdProto::PlunderCmdRankEvent, [](const auto& answer) {
        if (answer) return TakeSeason(*answer);
        Debug::Log("获取掠夺赛季信息为空");
        // Without an answer, the same timer that waits for a season change serves as a retry after
        // 10 seconds.
        AwaitSeasonChange(TimerMgr::GetSeconds() + REREQUEST_SEASON_TIME);
    });
}

void PlunderArenaUIModel::TakeSeason(const GameProto::Plunder_rank_response& season) {
    // Stores an own copy because the entries without player data are filled in below, and the
    // answer itself is const.
    plunderRankAllData = std::make_shared<GameProto::Plunder_rank_response>(season);
    if (!season.has_day()) Debug::Log("获取掠夺日赛信息为空");
    if (!season.has_week()) return Debug::Log("获取掠夺周赛信息为空");

    GameProto::Plunder_rank& week = *plunderRankAllData->mutable_week();
    Debug::Log(week.reward_list_size());
    for (GameProto::Rank_info& best : *week.mutable_info_list()) {
        // An entry that comes without player data is given the data of the local player.
        if (!best.has_player_data()) *best.mutable_player_data() = GlobalVariable::GetGPPlayerData();
    }
    // In this state no new timer is set, no status event is raised and the ranking is not
    // requested.
    if (week.status() == GameProto::PLUNDER_RANK_STATUS_NULL) return;

    const int now = TimerMgr::GetSeconds();
    const std::int64_t change = Saturated(week.rank_time());
    // Asks one second after the announced change. At second 1000, a change at 1500 sets the timer
    // to 1501, while a change at 900 has already passed and leads to another request at 1010.
    AwaitSeasonChange(change > now ? change + 1 : now + REREQUEST_SEASON_TIME);
    Event_PlunderStatusChange(IsWeekOpen());
    RequestRanking();
}

void PlunderArenaUIModel::AwaitSeasonChange(std::int64_t second) {
    weeklyArenaTimer = OpenOneTimerUntil(second, &OnSeasonTimer);
}

void PlunderArenaUIModel::OnSeasonTimer() {
    // Week() is null here if no season has been loaded yet, for example after a first request
    // without an answer, so that case must ask again too.
    if (!Week() || Week()->status() != GameProto::PLUNDER_RANK_STATUS_NULL) InitDataFormServer();
}

// --- the ranking

void PlunderArenaUIModel::RefreshRanking() {
    const auto& own = LeaderboardModel::MyRankData();
    const auto entry = own.find(GameProto::RANK_TYPE_PLUNDER);
    // A missing entry counts as outdated, just like a score that differs from the current
    // trophies.
    const bool isRight =
        entry != own.end() && static_cast<int>(entry->second->info->score()) == PlayerModel::Data().TrophyCount();
    if (!isRight) RequestRanking();
}

void PlunderArenaUIModel::RequestRanking() {
    GameProto::Rank_event event;
    event.set_type(GameProto::RANK_TYPE_PLUNDER);
    Ask<GameProto::Rank_response>(CmdProto::RankSerCmdRank, event, [](const auto& answer) {
        // Sets the next refresh before the answer is examined, so that a missing or failed answer
        // does not end the cycle.
        AwaitRankingRefresh();
        if (!answer || answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;
        Debug::Log(answer->data().info_size());
        LeaderboardModel::GetRankChange(GameProto::RANK_TYPE_PLUNDER, *answer);
        Event_RandDataChange();
    });
}

void PlunderArenaUIModel::AwaitRankingRefresh() {
    refreshTimer = TimerMgr::OpenOneTimerWithSecond(RANK_REFRESH_TIME, [](const std::any&) {
        const bool isAtHome = IsIn(GameState::MainSceneMode);
        if (isAtHome && !RunningGame::IsAutoReconnecting) return RequestRanking();
        // Away from the main scene or during a reconnect, nothing is requested; the timer just
        // starts again for another 60 seconds.
        AwaitRankingRefresh();
    });
}

// --- challenges

namespace {
/// Saved on the device while a paid challenge is running. If the challenge is interrupted, this record stays and makes
/// the next one free.
struct PaidChallenge {
    bool isOwed = false;  ///< true if the player has been told that the next challenge is free
};
BOOST_DESCRIBE_STRUCT(PaidChallenge, (), (isOwed))
constexpr PlayerRecord<PaidChallenge> kPaidChallenge("PaidChallenge");

// The saved record has three states. No record means that nothing is owed, isOwed false means a
// paid challenge that has not ended and has not been announced, and isOwed true means that the
// player knows. This returns true for the middle state alone.
bool IsNewlyOwed() {
    const auto paid = kPaidChallenge.Load();
    return paid && !paid->isOwed;
}

void TellOfFreeChallenge() {
    if (!IsNewlyOwed()) return;  // the player may have used the free challenge before this message could be shown
    constexpr int kTitle = 29500002, kCutOff = 92700027, kGotIt = 29700006;
    Information{L10NMgr::GetText(kTitle), L10NMgr::GetText(kCutOff), L10NMgr::GetText(kGotIt)}.Show();
    // Overwrites the record instead of deleting it: the next challenge stays free, but the message
    // is not shown again.
    kPaidChallenge.Save({true});
}
}  // namespace

void PlunderArenaUIModel::CheckForCutOffChallenge() {
    if (IsNewlyOwed()) TellWhenFree(&TellOfFreeChallenge);
}

void PlunderArenaUIModel::ReadPrice() {
    const auto row = TableDataMgr::GetSingleConstValue(ConstValues::PlunderAppointSpend);
    // The existence of the record decides, whatever its isOwed says. If the table has no such row,
    // the previous price stays.
    if (row) PLUNDER_COST_COUNT = kPaidChallenge.Load() ? 0 : row->value;
}

void PlunderArenaUIModel::EndChallenge() {
    kPaidChallenge.Delete();
}

static const Listener challenges{PlayerDetailedInforUICtrl::Event_Challenge, &PlunderArenaUIModel::PlunderBattleStart};

void PlunderArenaUIModel::PlunderBattleStart(int id) {
    if (PlunderUICtrl::Instance()->CheckAbnormalData()) return;
    ChosenOpponent::AfterShieldQuestion([id] { StartPlunder(id); });
}

void PlunderArenaUIModel::StartPlunder(int id) {
    if (!ChosenOpponent::CheckLineUp()) return;
    // Must run before the gems are compared, because the price may have changed since the last
    // challenge. With a price of 0, a player without gems passes too.
    ReadPrice();
    if (PlayerModel::Data().CurrentGem() < PLUNDER_COST_COUNT) return ShopUICtrl::ShowTag(ShopTag::CommonShop);
    ChosenOpponent::Search(GameProto::PLUNDER_OPERATE_PK, id, &EnterPlunderinProgress);
}

void PlunderArenaUIModel::EnterPlunderinProgress(const GameProto::Plunder_response& data) {
    if (!ChosenOpponent::CheckState(data)) return;
    // Opponents with ids that this client does not know are turned away before the shield is
    // broken and before gems are spent.
    if (UnknownIDHandlerModel::CheckDefenseHasUnknownID(data.defense_army())) {
        return AnimMgr::PlayThirdLevelTip("数据版本过低，无法开始挑战！");
    }
    PlunderInitialPromptUIModel::BreakTheShield();
    if (PLUNDER_COST_COUNT > 0) {
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_BUY_LEVEL_TIME,
                                                -PLUNDER_COST_COUNT);
    }
    // Saved for free challenges as well, so one that is interrupted again leaves the next one
    // free. The default isOwed of false lets the player be told again.
    kPaidChallenge.Save({});
    PlunderInProgressModel::ParseFromProtobuffData(data);
    PlunderInProgressModel::StartTiming = false;
    WorldWarMgr::Instance()->InitPlunderChallenge();
    SoundMgr::PlayPlunderBGM();
}
