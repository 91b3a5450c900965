/*
 * Runs the lucky wheel: follows its schedule, loads its prizes and history, sends draws and takes
 * in their results. A schedule arrives through `GetOpenedActivityModel` and leads to a request for
 * the wheel's data. The reply sets the state and starts a countdown, whose end requests the data
 * again. A draw goes through `GemsToAdd` to `Server_SkinPiecesLottery`, and its reply to
 * `TakeDraw`, which updates progress and history and raises `Event_LotteryOver`. These steps share
 * one `Wheel`.
 */
#include "features/creatures/skin_pieces/skin_lottery.h"

#include <algorithm>
#include <cstdint>
#include <optional>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/row.h"
#include "config/rows/activity_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/currency.h"
#include "core/player/player_state.h"
#include "core/player/unanswered/reserved.h"
#include "core/time/time_form_data.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "net/requests/overtaken.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

namespace {
using enum SkinPiecesLotteryActvityState;

struct Wheel {
    // Empty until the first schedule arrives; code that reads it must allow for that.
    std::optional<GameProto::Roulette_lottery_activity_config> lotteryConfigServerData;
    GameProto::Roulette_activity_reward_config prizes;
    std::vector<SkinPiecesReultDataClass> history;
    TimeFormData timeForm;
    Request<GameProto::Play_roulette_lottery_response> drawing;
};
Wheel& State() {
    // `PlayerState` is called just once here, and the static reference makes the functions of this
    // code share that one object.
    static auto& wheel = PlayerState<Wheel>();
    return wheel;
}

const RegisterCurrency coins{DMDataID::SkinLotteryCoin,
                             {.icon = "skin_piece_reward_icon",
                              .count = [] { return SkinLottery::lotteryCoinCount; },
                              .change = [](int n) { SkinLottery::lotteryCoinCount += n; }}};

void SortHistory() {
    // Puts the newest prizes first. Entries with equal times keep their order.
    std::ranges::stable_sort(State().history, std::greater(), &SkinPiecesReultDataClass::timeStamp);
}

/// Counts down to `second`, a server time, and then requests the wheel's data again.
void WaitUntilSecond(std::int64_t second) {
    // The countdown works in milliseconds. The product needs 64 bits: 1,700,000,000 seconds become
    // 1,700,000,000,000.
    State().timeForm.overTimeStamp = second * 1000;
    State().timeForm.StartTiming([] {
        const LoadQuestions questions;
        SkinPiecesModel::Server_GetSkinPiecesData(true);
        SkinLottery::Server_GetRouletteLotteryActivityData();
    });
}

// Returns the wheel's present state and starts a countdown to its next change. With a start at 100
// and an end at 200, the time 50 gives `Waiting` until 100, the time 100 gives `Opening` until
// 200, and the time 200 gives `NotOpen` without a countdown.
SkinPiecesLotteryActvityState FollowSchedule(const GameProto::Roulette_lottery_activity_config& schedule) {
    const std::int64_t now = TimerMgr::GetSeconds();
    // Must come before the early return, or the countdown of an earlier schedule would go on after
    // the wheel has closed.
    State().timeForm.StopTiming();
    if (!schedule.status() || now >= schedule.end_time()) {
        Debug::Log("歇业中");
        return NotOpen;
    }
    const bool hasBegun = now >= schedule.start_time();
    // Caps the time at INT32_MAX seconds, so that a very distant date still fits into 32 bits.
    const std::int64_t next = std::min<std::int64_t>(hasBegun ? schedule.end_time() : schedule.start_time(), INT32_MAX);
    Debug::LogFormat("{0}{1}", hasBegun ? "活动开启" : "活动开启了但还没开始 开张倒计时", next - now);
    WaitUntilSecond(next);
    return hasBegun ? Opening : Waiting;
}

void TakeActivityData(const GameProto::Get_roulette_lottery_activity_data_response& reply) {
    State().prizes = reply.config();
    // The reply carries the whole list of records, so the old history is dropped rather than
    // extended.
    State().history.clear();
    SkinLottery::rewardProgress = static_cast<int>(reply.lottery_data().progress());
    for (const auto& record : reply.lottery_data().reward_records()) {
        const CommonRewardData prize(record.reward());
        // Adds the record's index to its time, so that records with the same time get different
        // stamps. Two records of time 5000 become 5000 and 5001, and the sorted history then shows
        // the second one first.
        State().history.push_back({prize.rewardID, prize.rewardCount, record.time() + std::ssize(State().history)});
    }
    SortHistory();
    // The state is settled before `Event_RefreshCallBack`, so handlers see the new one. Without a
    // schedule it stays as it was.
    if (State().lotteryConfigServerData) SkinLottery::lotteryState = FollowSchedule(*State().lotteryConfigServerData);
    SkinLottery::lotteryOpen = true;
    SkinLottery::Event_RefreshCallBack();
}

// Reports a prize to analytics, adds it to the history and returns it. It passes a change of 0 for
// a skin piece, because granting prizes is left to the handler of `Event_LotteryOver`. `place` is
// the prize's index in the draw; it gives prizes recorded in the same millisecond different
// stamps.
CommonRewardData Record(const GameProto::Common_item& item, int place) {
    const CommonRewardData prize(item);
    const auto& schedule = State().lotteryConfigServerData;
    TDGAModel::UserRightEvent(SelfEvent::LuckyLottery_LotteryMsg,
                              Format("幸运转轮(抽奖详情)_{0}", schedule ? schedule->start_time() : 0),
                              Format("{0}*{1}", prize.rewardID, prize.rewardCount));
    if (SkinPiecesModel::IsSkinPiece(prize.rewardID)) SkinPiecesModel::ChangeSkinPiecesCount(prize.rewardID, 0);
    State().history.push_back({prize.rewardID, prize.rewardCount, TimerMgr::GetMillisecond() + place});
    return prize;
}

void TakeDraw(const GameProto::Play_roulette_lottery_response& reply) {
    const auto row = SkinLottery::lotteryTableData();
    // The number of prizes tells which kind of draw this was: exactly one means a single draw. It
    // selects the amount of progress and the type passed to the event.
    const bool isSingle = reply.rewards_size() == 1;
    SkinLottery::rewardProgress += isSingle ? row->oncePlayAddCount : row->lcPlayAddCount;
    // Raised before the price of the bar's prize is subtracted below, so handlers can see more
    // than a full bar. With progress 95, a gain of 10 and a full bar of 100, they see 105;
    // afterwards 5 remain.
    SkinLottery::Event_ScoreCountChange(isSingle ? GameProto::LOTTERY_NORMAL_TYPE : GameProto::LOTTERY_SENIOR_TYPE);

    SkinLottery::Rewards prizes, hidden, ofBar;
    for (int i = 0; i < reply.rewards_size(); ++i) prizes.push_back(Record(reply.rewards(i), i));
    // A count of 0 means that there is no hidden prize. Otherwise it takes the place after the
    // normal ones: 10 if the draw gave ten prizes with the places 0 to 9.
    if (reply.hidden_reward().count() != 0) hidden.push_back(Record(reply.hidden_reward(), reply.rewards_size()));
    SortHistory();
    if (reply.has_extra_reward()) {
        SkinLottery::rewardProgress -= row->allProgress;
        // This prize doesn't go through `Record`, which keeps it out of the history and the
        // analytics.
        ofBar.emplace_back(reply.extra_reward());
    }
    SkinLottery::Event_LotteryOver(prizes, hidden, ofBar);
}

/// Returns how many gems replace the missing coins, or nullopt if the player has too few gems.
std::optional<int> GemsToAdd(int coinsNeeded) {
    // With 10 coins needed, 7 in hand and a price of 50 gems per coin, this gives 3 * 50 = 150.
    // `max` keeps the result at 0 if the player has more coins than needed.
    const int gems = std::max(coinsNeeded - SkinLottery::lotteryCoinCount, 0) * SkinLottery::GemsForOneCoin();
    if (gems > ComUtil::GetDirectModificationDataCount(DMDataID::Gem)) return {};
    return gems;
}
}  // namespace

