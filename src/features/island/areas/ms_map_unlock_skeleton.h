#pragma once

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

class Skeleton;
struct GreenHillMapUnlockData;

/// The animated lock over an area of the island that is for sale.
class MSMapUnlockSkeleton : public Component {
public:
    /// Shows the lock of the area that is sold on its own (1), or of the area that comes with the glory pass (2).
    void Init(int value);
    /// Plays the opening animation, then returns the lock to its pool.
    void PlaySkeletonAnimation(const GreenHillMapUnlockData& data);
    void ClearAnimation() { timer = {}; }  ///< `ItemsInUse` calls this when the widget returns to its pool early

    Ref<Skeleton> gemSkeleton, glorySkeleton;
    int value = 0;

private:
    OwnedTimer timer;

    BOOST_DESCRIBE_CLASS(MSMapUnlockSkeleton, (Component), (gemSkeleton, glorySkeleton), (), ())
};
