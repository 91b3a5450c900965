/*
 * Puts the choice between two payment services to the player and answers through the confirm or
 * the cancel callback that came with the order.
 */
#pragma once

#include <functional>

#include "config/row.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class Toggle;
struct PurchaseData;
struct PurchaseItem;

/// Asks the player which of two payment services to use.
class ChoicePaymentUICtrl : public UIBase {
public:
    // These values end up in `PurchaseItem::weChatOrAliPay`, where 0 means that no choice was
    // made, so neither may be 0.
    static constexpr int kWeChat = 1, kAliPay = 2;

    /// Shows the name and price from `tableData`, or from `purchaseItem` if `tableData` is null.
    void RefreshUI(const RowPtr<PurchaseData>& tableData, const PurchaseItem& purchaseItem,
                   std::function<void(int)> confirm, std::function<void()> cancel);
    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;

    Ref<Label> priceText, productName;
    Ref<Button> closeButton, confirmButton, weChatButton, alibabaButton;
    Ref<Image> weChatToggleBg, alibabaToggleBg;
    Ref<Toggle> weChatToggle, alibabaToggle;

private:
    // Checks the toggle of `kind` and unchecks the other, so that one service is selected.
    void Choose(int kind);
    void RefreshToggleBg();
    void Confirm();
    void Cancel();

    std::function<void(int)> confirmCallback;
    // Null once used or after a confirmation; `OnHide` then cancels nothing.
    std::function<void()> cancelCallback;

    BOOST_DESCRIBE_CLASS(ChoicePaymentUICtrl, (UIBase),
                         (priceText, productName, closeButton, confirmButton, weChatButton, alibabaButton,
                          weChatToggleBg, alibabaToggleBg, weChatToggle, alibabaToggle),
                         (), ())
};
