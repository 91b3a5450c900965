#include "lifecycle/notification_mgr.h"

#include <gmock/gmock.h>

#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/base/log.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/main/setting_model.h"

namespace {
constexpr int kNow = 1'700'000'000;

/// Pauses the app, and returns the delays of the notifications that this schedules, in seconds.
std::vector<int> DelaysAfterPause() {
    std::vector<int> delays;
    SetLogCallback([&](std::string_view text, const CallStack&, LogKind) {
        int delay = 0;
        if (std::sscanf(std::string(text).c_str(), "notification in %d s", &delay) == 1) delays.push_back(delay);
    });
    NotificationMgr().AppPaused(true);
    SetLogCallback(nullptr);
    return delays;
}
}  // namespace

TEST(Notifications, RemindOfChestsThatTakeMoreThanTenMinutes) {
    TimerMgr::MServerTimestampLong(kNow * std::int64_t{1000});
    for (const auto type : {SettingLeftItemType::LevelBox, SettingLeftItemType::DailyBox}) {
        SettingModel::settingItemDict()[type].isOn = true;
    }
    auto& chests = ChapterChestModel::ChapterChestDic();
    chests[0] = {.timeStamp = kNow + 5000, .state = ChapterChestState::Unlocking};
    chests[1] = {.timeStamp = kNow + 601, .state = ChapterChestState::Unlocking};
    chests[2] = {.timeStamp = kNow + 9000, .state = ChapterChestState::Lock};
    DailyRewardModel::Data() = {.status = 2, .finishTime = kNow + 3600};

    GlobalVariable::SetGameState(GameState::LoginModel);
    EXPECT_THAT(DelaysAfterPause(), testing::IsEmpty()) << "no notifications before the login";
    GlobalVariable::SetGameState(GameState::MainSceneMode);
    EXPECT_THAT(DelaysAfterPause(), testing::ElementsAre(601, 3600));
    chests[1].timeStamp = kNow + 600;
    SettingModel::settingItemDict()[SettingLeftItemType::DailyBox].isOn = false;
    EXPECT_THAT(DelaysAfterPause(), testing::IsEmpty());
}
