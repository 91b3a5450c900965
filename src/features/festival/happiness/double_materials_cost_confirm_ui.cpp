/*
 * Fills a purchase window from one `HappinessShop` row and starts the purchase when the buy button
 * is tapped. `OnShow` keeps the row in `happinessShopData`, which is all that `OnBuyButtonClick`
 * has to go on. Payment and delivery are left to `HappyForwardModel::BuyShop`, and the window
 * closes without waiting for the server's answer.
 */
#include "features/festival/happiness/double_materials_cost_confirm_ui.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/festival/happiness/happy_forward_model.h"

template class RegisterClass<DoubleMaterialsCostConfirmUI>;

void DoubleMaterialsCostConfirmUI::OnCreate() {
    closeButton->clicked.Add(this, &DoubleMaterialsCostConfirmUI::OnCloseButtonClick);
    buyButton->clicked.Add(this, &DoubleMaterialsCostConfirmUI::OnBuyButtonClick);
    ShineBehind(*iconImage, "DoubleMaterialsCostConfirmUI");
}

void DoubleMaterialsCostConfirmUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The parameter must hold exactly a `RowPtr<HappinessShop>`, since `any_cast` throws for any
    // other type.
    happinessShopData = std::any_cast<RowPtr<HappinessShop>>(param1);
    const HappinessShop& goods = *happinessShopData;
    // `price` contains two currencies, each followed by its amount.
    const auto amount = [&](std::size_t place) { return TextOf(place < goods.price.size() ? goods.price[place] : 0); };
    // Places 1 and 3 are the amounts: a price of {a, 20, b, 300} shows 20 and 300. A place beyond
    // the end of the row shows 0.
    diamondText->SetText(amount(1));
    scoreText->SetText(amount(3));
    iconImage->SetPicture(UISpriteAtlasMgr::LoadSprite(TextOf(goods.index), ""));
    if (const auto item = TableDataMgr::GetSingleMapObjectData(goods.index)) {
        raityImage->SetPicture(GlobalVariable::GetMapobjectQualityIcon(item->rarity));
        titleText->SetText(L10NMgr::GetText(item->name));
        desText->SetText(L10NMgr::GetText(item->describe));
    }
}

void DoubleMaterialsCostConfirmUI::OnBuyButtonClick() {
    // `happinessShopData` is null if a deep link has opened the window before any item was shown.
    if (!happinessShopData) return Hide();
    HappyForwardModel::BuyShop(*happinessShopData);
    TDGAModel::UserRightEvent(SelfEvent::HappyForward_ScoreShopBuy, "积分商城购买", happinessShopData->id);
    Hide();
}
