#pragma once

#include "engine/scene/component.h"

class Skeleton;
struct GreenHillMapUnlockData;

/// The figure that lies over an area of the island which is bought.
class MSMapUnlockSkeleton : public Component {
public:
    void Init(int value);  ///< 1 for gems, 2 for the glory pass
    /// The lock opens, and then goes back to its pool.
    void PlaySkeletonAnimation(const GreenHillMapUnlockData& data);
    void ClearAnimation();

    Ref<Skeleton> gemSkeleton, glorySkeleton;
    int value = 0;

private:
    int timer = -1;

    BOOST_DESCRIBE_CLASS(MSMapUnlockSkeleton, (Component), (gemSkeleton, glorySkeleton), (), ())
};
