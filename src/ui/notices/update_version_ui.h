#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;

/// Offers a newer version of the game. Show the window, then set the actions of its buttons.
class UpdateVersionUI : public UIBase {
public:
    void OnCreate() override;

    /// The window stays open when `update` is called, and closes before `cancel` is called.
    void ShowUI(std::function<void()> update, std::function<void()> cancel);

    Ref<SceneObject> background;
    Ref<Button> updateButton, cancleButton;

private:
    void OnUpdateButtonClick();
    void OnCancleButtonClick();

    std::function<void()> updateCallback, cancleCallback;

    BOOST_DESCRIBE_CLASS(UpdateVersionUI, (UIBase), (background, updateButton, cancleButton), (), ())
};
