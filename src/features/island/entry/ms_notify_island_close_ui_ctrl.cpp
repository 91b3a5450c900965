/*
 * Stops the island's timers and hides the guide steps as soon as the window appears, but goes home
 * only when the player presses the OK button.
 */
#include "features/island/entry/ms_notify_island_close_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "features/island/ms_model.h"
#include "guides/guide_progress.h"

template class RegisterClass<MSNotifyIslandCloseUICtrl>;

void MSNotifyIslandCloseUICtrl::OnCreate() {
    okButton->clicked.Add(this, [this] {
        Hide();
        MSModel::GoHome();
    });
}

void MSNotifyIslandCloseUICtrl::OnShow() {
    UIBase::OnShow();
    GuideProgress::HideAllSteps();
    MSModel::StopIslandTimers();
}
