#pragma once

#include "lifecycle/login_screen/login_panel.h"

class Button;

/// Lets guests bind their account to a platform account.
class BindingPanel : public LoginPanel {
public:
    void Created() override;

    Ref<SceneObject> buttonRow;

    BOOST_DESCRIBE_CLASS(BindingPanel, (LoginPanel), (buttonRow), (), ())
};

/// A `BindingPanel` with a button that starts the game. At present, players never see this panel, because `Show` starts
/// the game at once.
class BindThirdpartyPanel : public BindingPanel {
public:
    void Created() override;
    void Show() override;

    Ref<Button> startButton;

private:
    void StartGame();

    BOOST_DESCRIBE_CLASS(BindThirdpartyPanel, (BindingPanel), (startButton), (), ())
};

/// Warns guests that they can open their game only on this device, and lets them bind their account to a platform
/// account. At present, nothing opens this panel.
class BindTipPanel : public BindingPanel {
public:
    void Created() override;

    Ref<Button> closeButton;

    BOOST_DESCRIBE_CLASS(BindTipPanel, (BindingPanel), (closeButton), (), ())
};
