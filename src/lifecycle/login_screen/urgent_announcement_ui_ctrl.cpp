/*
 * Fills the window with a title and a text, and runs an action when the player closes it. `Hide`
 * comes first, so the action finds the window already closed; an empty action is skipped.
 */
#include "lifecycle/login_screen/urgent_announcement_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<UrgentAnnouncementUICtrl>;

void UrgentAnnouncementUICtrl::OnCreate() {
    closeButton->clicked.Add(this, &UrgentAnnouncementUICtrl::OnCloseButtonClick);
}

void UrgentAnnouncementUICtrl::SetContent(std::string_view title, std::string_view content,
                                          std::function<void()> closed) {
    titleText->SetText(title);
    contentText->SetText(content);
    callback = std::move(closed);
}

void UrgentAnnouncementUICtrl::OnCloseButtonClick() {
    Hide();
    if (callback) callback();
}
