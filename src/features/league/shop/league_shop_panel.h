#pragma once

#include "engine/scene/component.h"
#include "features/league/league_shop_model.h"
#include "ui/lists/list_of.h"

class Button;
class CountdownLabel;
class Image;
class ItemCell;
class Label;
class QelWrapContent;

/// A list entry that shows one item of the alliance's shop.
class LeagueShopItem : public Component {
public:
    void Show(const LeagueShopModel::Entry& entry);

    Ref<ItemCell> goods;
    Ref<Image> costIcon;
    Ref<Label> costText, remainingText;
    Ref<SceneObject> soldOut;
    Ref<Button> buyButton;

    BOOST_DESCRIBE_CLASS(LeagueShopItem, (Component), (goods, costIcon, costText, remainingText, soldOut, buyButton),
                         (), ())
};

/// The tab with the alliance's shop.
class LeagueShopPanel : public Component {
public:
    void Initialize();
    void ShowUI();

    Ref<QelWrapContent> goodsList;
    Ref<Label> currencyText, refreshCostText;
    Ref<CountdownLabel> timeLeft;
    Ref<Button> helpButton, refreshButton;
    Ref<Button> freeButton;  ///< refreshes the shop for free once the countdown is over; currently never shown

private:
    void InitTextColor();
    void OnRefreshButtonClick();
    void OnFreeButtonClick();
    void Offer(const LeagueShopModel::Entry& entry);
    void Event_BuyOver();

    ListOf<LeagueShopItem, LeagueShopModel::Entry> entries;
    LeagueShopModel::Entry currentChoice;

    BOOST_DESCRIBE_CLASS(LeagueShopPanel, (Component),
                         (goodsList, currencyText, refreshCostText, timeLeft, helpButton, refreshButton, freeButton),
                         (), ())
};
