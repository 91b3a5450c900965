#pragma once

#include <functional>
#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Asks a short question. After showing the window, call one of the functions that set the texts. To hide the close
/// button, set `showCancel` to false between these two calls.
class TipInfoUICtrl : public UIBase {
public:
    using Action = std::function<void()>;

    void OnCreate() override;
    void OnShow() override { showCancel = true; }
    void OnHide() override;

    void SetDetail(std::string_view titleText, std::string_view text, Action confirm);
    void SetDetail(std::string_view titleText, std::string_view text, Action confirm, Action close);
    /// Like `SetDetail`, but the close button says "OK" and the confirm button "Cancel". Note that `close` comes before
    /// `confirm`.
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
