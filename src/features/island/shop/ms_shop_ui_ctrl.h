#pragma once

#include "features/island/shop/ms_shop_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class CountdownLabel;
class GemBar;
class MSCurrencyBar;
class PayTagComponent;
class TabBar;

/// The window of the island's shop. When it opens, it selects a tab with free goods if there is one.
class MSShopUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    void RefreshUI();
    void RefrshUI(MountainsShopTag tab);
    void RefreshRedPoint(bool choosesTab);

    MountainsShopTag currentTag = MountainsShopTag::Strength;

    Ref<TabBar> tabs;  ///< in the order of `MountainsShopTag`
    Ref<QelWrapContent> wrapContent;
    Ref<PayTagComponent> payShopTagComponent;
    Ref<CountdownLabel> refreshTimeText;
    Ref<MSCurrencyBar> spiritStoneBar;
    Ref<GemBar> gemBar;

private:
    void ShowTab(int index);
    void RefreshContent();
    void FollowNextGoods();  ///< starts the countdown to the next goods

    ListOf<MSShopItem, MSShopUIModel::Entry> goods;

    BOOST_DESCRIBE_CLASS(MSShopUICtrl, (UIBase),
                         (tabs, wrapContent, payShopTagComponent, refreshTimeText, spiritStoneBar, gemBar), (), ())
};
