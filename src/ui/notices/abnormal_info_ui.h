#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells that a league has changed since the player saw it in a list.
class AbnormalInfoUI : public UIBase {
public:
    void OnCreate() override;
    /// Runs after the player has confirmed.
    void SetCallback(std::function<void()> confirmed) { callback = std::move(confirmed); }

    Ref<SceneObject> background;
    Ref<Label> titleText, contentText, buttonText;
    Ref<Button> confirmButton;

private:
    void OnConfirmButtonClick();
    std::function<void()> callback;

    BOOST_DESCRIBE_CLASS(AbnormalInfoUI, (UIBase), (background, titleText, contentText, buttonText, confirmButton), (),
                         ())
};
