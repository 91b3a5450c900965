#pragma once

#include "engine/scene/component.h"

class Skeleton;

/// Not used at present. Starts an animation at a random time, so that equal skeletons don't move in step.
class SkeletonRandomTrackTime : public Component {
public:
    void FirstStep() override;

    Ref<Skeleton> skeletonAnimation;

    BOOST_DESCRIBE_CLASS(SkeletonRandomTrackTime, (Component), (skeletonAnimation), (), ())
};
