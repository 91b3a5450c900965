/*
 * Draws a card of the island's shop from its entry and turns clicks into purchases. `SetData`
 * stores the entry and calls `InitUI`, which redraws stock, goods and price; a finished purchase
 * or a new glory level runs the same redraw. A click on the sell button opens a description with a
 * copy of the offer, and after the player confirms, `BuyConfirmed` compares that copy with the
 * current shop. Free goods skip this step and go straight to `MSShopUIModel`.
 */
#include "features/island/shop/ms_shop_item.h"

#include "config/island_schedule.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/shop/shop_looks.h"
#include "net/requests/overtaken.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<MSShopItem>;

namespace {
constexpr int kRemaining = 33900001, kNeedsGlory = 33900012;

/// Buys the offered goods, unless the shop no longer sells them at the price that the player has confirmed.
void BuyConfirmed(const MSShopData& offered) {
    // Looks the row up again by its id, because the shop may have got new goods while the
    // description was open.
    const MSShopUIModel::Entry entry = MSShopUIModel::Find(offered.data->id);
    // Goods and price must both be the ones shown. If the player confirmed a price of 50 and the
    // entry now costs 60, nothing is bought. `IsLocked` is not tested here, as `BuyMSShopData`
    // does that itself.
    const bool isStillOffered =
        entry && !entry->IsSoldOut() && entry->GoodsId() == offered.GoodsId() && entry->Price() == offered.Price();
    // Pass an empty function, because nothing has to be loaded again: the cards update themselves.
    if (!isStillOffered) return SayThatItHasChanged([] {});
    Debug::LogFormat("Buys row {0}, index {1}, at building chain {2} of group {3}", entry->data->id, entry->data->index,
                     MSModel::buildingScheduleIndex, islandSchedule.buildingScheduleGroup);
    MSShopUIModel::BuyMSShopData(entry);
}
}  // namespace

void MSShopItem::Created() {
    QelWrapContentItem::Created();
    sellButton->clicked.Add(this, &MSShopItem::OnSellButtonClick);
    freeButton->clicked.Add(this, &MSShopItem::OnFreeButtonClick);
    // Each card listens to each purchase, since paying for one card can make the price of another
    // too high.
    MSShopUIModel::Event_ShopBuyOver.Add(this, &MSShopItem::InitUI);
    MSGloryModel::Event_LevelChange.Add(this, [this](int, int) { InitUI(); });
}

void MSShopItem::SetData(MSShopUIModel::Entry entry) {
    data = std::move(entry);
    InitUI();
}

void MSShopItem::InitUI() {
    // The events can arrive before the card has received an entry, and there is nothing to draw
    // then.
    if (!data) return;
    ShowStock();
    ShowGoods();
    ShowPrice();
}

void MSShopItem::ShowStock() {
    const GreenHillShopData& row = *data->data;
    // A `buyCount` of 0 in the table means that the goods have no limit.
    const bool isLocked = data->IsLocked(), isSoldOut = data->IsSoldOut(), isLimited = row.buyCount != 0;
    freeRedDotTransform->SetActive(isLimited && !isSoldOut);
    lockTransform->SetActive(isLocked);
    // Locked goods lose the button altogether. Sold out goods keep it, but it does not react.
    sellButton->Object().SetActive(!isLocked);
    sellButton->SetInteractable(!isSoldOut);
    // The lock takes precedence, so goods that are both locked and sold out show only the lock.
    sellOutTransform->SetActive(!isLocked && isSoldOut);
    timeLimitBG->SetActive(isLimited && !isSoldOut);
    normolBG->SetActive(!isLimited);
    remainingText->SetText(Format(L10NMgr::GetText(kRemaining), data->remainderAmount));
    // At glory level 3 with `unlockRenown` 5, this reads "3/5", with the "/5" in colour.
    progressText->SetText(Format("{0}<color=#FFBA00>/{1}</color>", MSGloryModel::GloryLevel(), row.unlockRenown));
    lockedDesText->SetText(Format(L10NMgr::GetText(kNeedsGlory), row.unlockRenown));
}

void MSShopItem::ShowGoods() {
    const int id = data->GoodsId();
    const bool isCurrency = data->data->indexType == MSShopData::kCurrency;
    // Currencies have no row among the map objects. `object` stays null for them, which sends the
    // name and the description below to the currency texts.
    const auto object = isCurrency ? nullptr : TableDataMgr::GetSingleMapObjectData(id);
    // `MSStrenght` has texts of its own; the other goods sold as currency use those of `Lingshi`.
    // The value goes unused when `object` is set.
    const int currency = DMDataID{id} == DMDataID::MSStrenght ? id : static_cast<int>(DMDataID::Lingshi);
    for (const auto& name : nameTextList)
        name->SetText(object ? L10NMgr::GetText(object->name) : GlobalVariable::GetCurrencyName(currency));
    describeText->SetText(object ? L10NMgr::GetText(object->describe) : GlobalVariable::GetCurrencyDesName(currency));
    for (const auto& image : itemImageList)
        UIUtil::SetSpritePreserveAspectAndSize(*image, ComUtil::GetSprite(TextOf(id)), {130, 130});
    countText->SetText(Format("x{0}", data->data->count));
}

void MSShopItem::ShowPrice() {
    const int price = data->Price(), currency = data->data->currency;
    priceText->SetText(TextOf(price));
    SetCurrencyCount(DMDataID{currency}, price, *priceText);
    // A price of 0 hides the parent of the label, and with it the label, and shows the free button
    // in its place.
    priceText->Object().Parent()->SetActive(price != 0);
    freeButton->Object().SetActive(price == 0);
    priceIconImage->SetPicture(ComUtil::GetSprite(TextOf(currency)));
}

// Holding exactly the price is enough: 20 held for a price of 20 counts as affordable.
void MSShopItem::SetCurrencyCount(DMDataID currency, int amount, Label& text) {
    ShopLooks::ColourPrice(text, ComUtil::GetDirectModificationDataCount(currency) >= amount);
}

void MSShopItem::OnSellButtonClick() {
    Event_OnBuyButtonClick(*this);
    // Copies the goods rather than the entry, because the entry can change or be replaced on this
    // card before the player confirms. Without the copy, the comparison in `BuyConfirmed` would
    // find the new values equal to themselves.
    const auto buy = [this, offered = *data] {
        BuyConfirmed(offered);
        // Redraws even when nothing was bought, so that the card shows the current state after a
        // refusal too.
        InitUI();
    };
    MapObjectMsgUI::Sell({.item = data->GoodsId(),
                          .price = data->Price(),
                          .currency = data->data->currency,
                          .count = data->data->count,
                          .checksPrice = true},
                         {this, buy});
}

void MSShopItem::OnFreeButtonClick() {
    Event_OnBuyButtonClick(*this);
    // Passes a copy of the entry, because `BuyMSShopData` takes a reference and raises events. If
    // one of them gave this card another entry, a reference to `data` would suddenly name other
    // goods.
    MSShopUIModel::BuyMSShopData(MSShopUIModel::Entry(data));
}
