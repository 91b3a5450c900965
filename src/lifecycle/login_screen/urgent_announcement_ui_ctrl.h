/*
 * Declares a window whose title, text and closing action are set together by `SetContent`.
 */
#pragma once

#include <functional>
#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Says why nobody can play at the moment.
class UrgentAnnouncementUICtrl : public UIBase {
public:
    void OnCreate() override;
    void SetContent(std::string_view title, std::string_view content, std::function<void()> closed);

    Ref<Label> titleText, contentText, closeButtonText;
    Ref<Button> closeButton;

private:
    void OnCloseButtonClick();
    // May be empty. It is kept after the window closes, until the next `SetContent` replaces it.
    std::function<void()> callback;

    BOOST_DESCRIBE_CLASS(UrgentAnnouncementUICtrl, (UIBase), (titleText, contentText, closeButtonText, closeButton), (),
                         ())
};
