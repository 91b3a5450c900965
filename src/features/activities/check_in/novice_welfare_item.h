#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"
#include "features/activities/check_in/check_in_records.h"

class Button;

/// Shows the reward of one of a new player's first seven days.
class NoviceWelfareItem : public Component {
public:
    void SetData(const NoviceWelfareGameData& noviceDay);
    void PlayCanReceiveAnimation();
    /// Stops the animation that `PlayCanReceiveAnimation` has started.
    void ResetMembers();

    Ref<SceneObject> lighting_1, lighting_3;
    Ref<Label> vipScore, count, day;
    Ref<Button> itemButton;
    Ref<Image> itemImage;
    Ref<SceneObject> canReceiveImage;
    Ref<SceneObject> receivedBG;
    Ref<Image> receivedIcon;

private:
    Tween canReceiveAnimation, imageScaleAnimation;

    BOOST_DESCRIBE_CLASS(NoviceWelfareItem, (Component),
                         (lighting_1, lighting_3, vipScore, count, day, itemButton, itemImage, canReceiveImage,
                          receivedBG, receivedIcon),
                         (), ())
};
