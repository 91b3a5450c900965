#include "ui/dialogs/description_window_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/motion/ui_animation.h"

static const RegisterClass<DescriptionWindowUI> registration;

Delegate<void()> DescriptionWindowUI::Event_OnOkButtonClick;

void DescriptionWindowUI::OnCreate() {
    titleText->SetText(L10NMgr::GetText(29800002));
    desOneText->SetText(L10NMgr::GetText(29800003));
    desTwoText->SetText(L10NMgr::GetText(29800004));
    okText->SetText(L10NMgr::GetText(29800005));
    okButton->clicked.Add(this, &DescriptionWindowUI::OnOkButtonClick);
}

void DescriptionWindowUI::OnShow() {
    UIBase::OnShow();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear);
}

void DescriptionWindowUI::OnOkButtonClick() {
    Event_OnOkButtonClick();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
