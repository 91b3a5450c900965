#pragma once

#include "engine/scene/component.h"

class Image;

/// The lock that opens when an entry is revealed. Its animation clip calls these functions.
class ShopUnlockAnim : public Component {
public:
    void ShowFirstSprite();
    void ShowSecondSprite();

    Ref<Image> lockImage;

    BOOST_DESCRIBE_CLASS(ShopUnlockAnim, (Component), (lockImage, ShowFirstSprite, ShowSecondSprite), (), ())
};
