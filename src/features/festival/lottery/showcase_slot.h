#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Button;
class Image;
class Label;
class Rectangle;
class Skeleton;

/// Makes the box hop twice and rest, in an endless loop. Each hop rises from the y position `from` to `to`.
Task KeepBouncing(Ref<Rectangle> box, float from, float to);

/// One of the three best prizes of the lottery: a board object, a creature or a skin.
class ShowcaseSlot : public Component {
public:
    /// Shows the item as a still picture.
    void Show(int id);
    /// Animates the item that `Show` has shown: creatures and skins become moving figures, anything else hops. Returns
    /// the object type of the creature, or 0 for other items.
    int ShowIcon(int id);

    float pictureSize = 160;
    Ref<Button> mapObjectIconButton;
    Ref<Image> buttonAnimation, raityImage;
    Ref<Label> rewardNameText, rewardLevelText;
    Ref<Skeleton> skeleton;

private:
    TaskHandle bounce;

    BOOST_DESCRIBE_CLASS(ShowcaseSlot, (Component),
                         (pictureSize, mapObjectIconButton, buttonAnimation, raityImage, rewardNameText,
                          rewardLevelText, skeleton),
                         (), ())
};
