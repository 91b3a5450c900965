#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells the player that an alliance has changed since it was shown in a list.
class AbnormalInfoUI : public UIBase {
public:
    void OnCreate() override;
    /// Sets the action that runs after the player has confirmed.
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
