#include "features/island/areas/ms_map_unlock_skeleton.h"

#include "engine/scene/register.h"

static const RegisterClass<MSMapUnlockSkeleton> registration;

void MSMapUnlockSkeleton::Init(int) {}                                             // STUB
void MSMapUnlockSkeleton::PlaySkeletonAnimation(const GreenHillMapUnlockData&) {}  // STUB
