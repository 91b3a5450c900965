/*
 * Starts tweens when a component is turned on and kills them when it is turned off.
 * `UITweenBase::TurnedOn` calls the `Begin` of the derived class, which applies the start state
 * and returns the tweens, and then gives each of them its ease, delay and loops. No tween is
 * stored, so `TurnedOff` stops them through the object or drawable on which they act.
 */
#include "ui/motion/ui_tween.h"

#include "engine/base/random.h"
#include "engine/draw/sprite.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<UITweenAlpha>;
template class RegisterClass<UITweenPosition>;
template class RegisterClass<UITweenScale>;

void UITweenBase::TurnedOn() {
    // Drawn once, outside the loop, so that all images and sprites of one fade wait equally long.
    const float wait = randomDelay ? RandomFloat(randomDelayRange.x, randomDelayRange.y) : delay;
    for (Tween& tween : Begin()) {
        if (userCruveEase) {
            tween.SetEase(curveEase);
        } else {
            tween.SetEase(ease);
        }
        tween.SetDelay(wait).SetLoops(loopCount, loopType);
    }
}

std::vector<Drawable*> UITweenAlpha::Targets() const {
    std::vector<Drawable*> targets;
    for (Drawable* drawable : Object().GetAllBelow<Drawable>(true)) {
        if (!includeChildren && &drawable->Object() != &Object()) continue;
        if (dynamic_cast<Image*>(drawable) || dynamic_cast<Sprite*>(drawable)) targets.push_back(drawable);
    }
    return targets;
}

std::vector<Tween> UITweenAlpha::Begin() {
    std::vector<Tween> tweens;
    for (Drawable* target : Targets()) {
        // Set directly and not left to the tween, so the start value already shows during the
        // delay.
        target->SetAlpha(start);
        tweens.push_back(TweenAlpha(*target, end, duration));
    }
    return tweens;
}

void UITweenAlpha::TurnedOff() {
    for (Drawable* target : Targets()) KillTweens(*target);
}

std::vector<Tween> UITweenPosition::Begin() {
    if (isLocal) {
        Object().SetLocalPosition(start);
        return {TweenLocalPosition(Object(), end, duration)};
    }
    Object().SetPosition(start);
    return {TweenPosition(Object(), end, duration)};
}

void UITweenPosition::TurnedOff() {
    KillTweens(Object());
}

std::vector<Tween> UITweenScale::Begin() {
    Object().SetLocalScale(start);
    return {TweenScale(Object(), end, duration)};
}

void UITweenScale::TurnedOff() {
    KillTweens(Object());
}
