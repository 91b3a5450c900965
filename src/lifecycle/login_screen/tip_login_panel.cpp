/*
 * Keeps two endless tweens running on a label. `Step` starts them whenever the label has none, so
 * the pulse begins again after `TurnedOff` has stopped it.
 */
#include "lifecycle/login_screen/tip_login_panel.h"

#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"

template class RegisterClass<TipLoginPanel>;

void TipLoginPanel::Step(float) {
    if (IsTweening(*tipText)) return;
    // Tweens stopped halfway leave odd values behind, so each pulse starts from full opacity and
    // normal size.
    tipText->SetColor({1, 1, 1, 1});
    tipText->Object().SetLocalScale({1, 1, 1});
    TweenColor(*tipText, {1, 1, 1, 0.7f}, 1).SetLoops(-1, LoopType::Yoyo);
    TweenScale(tipText->Object(), 1.2f, 1).SetLoops(-1, LoopType::Yoyo);
}

void TipLoginPanel::TurnedOff() {
    if (!tipText) return;
    KillTweens(*tipText);
    KillTweens(tipText->Object());
}
