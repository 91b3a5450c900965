#pragma once

#include "core/scene/bindable_component.h"

class MapObject;
class TouchBox;

/// Marks the positions of a creature's anchors, such as its shadow and health bar, for one skin. It is a hidden object
/// inside the skin's figure.
class SkinPostionMsg : public BindableComponent {
public:
    static constexpr bool kOptionalRefs = true;

    void SetSkinPostionMsg(MapObject& creature) const;
    void Created() override;

    Ref<TouchBox> touchBox;
    Ref<SceneObject> shadow, hitPosition, hpPostion, progressbarMount, articleMount, tipMountPosition;

    BOOST_DESCRIBE_CLASS(SkinPostionMsg, (BindableComponent),
                         (touchBox, shadow, hitPosition, hpPostion, progressbarMount, articleMount, tipMountPosition),
                         (), ())
};
