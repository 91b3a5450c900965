/*
 * Keeps the lottery's ticket count, the daily allowance of free tickets and the luck value.
 * InitData fills them from the server's data. Free tickets are then requested through
 * TakeLateTickets and are added only in TakeFreeTickets, once the server has agreed, while Lottery
 * changes its counts at once. Requests still under way are counted apart from the allowance, so
 * several quick finds cannot exceed it together.
 */
#include "features/festival/major_festivals_lottery_model.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "core/player/currency.h"
#include "core/player/player_state.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_mgr.h"
#include "map/motions/throw_item_animation_prefab.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/pools/component_pool.h"

using Model = MajorFestivalsLotteryModel;

namespace {

auto& ticketMount = PlayerState<int>();
auto& remainMount = PlayerState<int>();
auto& lotteryCount = PlayerState<int>();
auto& stageReceivedCount = PlayerState<int>();
constinit std::int64_t endOfDay = 0;  ///< end of the day for which `remainMount` is valid
constinit int ticketsOnTheirWay = 0;  ///< free tickets that were requested from the server but not confirmed yet

const RegisterCurrency tickets{DMDataID::ActivityTicket,
                               {.icon = "4_{0:D2}",
                                .iconNumber = MajorFestivalsModel::GloryMonth,
                                .count = Model::TicketMount,
                                .change = [](int n) { ticketMount += n; },
                                .isOpen = MajorFestivalsModel::IsActivityOpen}};

// Caps the server's unsigned number before the cast: 3,000,000,000 would not fit an int and
// becomes 1,000,000,000, which also leaves room for later additions.
int Count(std::uint32_t number) {
    constexpr std::uint32_t kMost = 1'000'000'000;
    return static_cast<int>(std::min(number, kMost));
}

void TakeFreeTickets(int count, const Answer<GameProto::Large_festival_event_common_response>& answer) {
    // Released on every outcome, even without a message, or else a lost request would keep
    // blocking part of the allowance.
    ticketsOnTheirWay -= count;
    if (!answer.Message()) return;
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_LOTTERY_TICKET_OBTAIN, "Free");
    if (!answer) {
        remainMount = 0;  // the server may count a ticket from the last second of yesterday as one of today
        return Debug::Log("增加奖券失败" + Large_festival_event_status_Name(answer.Message()->status()));
    }
    ticketMount += count;
    remainMount -= count;
    // Raised after both counts have changed, so that listeners read the new values.
    Model::Event_GetFreeTicket();
    Model::Event_RefreshData();
}

}  // namespace

void Model::InitData(const GameProto::Large_festival_event_data& data) {
    ticketMount = Count(data.lottery_ticket_count());
    // Without limit data, null is passed, and the whole daily allowance is available.
    RefreshTicketGetTime(data.has_glory_medal_limit() ? &data.glory_medal_limit() : nullptr);
    lotteryCount = Count(data.play_lottery_count());
    stageReceivedCount = Count(data.lottery_stage_reward_index());
    // A skin that is absent from the data keeps its earlier id.
    if (data.glory().has_ss_skin()) SsSkinId = Count(data.glory().ss_skin().id());
    if (data.glory().has_s_skin()) SSkinId = Count(data.glory().s_skin().id());
}

int Model::TicketMount() {
    return ticketMount;
}

void Model::SetTicketMount(int count) {
    ticketMount = count;
}

int Model::RemainMount() {
    return remainMount;
}

void Model::SetRemainMount(int count) {
    remainMount = count;
}

// Starts from the full allowance and subtracts the tickets already received only if the server's
// record is from today. Without a rule row the allowance is 0.
void Model::RefreshTicketGetTime(const GameProto::Get_glory_medal_limit_info* limitData) {
    const auto rule = MajorFestivalsModel::NonObjectData();
    endOfDay = EndOfUtcDaySecond();
    remainMount = rule ? rule->maxDailyFreeOutput : 0;
    if (!limitData) return Debug::Log("复活节免费奖券数据为空，奖券获取次数重置");
    constexpr std::uint64_t kDay = 24 * 3600;
    // Whole days are compared, not the time elapsed: seconds 86,399 and 86,400 are one second
    // apart but give days 0 and 1.
    if (limitData->first_update_time() / kDay != TimerMgr::GetSeconds() / kDay)
        return Debug::Log("不是同一天，奖券获取次数重置");
    remainMount -= Count(limitData->get_count());
    Debug::Log("同一天，奖券获取次数不重置");
}

// The stored end of day makes repeated calls harmless: within the same day they don't restore the
// allowance.
void Model::RenewFreeTickets() {
    if (endOfDay != EndOfUtcDaySecond()) RefreshTicketGetTime(nullptr);
}

// Shows the thrown ticket only if some allowance is still free. With 3 left and 3 under way,
// nothing happens.
void Model::RequestGetTicket(MapObject& obj, int mount) {
    if (remainMount <= ticketsOnTheirWay) return;
    MapMgr::throwItemAnimationPrefab().GetInstance()->Init(static_cast<int>(DMDataID::ActivityTicket), obj);
    TakeLateTickets(mount);
}

// For example, with mount 3, an allowance of 4 and 2 tickets under way, it requests 2.
void Model::TakeLateTickets(int mount) {
    // Never request more tickets than the daily limit allows, or the server refuses all of them.
    const int count = std::min(mount, remainMount - ticketsOnTheirWay);
    if (count <= 0 || !MajorFestivalsModel::IsActivityOpen()) return;
    GameProto::Event_get_daily_ticket_event event;
    event.set_count(count);
    // Counted before the request is sent, so the answer always finds its tickets to release.
    ticketsOnTheirWay += count;
    Ask<GameProto::Large_festival_event_common_response>(
        CmdProto::FestivalGetDailyTicket, event, [count](const auto& answer) { TakeFreeTickets(count, answer); });
}

int Model::LotteryCount() {
    return lotteryCount;
}

int Model::StageReceivedCount() {
    return stageReceivedCount;
}

void Model::SetStageReceivedCount(int count) {
    stageReceivedCount = count;
}

// The caller must make sure that the player has enough tickets, as the count is not checked here.
void Model::Lottery(int ticketCount, int grandCount, const LotteryData& tableData) {
    ticketMount -= ticketCount;
    lotteryCount += grandCount;
    // Each stage takes three numbers, the first being the luck value it needs. With 9 numbers
    // there are 3 stages, and after one reached stage the next need is at index 3.
    const int stages = static_cast<int>(tableData.stageOutput.size() / 3);
    if (stageReceivedCount >= stages) return;
    const int need = tableData.stageOutput[3 * stageReceivedCount];
    if (lotteryCount < need) return;
    // The stage count is raised inside this argument, so removing the report would also stop the
    // progress.
    TDGAModel::UserDefineEvent(SelfEvent::Majorfeistivals_LuckValue_Stage_Complete, TextOf(++stageReceivedCount));
    if (stageReceivedCount == stages) {
        // Only the last stage subtracts its need, so the needs count from the start of the round.
        // The surplus carries over: 105 with a need of 100 leaves 5.
        lotteryCount -= need;
        stageReceivedCount = 0;
    }
    Event_StageRewardReciveCountChange();
}
