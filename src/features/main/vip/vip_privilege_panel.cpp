/*
 * Shows one VIP level at a time, with arrows to page through the levels. Opening the panel and
 * clicking an arrow both end in `ShowLevel`, which has `VIPModel` rebuild its shared lists and
 * then copies them to the screen. A click on a gift is passed on as an event with the item's id.
 */
#include "features/main/vip/vip_privilege_panel.h"

#include <algorithm>

#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/vip/vip_model.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<VIPDesItem>;
template class RegisterClass<VIPGiftItem>;
template class RegisterClass<VIPPrivilegePanel>;

namespace {
constexpr int kBeforeLevel = 28200001, kAfterLevel = 28200017;
}

void VIPDesItem::Show(const std::string& showString) {
    desText->SetText(showString);
    tipImage->Object().SetActive(Index() == 0);
}

void VIPGiftItem::Show(const PrivilegeGiftData& data) {
    mountText->SetText(Format("x{0}", data.mount));
    giftIcon->SetPicture(GlobalVariable::GetMapObejctSprite(TextOf(data.id)));
}

void VIPPrivilegePanel::Created() {
    privileges.Bind(*privilegeList);
    gifts.Bind(*giftList);
    gifts.OnClick(&VIPGiftItem::iconButton, [this](const PrivilegeGiftData& gift) { Event_IconButtonClick(gift.id); });
    leftButton->clicked.Add({this, [this] { ShowLevel(privilegeVipLevel - 1); }});
    rightButton->clicked.Add({this, [this] { ShowLevel(privilegeVipLevel + 1); }});
    privilegeCloseButton->clicked.Add(
        {this, [this] { TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Hide); }});
}

void VIPPrivilegePanel::Open() {
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear);
    ShowLevel(PlayerModel::Data().VipLevel());
}

void VIPPrivilegePanel::ShowLevel(int level) {
    // Level 0 becomes 1, and level 9 with a maximum of 6 becomes 6. The lower bound is applied
    // last, so an empty table, whose maximum is 0, still gives 1.
    privilegeVipLevel = std::max(1, std::min(level, VIPModel::MaxVipLevel()));
    levelTitle->SetText(L10NMgr::GetText(kBeforeLevel) + TextOf(privilegeVipLevel) + L10NMgr::GetText(kAfterLevel));
    // Must come before the two `Show` calls, because the lists they read keep the previous level's
    // content until then.
    VIPModel::RefreshVIPPrivilegeData(privilegeVipLevel);
    privileges.Show(VIPModel::VIPPrivilegeDesList());
    gifts.Show(VIPModel::VIPPrivilegeGiftList());
    privileges.ScrollTo(0);
    gifts.ScrollTo(0);
    // Hiding the arrows at both ends keeps paging within the existing levels.
    leftButton->Object().SetActive(privilegeVipLevel > 1);
    rightButton->Object().SetActive(privilegeVipLevel < VIPModel::MaxVipLevel());
}
