#pragma once

#include <functional>

#include "engine/base/clock.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells minors that they may not play now. Closes by itself after five seconds.
class AntiAddictionUICtrl : public UIBase {
public:
    void OnCreate() override;
    void Step(float seconds) override;
    /// Starts the countdown. `closeAction` runs when the window has closed.
    void ShowDisableGameTime(std::function<void()> closeAction);

    Ref<SceneObject> background;
    Ref<Label> describe;
    Ref<Button> confirmButton;
    Ref<Label> confirmButtonText;

private:
    void ShowSecondsLeft(int seconds);
    void Confirm();

    std::function<void()> callback;
    Stopwatch shownFor;  ///< in real time, because the game's clock stops during a reconnect
    int secondsLeft = 0;

    BOOST_DESCRIBE_CLASS(AntiAddictionUICtrl, (UIBase), (background, describe, confirmButton, confirmButtonText), (),
                         ())
};
