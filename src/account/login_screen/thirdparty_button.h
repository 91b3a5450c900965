#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
class Label;

/// Signs in with an account of a platform, and looks as that platform wants it.
class ThirdpartyButton : public Component {
public:
    Ref<Button> button;
    Ref<Image> buttonImage, buttonImageMenCeng;  ///< the second lies over the first
    Ref<Label> buttonText;
    Ref<Image> buttonImageText, buttonIcon;

    BOOST_DESCRIBE_CLASS(ThirdpartyButton, (Component),
                         (button, buttonImage, buttonImageMenCeng, buttonText, buttonImageText, buttonIcon), (), ())
};
