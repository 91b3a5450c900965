#include "features/main/vip/vip_level_up_ui.h"

#include "assets/sound/sound_mgr.h"
#include "config/agreed_values.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/scene/task.h"
#include "engine/text/label.h"
#include "features/social/mail_model.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<VIPLevelUpUI>;

namespace {
constexpr int kGiftIsInMail = 92300027, kMailOpensLater = 92300064;
}  // namespace

void VIPLevelUpUI::OnShow() {
    UIBase::OnShow();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear);
    vipMountText->SetText(TextOf(PlayerModel::Data().VipLevel()));
    const bool hasMail = PlayerModel::Data().Level() >= AgreedValues::RightDoorsLevel;
    giftText->SetText(
        Format(L10NMgr::GetText(hasMail ? kGiftIsInMail : kMailOpensLater), AgreedValues::RightDoorsLevel));
    celebration->SetActive(false);
    StartTask(*this, Celebrate());
    MailModel::RequestMailList();
}

// Closes the window after the celebration, because it has no button. Do not use `TimerMgr` here: a reload may clear its
// timers, and the window would stay open.
Task VIPLevelUpUI::Celebrate() {
    co_await WaitSeconds(1);
    celebration->SetActive(true);
    co_await WaitSeconds(0.3f);
    SoundMgr::PlayVipUpgrade();
    co_await WaitSeconds(2.7f);
    TimerOver();
}

void VIPLevelUpUI::TimerOver() {
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).SetScaleIntervalValue(1, 1).OnComplete([this] {
        Hide();
    });
}
