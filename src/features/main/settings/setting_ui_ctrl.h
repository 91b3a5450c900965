#pragma once

#include "core/time/timer.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class SettingItem;

/// The panel with the switches for notifications that call the player back into the game.
class SettingNotificationInterface : public Component {
public:
    void Open();
    void Created() override;

    Ref<Button> notificationCloseButton;

    BOOST_DESCRIBE_CLASS(SettingNotificationInterface, (Component), (notificationCloseButton), (), ())
};

/// The settings window, with buttons for contacting customer support and for signing out.
class SettingUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> closeButton, notificationButton, resetBallsButton, rateButton, privacyButton, contactButton,
        signOutButton, tipCloseButton;
    Ref<Label> privacyText, tipText;
    Ref<Image> tipPanel;
    Ref<SettingNotificationInterface> notificationPanel;

private:
    void ShowTip(SettingItem& item);
    void HideTip();
    bool IsTipGrowing() const;

    DelayAction pendingHide;

    BOOST_DESCRIBE_CLASS(SettingUICtrl, (UIBase),
                         (closeButton, notificationButton, resetBallsButton, rateButton, privacyButton, contactButton,
                          signOutButton, tipCloseButton, privacyText, tipText, tipPanel, notificationPanel),
                         (), ())
};
