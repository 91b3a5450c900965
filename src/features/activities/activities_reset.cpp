#include "core/app/feature_reset.h"
#include "core/player/player_model.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/chain_gift/marathon_activity_model.h"
#include "features/activities/check_activity_model.h"
#include "features/activities/daily_chest/daily_reward_model.h"
#include "features/activities/easter_eggs/easter_eggs_model.h"
#include "features/activities/link_activity_model.h"
#include "features/activities/qitianle_model.h"
#include "ui/windows/ui_mgr.h"

void FeatureReset::Activities(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    UIMgr::DestoryUI("AllActivityUI");  // it may contain a redeem code that the player has typed
    ActivityTaskUIModel::Forget();
    CheckActivityModel::Forget();
    QitianleModel::Forget();
    LinkActivityModel::Forget();
    MarathonActivityModel::Clear();
    EasterEggsModel::HaveEaseterEggs = false;
    DailyRewardModel::Data() = {};
    PlayerModel::IsMobileBinded = PlayerModel::IsMobileBindedUpdate = false;
}
