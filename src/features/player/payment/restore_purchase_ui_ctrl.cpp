/*
 * Drives a window that asks the store again for unfinished purchases. OnShow writes the normal
 * texts at each showing, so a failure text from RestoreFailed lasts only until the window is shown
 * again. The restore button only starts the process, through PurchaseMgr::ManuallyRestore.
 */
#include "features/player/payment/restore_purchase_ui_ctrl.h"

#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/player/payment/purchase_mgr.h"
#include "ui/notices/link_server_data.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<RestorePurchaseUICtrl>;

namespace {
constexpr int kTitle = 31500001, kContent = 31500002, kFailedTitle = 31500007, kFailedContent = 31500008,
              kSameStoreAccount = 31500014;
}

void RestorePurchaseUICtrl::OnCreate() {
    contactUsButton->clicked.Add([] { UIMgr::ShowUI("SendMailUI"); });
    restoreButton->clicked.Add([] {
        GlobalVariable::ShowLinkServer({LinkServerEnum::Shop_Restore});
        PurchaseMgr::ManuallyRestore();
    });
}

void RestorePurchaseUICtrl::OnShow() {
    UIBase::OnShow();
    titleText->SetText(L10NMgr::GetText(kTitle));
    contentText->SetText(L10NMgr::GetText(kContent));
    // Set on each platform, because an empty text must replace whatever the label held before.
    contentText1->SetText(Device::Get().platform == "iOS" ? L10NMgr::GetText(kSameStoreAccount) : "");
}

// Leaves contentText1 as OnShow set it. Call this after OnShow, which would overwrite the failure
// texts.
void RestorePurchaseUICtrl::RestoreFailed(std::string_view info) {
    titleText->SetText(L10NMgr::GetText(kFailedTitle));
    contentText->SetText(Format("{0}\n{1}", L10NMgr::GetText(kFailedContent), info));
}
