#pragma once

#include "engine/base/delegate.h"
#include "ui/dialogs/offer_window.h"

class Button;
class Image;
class Label;
class MapObject;

/// Offers what a bubble holds for gems, as long as the bubble lasts. Its handle (`Ref<MapObject>`) is the parameter;
/// whoever shows the window then calls `RefreshUI` and one `SetDetail`.
class BuySpecialUI : public OfferWindow {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;

    void RefreshUI(int diamondCount, float remainTime, int mapObjectID);
    void SetDetail(Delegate<void()> purchaseCallback) { Event_Purchased = std::move(purchaseCallback); }
    void SetDetail(Delegate<void(MapObject&)> purchaseCallback) { Event_MSPurchased = std::move(purchaseCallback); }

    MapObject* Bubble() const;  ///< null once it has left the board
    static void SendRemoveMapObjectInfoToServer(const MapObject& mapObject);

    Ref<SceneObject> backGround;
    Ref<Label> title, tip, describe, diamondCountText, sellButtonText;
    Ref<Image> itemImage;
    Ref<Button> buyBtn, sellButton, closeBtn;

private:
    void OnBuyButtonClick();
    void OnSellButtonClick();

    UseRef mapObject;
    float remainTime = 0;
    int shownSeconds = -1;
    Delegate<void()> Event_Purchased;
    Delegate<void(MapObject&)> Event_MSPurchased;

    BOOST_DESCRIBE_CLASS(BuySpecialUI, (OfferWindow),
                         (backGround, title, tip, describe, diamondCountText, sellButtonText, itemImage, buyBtn,
                          sellButton, closeBtn),
                         (), ())
};
