#pragma once

#include "core/scene/bindable_component.h"

class MapObject;
class TouchBox;

/// A hidden object below each figure of a creature. It marks the positions of the creature's anchors for this figure.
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
