#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
class Label;

/// A button for signing in with a platform account, in the look that the platform requires.
class ThirdpartyButton : public Component {
public:
    Ref<Button> button;
    Ref<Image> buttonImage, buttonImageMenCeng;  ///< `buttonImageMenCeng` covers `buttonImage`
    Ref<Label> buttonText;
    Ref<Image> buttonImageText, buttonIcon;

    BOOST_DESCRIBE_CLASS(ThirdpartyButton, (Component),
                         (button, buttonImage, buttonImageMenCeng, buttonText, buttonImageText, buttonIcon), (), ())
};
