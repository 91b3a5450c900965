#pragma once

#include "engine/scene/component.h"
#include "features/shop/market/market_deal.h"
#include "ui/lists/list_of.h"

class Image;
class Label;

/// An item for sale on the market tab of the shop window.
class ActivityShopItem : public Component {
public:
    void Show(const MarketGood& good);
    void Created() override;

    Ref<Button> itemButton;
    Ref<Image> itemIcon, currentCurrency, originalCurrency;
    Ref<Label> itemCount, itemName_1, itemName_2, itemDes, currentPrice, originalPrice, labelDes;
    Ref<SceneObject> normalContent, labelContent, nameBG, soldOutContent;

private:
    void ShowGood(int id);

    BOOST_DESCRIBE_CLASS(ActivityShopItem, (Component),
                         (itemButton, itemIcon, currentCurrency, originalCurrency, itemCount, itemName_1, itemName_2,
                          itemDes, currentPrice, originalPrice, labelDes, normalContent, labelContent, nameBG,
                          soldOutContent),
                         (), ())
};

/// The market as a tab of the shop window. The tab is empty while the server has no market.
class ActivityTagComponent : public Component {
public:
    /// Call this once, when the shop window is created.
    void Initialize();
    void Refresh();

    Ref<QelWrapContent> goodsList;
    Ref<SceneObject> refreshIcon;

private:
    void Response_OnActivityShopItemClick(const MarketGood& good, const ActivityShopItem& row);
    void FollowModel();

    ListOf<ActivityShopItem, MarketGood> rows;

    BOOST_DESCRIBE_CLASS(ActivityTagComponent, (Component), (goodsList, refreshIcon), (), ())
};
