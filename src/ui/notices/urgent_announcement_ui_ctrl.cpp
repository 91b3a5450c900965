/*
 * Connects the close button and sets its caption on creation, then keeps the callback from
 * `SetContent` until the player closes the window.
 */
#include "ui/notices/urgent_announcement_ui_ctrl.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

static const RegisterClass<UrgentAnnouncementUICtrl> registration;

static constexpr int kGotIt = 22900023;

void UrgentAnnouncementUICtrl::OnCreate() {
    closeButton->clicked.Add(this, &UrgentAnnouncementUICtrl::OnCloseButtonClick);
    closeButtonText->SetText(L10NMgr::GetText(kGotIt));
}

void UrgentAnnouncementUICtrl::SetContent(std::string_view title, std::string_view content,
                                          std::function<void()> closed) {
    titleText->SetText(title);
    contentText->SetText(content);
    // Replaces the callback of an earlier call, even if the new one is empty.
    callback = std::move(closed);
}

void UrgentAnnouncementUICtrl::OnCloseButtonClick() {
    Hide();
    // Checked because calling an empty `std::function` throws.
    if (callback) callback();
}
