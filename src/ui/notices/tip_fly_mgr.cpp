/*
 * Queues icons and starts the whole batch in the next `Step`, where their start positions can be
 * compared and their starts staggered. Both ends of a flight are projected onto one canvas,
 * whichever camera shows the start, and the length measured there sets the flight time. Recycling
 * also takes an icon off the queue, so that it doesn't start after its return to the pool.
 */
#include "ui/notices/tip_fly_mgr.h"

#include <utility>

#include "core/player/com_util.h"
#include "engine/draw/camera.h"
#include "engine/scene/register.h"
#include "engine/ui/rectangle.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly.h"
#include "ui/pools/items_in_use.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<TipFlyMgr>;

constinit Ref<TipFlyMgr> TipFlyMgr::instance;
constinit Event<const Camera*()> TipFlyMgr::Event_GetBoardCamera;

namespace {
/// Icons that start in the next step.
constinit std::vector<Ref<TipFly>> tipList;
}  // namespace

ComponentPool<TipFly>& TipFlyMgr::TipFlyPool() {
    return SharedPool<TipFly>();
}

void TipFlyMgr::AddTipFly(TipFly& icon) {
    tipList.emplace_back(&icon);
}

void TipFlyMgr::RecycleTipFly(TipFly& icon) {
    VFXMgr::RemoveTrailVFX(&icon.Object());
    std::erase(tipList, Ref<TipFly>(&icon));
    TipFlyPool().RecycleInstance(&icon);
}

void TipFlyMgr::ClearAllTipFly() {
    // The loop runs over a copy of the list, because `ClearAnimation` returns icons to the pool,
    // which shortens the original.
    for (const Ref<TipFly>& icon : TipFlyPool().GetOutPoolList()) {
        if (icon) icon->ClearAnimation();
    }
}

TipFlyMgr::Way TipFlyMgr::FindWay(const TipFlyMessage& message) {
    const Camera& windowCamera = *UIMgr::WindowCamera();
    const auto place = [](const Camera& camera, Vec3 position) {
        return ComUtil::WorldToCanvasPosition(*TipFlyCanvas(), camera, position);
    };
    return {place(message.startFromMap ? **Event_GetBoardCamera() : windowCamera, message.startPos),
            place(windowCamera, message.endPos)};
}

float TipFlyMgr::GetMoveTime(const TipFlyMessage& message) {
    const auto [start, end] = FindWay(message);
    // With the default settings, 400 units take 400 / 800 * 0.8 = 0.4 seconds.
    return ::Distance(start, end) / Distance() * Time();
}

/// Starts the waiting icons, all at once. Only icons with `DelayForSamePoint` at the position of the first icon start
/// one after another.
void TipFlyMgr::Step(float) {
    if (tipList.empty()) return;
    // Emptied before the loop, so that an icon added during a start waits for the next step.
    const std::vector<Ref<TipFly>> icons = std::exchange(tipList, {});
    const Ref<TipFly>& first = icons.front();
    int followers = 0;
    for (const Ref<TipFly>& icon : icons) {
        const bool follows =
            icon != first && icon->DelayForSamePoint() && ::Distance(icon->Data().startPos, first->Data().startPos) < 1;
        // With the default delay, three icons at one position start after 0, 0.1 and 0.2 seconds.
        icon->MoveToTagert(follows ? DelayTime() * static_cast<float>(++followers) : 0);
    }
}
