#pragma once

#include <string_view>

#include "engine/scene/component.h"

class MapObject;
class Skeleton;

/// Shows that a miracle would eat what the player holds, and how it takes it.
class MSMiracleSkeleton : public Component {
public:
    void PlaceOn(MapObject& miracle, float height);
    void SetLayer(std::string_view layerName, int order);  ///< around that
    void PlayTouWeiAnimation();                            ///< the hint
    /// The meal, or the new star that it brought; then it goes back to its pool.
    void PlayTiShiSkeleton(bool startUp);
    void ClearAnimation();

    Ref<Skeleton> shengxingSkeleton;
    Ref<Skeleton> tishiSkeleton1, tishiSkeleton2;  ///< the hint in front of the miracle and behind it

private:
    void ShowHint(bool isHint);

    int timer = -1;

    BOOST_DESCRIBE_CLASS(MSMiracleSkeleton, (Component), (shengxingSkeleton, tishiSkeleton1, tishiSkeleton2), (), ())
};
