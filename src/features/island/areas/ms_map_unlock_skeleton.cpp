/*
 * Shows one of two animated locks, looping an idle animation until the area is opened. The opening
 * animation then plays once, and a timer of the same length returns the lock to its pool.
 */
#include "features/island/areas/ms_map_unlock_skeleton.h"

#include "config/rows/island_rows.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "features/island/areas/area_lock.h"
#include "features/island/island_tools.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<MSMapUnlockSkeleton>;

void MSMapUnlockSkeleton::Init(int kind) {
    value = kind;
    gemSkeleton->Object().SetActive(kind == 1);
    glorySkeleton->Object().SetActive(kind == 2);
    for (const auto& figure : {gemSkeleton, glorySkeleton}) {
        figure->Initialize();
        figure->Play(0, "idle", true);
    }
}

void MSMapUnlockSkeleton::PlaySkeletonAnimation(const GreenHillMapUnlockData& data) {
    // Islander areas have no such lock, so their rows are ignored.
    if (data.type != kGemLock && data.type != kGloryLock) return;
    Skeleton& figure = data.type == kGemLock ? *gemSkeleton : *glorySkeleton;
    figure.Play(0, "idle2", false);
    // Keeping the timer in a member lets `ClearAnimation` drop it if the lock returns to the pool
    // early.
    timer = TimerMgr::OpenOneTimerWithSecond(
        island::LengthOf(figure, "idle2"),
        {this, [this] { PoolMgr_MSMapUnlockSkeleton::RecycleOneMSMapUnlockSkeleton(this); }});
}
