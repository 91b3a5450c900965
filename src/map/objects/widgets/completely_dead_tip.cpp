/*
 * Shows a tip at full size and shrinks it to nothing after two seconds, or sooner if the game
 * state changes.
 */
#include "map/objects/widgets/completely_dead_tip.h"

#include "core/app/global_variable.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"

template class RegisterClass<CompletelyDeadTip>;

void CompletelyDeadTip::Created() {
    GlobalVariable::Event_GameStateChange.Add({this, [this](GameState) { HideTip(); }});
}

void CompletelyDeadTip::ShowTip() {
    timeOnlyId = {};
    // Stops a shrink that is still running, which would otherwise pull the restored scale back to
    // 0.
    KillTweens(*animTrans);
    Object().SetActive(true);
    animTrans->SetLocalScale({1, 1, 1});
    timeOnlyId = TimerMgr::OpenOneTimerWithSecond(2, {this, &CompletelyDeadTip::HideTip});
}

void CompletelyDeadTip::HideTip() {
    KillTweens(*animTrans);
    TweenScale(*animTrans, 0, 0.2f);
}
