/*
 * Keeps a progress bar at the position of a board object and fills it from the timer of the
 * object's production.
 */
#include "map/objects/producers/derivative_progressbar.h"

#include <algorithm>

#include "core/time/timer_mgr.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "map/objects/map_object.h"
#include "ui/widgets/qel_slider.h"

template class RegisterClass<DerivativeProgressbar>;

void DerivativeProgressbar::Init(int newTimer, float newDerivativeTime, MapObject& newMapObject) {
    // Must be set before the other overload runs, because that one divides by it. Called alone,
    // the other overload keeps the earlier duration.
    derivativeTime = newDerivativeTime;
    Init(newTimer, newMapObject);
}

void DerivativeProgressbar::Init(int newTimer, MapObject& newMapObject) {
    timer = newTimer;
    mapObject = &newMapObject;
    if (derivativeTime > 0) {
        qelSlider->SetValueWithOutAnimation(Clamp01(TimerMgr::GetRemainTimeToFloat(timer) / derivativeTime));
    }
}

void DerivativeProgressbar::Step(float) {
    if (!mapObject) return;
    const SceneObject* anchor = mapObject->derivativeProgressbar.Get();
    // Follows the object in each step, even when no timer is open.
    Object().SetPosition((anchor ? *anchor : mapObject->Object()).Position());
    qelSlider->Object().SetActive(mapObject->IsOn());  // clouds may still hide the object
    if (!TimerMgr::IsTimerOpen(timer) || derivativeTime <= 0) return;
    // With 5 of 20 seconds left, 15 are done and the bar goes to 0.75.
    const float done = derivativeTime - TimerMgr::GetRemainTimeToFloat(timer);
    qelSlider->SetValue(std::min(done / derivativeTime, 1.0f));
}
