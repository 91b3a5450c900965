/*
 * Shows the market's goods as rows in a shop tab and sells them on a click. The tab rebuilds its
 * rows from the activity model when the market changes while it is visible, and redraws them when
 * the gem count changes. A click passes through the checks for unknown ids, stock and currency
 * before it reaches MarketGood, which talks to the server.
 */
#include "features/shop/market/activity_tag_component.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/activities/activity_task_ui_model.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_looks.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/rewards/common_object_message.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ActivityShopItem>;
template class RegisterClass<ActivityTagComponent>;

namespace {

constexpr int kUnknownText = 34700004, kWaresLeftText = 28700023;

// Prefers a description built from the map object table. Items without a row there describe
// themselves.
std::string DescriptionOf(const CommonObjectMessage& item) {
    const auto row = TableDataMgr::GetSingleMapObjectData(item.ID());
    return row ? DescribeWare(*row) : item.Describe();
}

}  // namespace

// --- an item for sale

void ActivityShopItem::Created() {
    ShopLooks::Pulse(*labelDes);
}

void ActivityShopItem::Show(const MarketGood& good) {
    ShowGood(static_cast<int>(good.data->item().id()));
    itemCount->SetText(Format("x{0}", good.data->item().count()));

    for (const auto& icon : {currentCurrency, originalCurrency}) {
        icon->SetPicture(PlayerModel::GetSpriteByCurrencyType(good.Currency(), "Shop"));
    }
    currentPrice->SetText(TextOf(good.Price()));
    ShopLooks::ColourPrice(*currentPrice, good.CanPay());
    const auto listPrice = static_cast<int>(good.data->cost_item().original_price());
    originalPrice->SetText(TextOf(listPrice));
    // The original price appears only if it differs: 100 against a price of 80 is shown, 80
    // against 80 is hidden.
    originalPrice->Object().Parent()->SetActive(listPrice != good.Price());

    labelContent->SetActive(good.IsLimited());
    nameBG->SetActive(!good.IsLimited());
    // Unlimited goods have a total of -1, so after 3 purchases Remaining() is -4; the lower bound
    // turns that into 0.
    labelDes->SetText(Format(L10NMgr::GetText(kWaresLeftText), std::max(good.Remaining(), 0)));
    normalContent->SetActive(!good.IsSoldOut());
    soldOutContent->SetActive(good.IsSoldOut());
}

void ActivityShopItem::ShowGood(int id) {
    // An id that this client doesn't know gets a placeholder picture and text, and returns before
    // any lookup by that id.
    if (!UnknownIDHandlerModel::CheckIDExit(id)) {
        for (const auto& text : {itemName_1, itemName_2, itemDes}) text->SetText(L10NMgr::GetText(kUnknownText));
        return itemIcon->SetPicture(UnknownIDHandlerModel::GetUnknownIDSprite());
    }
    const CommonObjectMessage item(id);
    itemIcon->SetPicture(item.Sprite());
    for (const auto& name : {itemName_1, itemName_2}) name->SetText(item.Name());
    itemDes->SetText(DescriptionOf(item));
}

// --- the tab

void ActivityTagComponent::Initialize() {
    rows.Bind(*goodsList);
    rows.rowCreated.Add([this](ActivityShopItem& made) {
        made.itemButton->clicked.Add([this, row = Ref(&made)] {
            // Asks for the row's good at the time of the click, because a row can show another
            // good later. Passing a copy keeps it valid even if handling the click rebuilds the
            // rows.
            if (const MarketGood* good = rows.DataOf(*row)) Response_OnActivityShopItemClick(MarketGood(*good), *row);
        });
    });
    ActivityTaskUIModel::Event_ActivitiesReplaced.Add(this, &ActivityTagComponent::FollowModel);
    ActivityTaskUIModel::Event_OneActivityDataChange.Add({this, [this](int, ActivityUIType) { FollowModel(); }});
    // A new gem count can change what the player can pay, and with it the colour of the prices.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { rows.Refresh(); }});
    AnimMgr::PlayRefreshIconAnimation(*refreshIcon);
}

void ActivityTagComponent::Refresh() {
    // With no market AllOf returns an empty list, which clears the tab.
    rows.Show(MarketGood::AllOf(ActivityTaskUIModel::marketActivityData.get()));
}

void ActivityTagComponent::FollowModel() {
    // Changes are skipped while the tab is hidden, so Refresh has to be called when it is shown
    // again.
    if (Object().IsActiveInTree()) Refresh();
}

// Gems need a confirmation in the item window first. Other currencies are spent at once if the
// player has enough, otherwise a window says what is missing.
void ActivityTagComponent::Response_OnActivityShopItemClick(const MarketGood& good, const ActivityShopItem& row) {
    if (!UnknownIDHandlerModel::CheckIDExit(static_cast<int>(good.data->item().id()))) {
        return AnimMgr::PlayThirdLevelTip("数据版本过低，无法购买！");
    }
    if (good.IsSoldOut()) return;
    if (DMDataID{good.Currency()} == DMDataID::Gem) return good.Offer([good] { good.Buy(false); });
    if (PlayerModel::GetCurrencyCountByType(good.Currency()) < good.Price()) {
        UIMgr::ShowUI("CurrencyNotEnoughUI", good.Currency());
        return;
    }
    // The icon's position is taken now, since the row may show something else when the purchase
    // succeeds. By then the tab may be gone or hidden, and only the animation is dropped.
    good.Buy(false, [tab = Ref(this), good, place = row.currentCurrency->Object().Position()] {
        if (!tab || !tab->Object().IsActiveInTree()) return;
        AnimMgr::PlayCurrencyDecreaseAnimation(static_cast<PlayerDataType>(good.Currency()), place, good.Price());
    });
}
