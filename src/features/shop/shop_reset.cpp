/*
 * Acts only at sign-out: calls Forget on three models behind the shop, then sets the remembered
 * page back to the timed offers.
 */
#include "core/app/feature_reset.h"
#include "features/player/payment/purchase_mgr.h"
#include "features/shop/limited_time_package_model.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"

void FeatureReset::Shop(ResetMoment moment) {
    if (moment != ResetMoment::SignOut) return;
    ShopUIModel::Forget();
    PurchaseMgr::Forget();
    LimitedTimePackageModel::Forget();
    ShopUICtrl::currentTag = ShopTag::LimitShop;
}
