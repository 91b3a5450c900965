#pragma once

#include "ui/windows/ui_base.h"

/// The pages of the shop.
enum class ShopTag : int { LimitShop, LevelShop, EggShop, CommonShop, PaidGoodsShop, FestivalShop, ActivityShop };

class ShopUICtrl : public UIBase {
public:
    void RefrshUI(ShopTag tag);
    /// Opens the shop, if need be, on this page.
    static void ShowTag(ShopTag tag);

    BOOST_DESCRIBE_CLASS(ShopUICtrl, (UIBase), (), (), ())
};
