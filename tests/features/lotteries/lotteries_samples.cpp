/*
 * Fills the calendar and firework models with invented server data and opens their windows on it.
 * A `WindowSample` pairs a window's name with the function that opens it. The functions set the
 * clock and the period first, then the rewards and the player's progress, and hand all of it to
 * the model before they call `ShowUI`. Only BuyFireUI opens without such data, with just a number.
 */
#include "core/player/player_state.h"
#include "features/anniversary/calendar/year_attendance_model.h"
#include "features/anniversary/firework/firework_activity_model.h"
#include "protocol/messages.h"
#include "windows/window_sample.h"

namespace {

constexpr std::int64_t kStart = 1'748'707'200, kDay = 86'400;  // `kStart` is midnight in the server's time zone

template <class Config>
void BeginTwoDaysAgo(Config& span) {
    // The clock is put at 01:00 on the third day, so two days of the seven are past and four are
    // still to come. The callback takes the stamp in milliseconds, as text.
    TimerMgr::RequestServerStampCallback(TextOf((kStart + 2 * kDay + 3600) * 1000));
    span.set_start_time(kStart);
    span.set_end_time(kStart + 7 * kDay);
}

void Add(google::protobuf::RepeatedPtrField<ConfProto::Item>& lines, int id, int count) {
    ConfProto::Item& line = *lines.Add();
    line.set_id(id);
    line.set_count(count);
}

void OpenCalendar() {
    using Model = YearAttendanceModel;
    EndPlayerState();
    BeginTwoDaysAgo(Model::serverTimeConfig());
    Model::serverTimeConfig().set_title("周年签到");
    Model::serverTimeConfig().set_desc("每天都有礼物");
    for (unsigned day = 0; day < 7; ++day) {
        auto& offer = *Model::serverConfig().add_list();
        Add(*offer.mutable_normal()->mutable_rewards(), 1, 200);
        Add(*offer.mutable_normal()->mutable_rewards(), 10102, 2);
        // A package's id is ten times the day index plus its place: day 2, place 1 gives 21.
        for (unsigned place = 1; place <= 3; ++place) {
            auto& package = *offer.add_packages();
            package.set_id(day * 10 + place);
            package.set_recharge_code(place);
            package.set_vip_exp(60 * place);
            for (const int id : {3, 50101, 9}) Add(*package.mutable_rewards(), id, 10);
        }
    }
    // The last goal, 21, is reached with all 7 * 3 packages.
    for (const auto& [bought, id] : {std::pair{1u, 3u}, {7u, 10105u}, {21u, 5011u}}) {
        auto& reward = *Model::serverConfig().add_package_progress_reward();
        reward.set_progress(bought);
        reward.set_id(id);
    }
    (*Model::userServerData().mutable_record_map())[2].add_package_index(21);
    // The record just filled holds package 21 under key 2, the first package of the current day.
    // The call takes no arguments, so config and record must be complete before it.
    Model::InitFromServer();
    UIMgr::ShowUI("YearAttendanceUI");
}

void LoadFirework() {
    BeginTwoDaysAgo(FireworkActivityModel::serverTimeConfig());
    GameProto::Get_fireworks_activity_data_response reply;
    reply.set_status(GameProto::GAME_COMMON_STATUS_SUCCESS);
    for (unsigned id = 1; id <= 5; ++id) {
        auto& pool = *reply.mutable_config()->add_lottery_reward();
        pool.set_id(id);
        pool.set_cost(id);
        for (const unsigned prize : {10102u, 20102u, 10103u, 50101u, 50201u, 50301u}) {
            pool.add_output()->set_id(prize);
            // `rbegin` is the output just added. Integer division gives higher ids lower weights:
            // 60'000 / 10102 is 5, 60'000 / 50301 is 1.
            pool.mutable_output()->rbegin()->set_weight(60'000 / prize);
        }
        auto& tier = *reply.mutable_config()->add_cumulate_reward();
        // The goals are 4, 8, 12, 16 and 20 tickets, so the 8 used tickets set below reach the
        // first two.
        tier.set_cost(id * 4);
        for (const int good : {3, 50101, 9}) Add(*tier.mutable_reward(), good, 10);
    }
    for (int day = 1; day <= 7; ++day) {
        auto& gifts = *reply.mutable_config()->add_sign_in_reward();
        Add(*gifts.mutable_reward(), 24, day);
        for (const int good : {24, 3}) Add(*gifts.mutable_pay_reward(), good, 5 * day);
    }
    auto& user = *reply.mutable_data();
    user.mutable_process()->insert({{1, 10}, {2, 4}});
    user.mutable_sign_in()->mutable_free()->insert({1, 1});
    user.mutable_cumulate_reward()->insert({0, 1});
    user.set_ticket(12);
    user.set_cost_ticket(8);
    FireworkActivityModel::RequestGetActivityDataCallBack(reply);
}

void OpenFirework(const char* window) {
    LoadFirework();
    UIMgr::ShowUI(window);
}

void OpenOdds() {
    LoadFirework();
    // The pool is picked out of the list that the load has just filled, so the two steps cannot
    // change places.
    UIMgr::ShowUI("FireProbabilityDetailUI", FireworkActivityModel::allRewardReceiveStateList[1]);
}

const WindowSample calendar{"YearAttendanceUI", OpenCalendar};
const WindowSample firework{"FireworkActivityUI", [] { OpenFirework("FireworkActivityUI"); }};
const WindowSample attendance{"FireworkDailyattendanceUI", [] { OpenFirework("FireworkDailyattendanceUI"); }};
const WindowSample tiers{"FireworkTotalRewardlUI", [] { OpenFirework("FireworkTotalRewardlUI"); }};
const WindowSample odds{"FireProbabilityDetailUI", OpenOdds};
const WindowSample tickets{"BuyFireUI", [] { UIMgr::ShowUI("BuyFireUI", 30); }};

}  // namespace
