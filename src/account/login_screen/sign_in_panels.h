#pragma once

#include "account/login_screen/login_panel.h"

class Button;
class InputAccountPanel;
class Label;
class Toggle;

namespace GameProto {
enum Platform_type : int;
}

/// Offers the sign-ins that this device and its store have, to a player who has accepted the privacy policy.
class SignInPanel : public LoginPanel {
public:
    void Created() override;

    Ref<SceneObject> buttonRow;
    Ref<Button> guestButton;
    Ref<Toggle> privacyToggle;
    Ref<Label> privacyText;  ///< names both texts; a touch on a name opens it
    Ref<InputAccountPanel> inputAccountPanel;

protected:
    void CreatePlatformButtons();
    /// Tells the player when he has not.
    bool HasAgreed() const;
    void AccountButtonOnClick();
    virtual void SignIn(GameProto::Platform_type platform) = 0;

    BOOST_DESCRIBE_CLASS(SignInPanel, (LoginPanel),
                         (buttonRow, guestButton, privacyToggle, privacyText, inputAccountPanel), (), ())
};

/// For a player whom the device does not know, or may not sign in by itself.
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

/// For a player who has just signed out.
class LogoutPanel : public SignInPanel {
public:
    void Created() override;
    void Show() override;

private:
    void SignIn(GameProto::Platform_type platform) override;

    BOOST_DESCRIBE_CLASS(LogoutPanel, (SignInPanel), (), (), ())
};
