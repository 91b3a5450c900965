#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;

/// The gift for binding a phone number: a bouncing button that shows what the gift contains. Base class of the page and
/// the window that offer the gift.
class PhoneGift {
public:
    Ref<Button> giftButton;
    Ref<SceneObject> giftDetail;
    Ref<Image> giftItem1Image, giftItem2Image;
    Ref<Label> giftItem1Text, giftItem2Text;

    BOOST_DESCRIBE_CLASS(PhoneGift, (),
                         (giftButton, giftDetail, giftItem1Image, giftItem2Image, giftItem1Text, giftItem2Text), (), ())

protected:
    void InitGift();  ///< call this once
    void ShowGift();
    void StopGiftAnimation();

private:
    Sequence giftAnimationSequence;
};
