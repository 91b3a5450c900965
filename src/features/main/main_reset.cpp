#include "core/app/feature_reset.h"
#include "features/main/profile/user_infor_model.h"
#include "features/main/setting_model.h"
#include "features/main/vip/vip_model.h"
#include "features/player/backpack_model.h"
#include "ui/notices/news.h"

void FeatureReset::Main(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    UserInforModel::Clear();
    BackpackModel::Clear();
    VIPModel::Clear();
    SettingModel::Clear();
    ForgetNews();
}
