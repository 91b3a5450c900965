#pragma once

#include "engine/scene/component.h"

class Image;

/// The lock that springs open on an entry that is revealed; its clip calls these.
class ShopUnlockAnim : public Component {
public:
    void ShowFirstSprite();
    void ShowSecondSprite();

    Ref<Image> lockImage;

    BOOST_DESCRIBE_CLASS(ShopUnlockAnim, (Component), (lockImage, ShowFirstSprite, ShowSecondSprite), (), ())
};
