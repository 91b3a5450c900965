#pragma once

#include <atomic>

#include "core/time/time_stop.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Tells the player that the connection was lost. The button leads back to the login; it can be pressed after a few
/// seconds. The game's time stands still meanwhile.
class ReConnectUI : public UIBase {
public:
    static constexpr int CONNECTION_LOST = 30700004, NETWORK_CHANGED = 30700005, AWAY_TOO_LONG = 30700006,
                         LOST_WHILE_LOADING = 30700007;
    /// Text id of the reason why the connection was lost. Any thread may set it; do so before closing the connection.
    static constinit std::atomic<int> ErrorTextLocalizeKey;

    void OnCreate() override;
    void OnShow() override;
    void OnHide() override;
    void Step(float seconds) override;

    Ref<Button> closeBtn;
    Ref<Label> closeText, title, timestamp, describe;
    Ref<Image> buttonImage;

private:
    void CloseButtonOnClick();
    void ShowCountdown();

    float countdownTime = 0;  ///< seconds until the button works
    TimeStop timeStop;

    BOOST_DESCRIBE_CLASS(ReConnectUI, (UIBase), (closeBtn, closeText, title, timestamp, describe, buttonImage), (), ())
};
