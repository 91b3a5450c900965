#include "map/objects/widgets/completely_dead_tip.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<CompletelyDeadTip>;

void CompletelyDeadTip::Created() {
    GlobalVariable::Event_GameStateChange.Add({this, [this](GameState) { HideTip(); }});
}

void CompletelyDeadTip::ShowTip() {
    if (!std::exchange(isInit, true)) {
        titleText->SetText(L10NMgr::GetText(24000001));
        desText->SetText(L10NMgr::GetText(24000002));
    }
    TimerMgr::CloseOneTimer(timeOnlyId);
    KillTweens(*animTrans);
    Object().SetActive(true);
    animTrans->SetLocalScale({1, 1, 1});
    timeOnlyId = TimerMgr::OpenOneTimerWithSecond(2, {this, &CompletelyDeadTip::HideTip});
}

void CompletelyDeadTip::HideTip() {
    KillTweens(*animTrans);
    TweenScale(*animTrans, 0, 0.2f);
}
