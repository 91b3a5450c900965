/*
 * Lets animations and buttons act on scene objects. `SkeletonButton` subscribes to the button on
 * its own object, and `Follow` turns each reported state into a skeleton animation. `skeleton`
 * must be set before a state arrives, because it is used without a check.
 */
#include "core/scene/animation_hooks.h"

#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"

template class RegisterClass<MecAnimEventTrigger>;
template class RegisterClass<ChangeLayerOnTip>;
template class RegisterClass<SkeletonButton>;

void ChangeLayerOnTip::OnStateEnter() {
    Object().SetFirstSibling();
}

void SkeletonButton::Skeleton_Press() {
    skeleton->Play(0, "press", false);
}
void SkeletonButton::Skeleton_HighLighted() {
    skeleton->Play(0, "ip", false);
}
void SkeletonButton::Skeleton_Normal() {
    skeleton->Play(0, "idle", false);
}

void SkeletonButton::Created() {
    // Without a button nothing is subscribed, but the `Skeleton_` methods can still be called
    // directly.
    if (Button* button = Object().Get<Button>()) button->stateChanged.Add(this, &SkeletonButton::Follow);
}

void SkeletonButton::Follow(ButtonState state) {
    switch (state) {
        case ButtonState::Pressed:
            return Skeleton_Press();
        case ButtonState::Highlighted:
            return Skeleton_HighLighted();
        case ButtonState::Normal:
            return Skeleton_Normal();
    }
}
