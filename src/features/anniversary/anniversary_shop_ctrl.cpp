/*
 * Runs the shop page where anniversary currency buys goods. `OnCreate` collects the item slots of
 * the layout and connects their clicks to `Buy`; `OnShow` fills the slots from `ShopUIModel` and
 * shows a lock instead while the player's level is too low. Changes of the currency in the
 * backpack refresh the balance and the price colours through `RefreshCurrency`.
 */
#include "features/anniversary/anniversary_shop_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/anniversary/anniversary_model.h"
#include "features/player/backpack_model.h"
#include "features/shop/anniversary_shop_game_data.h"
#include "features/shop/shop_looks.h"
#include "features/shop/shop_ui_model.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/notices/toast.h"
#include "ui/rewards/item_cell.h"

template class RegisterClass<AnniversaryShopItem>;
template class RegisterClass<AnniversaryShopCtrl>;

namespace {

constexpr int kCurrency = static_cast<int>(DMDataID::AnniversaryCurrency);
constexpr int kBoughtText = 24300002, kLeftText = 24700001, kTooLittleText = 32500006, kHelpTitle = 32500012,
              kHelpText = 32500013, kOpensAtText = 33200015;

bool CanPay(const AnniversaryShopGameData& entry) {
    return BackpackModel::GetCount(kCurrency) >= entry.Price();
}

void ShowHelp() {
    Explain(kHelpTitle, kHelpText);
}

}  // namespace

// --- an offer

void AnniversaryShopItem::SetData(std::shared_ptr<AnniversaryShopGameData> entry) {
    data = std::move(entry);
    // A slot without an offer is hidden and keeps a null `data`, which `CanBuy` and
    // `RefreshPriceColor` check for.
    Object().SetActive(data != nullptr);
    if (!data) return;
    cell->Show(data->ObjectID());
    priceText->SetText(TextOf(data->Price()));
    RefreshPriceColor();
    RefreshCount();
}

bool AnniversaryShopItem::CanBuy() const {
    // A limit below 1 means that the offer is unlimited, so `LeftCount` is ignored. With a limit
    // of 3, the offer ends once 0 are left.
    return data && (data->LimitBuyCount() < 1 || data->LeftCount() > 0);
}

void AnniversaryShopItem::RefreshPriceColor() {
    if (data) ShopLooks::ColourPrice(*priceText, CanPay(*data));
}

// Needs a non-null `data`; both callers check this first. The count is hidden for unlimited offers
// and for sold-out ones, which show `soldOut` instead.
void AnniversaryShopItem::RefreshCount() {
    limitCountText->SetText(Format(L10NMgr::GetText(kLeftText), data->LeftCount()));
    limitCountText->Object().SetActive(data->LimitBuyCount() >= 1 && CanBuy());
    soldOut->SetActive(!CanBuy());
}

// --- the page

void AnniversaryShopCtrl::OnCreate() {
    helpButton->clicked.Add(&ShowHelp);
    for (AnniversaryShopItem* item : normalView->GetAllBelow<AnniversaryShopItem>(true)) {
        allShopItems.emplace_back(item);
        // The click passes through the item's own event, so that `Buy` learns which item was
        // tapped.
        item->itemButton->clicked.Add([item = Ref(item)] { item->Event_ItemClick(*item); });
        item->Event_ItemClick.Add(this, &AnniversaryShopCtrl::Buy);
    }
    BackpackModel::Event_OneBackpackItemChanged.Add(this, [this](int id, int) {
        if (id == kCurrency) RefreshCurrency();
    });
}

void AnniversaryShopCtrl::OnShow() {
    const auto& entries = ShopUIModel::AnniversaryShopList();
    // With 6 slots and 4 offers, the last 2 slots get null and disappear. Offers beyond the number
    // of slots are not shown.
    for (std::size_t i = 0; i < allShopItems.size(); ++i)
        allShopItems[i]->SetData(i < entries.size() ? entries[i] : nullptr);
    RefreshCurrency();

    const int unlockLevel = AnniversaryModel::ENTRANCE_UNLOCK_LEVEL();
    shopLockText->SetText(Format(L10NMgr::GetText(kOpensAtText), unlockLevel));
    lockView->SetActive(PlayerModel::Data().Level() < unlockLevel);
    // Exactly one of the two views is active.
    normalView->SetActive(!lockView->IsActive());
}

void AnniversaryShopCtrl::Buy(AnniversaryShopItem& item) {
    if (!item.CanBuy()) return;
    AnniversaryShopGameData& entry = *item.Data();
    if (!CanPay(entry)) return ShowToast(kTooLittleText);
    ShopUIModel::BuyGoods(entry);
    item.RefreshCount();
    ShowToast(kBoughtText);
    TDGAModel::UserRightEvent(SelfEvent::Anniversary_Buy_ShopItem, "buy_item", entry.ID());
}

void AnniversaryShopCtrl::RefreshCurrency() {
    currencyCountText->SetText(TextOf(BackpackModel::GetCount(kCurrency)));
    // One purchase can put other offers out of reach: if the balance falls from 100 to 40, an
    // offer for 50 has to change colour too.
    for (const auto& item : allShopItems) item->RefreshPriceColor();
}
