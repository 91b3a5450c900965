/*
 * Finds double presses by comparing each press with the one before it, and calls `DoubleClick` on
 * the object when both hit it in time. A press on nothing ends the wait.
 */
#include "map/touch/double_click_mgr.h"

#include <utility>

#include "engine/base/format.h"
#include "engine/input/gestures.h"
#include "engine/scene/register.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/objects/map_object.h"
#include "map/reports/guide_log_up_load.h"

template class RegisterClass<DoubleClickMgr>;

constinit Ref<DoubleClickMgr> DoubleClickMgr::instance;

void DoubleClickMgr::DoubleClick(Vec2, SceneObject* tagert, const Gesture& press) {
    MapObject* pressed = tagert ? tagert->Get<MapObject>() : nullptr;
    // With the previous press at 5000 ms and `earliest` at 5250 ms the gap is 0.25 s, within the
    // default limit of 0.3 s.
    const float gap = static_cast<float>(press.earliest - std::exchange(firstPress, press.time)) / 1000;
    // In the tutorial for double taps, accept slow ones as well, or slow players would be stuck.
    const bool isSoonEnough =
        gap <= intervalTime ||
        GuideProgress::IsRunningAt(TutorialSection::NewMandatory_DoubleCollect, GuideStep::DoubleCollect);
    const bool isSecond = pressed && startMonitor && currentSceneObject.Get() == tagert && isSoonEnough;
    // A completed pair ends the wait, so three quick presses make one double press, not two.
    startMonitor = pressed && !isSecond;
    if (pressed) currentSceneObject = tagert;
    if (!isSecond) return;
    GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType::DoubleTap, GuideLog_TargetType::MapObject,
                                   TextOf(pressed->Id()));
    pressed->DoubleClick();
}
