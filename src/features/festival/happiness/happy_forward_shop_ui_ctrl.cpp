/*
 * Lists the shop's offers with their two prices and checks a purchase before the player confirms
 * it. A click on an offer leads to `Buy`, which either reports what is short or opens the
 * confirmation window; nothing is paid here. The window redraws as a whole when it is shown and
 * when purchases, loaded data, gems or a closed window above it may have changed what it displays.
 */
#include "features/festival/happiness/happy_forward_shop_ui_ctrl.h"

#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happiness_looks.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/island/ms_resource_not_enough_ui.h"
#include "features/shop/shop_looks.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/windows/ui_mgr.h"

using Shop = HappyForwardShopUICtrl;

template class RegisterClass<HappyForwardShopItem>;
template class RegisterClass<Shop>;

namespace {

constexpr float kWareSide = 140;

struct Price {
    int currency, amount;
    bool IsHeld() const { return ComUtil::JugeDirectModificationEnough(currency, amount); }
};

// `price` holds two pairs of currency and amount, gems first and points second, so an offer needs
// at least four numbers.
Price GemsOf(const HappinessShop& offer) {
    return {offer.price[0], offer.price[1]};
}

Price ScoreOf(const HappinessShop& offer) {
    return {offer.price[2], offer.price[3]};
}

void Write(Label& label, Price price) {
    label.SetText(TextOf(price.amount));
    ShopLooks::ColourPrice(label, price.IsHeld());
}

// Both balances must suffice. The points are checked first, so a player who lacks both is told
// only about the points.
void Buy(const RowPtr<HappinessShop>& offer) {
    if (!ScoreOf(*offer).IsHeld()) return HappinessLooks::SayScoreIsShort();
    const Price gems = GemsOf(*offer);
    if (!gems.IsHeld()) return MSResourceNotEnoughUI::Tell(static_cast<DMDataID>(gems.currency), gems.amount);
    UIMgr::ShowUI("DoubleMaterialsCostConfirmUI", offer);
}

}  // namespace

void HappyForwardShopItem::Show(const RowPtr<HappinessShop>& offer) {
    Write(*diamondText, GemsOf(*offer));
    Write(*happyScoreText, ScoreOf(*offer));
    HappinessLooks::ShowIcon(*monsterIconImage, offer->index, kWareSide);
    const auto item = TableDataMgr::GetSingleMapObjectData(offer->index);
    levelText->SetText(item ? Format("Lv.{0}", item->level) : "");
    // An offer without a map object row gets the background of rarity 1 and no level.
    rarityImage->SetPicture(HappinessLooks::Sprite(Format("{0}_quality_happy_shop", item ? item->rarity : 1)));
}

void Shop::OnCreate() {
    shopList.Bind(*offerList);
    shopList.OnClick(&HappyForwardShopItem::buyButton, Buy);
    HappyForwardModel::Event_ShopBuyOver.Add(this, &Shop::RefreshUI);
    HappyForwardModel::Event_Loaded.Add(this, &Shop::RefreshUI);
    // The player may have bought gems in the window that was closed.
    Event_BecameTopCauseByOtherUIClose.Add(this, &Shop::RefreshUI);
    PlayerModel::Data().Event_DiamondChange.Add({this, [this](int) { RefreshUI(); }});
}

void Shop::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void Shop::RefreshUI() {
    // The events stay connected while the window is hidden. Changes missed then are caught up by
    // `OnShow`.
    if (!IsOn()) return;
    shopList.Show(HappyForwardModel::ShopOffers());
    happyScoreText->SetText(TextOf(HappyForwardModel::totalScore));
    diamondScoreText->SetText(TextOf(PlayerModel::Data().CurrentGem()));
}
