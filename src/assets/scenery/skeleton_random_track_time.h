#pragma once

#include "engine/scene/component.h"

class Skeleton;

/// In no layout today. For several skeletons alike that should not move in step: starts the animation somewhere in its
/// middle.
class SkeletonRandomTrackTime : public Component {
public:
    void FirstStep() override;

    Ref<Skeleton> skeletonAnimation;

    BOOST_DESCRIBE_CLASS(SkeletonRandomTrackTime, (Component), (skeletonAnimation), (), ())
};
