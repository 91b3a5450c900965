#pragma once

#include "features/island/ms_shop_ui_model.h"
#include "ui/windows/ui_base.h"

/// The window of the island's shop.
class MSShopUICtrl : public UIBase {
public:
    MountainsShopTag currentTag = MountainsShopTag::Strength;
    void RefreshUI() {}  // STUB

    BOOST_DESCRIBE_CLASS(MSShopUICtrl, (UIBase), (), (), ())
};
