/*
 * Registers the component and lets `ShowUI` return the object it is called on.
 */
#include "ui/hide_reward_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<HideRewardUICtrl> registration;

HideRewardUICtrl* HideRewardUICtrl::ShowUI(std::vector<ShowObjectData>, std::function<void()>, bool) {
    return this;
}
