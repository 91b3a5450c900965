// The part of `MSUICtrl` that handles its buttons.

#include "account/analytics/tdga_model.h"
#include "engine/ui/button.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/orders/ms_order_ui.h"
#include "features/island/screen/ms_currency_bar.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "storage/player_profile.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/notices/toast.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kNotOpenYet = 33300017;

/// Returns `isOpen`. If it is false, tells the player that this feature is not open yet.
bool MayOpen(bool isOpen) {
    if (!isOpen) ShowToast(kNotOpenYet);
    return isOpen;
}

// Guards the shortcuts to the shop and the fox window. `OnShopButtonClick` does not use it,
// because `ShowShopButton` can show that button while the section is still incomplete, and this
// check would refuse the press.
bool MayShop() {
    return MayOpen(GuideProgress::IsTutorialComplete(TutorialSection::MSShopUnLockGuide));
}

void CountClick(std::string_view button) {
    TDGAModel::UserRightEvent(SelfEvent::MS_ButtonClick, "统计各按钮点击次数", button);
}

void OnPrestigeButtonClick() {
    CountClick("荣耀按钮");
    TDGAModel::UserDefineEvent(SelfEvent::MS_GloryButtonClick, "MS_GloryButtonClick");
    OverChat::ShowOverChat("MSGloryUI");
}

void OnOrderButtonClick() {
    // Runs even if the orders turn out to be closed. The window is then opened through `UIMgr`
    // with a starting tab, which the `ShowOverChat` calls in the other handlers do not pass.
    OverChat::CheckChatUI();
    if (!MayOpen(island::AreOrdersOpen())) return;
    TDGAModel::UserRightEvent(SelfEvent::MS_OpenOrderUIWay, "统计玩家通过不同渠道打开订单界面的次数", "点击订单按钮");
    UIMgr::ShowUI("MSOrderUI", MountainsSeasOrderEnum::Order);
}

void OnShopButtonClick() {
    CountClick("商店按钮");
    OverChat::ShowOverChat("MSShopUI");
}

void OnHandBookButtonClick() {
    // The glory level is reported for the first press only, while `CountClick` below counts every
    // press.
    if (island::IsFirstTime(PlayerProfile::LoadMS_GloryLevel_FirstClickHandbook,
                            PlayerProfile::SaveMS_GloryLevel_FirstClickHandbook)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_GloryLevel_FirstClickHandbook, "首次点击图鉴按钮时的青丘荣耀等级",
                                  MSGloryModel::GloryLevel());
    }
    CountClick("图鉴按钮");
    OverChat::ShowOverChat("MSHandBookUI");
}

void OnFoxBarButtonClick() {
    if (MayShop()) OverChat::ShowOverChat("MSWorkerUI");
}

void OnBackBaseCampButtonClick() {
    // During this one tutorial step the press is ignored without a notice, so the player stays on
    // the island.
    if (!GuideProgress::IsRunningAt(TutorialSection::MSMergeNpcGuide, GuideStep::FirstIslandArea)) MSModel::GoHome();
}

// Builds a click handler for one shop tab. The tab is captured by value because the handler
// outlives this call. `MayShop` is asked at each press, so completing the tutorial takes effect
// without binding again.
auto OpensShopAt(MountainsShopTag tab) {
    return [tab] {
        if (MayShop()) island::ShowShop(tab);
    };
}
}  // namespace

void MSUICtrl::BindButtons() {
    // These handlers use nothing of the window, so they are added without an owner, unlike the
    // subscriptions in `BindEvents`.
    prestigeButton->clicked.Add(&OnPrestigeButtonClick);
    orderButton->clicked.Add(&OnOrderButtonClick);
    shopButton->clicked.Add(&OnShopButtonClick);
    chatButton->clicked.Add([] { UIMgr::ShowUI("ChatUI"); });
    backBaseCampButton->clicked.Add(&OnBackBaseCampButtonClick);
    handBookButton->clicked.Add(&OnHandBookButtonClick);
    foxBarButton->clicked.Add(&OnFoxBarButtonClick);
    strenghtBarButton->clicked.Add(OpensShopAt(MountainsShopTag::Strength));
    currencyBar->Event_OnClick.Add(OpensShopAt(MountainsShopTag::Lingshi));
    gemBar->Event_OnClick.Add(OpensShopAt(MountainsShopTag::Pay));
}
