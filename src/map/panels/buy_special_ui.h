#pragma once

#include "engine/base/delegate.h"
#include "ui/dialogs/offer_window.h"

class Button;
class CountdownLabel;
class Image;
class Label;
class MapObject;
class PriceButton;

/// Sells the content of a bubble for gems. Show the window with a `Ref<MapObject>` to the bubble, then call `RefreshUI`
/// and one of the `SetDetail` functions.
class BuySpecialUI : public OfferWindow {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    void RefreshUI(int diamondCount, float remainTime, int mapObjectID);
    void SetDetail(Delegate<void()> purchaseCallback) { Event_Purchased = std::move(purchaseCallback); }
    void SetDetail(Delegate<void(MapObject&)> purchaseCallback) { Event_MSPurchased = std::move(purchaseCallback); }

    MapObject* Bubble() const;  ///< null once the bubble has left the board
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);

    Ref<Image> itemImage;
    Ref<CountdownLabel> describe;
    Ref<PriceButton> buyBtn;
    Ref<Button> sellButton;
    Ref<Label> sellButtonText;

private:
    void OnBuyButtonClick();
    void OnSellButtonClick();

    UseRef mapObject;
    Delegate<void()> Event_Purchased;
    Delegate<void(MapObject&)> Event_MSPurchased;

    BOOST_DESCRIBE_CLASS(BuySpecialUI, (OfferWindow), (itemImage, describe, buyBtn, sellButton, sellButtonText), (), ())
};
