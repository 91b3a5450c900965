#pragma once

#include "engine/scene/component.h"
#include "features/activities/market/market_deal.h"
#include "ui/lists/list_of.h"

class Image;
class Label;

/// A good on the shop's tab of the market.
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

/// The market as a tab of the shop window; empty while the server has none.
class ActivityTagComponent : public Component {
public:
    /// Once, when the shop is made.
    void Initialize();
    void Refresh();

    Ref<QelWrapContent> goodsList;
    Ref<SceneObject> refreshIcon;

private:
    void Response_OnActivityShopItemClick(const MarketGood& good, const ActivityShopItem& row);
    void RequestServer_BuyActivityShopItem(const MarketGood& good, std::function<void()> showPrice);
    void FollowModel();

    ListOf<ActivityShopItem, MarketGood> rows;
    bool interacting = false;  ///< a deal waits for its reply

    BOOST_DESCRIBE_CLASS(ActivityTagComponent, (Component), (goodsList, refreshIcon), (), ())
};
