#include "lifecycle/new_day.h"

#include "core/time/date_timer.h"
#include "core/time/owned_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/log.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/get_opened_activity_model.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/player/backpack_model.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/window/plunder_ui_ctrl.h"
#include "features/social/mail_model.h"
#include "net/requests/reload_after_reconnect.h"

namespace {

constexpr int kDay = 86'400;
constexpr int kAfterTheServer = 1;

constinit OwnedTimer timer;

constexpr void (*kDailyLoads[])() = {
    &BackpackModel::LoadAllowances,
    &MajorFestivalsLotteryModel::RenewFreeTickets,
    &PlunderInitialPromptUIModel::LoadFreeRaids,
    &PlunderUICtrl::RefreshDailyStages,
    &PlunderUICtrl::RequestPlunderCurrentTCount,
    &CheckActivityModel::Requset_CheckActivityData,
    &MailModel::RequestMailList,
    &ActivityTaskUIModel::SendServerToGetAllActivityData,
    &GetOpenedActivityModel::Event_MapInitialzeLoadFinishHandler,
};

void BeginDay() {
    AwaitNewDay();
    // If these requests are lost, send them again after reconnecting: a phone that has slept past midnight may have
    // lost its connection.
    const LoadQuestions questions;
    for (const auto load : kDailyLoads) Guarded(load);
}

}  // namespace

void AwaitNewDay() {
    // Begin the new day one second late, because the server may still send yesterday's data at midnight.
    const int day = (TimerMgr::GetSeconds() - kAfterTheServer) / kDay;
    timer = OpenOneTimerUntil(std::int64_t{day + 1} * kDay + kAfterTheServer, &BeginDay);
}
