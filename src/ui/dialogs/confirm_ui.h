#pragma once

#include <functional>
#include <string_view>

#include "engine/base/math.h"
#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Asks a yes/no question. Set the texts and the callback after showing the dialog, because each show clears them. By
/// default, the dialog closes before the callback runs, so the callback may show the dialog again.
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
    /// Shows or hides the "no" button, and moves the "yes" button to the middle. The size of the "yes" button is kept
    /// for later questions.
    void SetNoButtonVisible(bool visible, YesButtonSize yesButtonSize);
    /// Highlights "no" instead of "yes", for actions that cannot be undone. The next show resets this.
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
