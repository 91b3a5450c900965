/*
 * Fills a title and an explanation into a window that plays its appear animation on each show.
 * Explain does both steps: it shows the window, then looks up the two texts by id and passes them
 * to RefreshUI.
 */
#include "ui/dialogs/describe_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/motion/ui_animation.h"
#include "ui/windows/ui_mgr.h"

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

void Explain(int titleId, int contentId) {
    auto* window = UIMgr::ShowUI<DescribeUI>("DescribeUI");
    // ShowUI can return null, and then the explanation is dropped.
    if (window) window->RefreshUI(L10NMgr::GetText(titleId), L10NMgr::GetText(contentId));
}
