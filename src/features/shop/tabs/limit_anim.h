#pragma once

#include "engine/scene/component.h"

class Image;

/// The hourglass on the locked offer of the timed shop. Its animation clip calls these functions.
class LimitAnim : public Component {
public:
    void ShowFirstSprite();
    void ShowSecondSprite();

    Ref<Image> lockImage;

    BOOST_DESCRIBE_CLASS(LimitAnim, (Component), (lockImage, ShowFirstSprite, ShowSecondSprite), (), ())
};
