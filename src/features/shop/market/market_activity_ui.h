/*
 * Declares the hub's market page and its rows. The page owns a shared pointer to the market and
 * passes MarketGood values made from it to the rows, which keep no data of their own.
 */
#pragma once

#include <memory>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "features/shop/market/market_deal.h"
#include "ui/lists/list_of.h"

class CountdownLabel;
class Image;
class ItemCell;
class Label;

/// An item for sale on the hub's market page.
class MarketActivityItem : public Component {
public:
    void Init(const MarketGood& good);

    Ref<ItemCell> goodCell;
    Ref<Image> priceIcon, originalPriceIcon;
    Ref<Label> priceText, originalPriceText, remainingText;
    Ref<SceneObject> originalPriceGroup, remainingGroup, soldOutImage;
    Ref<Button> buyButton;

    BOOST_DESCRIBE_CLASS(MarketActivityItem, (Component),
                         (goodCell, priceIcon, originalPriceIcon, priceText, originalPriceText, remainingText,
                          originalPriceGroup, remainingGroup, soldOutImage, buyButton),
                         (), ())
};

/// The market's goods, shown on the hub's consumption page after the player has tapped the market's card.
class MarketActivityUI : public Component {
public:
    // Raised by the return button. The page doesn't hide itself, so a listener has to do that.
    Event<void()> Event_MarketActivityUIClose;

    // Call this with a market that isn't null before relying on the page's contents.
    void InitMarketUI(const std::shared_ptr<ActivityTaskData>& market);
    void Created() override;

    Ref<Label> marketTitle;
    Ref<CountdownLabel> marketTime;
    Ref<QelWrapContent> marketList;
    Ref<Button> returnButton;

private:
    void ShowGoods();
    void FollowModel();

    // Null before the first InitMarketUI and after the market has gone without a successor.
    std::shared_ptr<ActivityTaskData> data;
    ListOf<MarketActivityItem, MarketGood> rows;

    // Boost.Describe sees only the listed fields; the private ones are left out.
    BOOST_DESCRIBE_CLASS(MarketActivityUI, (Component), (marketTitle, marketTime, marketList, returnButton), (), ())
};
