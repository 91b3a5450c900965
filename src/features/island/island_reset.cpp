#include "core/app/feature_reset.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_hand_book_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "map/fly_icons/ms_tip_fly_mgr.h"

void FeatureReset::Island(ResetMoment moment) {
    if (moment == ResetMoment::ConnectionLost) MSModel::OnConnectionLost();
    if (moment == ResetMoment::Reload) MSTipFlyMgr::ClearAllTipFly();
    if (moment == ResetMoment::RollBack || moment == ResetMoment::SignOut) MSModel::ForgetIsland();
    if (moment != ResetMoment::SignOut) return;
    MSGloryModel::Forget();
    MSHandBookModel::Forget();
    MSShopUIModel::Forget();
    MSModel::sendOldCount = -1;
    MSModel::showActivityAppearUI = false;
}
