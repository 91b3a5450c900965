#pragma once

#include "core/scene/bindable_component.h"

class MapObject;
class TouchBox;

/// Stands hidden below one figure of a creature and shows where the creature's anchors belong in that look.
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
