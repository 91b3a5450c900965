/*
 * Runs the shop window: chooses the page, locks the tabs that the current map does not offer, and
 * keeps the countdowns running. The static currentTag is the shared state; callers and tab
 * handlers set it and then call RefreshUI. That method applies the locks first, which may replace
 * currentTag, and then selects the matching tab and fills its component. Step works separately
 * from this and rewrites the countdown texts when the second changes or shownSecond was reset to
 * -1.
 */
#include "features/shop/shop_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "core/time/time_util.h"
#include "core/time/timer_mgr.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_data.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/shop/market/activity_tag_component.h"
#include "features/shop/shop_ui_model.h"
#include "features/shop/tabs/limit_tag_component.h"
#include "features/shop/tabs/pay_tag_component.h"
#include "features/shop/tabs/shop_tab.h"
#include "features/shop/tabs/shop_tag_component.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_kind.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ShopUICtrl>;

namespace {
constexpr int kMarketRefreshesIn = 28700022;
}

void ShopUICtrl::ShowTag(ShopTag tag) {
    auto* shop = UIMgr::GetUI<ShopUICtrl>("ShopUI");
    // Reuses the window if UIMgr already has it. If it cannot be shown either, nothing happens and
    // currentTag keeps its old value.
    if (!shop) shop = UIMgr::ShowUI<ShopUICtrl>("ShopUI");
    if (shop) shop->RefrshUI(tag);
}

void ShopUICtrl::ShowFor(DMDataID currency) {
    const bool isAtHome = IsIn(GameState::MainSceneMode);
    // Gems lead to the paid goods everywhere. Other currencies do so only away from home, where
    // the chests of the common page are not on offer.
    ShowTag(isAtHome && currency != DMDataID::Gem ? ShopTag::CommonShop : ShopTag::PaidGoodsShop);
}

void ShopUICtrl::RevealChests() {
    auto* shop = UIMgr::GetUI<ShopUICtrl>("ShopUI");
    if (shop && currentTag == ShopTag::CommonShop) shop->commonTagComponent->RevealChests();
}

void ShopUICtrl::OnCreate() {
    activityTagComponent->Initialize();
    commonTagComponent->Init();
    limitTagComponent->Init();
    payTagComponent->Init();
    limitTab->tabButton->clicked.Add([this] { OnTabClick(ShopTag::LimitShop, SelfEvent::SHOP_TAP_LIMIT); });
    eggTab->tabButton->clicked.Add([this] { OnTabClick(ShopTag::EggShop, SelfEvent::SHOP_TAP_EGG); });
    purchaseTab->tabButton->clicked.Add([this] { OnTabClick(ShopTag::PaidGoodsShop, SelfEvent::SHOP_TAP_PURCHASE); });
    buildingTab->tabButton->clicked.Add(this, &ShopUICtrl::OnBuildingTabClick);
    activityTab->tabButton->clicked.Add([this] {
        ShopUIModel::Event_Used();
        RefrshUI(ShopTag::ActivityShop);
    });
    // New offers bring a new end time, so the next Step must redraw the countdown even within the
    // same second.
    ShopUIModel::Event_LimitShopRenewed.Add({this, [this] { shownSecond = -1; }});
    ShopUIModel::Event_RefreshRedPoint.Add(this, &ShopUICtrl::RefreshRedPoint);
}

void ShopUICtrl::OnShow() {
    UIBase::OnShow();
    // While either tutorial is unlocked but not complete, the remembered page gives way to the
    // common page. This must happen before RefreshUI, which reads currentTag.
    if (GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::CoinBlowUP) ||
        GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::StoneBlowUP)) {
        currentTag = ShopTag::CommonShop;
    }
    RefreshUI();
    RefreshRedPoint();
    shownSecond = -1;
}

void ShopUICtrl::RefrshUI(ShopTag tag) {
    currentTag = tag;
    RefreshUI();
}

void ShopUICtrl::RefreshUI() {
    // Must come before the switch, because RefreshLocks may change currentTag to PaidGoodsShop.
    RefreshLocks();
    switch (currentTag) {
        case ShopTag::LimitShop:
            RefreshTabUnlocked(*limitTab);
            return limitTagComponent->RefreshContent();
        case ShopTag::EggShop:
            RefreshTabUnlocked(*eggTab);
            return commonTagComponent->RefreshContent(true);
        // These three pages share one tab and one component; false asks the component for its
        // goods other than eggs.
        case ShopTag::CommonShop:
        case ShopTag::LevelShop:
        case ShopTag::FestivalShop:
            RefreshTabUnlocked(*buildingTab);
            return commonTagComponent->RefreshContent(false);
        case ShopTag::ActivityShop:
            RefreshTabUnlocked(*activityTab);
            return activityTagComponent->Refresh();
        case ShopTag::PaidGoodsShop:
            RefreshTabUnlocked(*purchaseTab);
            return payTagComponent->RefreshContent();
    }
}

