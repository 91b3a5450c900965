#pragma once

#include <string_view>

#include "engine/scene/component.h"

class MapObject;
class Skeleton;

/// Shows that a miracle would eat the object that the player drags, and animates the meal.
class MSMiracleSkeleton : public Component {
public:
    void PlaceOn(MapObject& miracle, float height);
    /// Draws the effect in front of and behind the miracle, which is at `order`.
    void SetLayer(std::string_view layerName, int order);
    void PlayTouWeiAnimation();  ///< shows the hint
    /// Plays the meal or the gain of a star, and then returns to the pool.
    void PlayTiShiSkeleton(bool startUp);
    void ClearAnimation();

    Ref<Skeleton> shengxingSkeleton;
    Ref<Skeleton> tishiSkeleton1, tishiSkeleton2;  ///< the hint in front of the miracle and behind it

private:
    void ShowHint(bool isHint);

    int timer = -1;

    BOOST_DESCRIBE_CLASS(MSMiracleSkeleton, (Component), (shengxingSkeleton, tishiSkeleton1, tishiSkeleton2), (), ())
};
