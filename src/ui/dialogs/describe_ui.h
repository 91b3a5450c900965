#pragma once

#include <string_view>

#include "ui/windows/ui_base.h"

class Button;
class Label;

/// Shows a title and an explanation. Call `Explain`, or show the window and then call `RefreshUI`.
class DescribeUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;
    void RefreshUI(std::string_view title, std::string_view content);

    Ref<SceneObject> background;
    Ref<Button> closeButton;
    Ref<Label> titleText, contentText;

    BOOST_DESCRIBE_CLASS(DescribeUI, (UIBase), (background, closeButton, titleText, contentText), (), ())
};

/// Shows a `DescribeUI` with the texts that have these ids.
void Explain(int titleId, int contentId);
