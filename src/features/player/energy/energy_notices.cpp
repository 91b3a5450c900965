/*
 * Fills in the texts of the energy notices and animates the backdrops of two of them; the window
 * for sufficient energy also passes on the press of its start button as an event.
 */
#include "features/player/energy/energy_notices.h"

#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/player/energy/ap_not_enough_ui_ctrl.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<APFullUICtrl>;
template class RegisterClass<APNotEnoughTutorialUICtrl>;
template class RegisterClass<APEnoughUICtrl>;

namespace {
constexpr int kFullTip = 22300003, kExplanation = 30300065;
}

void APFullUICtrl::OnCreate() {
    tipText->SetText(Format("{0}{1}", ComUtil::Expression_Warning, L10NMgr::GetText(kFullTip)));
}

void APFullUICtrl::OnShow() {
    UIBase::OnShow();
    // Read when the window opens; nothing here updates the number while it stays open.
    countText->SetText(TextOf(PlayerModel::Data().CurrentAP()));
}

void APNotEnoughTutorialUICtrl::OnCreate() {
    contentText->SetText(ComUtil::GetStringAdd(ComUtil::Expression_Warning, ComUtil::Text_Space,
                                               Format(L10NMgr::GetText(kExplanation), ComUtil::Expression_AP)));
}

void APNotEnoughTutorialUICtrl::OnHide() {
    UIBase::OnHide();
    TransformExpansion::PlayUIAnimation(*backGround, UIAnimationEnum::Hide);
}

void APEnoughUICtrl::OnCreate() {
    // Raises the same event as a completed purchase, so its handlers run alike whether the energy
    // was bought or recovered.
    startButton->clicked.Add([] { APNotEnoughUICtrl::Event_BuyAPSucceed(); });
}

void APEnoughUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Only this overload starts the animation, so the window must be opened with a parameter.
    TransformExpansion::PlayUIAnimation(*backGround, UIAnimationEnum::Appear);
}
