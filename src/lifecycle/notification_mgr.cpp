/*
 * Hands the device up to three timed notifications when the app is paused: for a chapter chest,
 * the daily chest and the end of the festival. Each pause and each return first clears what was
 * scheduled, so nothing is announced twice. Each check reads its setting, works out the seconds
 * left and passes them to `Notify`.
 */
#include "lifecycle/notification_mgr.h"

#include "account/platform/zorv_game_call_native.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/festival/monthly_activity_model.h"
#include "features/main/setting_model.h"
#include "protocol/messages.h"

template class RegisterClass<NotificationMgr>;

namespace {
constexpr int kChapterChestText = 28000001, kDailyChestText = 28000002, kFestivalText = 28000005;
constexpr int kSoon = 600;                      // seconds; chests that are ready sooner need no notification
constexpr int kBeforeEndOfFestival = 3 * 3600;  // seconds

bool IsAllowed(SettingLeftItemType type) {
    const auto& settings = SettingModel::settingItemDict();
    const auto found = settings.find(type);
    // A setting that isn't in the dictionary counts as switched off.
    return found != settings.end() && found->second.isOn;
}

void Notify(int textId, int seconds) {
    ZorvGameCallNative::AddLocalNotication(L10NMgr::GetText(textId), seconds);
}
}  // namespace

void NotificationMgr::AppPaused(bool paused) {
    ZorvGameCallNative::ClearLocalNotifications();
    // During login only the scheduling is skipped; old notifications have already been cleared
    // above.
    if (!paused || IsIn(GameState::LoginModel)) return;
    ChapterBoxIsOpenNotification();
    DailyChestCanGetNotification();
    MonthlyActivityIsComingToAnEndNotification();
}

void NotificationMgr::ChapterBoxIsOpenNotification() {
    if (!IsAllowed(SettingLeftItemType::LevelBox)) return;
    int left = 0;
    for (const auto& [slot, chest] : ChapterChestModel::ChapterChestDic()) {
        if (chest.state == ChapterChestState::Unlocking) left = chest.TimeLeft();
    }
    // If no chest is unlocking, `left` is still 0 and nothing is scheduled. Exactly 600 seconds is
    // also too soon; 601 is enough.
    if (left > kSoon) Notify(kChapterChestText, left);
}

void NotificationMgr::DailyChestCanGetNotification() {
    const DailyRewardData& chest = DailyRewardModel::Data();
    if (!IsAllowed(SettingLeftItemType::DailyBox) || chest.status != GameProto::TREASURE_BOX_STATUS_WAIT) return;
    const int left = chest.finishTime - TimerMgr::GetSeconds();
    if (left > kSoon) Notify(kDailyChestText, left);
}

void NotificationMgr::MonthlyActivityIsComingToAnEndNotification() {
    const bool isOn = IsAllowed(SettingLeftItemType::Activities);
    Debug::LogFormat("通知排查 -- 是否开启通知！！=== {0}", isOn);
    if (!isOn) return;
    // If 18000 seconds remain, the notification comes after 18000 - 10800 = 7200. With three hours
    // or less remaining, there is none.
    const int left = MonthlyActivityModel::GetAcitivtyOverSec() - kBeforeEndOfFestival;
    Debug::LogFormat("获取到的时间值是多少呢！！=== {0}", left);
    if (left > 0) Notify(kFestivalText, left);
}
