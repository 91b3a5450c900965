/*
 * Lets the player pick one of two payment services and reports the result through two callbacks.
 * `RefreshUI` fills in the goods and stores the callbacks, so it must be called for each order.
 * Either `Confirm` runs the first callback with the chosen service, or `OnHide` runs the second.
 */
#include "features/player/payment/choice_payment_ui_ctrl.h"

#include "config/rows/shop_rows.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/debug.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/toggle.h"
#include "features/player/payment/purchase_mgr.h"

template class RegisterClass<ChoicePaymentUICtrl>;

void ChoicePaymentUICtrl::OnCreate() {
    closeButton->clicked.Add(this, &ChoicePaymentUICtrl::Cancel);
    confirmButton->clicked.Add(this, &ChoicePaymentUICtrl::Confirm);
    weChatButton->clicked.Add([this] { Choose(kWeChat); });
    alibabaButton->clicked.Add([this] { Choose(kAliPay); });
    // Runs at creation, not at each opening, so the window reopens with the player's last choice.
    Choose(kAliPay);
}

void ChoicePaymentUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshToggleBg();
}

void ChoicePaymentUICtrl::RefreshUI(const RowPtr<PurchaseData>& tableData, const PurchaseItem& purchaseItem,
                                    std::function<void(int)> confirm, std::function<void()> cancel) {
    priceText->SetText("￥" + (tableData ? TextOf(tableData->priceCN) : purchaseItem.prcie));
    productName->SetText(tableData ? L10NMgr::GetText(tableData->productName) : InGameLanguage(purchaseItem.describe));
    // Replaces the callbacks of an earlier order without calling them.
    confirmCallback = std::move(confirm);
    cancelCallback = std::move(cancel);
}

void ChoicePaymentUICtrl::Choose(int kind) {
    weChatToggle->SetChecked(kind == kWeChat);
    alibabaToggle->SetChecked(kind == kAliPay);
    RefreshToggleBg();
}

void ChoicePaymentUICtrl::RefreshToggleBg() {
    weChatToggleBg->SetEnabled(weChatToggle->IsChecked());
    alibabaToggleBg->SetEnabled(alibabaToggle->IsChecked());
}

void ChoicePaymentUICtrl::Confirm() {
    const int kind = weChatToggle->IsChecked() ? kWeChat : kAliPay;
    Debug::LogFormat("玩家选择支付平台: {0}", kind);
    // Must come before `Hide`, or `OnHide` would cancel the order that was just confirmed.
    cancelCallback = nullptr;
    if (const auto confirm = std::exchange(confirmCallback, nullptr)) confirm(kind);
    Hide();
}

void ChoicePaymentUICtrl::Cancel() {
    Debug::Log("玩家选择取消支付");
    // Hiding is enough, because `OnHide` runs the cancel callback.
    Hide();
}

/// Cancels the order if the player has not confirmed it.
void ChoicePaymentUICtrl::OnHide() {
    UIBase::OnHide();
    // Taken out before the call, so hiding again cannot cancel twice.
    if (const auto cancel = std::exchange(cancelCallback, nullptr)) cancel();
}
