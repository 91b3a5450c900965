/*
 * Draws the card of a timed offer and handles taps on it. RefreshUI fills in the item and price,
 * then lets the offer's state decide whether the cover, the count tag or the sold-out panel shows.
 * A covered offer goes from Locked to UnlockButNotClick once ShowLocked finds it earned, and a tap
 * then turns it to Unlocked; a tap on an unlocked offer raises Event_BuyItem. `playAnim` is set
 * from outside before a refresh, and the step that animates uses it up.
 */
#include "features/shop/tabs/limit_shop_item.h"

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/picture.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_looks.h"
#include "features/shop/shop_ui_model.h"
#include "net/unknown_id_handler_model.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<LimitShopItem>;

namespace {
constexpr int kLeft = 24700001, kSellOutOthers = 24700005, kFree = 24700006, kTapToReveal = 24800001,
              kUnknownItem = 34700004, kUpdateNeeded = 34700005;
constexpr Color kTagColor = HexColor(0xA14668), kSoldOutTagColor = HexColor(0x737373);
constexpr Vec2 kLitMarkSize{89.2f, 89.7f}, kDarkMarkSize{57.5f, 76.3f};
// Counts from zero, so this is the third mark.
constexpr std::size_t kLastMark = 2;
}  // namespace

void LimitShopItem::Created() {
    // Both buttons share a handler that goes by the offer's state and not by the button hit, since
    // the buy button stays active in the covered states too.
    buyBtn->clicked.Add(this, &LimitShopItem::OnClickItem);
    lockedObj->clicked.Add(this, &LimitShopItem::OnClickItem);
    ShopLooks::Pulse(*free);
    ShopLooks::Pulse(*tagText);
}

void LimitShopItem::SetShopData(std::shared_ptr<LimitShopData> offer) {
    shopData = std::move(offer);
    if (shopData) RefreshUI();
}

void LimitShopItem::RefreshUI() {
    RefreshItem();
    RefreshPrice();
    const ShopItemState state = shopData->state;
    // The cover stays on in both states, because an earned offer is still hidden until the player
    // taps it.
    lockedObj->Object().SetActive(state == ShopItemState::Locked || state == ShopItemState::UnlockButNotClick);
    tagObject->SetActive(state == ShopItemState::Unlocked);
    soldoutPanel->Object().SetActive(state == ShopItemState::SoldOut);
    // Hide the price, too: it is that of the next piece, and the player might think it was charged.
    buyBtn->Object().SetActive(state != ShopItemState::SoldOut);
    tagImage->SetColor(state == ShopItemState::SoldOut ? kSoldOutTagColor : kTagColor);
    switch (state) {
        case ShopItemState::SoldOut:
            return ShowSoldOut();
        case ShopItemState::Unlocked:
            return tagText->SetText(Format(L10NMgr::GetText(kLeft), shopData->CurrentCount()));
        case ShopItemState::Locked:
            return ShowLocked();
        case ShopItemState::UnlockButNotClick:
            return ShowReadyToReveal();
    }
}

void LimitShopItem::RefreshItem() {
    // If the table lacks the building, the card falls back to the unknown picture and text instead
    // of staying empty.
    const auto item = TableDataMgr::GetSingleMapObjectData(shopData->buildingID);
    UIUtil::SetSpritePreserveAspectAndSize(
        *itemImage, item ? ComUtil::GetSprite(TextOf(item->id)) : UnknownIDHandlerModel::GetUnknownIDSprite(),
        {120, 120});
    itemImage->SetEnabled(true);
    itemText->SetText(L10NMgr::GetText(item ? item->name : kUnknownItem));
    desText->SetText(L10NMgr::GetText(item ? item->describe : kUnknownItem));
    const bool isCreature = ShopUIModel::IsMonster(shopData->buildingID, *dragonPower, *combatPower);
    monsterDes->SetActive(isCreature);
    normalDes->SetActive(!isCreature);
}

