#pragma once

#include <functional>
#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Tells the player that a festival or another activity has ended.
class MonthActivityOverUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void SetEventTemplateOverDetail(std::string_view title, std::string_view content,
                                    std::function<void()> closeCallback);
    void SetEventTemplateOverDetail(std::string_view title, std::string_view content, std::string_view buttonText,
                                    std::function<void()> closeCallback);

    std::function<void()> Event_Closed;  ///< called after the player has closed the window
    Ref<Label> titleText, descriptionText, closeButtonText;
    Ref<Button> closeButton;

private:
    void Close();

    BOOST_DESCRIBE_CLASS(MonthActivityOverUI, (UIBase), (titleText, descriptionText, closeButtonText, closeButton), (),
                         ())
};
