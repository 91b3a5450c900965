#pragma once

#include "engine/scene/component.h"
#include "engine/scene/object.h"

class Button;
class Image;

/// The button of a tab in the shop window.
class ShopTab : public Component {
public:
    void ShowLocked(bool isLocked);
    void ShowSelected(bool isSelected, Vec2 size);

    Ref<Button> tabButton;
    Ref<Image> buttonImage, labelImage;
    Ref<SceneObject> lockIcon, redPoint;

    BOOST_DESCRIBE_CLASS(ShopTab, (Component), (tabButton, buttonImage, labelImage, lockIcon, redPoint), (), ())
};
