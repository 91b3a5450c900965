#include "core/app/feature_reset.h"
#include "features/main/backpack_model.h"
#include "features/main/setting_model.h"
#include "features/main/user_infor_model.h"
#include "features/main/vip_model.h"
#include "ui/notices/news.h"

void FeatureReset::Main(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    UserInforModel::Clear();
    BackpackModel::Clear();
    VIPModel::Clear();
    SettingModel::Clear();
    ForgetNews();
}
