#include "ui/dialogs/describe_ui.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<DescribeUI>;

void DescribeUI::OnCreate() {
    closeButton->clicked.Add(this, &UIBase::Hide);
}

void DescribeUI::OnShow() {
    UIBase::OnShow();
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear);
}

void DescribeUI::RefreshUI(std::string_view title, std::string_view content) {
    titleText->SetText(title);
    contentText->SetText(content);
}
