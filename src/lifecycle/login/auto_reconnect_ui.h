#pragma once

#include "core/time/time_stop.h"
#include "ui/windows/ui_base.h"

class Image;

/// Covers and pauses the game while it reconnects by itself.
class AutoReconnectUI : public UIBase {
public:
    static constexpr float DISPLAY_EXPIRE_TIME = 15;  ///< seconds until the reconnect is given up

    void OnShow() override;
    void OnHide() override;
    void Step(float seconds) override;
    /// Starts the countdown after which the reconnect is given up.
    static void StartExpireTimer();

    Ref<Image> connectLostTip;

private:
    void GiveUp();

    TimeStop timeStop;

    BOOST_DESCRIBE_CLASS(AutoReconnectUI, (UIBase), (connectLostTip), (), ())
};
