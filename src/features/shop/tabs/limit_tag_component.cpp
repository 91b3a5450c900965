/*
 * Runs the tab of timed offers, from listing them to buying them. Init connects the events and
 * binds the list, and RefreshContent then fills it from the model. A card's buy event arrives in
 * BuyItem, which asks for confirmation, buys at once or reports too little currency. Both ways of
 * buying end in RefreshContent.
 */
#include "features/shop/tabs/limit_tag_component.h"

#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LimitTagComponent>;

static void Buy(LimitShopData& offer) {
    constexpr int kPurchased = 24300002;
    ShopUIModel::BuyGoods(offer);
    ShowToast(kPurchased);
}

void LimitTagComponent::Init() {
    ShopUIModel::Event_PlaySoldoutAnim.Add(this, &LimitTagComponent::PlaySoldOutAnim);
    ShopUIModel::Event_LimitShopRenewed.Add(this, &LimitTagComponent::Response_Renewed);
    // The colour of a price depends on what the player holds, so a change in gems redraws the
    // rows.
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { offers.Refresh(); }});
    // Subscribes when a row is created; doing so in the bind function would add another handler
    // each time the row gets an offer.
    offers.rowCreated.Add([this](LimitShopItem& row) { row.Event_BuyItem.Add(this, &LimitTagComponent::BuyItem); });
    offers.Bind(*scrollComponent, [](LimitShopItem& row, const auto& offer) { row.SetShopData(offer); });
}

void LimitTagComponent::RefreshContent() {
    std::vector<std::shared_ptr<LimitShopData>> shown;
    for (const auto& [id, offer] : ShopUIModel::limitDataDic()) {
        // skip slots for which the table has no offer
        if (offer->Currency() != 0) shown.push_back(offer);
    }
    offers.Show(std::move(shown));
}

void LimitTagComponent::Response_Renewed() {
    // A hidden tab must not close a MapObjectMsgUI that was opened from elsewhere.
    if (!Object().IsActiveInTree()) return;
    // close the purchase window, which would still sell yesterday's offer
    if (UIMgr::IsOpen("MapObjectMsgUI")) UIMgr::HideUI("MapObjectMsgUI");
    RefreshContent();
}

void LimitTagComponent::PlaySoldOutAnim(int pos) {
    for (QelWrapContentItem* item : scrollComponent->ItemList()) {
        auto& row = static_cast<LimitShopItem&>(*item);
        // Flags the card that sold out and the covered last one, whose marks count the sales.
        // Nothing moves until the next refresh of those cards, so this has to run before it.
        if (row.ShopData() && (row.ShopData()->pos == pos || row.ShopData()->pos == ShopUIModel::LAST_POSITION))
            row.playAnim = true;
    }
}

void LimitTagComponent::BuyItem(const std::shared_ptr<LimitShopData>& offer) {
    const auto currency = static_cast<PlayerDataType>(offer->Currency());
    // Only a gem offer with a price asks first. A free one passes the next test, as any balance of
    // 0 or more covers 0. At a price of 50 in another currency, 60 held buys at once and 40 opens
    // CurrencyNotEnoughUI.
    if (currency == PlayerDataType::CurrentGem && offer->Price() > 0) {
        ShowEnsureUI(offer);
    } else if (PlayerModel::GetCurrencyCountByType(offer->Currency()) >= offer->Price()) {
        Buy(*offer);
        RefreshContent();
    } else {
        UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(currency));
    }
}

void LimitTagComponent::ShowEnsureUI(const std::shared_ptr<LimitShopData>& offer) {
    // The callback holds the offer itself, so the purchase doesn't depend on the tab; only the
    // redraw needs the tab to exist still.
    MapObjectMsgUI::Sell({offer->buildingID, offer->Price(), offer->Currency()}, [tab = Ref(this), offer] {
        Buy(*offer);
        if (tab) tab->Event_BuyOver();
    });
}

void LimitTagComponent::Event_BuyOver() {
    RefreshContent();
}
