#pragma once

#include <functional>
#include <string_view>

#include "engine/base/math.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Asks a yes/no question. Each show begins with empty texts, so set them after showing the dialog. The callback runs
/// after the dialog has closed, so it may ask the next question.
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
    /// Shows or hides the "no" button; without it, the dialog only informs. In both cases, moves the "yes" button to
    /// the middle and changes its size. The new size also applies to later questions.
    void SetNoButtonVisible(bool visible, YesButtonSize yesButtonSize);
    /// Makes "no" the bright button until the next show. For actions that cannot be undone.
    void RecommendNo();
    /// If false, the buttons do not close the dialog. The next show resets this to true.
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
