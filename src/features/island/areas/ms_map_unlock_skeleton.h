#pragma once

#include "engine/scene/component.h"

class Skeleton;
struct GreenHillMapUnlockData;

/// The animated lock over an area of the island that is for sale.
class MSMapUnlockSkeleton : public Component {
public:
    void Init(int value);  ///< 1 shows the lock of a single area, 2 that of the glory pass
    /// Plays the opening of the lock, then returns it to its pool.
    void PlaySkeletonAnimation(const GreenHillMapUnlockData& data);
    void ClearAnimation();

    Ref<Skeleton> gemSkeleton, glorySkeleton;
    int value = 0;

private:
    int timer = -1;

    BOOST_DESCRIBE_CLASS(MSMapUnlockSkeleton, (Component), (gemSkeleton, glorySkeleton), (), ())
};
