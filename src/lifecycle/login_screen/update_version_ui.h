#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;

/// Offers a newer version of the game. Open the window with `UIMgr` first, then call `ShowUI`.
class UpdateVersionUI : public UIBase {
public:
    void OnCreate() override;

    /// Sets the actions of the buttons. The window stays open after `update`, but closes before `cancel` is called.
    void ShowUI(std::function<void()> update, std::function<void()> cancel);

    Ref<SceneObject> background;
    Ref<Button> updateButton, cancleButton;

private:
    void OnUpdateButtonClick();
    void OnCancleButtonClick();

    std::function<void()> updateCallback, cancleCallback;

    BOOST_DESCRIBE_CLASS(UpdateVersionUI, (UIBase), (background, updateButton, cancleButton), (), ())
};
