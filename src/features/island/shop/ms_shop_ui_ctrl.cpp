/*
 * Runs the window of the island's shop, where `currentTag` decides what is shown. `RefreshUI`
 * selects the tab of `currentTag`, the tab bar answers through `ShowTab`, and that shows either
 * the payment panel or the list of goods. `OnShow` first lets the red dots choose a tab, then
 * corrects the choice if that tab is hidden, and only then refreshes. When the shop's time runs
 * out, the model's event renews list, dots and countdown.
 */
#include "features/island/shop/ms_shop_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_tools.h"
#include "features/island/screen/ms_currency_bar.h"
#include "features/shop/tabs/pay_tag_component.h"
#include "guides/tutorial_section.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/countdown_label.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<MSShopUICtrl>;

using enum MountainsShopTag;

namespace {
constexpr int kNewGoodsIn = 33900003;

// Tabs count from 0 but `MountainsShopTag` from 1, so the tag with value 3 sits at place 2.
// `ShowTab` does the reverse.
int PlaceOf(MountainsShopTag tab) {
    return static_cast<int>(tab) - 1;
}

std::string WordsFor(int seconds) {
    return Format("{0}<color=#8F4275>{1}</color>", L10NMgr::GetText(kNewGoodsIn),
                  GlobalVariable::GetTimeStr(static_cast<float>(seconds)));
}
}  // namespace

void MSShopUICtrl::OnCreate() {
    goods.Bind(*wrapContent, [](MSShopItem& card, const MSShopUIModel::Entry& entry) { card.SetData(entry); });
    // Paid diamonds may arrive when the player has already left their tab, and make more prices affordable.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { goods.Refresh(); }});
    payShopTagComponent->Init();
    refreshTimeText->SetWording(&WordsFor);
    tabs->selected.Add(this, &MSShopUICtrl::ShowTab);
    // Touching the selected tab again loads its goods anew and scrolls back to the start, for
    // these three tabs only.
    tabs->touchedAgain.Add([this](int) {
        if (currentTag == Materials || currentTag == BuildingMaterials || currentTag == Other) RefreshUI();
    });
    MSShopUIModel::Event_ShopTimeOver.Add(this, [this] {
        // The time can run out while the window is closed. The list is then left alone, as
        // `OnShow` fills it anyway.
        if (Object().IsActiveInTree()) RefreshUI();
        // Passes false so that new goods never move the player to another tab.
        RefreshRedPoint(false);
        FollowNextGoods();
    });
    MSShopUIModel::Event_ShopBuyOver.Add(this, [this] { RefreshRedPoint(false); });
}

void MSShopUICtrl::OnShow() {
    UIBase::OnShow();
    spiritStoneBar->RefreshValueWithoutAnimation();
    gemBar->RefreshValueWithoutAnimation();
    RefreshRedPoint(true);
    const bool needsNoBuildings = MSShopUIModel::CheckBuildShopDataFullStar();
    tabs->Tab(PlaceOf(BuildingMaterials)).SetActive(!needsNoBuildings);
    // The last visit may have ended on the tab that is now hidden. `RefreshRedPoint` cannot choose
    // it, but `currentTag` can still hold it.
    if (needsNoBuildings && currentTag == BuildingMaterials) currentTag = Lingshi;
    RefreshUI();
    FollowNextGoods();
    island::CompleteGuide(TutorialSection::MSShopUnLockGuide);
    TDGAModel::UserDefineEvent(SelfEvent::MS_OpenShop, "打开商店玩家数");
    IslandArrows::SetMSShopUnLockGuideArrow(nullptr);
}

void MSShopUICtrl::FollowNextGoods() {
    // The function is asked for the remaining time anew, so it reads the current `timeFormData`
    // instead of a value fixed now.
    refreshTimeText->Follow([] { return Saturated(MSShopUIModel::timeFormData.RemainTime()); });
}

void MSShopUICtrl::RefreshRedPoint(bool choosesTab) {
    const auto [total, byTab] = MSShopUIModel::GetAllRedDotCount();
    // Clears all dots first, because the loop below only sets them and a tab whose free goods are
    // gone would keep its dot.
    for (int place = 0; place < tabs->Count(); ++place) tabs->SetDot(place, false);
    for (const auto& [tab, freeLessOne] : byTab) {
        // A value of -1 means no free goods, which makes 0 stand for one. Tabs other than these
        // three get no dot.
        if (freeLessOne == -1 || (tab != Strength && tab != Materials && tab != Other)) continue;
        tabs->SetDot(PlaceOf(tab), true);
        // If several tabs qualify, the last one in `byTab` wins; if none does, `currentTag` stays
        // as it was.
        if (choosesTab) currentTag = tab;
    }
}

void MSShopUICtrl::RefreshUI() {
    tabs->Select(PlaceOf(currentTag));
}

void MSShopUICtrl::RefrshUI(MountainsShopTag tab) {
    currentTag = tab;
    RefreshUI();
}

void MSShopUICtrl::ShowTab(int index) {
    currentTag = MountainsShopTag{index + 1};
    const bool sellsForMoney = currentTag == Pay;
    refreshTimeText->Object().SetActive(!sellsForMoney);
    wrapContent->Object().SetActive(!sellsForMoney);
    payShopTagComponent->Object().SetActive(sellsForMoney);
    // The payment panel fills itself, so the schedule and the list of goods are not touched for
    // this tab.
    if (sellsForMoney) return payShopTagComponent->RefreshContent();
    RefreshContent();
}

void MSShopUICtrl::RefreshContent() {
    // Comes before `EntriesOf`, so that the list is read after the tab has caught up with its
    // schedule.
    MSShopUIModel::FollowSchedule(currentTag);
    goods.Show(MSShopUIModel::EntriesOf(currentTag));
    goods.ScrollTo(0);
    // Index 0 needs no move, as the list has just been scrolled to the start.
    if (const int firstFree = MSShopUIModel::GetTypeRedDotIndex(currentTag)) wrapContent->MoveTargetToCenter(firstFree);
}
