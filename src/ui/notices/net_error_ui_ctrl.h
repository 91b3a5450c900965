#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells the player about errors of the network and the protocol, one after another.
class NetErrorUICtrl : public UIBase {
public:
    using Confirmed = std::function<void()>;

    void OnCreate() override;
    /// Closed otherwise than by its button, as before a new login, it forgets what it had to tell.
    void OnHide() override;
    void Step(float seconds) override;

    /// The action runs when the player confirms this message. When too many wait already, it is dropped.
    void SetDetail(std::string_view title, std::string_view content, Confirmed confirmCallback);
    /// Shows a message without the player's id and the time.
    void SetDrageFullTipDetail(std::string_view title, std::string_view content, Confirmed confirmCallback);
    void OnConfirmButtonClick();

    Ref<Label> titleText, conentText, buttonText;
    Ref<Button> confirmButton;

private:
    struct Notice {
        std::string title, content;
        Confirmed confirmed;
    };
    std::deque<Notice> notices;
    bool isFirstShown = false;

    BOOST_DESCRIBE_CLASS(NetErrorUICtrl, (UIBase), (titleText, conentText, buttonText, confirmButton), (), ())
};
