#include "account/login/new_day.h"

#include "account/login/reload_after_reconnect.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/log.h"
#include "features/activities/check_activity_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/main/backpack_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "features/social/mail_model.h"

namespace {

constexpr int kDay = 86'400;
constexpr int kAfterTheServer = 1;

constinit int timer = -1;

constexpr void (*kDailyLoads[])() = {
    &BackpackModel::LoadAllowances,
    &MajorFestivalsLotteryModel::RenewFreeTickets,
    &PlunderInitialPromptUIModel::LoadFreeRaids,
    &PlunderUICtrl::RefreshDailyStages,
    &PlunderUICtrl::RequestPlunderCurrentTCount,
    &CheckActivityModel::Requset_CheckActivityData,
    &MailModel::RequestMailList,
};

void BeginDay() {
    AwaitNewDay();
    // repeats these requests after a reconnect if they are lost: a phone that slept through midnight has no connection
    const LoadQuestions questions;
    for (const auto load : kDailyLoads) Guarded(load);
}

}  // namespace

void AwaitNewDay() {
    // The first second still counts as yesterday, because a load at that time may bring yesterday's numbers.
    const int day = (TimerMgr::GetSeconds() - kAfterTheServer) / kDay;
    RestartTimerUntil(timer, std::int64_t{day + 1} * kDay + kAfterTheServer, &BeginDay);
}
