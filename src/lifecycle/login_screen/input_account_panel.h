#pragma once

#include "engine/base/event.h"
#include "lifecycle/login_screen/login_panel.h"

class Button;
class TextInput;

/// Asks for the name and password of an account. App reviewers log in this way.
class InputAccountPanel : public LoginPanel {
public:
    static constinit Event<void()> Event_ShowPanel, Event_HidePanel;

    void Created() override;
    using LoginPanel::Show;
    void Show() override;
    void Hide() override;

    Ref<TextInput> accountInput, passwordInput;
    Ref<Button> loginButton, backButton;

private:
    void LoginButtonOnClick();

    BOOST_DESCRIBE_CLASS(InputAccountPanel, (LoginPanel), (accountInput, passwordInput, loginButton, backButton), (),
                         ())
};
