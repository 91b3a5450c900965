#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "core/time/time_stop.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Shows errors and warnings one after another, for example that a server cannot be found, or that there are too many
/// creatures on the board.
class NetErrorUICtrl : public UIBase {
public:
    using Confirmed = std::function<void()>;

    void OnCreate() override;
    /// Drops all waiting messages, unless the player has closed the window with its button.
    void OnHide() override;
    void Step(float seconds) override;

    /// Adds a message with the player's id and the time, unless too many are waiting. `confirmCallback` runs when the
    /// player confirms the message.
    void SetDetail(std::string_view title, std::string_view content, Confirmed confirmCallback);
    /// Like `SetDetail`, but without the player's id and the time.
    void SetDrageFullTipDetail(std::string_view title, std::string_view content, Confirmed confirmCallback);
    /// Stops the game's time until the window closes. Call after the connection was lost.
    void StopTime() { timeStop.Begin(); }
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
    TimeStop timeStop;

    BOOST_DESCRIBE_CLASS(NetErrorUICtrl, (UIBase), (titleText, conentText, buttonText, confirmButton), (), ())
};