void SkinLottery::Initialize() {
    GetOpenedActivityModel::Event_Roulette_lottery_activity_config.Set(
        [](const GameProto::Roulette_lottery_activity_config& schedule) {
            // Stored before the request, because `TakeActivityData` works out the state from it.
            State().lotteryConfigServerData = schedule;
            Server_GetRouletteLotteryActivityData();
        });
}

RowPtr<LuckyRouletteLottery> SkinLottery::lotteryTableData() {
    // The wheel uses the row with id 1. The table must contain it, since `TakeDraw` and
    // `CoinsOfTenDraw` read its fields directly.
    return TableDataMgr::GetSingleLuckyRouletteLottery(1);
}
GameProto::Roulette_activity_reward_config& SkinLottery::rouletteActivityConfigServerData() {
    return State().prizes;
}
std::vector<SkinPiecesReultDataClass>& SkinLottery::showRewardList() {
    return State().history;
}
TimeFormData& SkinLottery::timeForm() {
    return State().timeForm;
}
bool SkinLottery::isLottering() {
    return State().drawing.IsWaiting();
}
int SkinLottery::GemsForOneCoin() {
    return ConstValueMgr::ValueOf(ConstValues::SkinPieceCoinDiamond);
}
int SkinLottery::CoinsOfTenDraw() {
    return lotteryTableData()->lcLottery;
}

