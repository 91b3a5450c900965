#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Asks whether the player wants to quit the game. The back key opens this window, and closes it again.
class QuitGameUI : public UIBase {
public:
    void OnCreate() override;

    Ref<Label> title, content, yesText, noText;
    Ref<Button> yesButton, noButton;

private:
    void YesButtonOnClick();

    BOOST_DESCRIBE_CLASS(QuitGameUI, (UIBase), (title, content, yesText, noText, yesButton, noButton), (), ())
};
