#pragma once

#include "account/login_screen/login_panel.h"

class Button;

/// Lets a guest keep his game under an account of a platform.
class BindingPanel : public LoginPanel {
public:
    void Created() override;

    Ref<SceneObject> buttonRow;

    BOOST_DESCRIBE_CLASS(BindingPanel, (LoginPanel), (buttonRow), (), ())
};

/// Offers it beside the way into the game. Showing it takes that way at once.
class BindThirdpartyPanel : public BindingPanel {
public:
    void Created() override;
    void Show() override;

    Ref<Button> startButton;

private:
    void StartGame();

    BOOST_DESCRIBE_CLASS(BindThirdpartyPanel, (BindingPanel), (startButton), (), ())
};

/// Warns a guest that only this device leads to his game, and offers to bind it.
class BindTipPanel : public BindingPanel {
public:
    void Created() override;

    Ref<Button> closeButton;

    BOOST_DESCRIBE_CLASS(BindTipPanel, (BindingPanel), (closeButton), (), ())
};
