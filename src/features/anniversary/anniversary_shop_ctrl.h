/*
 * Declares the page of the anniversary shop and the offers shown on it. An offer holds a shared
 * pointer to its entry and passes itself to its click event, so a listener knows at once which
 * offer was clicked. The page keeps references to its offers and takes the clicked one as the
 * argument of its private purchase method.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class AnniversaryShopGameData;
class Button;
class ItemCell;
class Label;

/// An offer in the anniversary shop. Layout "AnniversaryShopItem".
class AnniversaryShopItem : public Component {
public:
    Event<void(AnniversaryShopItem&)> Event_ItemClick;

    // Null until `SetData` has supplied an entry, so test the pointer before reading through it.
    const std::shared_ptr<AnniversaryShopGameData>& Data() const { return data; }
    void SetData(std::shared_ptr<AnniversaryShopGameData> entry);  ///< null hides the offer
    bool CanBuy() const;
    void RefreshPriceColor();
    void RefreshCount();

    Ref<Button> itemButton;
    Ref<ItemCell> cell;
    Ref<Label> priceText, limitCountText;
    Ref<SceneObject> soldOut;

private:
    std::shared_ptr<AnniversaryShopGameData> data;

    BOOST_DESCRIBE_CLASS(AnniversaryShopItem, (Component), (itemButton, cell, priceText, limitCountText, soldOut), (),
                         ())
};

/// The page with the anniversary shop. Purchases are delivered to the home map.
class AnniversaryShopCtrl : public Component {
public:
    void OnCreate();
    void OnShow();

    Ref<Label> currencyCountText, shopLockText;
    Ref<Button> helpButton;
    Ref<SceneObject> lockView, normalView;

private:
    void Buy(AnniversaryShopItem& item);
    void RefreshCurrency();

    std::vector<Ref<AnniversaryShopItem>> allShopItems;

    BOOST_DESCRIBE_CLASS(AnniversaryShopCtrl, (Component),
                         (currencyCountText, shopLockText, helpButton, lockView, normalView), (), ())
};
