/*
 * Copies the animation lengths and event times of a skeleton plan into maps that are searched by
 * name.
 */
#include "assets/scenery/skeleton_animation_time.h"

#include "engine/motion/skeleton_plan.h"

void SkeletonAnimationTime::SetData(std::string_view name, const SkeletonPlan& plan) {
    skeletonName = name;
    for (const KeyedAnimation& animation : plan.Animations()) {
        const auto [entry, isNew] = timeDic.try_emplace(animation.name);
        if (!isNew) continue;
        entry->second.time = animation.length;
        // If an event name is repeated, the entry listed first counts.
        for (const TimedEvent& event : animation.events) entry->second.eventTimeDic.try_emplace(event.name, event.time);
    }
}
