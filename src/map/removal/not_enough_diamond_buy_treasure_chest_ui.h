#pragma once

#include "engine/base/event.h"
#include "engine/scene/pooled_ref.h"
#include "ui/dialogs/offer_window.h"

class Button;
class Image;
class Label;
class MapObject;
class PriceButton;

/// Offers to open a locked chest for gems, or to sell it. The parameter is the chest's `TapEventData` row. Set
/// `mapObject` and the handlers of the events after each show, which clears them.
class NotEnoughDiamondBuyTreasureChestUI : public OfferWindow {
public:
    static constinit Event<void()> Event_BuyTreasure, Event_CloseUI, Event_OnDelButtonClick;
    static constinit PooledRef<MapObject> mapObject;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnBuyTreasureButtonClick();
    void OnCloseButtonClick();
    void OnSellButtonClick();

    Ref<SceneObject> bGImage;
    Ref<Label> titleText;
    Ref<Image> treasureIconImage;
    Ref<Label> NotEnoughDesText;
    Ref<PriceButton> buyTreasureButton;
    Ref<Label> needDiamondMountText;
    Ref<Button> closeButton, sellButton;
    Ref<Label> sellButtonText, discountMountText;

private:
    void Leave();

    int needMount = 0;

    BOOST_DESCRIBE_CLASS(NotEnoughDiamondBuyTreasureChestUI, (OfferWindow),
                         (bGImage, titleText, treasureIconImage, NotEnoughDesText, buyTreasureButton,
                          needDiamondMountText, closeButton, sellButton, sellButtonText, discountMountText),
                         (), ())
};
