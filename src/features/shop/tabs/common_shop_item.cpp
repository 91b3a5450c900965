/*
 * Draws a shop card from its CommonShopGameData entry and reacts to the buy and unlock buttons.
 * SetData keeps the entry and redraws; RefreshUI fills the pictures and texts, then leaves the
 * price and the choice of visible parts to RefreshPrice and RefreshState. A buy click hands the
 * card to the listeners of Event_OnBuyButtonClick, while the unlock button asks the server to
 * change the entry's state.
 */
#include "features/shop/tabs/common_shop_item.h"

#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/draw/picture.h"
#include "engine/motion/clip_player.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_looks.h"
#include "features/shop/shop_ui_model.h"
#include "map/objects/map_object.h"
#include "net/unknown_id_handler_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/rewards/common_item_frame.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<CommonShopItem>;

namespace {
constexpr int kUnknownName = 24800002;

std::string FreePrice() {
    return InGameLanguage("免费");
}
}  // namespace

void CommonShopItem::Created() {
    buyButton->clicked.Add(this, &CommonShopItem::OnBuyButtonClick);
    freePrice->SetText(FreePrice());
}

void CommonShopItem::SetData(std::shared_ptr<CommonShopGameData> entry) {
    // RefreshUI dereferences `data`, so a null entry is stored without a redraw and the card keeps
    // its earlier look.
    data = std::move(entry);
    if (data) RefreshUI();
}

void CommonShopItem::RefreshUI() {
    for (const auto& icon : itemIconArray)
        UIUtil::SetSpritePreserveAspectAndSize(*icon, data->ShowSprite(), {114, 114});
    buyButton->SetInteractable(true);
    // One fixed text for every entry, so the locked side doesn't show the real name.
    lockedName->SetText(L10NMgr::GetText(kUnknownName));
    unlockedName->SetText(data->Name());
    describeText->SetText(data->Describe());
    commonItemFrame->RefreshUI(data->id, false, false);
    lockedProgress->SetText(
        Format("{0}/<color=#FFBA00FF>{1}</color>", PlayerModel::Data().TaskStar(), data->UnlockStart()));
    RefreshPrice();
    RefreshState();
    // Makes the content upright and opaque again, whatever changed its angle or opacity before.
    unlockedContent->Object().SetLocalAngles({});
    unlockedContent->SetAlpha(1);
}

void CommonShopItem::RefreshPrice() {
    const int price = data->Price();
    itemPrice->SetText(price == 0 ? FreePrice() : TextOf(price));
    currencyIcon->SetPicture(PlayerModel::GetSpriteByCurrencyType(data->Currency(), AtlasDef::Shop));
    ShopLooks::ColourPrice(*itemPrice,
                           ComUtil::GetDirectModificationDataCount(static_cast<DMDataID>(data->Currency())) >= price);
    // Only the cat butler swaps the price label for `freePrice`. Another item that costs 0 shows
    // the same word in `itemPrice`.
    const bool isFreeButler = data->id == MapObject::catButlerID && price == 0;
    freePrice->Object().SetActive(isFreeButler);
    itemPrice->Object().SetActive(!isFreeButler);
}

void CommonShopItem::RefreshState() {
    // The cat butler counts as unlocked whatever its entry says, so it never shows the locked
    // part, the sold-out mark or the unlock button.
    const ShopItemState state = data->id == MapObject::catButlerID ? ShopItemState::Unlocked : data->state;
    const bool isLocked = state == ShopItemState::Locked, isSoldOut = state == ShopItemState::SoldOut;
    unlockedContent->Object().SetActive(!isLocked);
    lockedContent->SetActive(isLocked);
    buyButton->Object().SetActive(!isLocked && !isSoldOut);
    sellOut->SetActive(isSoldOut);
    // An entry with an unlock requirement of 0, or one that was already bought, gets no unlock
    // button even in this state.
    unlockButton->SetActive(state == ShopItemState::UnlockButNotClick && data->buyCount == 0 &&
                            data->UnlockStart() > 0);
}

void CommonShopItem::OnBuyButtonClick() {
    if (UnknownIDHandlerModel::CheckIDExit(data->id)) {
        Event_OnBuyButtonClick(*this);
    } else {
        AnimMgr::PlayThirdLevelTip("数据版本过低，无法购买！");
    }
    ShopUIModel::Event_Used();
}

void CommonShopItem::OnUnlockButtonClick() {
    ShopUIModel::Event_Used();
    ShopUIModel::RequestServerChangeShopItemState(*data);
    RefreshUI();
    // Triggered after the redraw, which resets the angle and opacity of the unlocked content.
    unlockAnim->SetTrigger("play");
}
