/*
 * Runs a window that sells bundles of one item for gems. OnShow stores the item's id, RefreshUI
 * fills a card for each bundle from the item's table row, and a click on a card's button comes
 * back to Purchase with the item id and bundle index. The request goes to the server, and only a
 * successful answer reaches Deliver, which adds the items, opens the reward popup and redraws the
 * window. `playing` blocks further purchases from then until that popup closes.
 */
#include "features/shop/special_items/purchase_special_item_ui_ctrl.h"

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/unanswered/reserved.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/shop/shop_ui_ctrl.h"
#include "features/shop/special_items/special_goods_item.h"
#include "protocol/messages.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/rewards/get_object_ui_ctrl.h"

template class RegisterClass<PurchaseSpecialItemUICtrl>;

void PurchaseSpecialItemUICtrl::OnCreate() {
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshUI(false); }});
    gemBar->Event_OnClick.Add([] { ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop); });
    for (const auto& item : itemArray)
        item->Event_OnPurchaseButtonClick.Add(this, &PurchaseSpecialItemUICtrl::Purchase);
}

void PurchaseSpecialItemUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    playing = false;
    id = std::any_cast<int>(param1);
    RefreshUI(true);
}

void PurchaseSpecialItemUICtrl::RefreshUI(bool animation) {
    const auto row = TableDataMgr::GetSingleVariableData(id);
    // The shortest of the three parallel lists sets the number of bundles, so the indexing below
    // stays in range: 3 costs, 3 counts and 2 prices show two cards. A missing row gives 0 and
    // hides all cards.
    const std::size_t bundles = row ? std::min({row->cost.size(), row->lootNum.size(), row->price.size()}) : 0;
    for (std::size_t i = 0; i < itemArray.size(); ++i) {
        itemArray[i]->Object().SetActive(i < bundles);
        if (i >= bundles) continue;
        // `price` goes in as the usual price and `cost` as the price to pay, the same `cost` that
        // Purchase hands to Paying.
        itemArray[i]->RefreshUI(id, static_cast<int>(i), row->lootNum[i], row->price[i], row->cost[i], animation);
    }
    if (!row) return;
    gemBar->RefreshValueWithoutAnimation();
    currencyImage->SetPicture(ComUtil::GetSprite(TextOf(id)));
    currencyCount->SetText(TextOf(ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(id))));
}

void PurchaseSpecialItemUICtrl::Purchase(int itemId, int index) {
    if (playing) return;
    const auto row = TableDataMgr::GetSingleVariableData(itemId);
    const auto bundle = static_cast<std::size_t>(index);
    GameProto::Buy_special_item_event event;
    event.set_item_id(static_cast<std::uint32_t>(itemId));
    event.set_index(static_cast<std::uint32_t>(index));
    // Capture the item and count, because the window may show another item when the reply arrives.
    const auto bought = [this, itemId, count = row->lootNum[bundle]](const Answer<>& answer) {
        if (answer) Deliver(itemId, count);
    };
    purchase.Send(CmdProto::BuySpecialShopItem, event, Paying(DMDataID::Gem, row->cost[bundle], bought));
}

void PurchaseSpecialItemUICtrl::Deliver(int itemId, int count) {
    GetObjectUICtrl* popup = ComUtil::AddPlayerData({{itemId, count}}, true, false);
    // Set before the closing callback is registered, so that the callback has the last word on the
    // flag.
    playing = true;
    RewardPopup::AfterClosing(popup, [this] { playing = false; });
    RefreshUI(false);
}