// Locks tabs by place. At home all are open. In an unfinished chapter the home tabs are locked,
// and the building tab opens only if the map has goods: three goods give lock(true, false), none
// give lock(true, true). Everywhere else only the purchase tab, which is not locked here, remains.
void ShopUICtrl::RefreshLocks() {
    const auto lock = [this](bool homeTabs, bool buildings) {
        for (const auto& tab : {limitTab, eggTab, activityTab}) tab->ShowLocked(homeTabs);
        buildingTab->ShowLocked(buildings);
    };
    if (IsIn(GameState::MainSceneMode)) return lock(false, false);
    const MapKind& map = MapKind::Current();
    if (map.IsChapter() && !map.IsOver()) return lock(true, map.Goods().empty());
    // Sell only paid goods, because all others would land on the home map, or on a board that will soon be cleared.
    currentTag = ShopTag::PaidGoodsShop;
    lock(true, true);
}

// Compares tabs by address, so `selected` must be one of the window's own five tabs; with any
// other object, every content component would be switched off.
void ShopUICtrl::RefreshTabUnlocked(const ShopTab& selected) {
    limitTab->ShowSelected(limitTab == &selected,
                           limitTab == &selected ? Tab_Active_Size_For_Limit : Tab_InActive_Size_For_Limit);
    for (const auto& tab : {eggTab, activityTab, buildingTab, purchaseTab}) {
        tab->ShowSelected(tab == &selected, tab == &selected ? Tab_Active_Size_For_Other : Tab_InActive_Size_For_Other);
    }
    const bool isPaid = purchaseTab == &selected;
    limitTagComponent->Object().SetActive(limitTab == &selected);
    // Two tabs share this component, so it stays active when the player moves between eggs and
    // buildings.
    commonTagComponent->Object().SetActive(eggTab == &selected || buildingTab == &selected);
    activityTagComponent->Object().SetActive(activityTab == &selected);
    activityRefreshTime->Object().SetActive(activityTab == &selected);
    payTagComponent->Object().SetActive(isPaid);
    bgMask->SetEnabled(isPaid);
    purchaseShopBG->SetActive(isPaid);
    otherShopBG->SetActive(!isPaid);
}

void ShopUICtrl::OnTabClick(ShopTag tag, SelfEvent event) {
    // Raised before the early return, so that pressing the tab of the current page also tells the
    // guides that the shop was used.
    ShopUIModel::Event_Used();
    if (currentTag == tag) return;
    TDGAModel::UserDefineEvent(event, "");
    RefrshUI(tag);
}

// One tab stands for three pages, and the game state decides which. In a state not named here
// currentTag stays as it is. The analytics event is sent only at home and only on a real change of
// page, but the content is refreshed on each press.
void ShopUICtrl::OnBuildingTabClick() {
    const GameState state = GlobalVariable::GetGameState();
    if (state == GameState::MainSceneMode && currentTag != ShopTag::CommonShop) {
        currentTag = ShopTag::CommonShop;
        TDGAModel::UserDefineEvent(SelfEvent::SHOP_TAP_CHEST, "");
    }
    if (state == GameState::LevelModel) currentTag = ShopTag::LevelShop;
    if (state == GameState::EventTemplate) currentTag = ShopTag::FestivalShop;
    RefreshUI();
}

void ShopUICtrl::RefreshRedPoint() {
    const bool isAtHome = IsIn(GameState::MainSceneMode);
    eggTab->redPoint->SetActive(isAtHome && ShopUIModel::GetEggShopCanClickCount() != 0);
    buildingTab->redPoint->SetActive(isAtHome && ShopUIModel::GetBuildingShopCanClickCount() != 0);
}

void ShopUICtrl::Step(float) {
    // exchange stores the present second and returns the former one. With 100 stored and a clock
    // at 101, the texts are refreshed once, and further frames in second 101 do nothing.
    if (std::exchange(shownSecond, TimerMgr::GetSeconds()) != TimerMgr::GetSeconds()) RefreshCountdowns();
}

void ShopUICtrl::RefreshCountdowns() {
    // Not a plain read: once the time is up, this call also draws new offers, so an open window
    // renews the timed shop by itself.
    limitTimeText->SetText(ShopUIModel::GetLimitShopTime());
    const auto market = ActivityTaskUIModel::marketActivityData;
    // Without market data both timer ids are 0. A timer that is not open leaves its label empty.
    const int life = market ? int{market->activtyLifeTimer} : 0,
              refresh = market ? market->ActivtyMarketLifeTimer() : 0;
    activityShopCountdown->SetText(
        TimerMgr::IsTimerOpen(life) ? GlobalVariable::GetMSUITimeStr(TimerMgr::GetRemainTimeToFloat(life)) : "");
    if (!TimerMgr::IsTimerOpen(refresh)) return activityRefreshTime->SetText("");
    const std::string left = TimeUtil::ConvertSecondsToDateTimeString(TimerMgr::GetRemainTimeToInt(refresh), false);
    activityRefreshTime->SetText(L10NMgr::GetText(kMarketRefreshesIn) +
                                 Format("<color=#914477FF><size=26>{0}</size></color>", left));
}
