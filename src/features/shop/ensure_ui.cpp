/*
 * Asks the player to confirm a purchase and then carries it out. OnShow keeps the goods as a
 * std::any, and ReadOffer turns the three supported types into one item, price and currency for
 * display. Ensure looks at the type again, because each kind is bought in its own way, and then
 * hides the window.
 */
#include "features/shop/ensure_ui.h"

#include <optional>

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/shop/common_shop_game_data.h"
#include "features/shop/shop_ui_model.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_util.h"

template class RegisterClass<EnsureUI>;

namespace {
using CommonGoods = std::shared_ptr<CommonShopGameData>;
using LimitedGoods = std::shared_ptr<LimitShopData>;
using RandomGoods = RowPtr<RandomShopData>;

struct Offer {
    int item, price, currency;
};
// The pointer form of any_cast returns null for a different type instead of throwing, so the types
// can be tried in turn. The match is exact: a shared_ptr to a const object would not be
// recognized.
std::optional<Offer> ReadOffer(const std::any& data) {
    if (const auto* goods = std::any_cast<CommonGoods>(&data)) {
        return Offer{(*goods)->id, (*goods)->Price(), (*goods)->Currency()};
    }
    if (const auto* goods = std::any_cast<LimitedGoods>(&data)) {
        // The picture and description belong to the board object, so buildingID is used here; `id`
        // names the row of the timed shop.
        return Offer{(*goods)->buildingID, (*goods)->Price(), (*goods)->Currency()};
    }
    if (const auto* goods = std::any_cast<RandomGoods>(&data)) {
        return Offer{(*goods)->index, (*goods)->basePrice, (*goods)->currency};
    }
    return std::nullopt;
}

void SayBought() {
    ShowToast(24300002);
}
}  // namespace

void EnsureUI::OnCreate() {
    closeBtn->clicked.Add(this, &EnsureUI::CloseUI);
    ensureButton->clicked.Add(this, &EnsureUI::Ensure);
    ShineBehind(*item, "EnsureUI");
}

void EnsureUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Kept for Ensure, which needs the goods themselves and not just the displayed values.
    data = param1;
    RefreshUI();
}

void EnsureUI::RefreshUI() {
    const auto offer = ReadOffer(data);
    // Data of an unsupported type leaves the window's contents as they were.
    if (!offer) return;
    RefreshItemSprite(offer->item);
    price->SetText(TextOf(offer->price));
    currencyImage->SetPicture(PlayerModel::GetSpriteByCurrencyType(offer->currency, AtlasDef::Shop));
}

void EnsureUI::RefreshItemSprite(int id) {
    UIUtil::SetSpritePreserveAspectAndSize(*item, UISpriteAtlasMgr::LoadSprite(TextOf(id), ""), {120, 120});
    item->SetEnabled(true);
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    descibe->SetText(row ? L10NMgr::GetText(row->describe) : std::string());
}

void EnsureUI::Ensure() {
    // The message is handed over as a callback here, whereas the timed goods below show it
    // directly before the purchase call.
    if (const auto* goods = std::any_cast<CommonGoods>(&data)) ShopUIModel::BuyGoods(**goods, &SayBought);
    if (const auto* goods = std::any_cast<LimitedGoods>(&data)) {
        SayBought();
        ShopUIModel::BuyGoods(**goods);
    }
    // No purchase happens here; the handlers of the event have to do it before the window hides.
    if (std::any_cast<RandomGoods>(&data)) Event_BuyOver();
    Hide();
}
