#include "features/shop/shop_ui_ctrl.h"

#include "engine/scene/register.h"
#include "ui/windows/ui_mgr.h"

static const RegisterClass<ShopUICtrl> registration;

void ShopUICtrl::ShowTag(ShopTag tag) {
    auto* shop = UIMgr::GetUI<ShopUICtrl>("ShopUI");
    if (!shop) shop = UIMgr::ShowUI<ShopUICtrl>("ShopUI");
    if (shop) shop->RefrshUI(tag);
}

void ShopUICtrl::RefrshUI(ShopTag) {}  // STUB
