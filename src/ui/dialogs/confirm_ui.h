#pragma once

#include <functional>
#include <string_view>

#include "engine/base/math.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Yes/no question. Show it, then fill it: each show starts empty. The answer arrives after the dialog has closed, so
/// the callback may ask the next question.
class ConfirmUI : public UIBase {
public:
    enum class YesButtonSize : int { Small, Middle, Large, XLarge };

    void OnCreate() override;
    void OnShow() override;

    void SetTitleText(std::string_view titleText);
    void SetContentText(std::string_view contentText);
    void SetYesButtonText(std::string_view yesButtonText);
    void SetNoButtonText(std::string_view noButtonText);
    void SetCallback(std::function<void(bool)> confirmCallback) { callback = std::move(confirmCallback); }
    /// Without it the dialog only tells something. The other button moves to the middle either way, and keeps its size
    /// in later questions.
    void SetNoButtonVisible(bool visible, YesButtonSize yesButtonSize);
    /// Until the next show "no" is the bright button: for what cannot be undone.
    void RecommendNo();
    /// False: it stays open whatever is pressed, until the next show.
    void SetAutoHideAfterPressButton(bool autoHide) { autoHideAfterPressButton = autoHide; }

    void YesButtonOnClick() { Answer(true); }
    void NoButtonOnClick() { Answer(false); }

    Ref<Label> title, content;
    Ref<Button> yesButton, noButton;
    Ref<Label> yesText, noText;
    Ref<SceneObject> background;

private:
    void Answer(bool yes);
    void SwapFaces();

    std::function<void(bool)> callback;
    Vec2 defaultYesButtonPosition;
    bool autoHideAfterPressButton = true, recommendsNo = false;

    BOOST_DESCRIBE_CLASS(ConfirmUI, (UIBase), (title, content, yesButton, noButton, yesText, noText, background), (),
                         ())
};
