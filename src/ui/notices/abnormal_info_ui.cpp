/*
 * Fills a message window with fixed texts when it is created and animates its background each time
 * it is shown. The button hides the window first and then runs the callback.
 */
#include "ui/notices/abnormal_info_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/motion/ui_animation.h"

static const RegisterClass<AbnormalInfoUI> registration;

static constexpr int kTitle = 22900018, kContent = 22900019, kButton = 22900020;

void AbnormalInfoUI::OnCreate() {
    confirmButton->clicked.Add(this, &AbnormalInfoUI::OnConfirmButtonClick);
    titleText->SetText(L10NMgr::GetText(kTitle));
    contentText->SetText(L10NMgr::GetText(kContent));
    buttonText->SetText(L10NMgr::GetText(kButton));
}

void AbnormalInfoUI::OnShow() {
    UIBase::OnShow();
    TransformExpansion::PlayUIAnimation(*background, UIAnimationEnum::Appear).SetMaskEnable(false);
}

void AbnormalInfoUI::OnConfirmButtonClick() {
    Hide();
    // No callback may have been set, and calling an empty `std::function` would throw.
    if (callback) callback();
}
