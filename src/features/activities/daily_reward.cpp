#include "features/activities/daily_reward.h"

#include "engine/scene/register.h"
#include "ui/windows/ui_mgr.h"

static const RegisterClass<DailyReward> registration;

void DailyReward::CollectDailyReward() {
    UIMgr::ShowUI("RankChestReceiveUI");
}