void SkinLottery::Server_GetRouletteLotteryActivityData() {
    Ask<GameProto::Get_roulette_lottery_activity_data_response>(CmdProto::GetRouletteLotteryActivityData,
                                                                [](const auto& answer) {
                                                                    if (answer) return TakeActivityData(*answer);
                                                                    // A lost answer is not logged as an error.
                                                                    if (!answer.IsLost())
                                                                        Debug::LogError("皮肤抽奖数据获取未空");
                                                                });
}

void SkinLottery::SingleLottery() {
    // The condition tests whether there is a value, not whether it is 0: a draw paid wholly with
    // coins needs 0 gems and is still sent.
    if (const auto gems = GemsToAdd(1)) Server_SkinPiecesLottery(1, *gems);
}

void SkinLottery::TenLottery() {
    // Analytics counts ten-prize draws for which coins are missing, and separates those with no
    // coins at all from those that mix coins and gems.
    if (lotteryCoinCount < CoinsOfTenDraw()) {
        TDGAModel::UserRightEvent(SelfEvent::LuckyLottery_TenLottery, "幸运转轮(单抽统计)",
                                  lotteryCoinCount == 0 ? "钻石十连抽" : "复合十连");
    }
    if (const auto gems = GemsToAdd(CoinsOfTenDraw())) Server_SkinPiecesLottery(CoinsOfTenDraw(), *gems);
}

void SkinLottery::Server_SkinPiecesLottery(int count, int costDiamond) {
    // Ignores further taps until the reply has arrived, so that two draws can't be waiting at
    // once.
    if (isLottering()) return;
    // Coins are used up before gems. For a draw of 10 with 7 coins in hand this gives 7, and
    // `costDiamond` already covers the other 3.
    const int costCoins = std::min(count, lotteryCoinCount);
    GameProto::Play_roulette_lottery_event event;
    event.set_type(count == 1 ? GameProto::LOTTERY_NORMAL_TYPE : GameProto::LOTTERY_SENIOR_TYPE);
    event.set_diamond(static_cast<std::uint32_t>(costDiamond));
    const auto drawn = [](const auto& answer) {
        if (answer) return TakeDraw(*answer);
        SayIfOvertaken(answer, &Server_GetRouletteLotteryActivityData);
    };
    // The reply handler is wrapped in both payments, which ties the coins and the gems to this one
    // request. Either cost may be 0.
    State().drawing.Send(
        CmdProto::PlayRouletteLottery, event,
        Awaited(Paying(DMDataID::SkinLotteryCoin, costCoins, Paying(DMDataID::Gem, costDiamond, drawn))));
}
