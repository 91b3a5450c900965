/*
 * Shows a sign in one of two forms: a hint with text or icon, or a button that asks for
 * confirmation. Each form switches the other off, because a pooled instance may have been used for
 * the other one before. `ShowClickConfirmButton` stores the target and the callback, and a click
 * on the button brings the two together.
 */
#include "map/touch/click_to_collect_tip.h"

#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/objects/map_object.h"

template class RegisterClass<ClickToCollectTip>;

namespace {
constexpr Vec3 kOnTheBoard{0.01f, 0.01f, 0.01f};
constexpr float kPopSeconds = 0.25f;
}  // namespace

void ClickToCollectTip::Created() {
    if (clickConfirmButton) clickConfirmButton->clicked.Add(this, &ClickToCollectTip::OnClickConfirmButton);
}

void ClickToCollectTip::ShowTip(Vec3 position, std::string_view text, SenceTipEnum type, SceneObject* parent) {
    confirmBody->Object().SetActive(false);
    animTran->SetActive(true);
    ShowSpecialOfferTip(position, text, type, parent);
}

void ClickToCollectTip::ShowSpecialOfferTip(Vec3 position, std::string_view text, SenceTipEnum type,
                                            SceneObject* parent) {
    tipType = type;
    // `Text` hides the icon and `Icon` hides the text, so any other type shows both.
    icon->Object().SetActive(type != SenceTipEnum::Text);
    tipText->Object().SetActive(type != SenceTipEnum::Icon);
    tipText->SetText(text);
    animTran->SetLocalScale({1, 1, 1});
    if (!parent) {
        Object().SetScale(kOnTheBoard);
        return Object().SetPosition(position);
    }
    Object().SetParent(parent, Keep::Local);
    Object().SetLocalPosition({});
    Object().SetLocalScale(kOnTheBoard);
}

void ClickToCollectTip::ShowClickConfirmButton(Vec3 position, std::string_view text, MapObject* target,
                                               Delegate<void(MapObject&)> callback) {
    if (callback) Event_ClickConfirmButtonOK = std::move(callback);
    tagert = target ? &target->Object() : nullptr;
    tipType = SenceTipEnum::ClickConfirmButton;

    SceneObject& body = confirmBody->Object();
    // An animation left from the last use would go on changing the scale and alpha that are reset
    // here.
    confirmAnimation.Kill();
    animTran->SetActive(false);
    body.SetActive(true);
    body.SetLocalScale({});
    confirmBody->SetAlpha(0);
    confirmClickText->SetText(text);
    confirmAnimation = Sequence::Start();
    // The button grows to 1.1 while it fades in, then settles at 1. Each part takes 0.25 s, so the
    // whole takes 0.5 s.
    confirmAnimation.Append(TweenScale(body, 1.1f, kPopSeconds))
        .Join(TweenAlpha(*confirmBody, 1, kPopSeconds))
        .Append(TweenScale(body, 1, kPopSeconds));

    // Without a target the tip keeps its parent and place, and a click on the button does nothing.
    if (!target) return;
    Object().SetParent(target->tipMountPosition ? target->tipMountPosition.Get() : &target->Object(), Keep::Local);
    Object().SetLocalScale(kOnTheBoard);
    // Must follow `SetParent`, which keeps the local position: a world position set earlier would
    // shift with the new parent.
    Object().SetPosition(position);
}

void ClickToCollectTip::OnClickConfirmButton() {
    if (tagert) Event_ClickConfirmButtonOK(*tagert->Get<MapObject>());
}

void ClickToCollectTip::HideAfterDelay(int seconds) {
    // Only deactivates the tip and does not return it to the pool. A further call replaces the
    // timer, so the last delay counts.
    hideTimer =
        TimerMgr::OpenOneTimerWithSecond(static_cast<float>(seconds), [tip = UseRef(&Object())](const std::any&) {
            if (tip) tip->SetActive(false);
        });
}
