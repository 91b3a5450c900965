#pragma once

#include "engine/scene/component.h"

class Skeleton;

/// Starts the skeleton's animation somewhere in its middle, so that several alike do not move in step.
class SkeletonRandomTrackTime : public Component {
public:
    void FirstStep() override;

    Ref<Skeleton> skeletonAnimation;

    BOOST_DESCRIBE_CLASS(SkeletonRandomTrackTime, (Component), (skeletonAnimation), (), ())
};
