#pragma once

#include <map>
#include <string>
#include <string_view>

class SkeletonPlan;

/// One animation: how long it lasts, and when each of its events happens first.
struct SkeletonAnimationEventTime {
    float time = 0;
    std::map<std::string, float, std::less<>> eventTimeDic;
};

/// The animations of a figure by name. Ask `PoolMgr_SkeletonAnimationTime` for them.
struct SkeletonAnimationTime {
    std::string skeletonName;
    std::map<std::string, SkeletonAnimationEventTime, std::less<>> timeDic;

    void SetData(std::string_view name, const SkeletonPlan& plan);
};
