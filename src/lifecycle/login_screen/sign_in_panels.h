#pragma once

#include "lifecycle/login_screen/login_panel.h"

class Button;
class InputAccountPanel;
class Label;
class Toggle;

namespace GameProto {
enum Platform_type : int;
}

/// Offers the ways to sign in that this device and its store support. Signing in with a platform account usually
/// requires accepting the privacy policy first.
class SignInPanel : public LoginPanel {
public:
    void Created() override;

    Ref<SceneObject> buttonRow;
    Ref<Button> guestButton;
    Ref<Toggle> privacyToggle;
    /// Contains links to the user agreement and the privacy policy.
    Ref<Label> privacyText;
    Ref<InputAccountPanel> inputAccountPanel;

protected:
    void CreatePlatformButtons();
    /// True if the player has accepted the privacy policy and the user agreement. If not, asks the player to accept
    /// them.
    bool HasAgreed() const;
    void AccountButtonOnClick();
    virtual void SignIn(GameProto::Platform_type platform) = 0;

    BOOST_DESCRIBE_CLASS(SignInPanel, (LoginPanel),
                         (buttonRow, guestButton, privacyToggle, privacyText, inputAccountPanel), (), ())
};

/// The sign-in panel for players who can't be logged in silently. If they have a saved account, `Show` usually starts
/// the platform's sign-in at once.
class FirstLoginUI : public SignInPanel {
public:
    void Created() override;
    void Show() override;

    Ref<Button> accountButton, liveButton;
    Ref<SceneObject> liveSignInArea;

private:
    void SignIn(GameProto::Platform_type platform) override;
    void GuestButtonOnClick();

    BOOST_DESCRIBE_CLASS(FirstLoginUI, (SignInPanel), (accountButton, liveButton, liveSignInArea), (), ())
};

/// The sign-in panel for players who have just signed out.
class LogoutPanel : public SignInPanel {
public:
    void Created() override;
    void Show() override;

private:
    void SignIn(GameProto::Platform_type platform) override;

    BOOST_DESCRIBE_CLASS(LogoutPanel, (SignInPanel), (), (), ())
};
