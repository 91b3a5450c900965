#include "map/panels/seallock_unlock_effect.h"

#include "engine/scene/register.h"

static const RegisterClass<SeallockUnlockEffect> registration;

void SeallockUnlockEffect::PlayUnlockAnimation(std::function<void()> callback) {
    if (callback) callback();
}
void SeallockUnlockEffect::PlayIdleAnimation(std::function<void()>) {}
