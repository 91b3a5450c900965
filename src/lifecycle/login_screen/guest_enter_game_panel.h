#pragma once

#include "lifecycle/login_screen/login_panel.h"

class Button;
class Label;
class TextInput;

/// Lets a new player choose a name and enter the game.
class GuestEnterGamePanel : public LoginPanel {
public:
    static constexpr std::size_t Name_String_Count = 21;  ///< bytes

    void Created() override;
    using LoginPanel::Show;
    void Show() override;

    Ref<TextInput> nameInput;
    Ref<Button> randomNameButton, startButton, backButton;
    Ref<SceneObject> accountArea;  ///< shows app reviewers their account and password
    Ref<Label> accountText, passwordText;

private:
    void StartButtonOnClick();

    BOOST_DESCRIBE_CLASS(GuestEnterGamePanel, (LoginPanel),
                         (nameInput, randomNameButton, startButton, backButton, accountArea, accountText, passwordText),
                         (), ())
};
