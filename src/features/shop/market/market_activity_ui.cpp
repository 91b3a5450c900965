/*
 * Runs the hub's market page: it fills the rows, sells goods through a confirmation window and
 * shows the time left. InitMarketUI sets the market, and later model events go through
 * FollowModel, which keeps, replaces or drops it. Both end in ShowGoods, which rebuilds the rows
 * and the countdown from the stored market.
 */
#include "features/shop/market/market_activity_ui.h"

#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_page.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/shop/shop_looks.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/rewards/item_cell.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MarketActivityItem>;
template class RegisterClass<MarketActivityUI>;

namespace {
constexpr int kRemainingText = 28700023;
}

void MarketActivityItem::Init(const MarketGood& good) {
    goodCell->Show(CommonRewardData(good.data->item()));
    goodCell->cellFrame->SetAnimationStatus(true);
    for (const auto& icon : {priceIcon, originalPriceIcon})
        icon->SetPicture(ComUtil::GetSprite(TextOf(good.Currency())));
    const auto listPrice = static_cast<int>(good.data->cost_item().original_price());
    priceText->SetText(TextOf(good.Price()));
    originalPriceText->SetText(TextOf(listPrice));
    originalPriceGroup->SetActive(listPrice != good.Price());
    for (const auto& text : {priceText, originalPriceText}) ShopLooks::ColourPrice(*text, good.CanPay());

    // The count appears only for limited goods in stock. With a total of 5 and 2 bought it shows
    // 3; at 5 bought the sold-out image replaces it.
    remainingGroup->SetActive(good.IsLimited() && !good.IsSoldOut());
    remainingText->SetText(
        Format(L10NMgr::GetText(kRemainingText), Format("<color=#fff600>{0}</color>", good.Remaining())));
    soldOutImage->SetActive(good.IsSoldOut());
    buyButton->SetInteractable(!good.IsSoldOut());
}

void MarketActivityUI::Created() {
    rows.Bind(*marketList, [](MarketActivityItem& row, const MarketGood& good) { row.Init(good); });
    // Every currency goes through the confirmation here. The callback copies the good, because the
    // reference belongs to the row and the player may confirm much later.
    rows.OnClick(&MarketActivityItem::buyButton,
                 [](const MarketGood& good) { good.Offer([good] { good.Buy(true); }); });
    returnButton->clicked.Add({this, [this] { Event_MarketActivityUIClose(); }});
    marketTime->SetWording([](int seconds) { return GlobalVariable::GetShieldTimeStr(static_cast<float>(seconds)); });
    // The player may come back from the shop with more to spend, so the rows check again what can
    // be paid.
    UIMgr::Event_UIHide.Add({this, [this](UIBase& hidden) {
                                 if (data && hidden.Name() == "ShopUI" && UIMgr::IsOpen("AllActivityUI"))
                                     rows.Refresh();
                             }});
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { rows.Refresh(); }});
    ActivityTaskUIModel::Event_ActivitiesReplaced.Add(this, &MarketActivityUI::FollowModel);
    ActivityTaskUIModel::Event_OneActivityDataChange.Add({this, [this](int, ActivityUIType) { FollowModel(); }});
}

// The market must not be null, since its title is read without a check.
void MarketActivityUI::InitMarketUI(const std::shared_ptr<ActivityTaskData>& market) {
    // There may be no current window, in which case the name stays empty and nothing is closed.
    const std::string top = UIMgr::CurrentUI() ? UIMgr::CurrentUI()->Name() : "";
    if (UIMgr::IsOpen("AllActivityUI") && (top == "MapObjectMsgUI" || top == "CurrencyNotEnoughUI")) {
        // close the windows above the hub: they may show an outdated offer
        UIMgr::BackwardToUI("AllActivityUI");
    }
    data = market;
    marketTitle->SetText(ActivityTaskUIModel::GetString(*data)[0]);
    ShowGoods();
}

// If the shown market still exists, its data is fetched again by id. If it is gone, a new market
// takes its place; without one, data becomes null and the page is emptied.
void MarketActivityUI::FollowModel() {
    // Hidden pages don't follow changes, so InitMarketUI has to run when the page is opened.
    if (!Object().IsActiveInTree()) return;
    const auto present = data ? ActivityTaskUIModel::GetOneActivity(data->OnlyId()) : nullptr;
    const auto next = ActivityTaskUIModel::marketActivityData;
    if (!present && next) return InitMarketUI(next);  // a new market has replaced the one that is shown
    data = present;
    ShowGoods();
}

void MarketActivityUI::ShowGoods() {
    rows.Show(MarketGood::AllOf(data.get()));
    // Without a market, -1 takes the place of a timer id. The time is visible only while its timer
    // is open.
    const int timer = data ? data->ActivtyMarketLifeTimer() : -1;
    marketTime->Object().Parent()->SetActive(TimerMgr::IsTimerOpen(timer));
    // Captures the timer id, not the market, so the label doesn't depend on data staying the same.
    marketTime->Follow([timer] { return SecondsLeftOn(timer); });
}
