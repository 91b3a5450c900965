/*
 * Checks at which seconds a minimised game reminds the player of chests that finish unlocking. A
 * helper moves the server's time through three hours, one second per step, and collects the
 * seconds at which notifications appear. The test calls it with changing game states, settings and
 * absences; chests and settings persist between the calls, so each expectation depends on the
 * changes above it.
 */
#include "lifecycle/notification_mgr.h"

#include <gmock/gmock.h>

#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/device/device.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/main/setting_model.h"

namespace {
constexpr int kNow = 1'700'000'000;

/// Minimises the game for some seconds, plays it for the rest of three hours, and returns the seconds at which it shows
/// notifications.
std::vector<int> TimesOfNotifications(int secondsAway = 3 * 3600) {
    std::vector<int> times;
    int second = 0;
    Device::NotifyWith([&](const std::string&) { times.push_back(second); });
    NotificationMgr().AppPaused(true);
    for (; second < 3 * 3600; ++second) {
        // The 64-bit factor matters: 1,700,000,000 times 1000 does not fit into an int.
        TimerMgr::MServerTimestampLong((kNow + second) * std::int64_t{1000});
        // With the default of 10800 this is never true, since the loop ends at 10799 and the game
        // stays minimised.
        if (second == secondsAway) NotificationMgr().AppPaused(false);
        TimerMgr().Step(0);
    }
    // Turns the time back, so that the chests lie ahead again in the next call.
    TimerMgr::MServerTimestampLong(kNow * std::int64_t{1000});
    return times;
}
}  // namespace

TEST(Notifications, RemindOfChestsThatTakeMoreThanTenMinutes) {
    TimerMgr::MServerTimestampLong(kNow * std::int64_t{1000});
    for (const auto type : {SettingLeftItemType::LevelBox, SettingLeftItemType::DailyBox}) {
        SettingModel::settingItemDict()[type].isOn = true;
    }
    auto& chests = ChapterChestModel::ChapterChestDic();
    // Of the two chests being unlocked, only the earlier one is announced, at 601 and not at 5000.
    // The locked one gets no notification.
    chests[0] = {.timeStamp = kNow + 5000, .state = ChapterChestState::Unlocking};
    chests[1] = {.timeStamp = kNow + 601, .state = ChapterChestState::Unlocking};
    chests[2] = {.timeStamp = kNow + 9000, .state = ChapterChestState::Lock};
    DailyRewardModel::Data() = {.status = 2, .finishTime = kNow + 3600};

    GlobalVariable::SetGameState(GameState::LoginModel);
    EXPECT_THAT(TimesOfNotifications(), testing::IsEmpty()) << "no notifications before the login";
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    EXPECT_THAT(TimesOfNotifications(), testing::ElementsAre(601, 3600));
    EXPECT_THAT(TimesOfNotifications(700), testing::ElementsAre(601)) << "the player has returned";
    // Exactly 600 seconds is not more than ten minutes, and the chest at 5000 does not step in for
    // this one.
    chests[1].timeStamp = kNow + 600;
    SettingModel::settingItemDict()[SettingLeftItemType::DailyBox].isOn = false;
    EXPECT_THAT(TimesOfNotifications(), testing::IsEmpty());
}
