#pragma once

#include "ui/windows/ui_base.h"

class Image;

/// Covers the game while it connects anew by itself. Timers, tweens and the game's time stand still meanwhile, pushes
/// of the server wait, and only what opens above the cover takes touches.
class AutoReconnectUI : public UIBase {
public:
    static constexpr float DISPLAY_EXPIRE_TIME = 15;  ///< seconds until it gives up

    void OnShow() override;
    void OnHide() override;
    void Step(float seconds) override;
    /// From now on the new connection may take that long.
    static void StartExpireTimer();

    Ref<Image> connectLostTip;

private:
    void GiveUp();

    BOOST_DESCRIBE_CLASS(AutoReconnectUI, (UIBase), (connectLostTip), (), ())
};
