#pragma once

#include "engine/base/event.h"
#include "ui/ui_base.h"

class Button;
class Image;
class Label;
class MapObject;
class ParticleEmitter;

/// Offers to open a locked chest for gems or to sell it. Its `TapEventData` row is the parameter. Whoever shows the
/// window then sets the chest and adds to the events, which hold for one show.
class NotEnoughDiamondBuyTreasureChestUI : public UIBase {
public:
    static constinit Event<void()> Event_BuyTreasure, Event_CloseUI, Event_OnDelButtonClick;
    static constinit Ref<MapObject> mapObject;

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnBuyTreasureButtonClick();
    void OnCloseButtonClick();
    void OnSellButtonClick();

    Ref<SceneObject> bGImage;
    Ref<Label> titleText;
    Ref<Image> treasureIconImage;
    Ref<Label> NotEnoughDesText;
    Ref<Button> buyTreasureButton;
    Ref<Label> needDiamondMountText;
    Ref<Button> closeButton, sellButton;
    Ref<Label> sellButtonText, discountMountText;
    Ref<SceneObject> bgLight1, bgLight2, bgLight3;
    Ref<ParticleEmitter> bgLight4;

private:
    void Leave();
    static void GiveGold(int price);

    int needMount = 0;

    BOOST_DESCRIBE_CLASS(NotEnoughDiamondBuyTreasureChestUI, (UIBase),
                         (bGImage, titleText, treasureIconImage, NotEnoughDesText, buyTreasureButton,
                          needDiamondMountText, closeButton, sellButton, sellButtonText, discountMountText, bgLight1,
                          bgLight2, bgLight3, bgLight4),
                         (), ())
};
