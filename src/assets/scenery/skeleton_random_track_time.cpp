/*
 * Moves track 0 to a random part of its length, once, at the first step.
 */
#include "assets/scenery/skeleton_random_track_time.h"

#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"

template class RegisterClass<SkeletonRandomTrackTime>;

void SkeletonRandomTrackTime::FirstStep() {
    // An empty track has no time to set.
    if (skeletonAnimation->PlayingOn(0).empty()) return;
    skeletonAnimation->SetTrackTime(0, skeletonAnimation->TrackEnd(0) * RandomFloat(0, 1));
}
