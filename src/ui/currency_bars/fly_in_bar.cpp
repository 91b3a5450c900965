/*
 * Sends an icon from a UI element to the bar and reacts when it lands. The message carries the
 * icon's target and a callback. On arrival the callback plays the sound and the effect, pulses the
 * number and refreshes the amount through the subclass.
 */
#include "ui/currency_bars/fly_in_bar.h"

#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly.h"
#include "ui/windows/sorting_layer_def.h"

void FlyInBar::PlayFlyInAnimationFromUIElement(const Image& uiElement, int changeCount) {
    AnimMgr::PlayTipFlyAnimation(Addressed(TipFlyMessage::From(uiElement), changeCount));
}

TipFlyMessage FlyInBar::Addressed(TipFlyMessage message, int count) {
    message.endPos = icon->Position();
    message.count = count;
    message.callback = [self = Ref(this)](TipFly& arrived) { self->TipFlyCallback(arrived); };
    return message;
}

void FlyInBar::TipFlyCallback(TipFly& arrived) {
    VFXMgr::RemoveTrailVFX(&arrived.Object());
    PlayArrivalSound();
    VFXMgr::PlayGetResourceVFX(icon->Position(), SortingLayerDef::UI_EFFECT);
    SceneObject& number = Number().Object();
    // The two steps run one after the other: up to 1.3 times the size, then back to 1, in 0.3
    // seconds altogether.
    Sequence::Start().Append(TweenScale(number, 1.3f, 0.15f)).Append(TweenScale(number, 1, 0.15f));
    RefreshValueWithAnimation();
}
