#pragma once

#include <string_view>

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

class MapObject;
class Skeleton;

/// Shows a hint that a miracle eats the dragged object, and plays the animation when the miracle has eaten.
class MSMiracleSkeleton : public Component {
public:
    void PlaceOn(MapObject& miracle, float height);
    /// `order` is the miracle's sorting order. Parts of the effect are drawn in front of the miracle, others behind it.
    void SetLayer(std::string_view layerName, int order);
    void PlayTouWeiAnimation();  ///< shows the hint
    /// Plays the animation for a gained star if `startUp` is true, otherwise the one for eating. Then returns to the
    /// pool.
    void PlayTiShiSkeleton(bool startUp);
    void ClearAnimation() { timer = {}; }  ///< `ItemsInUse` calls this when the widget returns to its pool early

    Ref<Skeleton> shengxingSkeleton;
    Ref<Skeleton> tishiSkeleton1, tishiSkeleton2;  ///< the hint's parts in front of and behind the miracle

private:
    void ShowHint(bool isHint);

    OwnedTimer timer;

    BOOST_DESCRIBE_CLASS(MSMiracleSkeleton, (Component), (shengxingSkeleton, tishiSkeleton1, tishiSkeleton2), (), ())
};