void LimitShopItem::RefreshPrice() {
    const int price = shopData->Price();
    priceText->SetText(Format("<size=35>{0}</size> {1}", ComUtil::GetCurrencyExpression(shopData->Currency()), price));
    // A price of 0 hides this label and fills `free`; a price of 5 shows it and empties `free`.
    priceText->Object().SetActive(price >= 1);
    free->SetText(price < 1 ? L10NMgr::GetText(kFree) : "");
    SetPriceTextColor();
}

void LimitShopItem::SetPriceTextColor() {
    const int held = PlayerModel::GetCurrencyCountByType(shopData->Currency());
    ShopLooks::ColourPrice(*priceText, held >= shopData->Price());
}

void LimitShopItem::ShowSoldOut() {
    // Reads and clears the flag in one step, so later refreshes don't replay the clip.
    if (std::exchange(playAnim, false)) soldoutPanel->SetTrigger("play");
}

void LimitShopItem::ShowLocked() {
    const bool isEarned = ShopUIModel::CheckFreeItemUnlock();
    // RefreshUI read the state before this call, so the current pass still draws the locked
    // layout, but its text already invites the tap.
    if (isEarned) ShopUIModel::ChangeLimitItemState(shopData->id, ShopItemState::UnlockButNotClick);
    lockeDes->SetText(L10NMgr::GetText(isEarned ? kTapToReveal : kSellOutOthers));
    const auto soldOut = static_cast<std::size_t>(ShopUIModel::GetSoldOutCount());
    for (std::size_t i = 0; i < unlockTag.size(); ++i) {
        // The newest mark has index soldOut - 1. With two sold out, mark 0 is lit, mark 1 animates
        // and mark 2 stays dark. The index is tested first, so the flag is used up only at that
        // mark; with none sold out, no mark matches and the flag stays set.
        if (i + 1 == soldOut && std::exchange(playAnim, false)) {
            unlockTagAnim[i]->SetActive(true);
            // The animated object takes the place of the still picture; ShowMark swaps them back.
            unlockTag[i]->SetEnabled(false);
        } else {
            ShowMark(i, i < soldOut);
        }
    }
}

void LimitShopItem::ShowReadyToReveal() {
    for (std::size_t i = 0; i < unlockTag.size(); ++i) {
        // Here all marks are lit, so the only one that can animate is the last. The index test
        // must come first, or mark 0 would clear the flag.
        if (i == kLastMark && std::exchange(playAnim, false)) {
            unlockTag[i]->SetEnabled(false);
        } else {
            ShowMark(i, true);
        }
    }
    lockeDes->SetText(L10NMgr::GetText(kTapToReveal));
}

void LimitShopItem::ShowMark(std::size_t index, bool isLit) {
    Image& mark = *unlockTag[index];
    unlockTagAnim[index]->SetActive(false);
    mark.SetEnabled(true);
    mark.SetPicture(ShopLooks::Sprite(isLit ? "type_slot_decoration_glow" : "shop_mistery_icon"));
    mark.SetColor({1, 1, 1, 1});
    // The two pictures have different sizes, so the size must change together with the picture.
    mark.Object().GetRectangle()->SetSize(isLit ? kLitMarkSize : kDarkMarkSize);
}

void LimitShopItem::OnClickItem() {
    // Checked before the state, so an offer with an unknown building can be neither revealed nor
    // bought.
    if (!UnknownIDHandlerModel::CheckIDExit(shopData->buildingID)) return ShowToast(kUpdateNeeded);
    switch (shopData->state) {
        case ShopItemState::Locked:
            return ShowToast(kSellOutOthers);
        case ShopItemState::UnlockButNotClick:
            ShopUIModel::ChangeLimitItemState(shopData->id, ShopItemState::Unlocked);
            return RefreshUI();
        case ShopItemState::Unlocked:
            // Passes a copy of the pointer, which keeps the offer alive during the event even if a
            // listener's refresh gives this card another one.
            if (!ShopUIModel::IsOpeningEnsureUI()) Event_BuyItem(std::shared_ptr(shopData));
            return;
        case ShopItemState::SoldOut:
            return;
    }
}
