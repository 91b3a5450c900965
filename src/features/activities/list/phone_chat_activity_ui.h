#pragma once

#include "engine/motion/tween.h"
#include "ui/windows/ui_base.h"

class Button;

/// Invites a player who may not chat yet to bind a phone number, and shows the gift for it.
class PhoneChatActivityUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> bindPhoneButton, giftButton;
    Ref<SceneObject> notAtHomeText, giftDetail;
    Ref<Image> giftItem1Image, giftItem2Image;
    Ref<Label> giftItem1Text, giftItem2Text;

private:
    void FillGift();
    void OnBindPhoneButtonClick();

    Sequence giftAnimationSequence;

    BOOST_DESCRIBE_CLASS(PhoneChatActivityUI, (UIBase),
                         (bindPhoneButton, giftButton, notAtHomeText, giftDetail, giftItem1Image, giftItem2Image,
                          giftItem1Text, giftItem2Text),
                         (), ())
};
