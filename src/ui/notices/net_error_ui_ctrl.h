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
    void Step(float seconds) override;

    /// The action runs when the player confirms this message. When too many wait already, it is dropped.
    void SetDetail(std::string_view title, std::string_view content, Confirmed confirmCallback);
    /// The same without the player's id and the time.
    void SetDrageFullTipDetail(std::string_view title, std::string_view content, Confirmed confirmCallback);
    void OnConfirmButtonClick();

    Ref<Label> titleText, conentText, buttonText;
    Ref<Button> confirmButton;

private:
    struct Notice {
        std::string title, content;
    };
    std::deque<Notice> waiting;
    std::deque<Confirmed> confirmCallbackQueue;  ///< also that of the message on the screen
    bool showNext = true;

    BOOST_DESCRIBE_CLASS(NetErrorUICtrl, (UIBase), (titleText, conentText, buttonText, confirmButton), (), ())
};
