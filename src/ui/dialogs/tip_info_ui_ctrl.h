#pragma once

#include <functional>
#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Asks a short question. Show "TipInforUI", set `showCancel` to false if there is nothing to refuse, then call one of
/// the functions that set the texts. The actions of the buttons are dropped when the window closes.
class TipInfoUICtrl : public UIBase {
public:
    using Action = std::function<void()>;

    void OnCreate() override;
    void OnShow() override { showCancel = true; }
    void OnHide() override;

    void SetDetail(std::string_view titleText, std::string_view text, Action confirm);
    void SetDetail(std::string_view titleText, std::string_view text, Action confirm, Action close);
    /// Like `SetDetail`, but with the texts of the two buttons swapped. `close` is the action of the close button.
    void SetPlunderWinningDetail(std::string_view titleText, std::string_view text, Action close, Action confirm);
    void SetEventTemplateOverDetail(std::string_view titleText, std::string_view text, Action confirm);

    void OnConfirmButtonClick();
    void OnCloseButtonClick();

    static constinit bool showCancel;
    static Action Event_Closed, Event_CloseButtonClick;

    Ref<Button> closeBtn, confirmButton;
    Ref<Label> confirmButtonText, closeText, title, describe;

private:
    void Fill(std::string_view titleText, std::string_view text, int closeLabel, int confirmLabel);

    BOOST_DESCRIBE_CLASS(TipInfoUICtrl, (UIBase),
                         (closeBtn, confirmButton, confirmButtonText, closeText, title, describe), (), ())
};
