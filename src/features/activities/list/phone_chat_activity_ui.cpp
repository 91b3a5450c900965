/*
 * Shows the gift for binding a phone number in its own window and leads the player to the page
 * where the number is bound. The gift is prepared once in OnCreate() and started again at each
 * OnShow().
 */
#include "features/activities/list/phone_chat_activity_ui.h"

#include "core/app/is_in.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/activities/all_activity_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PhoneChatActivityUI>;

void PhoneChatActivityUI::OnCreate() {
    bindPhoneButton->clicked.Add(this, &PhoneChatActivityUI::OnBindPhoneButtonClick);
    InitGift();
}

void PhoneChatActivityUI::OnShow() {
    UIBase::OnShow();
    ShowGift();
    // The way to the page is open only from the main scene. Elsewhere a text takes the place of
    // the button.
    const bool isAtHome = IsIn(GameState::MainSceneMode);
    bindPhoneButton->Object().SetActive(isAtHome);
    notAtHomeText->SetActive(!isAtHome);
}

void PhoneChatActivityUI::OnBindPhoneButtonClick() {
    Hide();
    if (UIMgr::IsOpen("ChatUI")) UIMgr::HideUI("ChatUI");
    auto* hub = UIMgr::ShowUI<AllActivityUICtrl>("AllActivityUI");
    if (!hub) return;
    // Switches the hub to the activity list first, then picks the page within it.
    hub->RefreshUI(AllActivityUICtrl::ContentType::ActivityTask, false);
    hub->ActivityTaskContent()->ShowActivity(ActivityTaskUIModel::BIND_MOBILE_ACTIVITY_ID);
}
