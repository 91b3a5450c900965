/*
 * Fills the festival's models with a made-up server reply and then opens one festival window for
 * each sample. The reply goes through the same callback as a real one, so the windows find their
 * usual data without a server. The models are shared, so each sample begins the festival anew and
 * does not depend on what an earlier one left.
 */
#include "core/time/timer_mgr.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "features/festival/pass/major_festival_pop_ups_ui_ctrl.h"
#include "protocol/messages.h"
#include "windows/window_sample.h"

namespace {

// With the default level of 4 and free rewards claimed up to 3, one free level remains to be
// claimed.
void BeginFestival(unsigned level = 4) {
    constexpr auto kType = MonthlyActivityType::MaojorFestival;
    (MonthlyActivityModel::allMonthActivityDic()[kType] = std::make_shared<MonthlyActivityBaseData>())->Init(kType);
    GameProto::Response_large_festival_event_data reply;
    reply.set_status(GameProto::LARGE_FESTIVAL_EVENT_STATUS_SUCCESS);
    auto& data = *reply.mutable_data();
    // The end is counted from now, about three and a half days ahead, so the festival is open
    // whenever the sample is shown.
    data.mutable_open_data()->set_end_time(TimerMgr::GetSeconds() + 300'000);
    data.set_glory_activity_month(3);
    // The second chapter of month 3, so it has to fit the month set above.
    data.set_current_level(10302);
    data.set_level(level);
    data.set_score(21);
    data.set_lottery_ticket_count(5);
    data.set_play_lottery_count(17);
    data.set_lottery_stage_reward_index(1);
    data.mutable_reward_record()->set_normal_index(3);
    data.mutable_glory()->mutable_ss_skin()->set_id(5031);
    MajorFestivalsModel::RequestCallBack(reply);
}

// The data must be in place before the window opens, because the window reads it.
void Show(const char* window) {
    BeginFestival();
    UIMgr::ShowUI(window);
}

const WindowSample entrance{"MajorFestivalsEntranceUI", [] { Show("MajorFestivalsEntranceUI"); }};
const WindowSample pass{"MajorFestivalGloryRewardUI", [] { Show("MajorFestivalGloryRewardUI"); }};
const WindowSample activation{"MajorFestivalActivateGloryUI", [] {
                                  BeginFestival(65);  // the last level at which the player would get all ten levels
                                  // ShowUI comes after the level is set, so the offer is made for
                                  // level 65 and not for the default.
                                  UIMgr::ShowUI("MajorFestivalActivateGloryUI");
                              }};
const WindowSample levels{"MajorFestivalsLevelUpUI", [] { Show("MajorFestivalsLevelUpUI"); }};
const WindowSample lottery{"MajorFestivalsLotteryUI", [] { Show("MajorFestivalsLotteryUI"); }};
const WindowSample screen{"MajorFestivalsSceneUI", [] {
                              BeginFestival();
                              UIMgr::ShowUI("MajorFestivalsSceneUI")->OnSetActiveTrue();
                          }};
const WindowSample levelUp{"MajorFestivalPopUpsUI", [] {
                               BeginFestival();
                               UIMgr::ShowUI("MajorFestivalPopUpsUI", MajorFestivalAnimationEnum::LevelUpHaveGlory);
                           }};

}  // namespace
