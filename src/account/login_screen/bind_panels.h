#pragma once

#include "account/login_screen/login_panel.h"

class Button;

/// Lets a guest bind the game to a platform account.
class BindingPanel : public LoginPanel {
public:
    void Created() override;

    Ref<SceneObject> buttonRow;

    BOOST_DESCRIBE_CLASS(BindingPanel, (LoginPanel), (buttonRow), (), ())
};

/// Offers the binding together with a button to enter the game. At present, players never see the panel, because `Show`
/// enters the game at once.
class BindThirdpartyPanel : public BindingPanel {
public:
    void Created() override;
    void Show() override;

    Ref<Button> startButton;

private:
    void StartGame();

    BOOST_DESCRIBE_CLASS(BindThirdpartyPanel, (BindingPanel), (startButton), (), ())
};

/// Warns guests that they can open their game only on this device, and offers to bind it to a platform account.
class BindTipPanel : public BindingPanel {
public:
    void Created() override;

    Ref<Button> closeButton;

    BOOST_DESCRIBE_CLASS(BindTipPanel, (BindingPanel), (closeButton), (), ())
};
