#pragma once

#include <map>
#include <string>
#include <string_view>

class SkeletonPlan;

/// The duration of an animation, and the time when each of its events first happens.
struct SkeletonAnimationEventTime {
    float time = 0;
    std::map<std::string, float, std::less<>> eventTimeDic;
};

/// How long each animation of a skeleton lasts, and when its events happen. Provided by
/// `PoolMgr_SkeletonAnimationTime`.
struct SkeletonAnimationTime {
    std::string skeletonName;
    std::map<std::string, SkeletonAnimationEventTime, std::less<>> timeDic;

    void SetData(std::string_view name, const SkeletonPlan& plan);
};
