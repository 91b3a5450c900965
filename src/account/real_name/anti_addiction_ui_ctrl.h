#pragma once

#include <functional>

#include "engine/scene/clock.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells a minor that this is no time to play, and closes by itself after five seconds.
class AntiAddictionUICtrl : public UIBase {
public:
    void OnCreate() override;
    void Step(float seconds) override;
    /// Starts the countdown; the action runs when the notice has closed.
    void ShowDisableGameTime(std::function<void()> closeAction);

    Ref<SceneObject> background;
    Ref<Label> describe;
    Ref<Button> confirmButton;
    Ref<Label> confirmButtonText;

private:
    void ShowSecondsLeft(int seconds);
    void Confirm();

    std::function<void()> callback;
    Stopwatch shownFor;  ///< real time: a reconnect stops the game's
    int secondsLeft = 0;

    BOOST_DESCRIBE_CLASS(AntiAddictionUICtrl, (UIBase), (background, describe, confirmButton, confirmButtonText), (),
                         ())
};
