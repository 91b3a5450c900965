/*
 * Fills one scroll list with eggs, buildings or the goods of the current map, and handles
 * purchases from its rows. `Init` has to run first, as it binds the rows and their buy events.
 * `RefreshContent` picks the entries by tab and game state, and a purchase leads back to it
 * through `RefreshCurrentTab`. Changes of stars or diamonds just redraw the entries already in the
 * list. While a storage tutorial is open, showing the buildings also reveals a row and later lets
 * a row refresh end that tutorial.
 */
#include "features/shop/tabs/shop_tag_component.h"

#include "config/rows/shop_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/shop_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_kind.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ShopTagComponent>;

namespace {
constexpr int kBought = 24300002;
// Positions in the list from `ShopUIModel::BuildingShopList`, counted from 0, so they depend on
// its order.
constexpr int kGoldStoreRow = 1, kStoneStoreRow = 2;
constexpr float kGuideSeconds = 0.4f;
}  // namespace

void ShopTagComponent::Init() {
    ShopUIModel::Event_BuyCatButlerSucceed.Add(this, &ShopTagComponent::Event_BuyCatButlerSucceedHandler);
    ShopUIModel::Event_BuyFestivalGoodsSucceed.Add({this, [this] { shopList.Refresh(); }});
    // A purchase may earn the player a star, which may unlock a visible entry.
    PlayerModel::Data().Event_TaskStarCountChanged.Add({this, [this](int) { shopList.Refresh(); }});
    // Paid diamonds may arrive when the player has already come to this tab, and make more prices affordable.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { shopList.Refresh(); }});
    shopList.rowCreated.Add(
        [this](CommonShopItem& row) { row.Event_OnBuyButtonClick.Add(this, &ShopTagComponent::Response_BuyShopItem); });
    shopList.Bind(*scrollComponent, [this](CommonShopItem& row, const ShopUIModel::Entry& entry) {
        row.SetData(entry);
        // Reads and clears the flag in one step. If a refresh fills several rows, just the first
        // one ends the tutorial.
        if (std::exchange(closeBlowUpTutorial, false)) ShopUIModel::Event_Used();
    });
}

void ShopTagComponent::RefreshContent(bool isEgg) {
    const ShopTag tag = ShopUICtrl::currentTag;
    // Starts at the top when the tab has changed. For the same tab, such as after a purchase, this
    // line leaves the scroll position alone.
    if (std::exchange(shownTag, tag) != tag) shopList.ScrollTo(0);
    if (isEgg) return ShowEggs();
    if (IsIn(GameState::MainSceneMode)) return ShowBuildings();
    if (IsIn(GameState::EventTemplate)) return ShowFestivalGoods();
    shopList.Show(MapKind::Current().Goods());
}

void ShopTagComponent::ShowEggs() {
    // Without an answer the level counts as 0, which hides the eggs that need a level. At level 3,
    // eggs with 0 or 2 are listed and one with 5 is not.
    const std::int64_t islandLevel = ShopUIModel::Event_IslandLevel().value_or(0);
    ShopUIModel::Entries eggs;
    for (const auto& egg : ShopUIModel::EggShopList()) {
        const std::int64_t renown = egg->otherTableData->greenHillRenown;
        if (renown != 0) egg->state = ShopItemState::Unlocked;
        if (renown == 0 || islandLevel >= renown) eggs.push_back(egg);
    }
    shopList.Show(std::move(eggs));
}

void ShopTagComponent::ShowBuildings() {
    shopList.Show(ShopUIModel::BuildingShopList());
    // If both tutorials are open, the one for stone goes first and the other waits for a later
    // call.
    if (GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::StoneBlowUP)) {
        RevealForGuide(kStoneStoreRow);
    } else if (GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::CoinBlowUP)) {
        RevealForGuide(kGoldStoreRow);
    }
}

void ShopTagComponent::RevealChests() {
    const auto& goods = shopList.Items();
    // Looks for the first entry without building data. If there is none, the list does not move.
    const auto chest = std::ranges::find_if(goods, [](const auto& entry) { return !entry->BuildTableData(); });
    if (chest != goods.end()) shopList.ScrollTo(static_cast<int>(chest - goods.begin()));
}

void ShopTagComponent::RevealForGuide(int index) {
    if (index >= shopList.Count()) return;
    ShopUIModel::RequestServerChangeShopItemState(*shopList.Items()[index]);
    shopList.Refresh();
    shopList.ScrollTo(index);
    // The flag is set with a delay, because the refresh and the scroll above may fill rows at once
    // and would use it up. The tab may be gone when the timer fires, hence the check.
    TimerMgr::OpenOneTimerWithSecond(kGuideSeconds, [tab = Ref(this)](const std::any&) {
        if (tab) tab->closeBlowUpTutorial = true;
    });
}

void ShopTagComponent::ShowFestivalGoods() {
    shopList.Show(MapKind::Current().Goods());
    shopList.ScrollTo(0);
    Debug::Log("购买成功刷新界面");
}

void ShopTagComponent::Event_BuyCatButlerSucceedHandler() {
    if (IsIn(GameState::EventTemplate)) ShowFestivalGoods();
}

void ShopTagComponent::RefreshCurrentTab() {
    RefreshContent(ShopUICtrl::currentTag == ShopTag::EggShop);
}

void ShopTagComponent::Response_BuyShopItem(CommonShopItem& row) {
    // A copy of the pointer, because the refresh after the purchase can give this row another
    // entry.
    const ShopUIModel::Entry entry = row.Data();
    const auto currency = static_cast<PlayerDataType>(entry->Currency());
    const int price = entry->Price();
    // Gems need a confirmation first, so the purchase runs in the callback. The balance is not
    // compared in this branch.
    if (currency == PlayerDataType::CurrentGem) {
        const int item = entry->buildTableData ? entry->buildTableData->buildingID : entry->otherTableData->index;
        MapObjectMsgUI::Sell({item, price, entry->Currency()}, [tab = Ref(this), entry] {
            ShopUIModel::BuyGoods(*entry, [] { ShowToast(kBought); });
            if (tab) tab->Event_BuyOver();
        });
    } else if (PlayerModel::GetCurrencyCountByType(entry->Currency()) >= price) {
        const auto bought = [tab = Ref(this), currency, place = row.currencyIcon->Object().Position(), price] {
            ShowToast(kBought);
            if (tab->Object().IsActiveInTree()) AnimMgr::PlayCurrencyDecreaseAnimation(currency, place, price);
        };
        ShopUIModel::BuyGoods(*entry, bought);
        RefreshCurrentTab();
    } else {
        UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(currency));
    }
}

void ShopTagComponent::Event_BuyOver() {
    Debug::Log("购买成功回调");
    RefreshCurrentTab();
}
