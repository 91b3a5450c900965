/*
 * Runs one window in two modes: `SetData` shows a lacking currency or stamina, `SetOrder` shows
 * the materials that an order lacks. Each mode fills its own panel and hides the other. Opening
 * the window resets what the last use left behind, so the mode must be set after that. `Step`
 * closes the window when its reason has gone, and the buttons hide it before they lead to a shop
 * or to a payment.
 */
#include "features/island/ms_resource_not_enough_ui.h"

#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/ms_shop_ui_model.h"
#include "features/island/orders/ms_order_item.h"
#include "features/island/orders/ms_order_reward_item.h"
#include "features/shop/shop_ui_ctrl.h"
#include "ui/animations/anim_mgr.h"
#include "ui/lists/copies.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<MSResourceNotEnoughUI>;

namespace {
constexpr int kStaminaTitle = 34100001, kStaminaAdvice = 34100002, kStonesTitle = 34100004, kStonesAdvice = 34100005,
              kGemsTitle = 34100007, kGemsAdvice = 34100008, kOrderTitle = 34100010, kOrderAdvice = 34100011,
              kOtherTitle = 93000101, kOtherAdvice = 93000102;
}

void MSResourceNotEnoughUI::Tell(DMDataID type, std::int64_t required) {
    if (auto* window = UIMgr::ShowUI<MSResourceNotEnoughUI>("MSResourceNotEnoughUI")) window->SetData(type, required);
}

void MSResourceNotEnoughUI::OnCreate() {
    gotoShopButton->clicked.Add([this] {
        Hide();
        island::ShowShop(MountainsShopTag::Strength);
    });
    gotoRechargeButton->clicked.Add([this] {
        Hide();
        // Away from the island its shop is not available here, so the button leads to the general
        // one.
        if (island::IsPlayed()) return island::ShowShop(MountainsShopTag::Pay);
        ShopUICtrl::ShowTag(ShopTag::PaidGoodsShop);
    });
    costGemReplaceButton->clicked.Add(this, &MSResourceNotEnoughUI::PayForStones);
    orderCostGemReplaceButton->clicked.Add(this, &MSResourceNotEnoughUI::PayForOrder);
}

void MSResourceNotEnoughUI::OnShow() {
    UIBase::OnShow();
    Event_OnCostGemReplaceButtonClick.Clear();
    // `SetOrder` does not touch this value. A threshold left from an earlier use would let `Step`
    // close the window of an order.
    neededStamina = 0;
}

void MSResourceNotEnoughUI::OnHide() {
    UIBase::OnHide();
    nPCOrderData = nullptr;
}

void MSResourceNotEnoughUI::Step(float) {
    const bool isOrderGone = nPCOrderData && nPCOrderData->State() == OrderState::RefreshOrder;
    const bool hasStamina = neededStamina > 0 && MSModel::strengthCount >= neededStamina;
    if (isOrderGone || hasStamina) return Hide();
    // The exchange stores the present count and returns the one shown before, so the text is set
    // only when the count has changed.
    if (neededStamina > 0 && std::exchange(shownStamina, MSModel::strengthCount) != MSModel::strengthCount)
        costDesText->SetText(TextOf(neededStamina - MSModel::strengthCount));
}

void MSResourceNotEnoughUI::Say(int titleId, int descriptionId) {
    titleText->SetText(L10NMgr::GetText(titleId));
    desText->SetText(L10NMgr::GetText(descriptionId));
}

void MSResourceNotEnoughUI::SetData(DMDataID type, std::int64_t required) {
    const std::int64_t lack = required - ComUtil::GetDirectModificationDataCount(type);
    // With 50 required and 20 owned, 30 are missing. With 60 owned, the lack of -10 becomes 0.
    const int missing = std::max(Saturated(lack), 0);
    nPCOrderData = nullptr;
    // `Step` closes the window when the stamina has recovered to this value.
    neededStamina = type == DMDataID::MSStrenght ? required : 0;
    normol->SetActive(true);
    order->SetActive(false);
    costDesText->SetText(TextOf(missing));
    costDesImage->SetPicture(ComUtil::GetSprite(TextOf(static_cast<int>(type))));
    // At most one of these three buttons is shown; other types get none.
    gotoShopButton->Object().SetActive(type == DMDataID::MSStrenght);
    costGemReplaceButton->Object().SetActive(type == DMDataID::Lingshi);
    gotoRechargeButton->Object().SetActive(type == DMDataID::Gem);
    if (type == DMDataID::MSStrenght) return Say(kStaminaTitle, kStaminaAdvice);
    if (type == DMDataID::Gem) return Say(kGemsTitle, kGemsAdvice);
    if (type != DMDataID::Lingshi) return Say(kOtherTitle, kOtherAdvice);
    Say(kStonesTitle, kStonesAdvice);
    // The gem price covers only the missing stones, not the full amount required.
    costGemReplaceButton->Show(DMDataID::Gem, MSModel::LingShiToGem(missing));
}

void MSResourceNotEnoughUI::SetOrder(NPCOrderData& slot, MSOrderItem& row) {
    // The slot must already be owned by a `std::shared_ptr`. Sharing it keeps it alive while the
    // window is open, even if the islander drops it.
    nPCOrderData = slot.shared_from_this();
    mSOrderItem = &row;
    normol->SetActive(false);
    order->SetActive(true);
    Say(kOrderTitle, kOrderAdvice);
    const std::vector<Article> missing = MSModel::CheckBackPackData(slot.needList).missing;
    const auto allList = ShowCopies(*missingCell, missing.size());
    for (std::size_t i = 0; i < missing.size(); ++i)
        allList[i]->Init(ComUtil::GetSprite(TextOf(missing[i].id)), TextOf(missing[i].count));
    orderCostGemReplaceButton->Show(DMDataID::Gem, MSNpcModel::GetCostGemCount(missing));
}

void MSResourceNotEnoughUI::PayForStones() {
    Hide();
    // Only raises the event; paying is left to its handlers. As the window is already hidden, a
    // handler can open it again.
    Event_OnCostGemReplaceButtonClick();
}

void MSResourceNotEnoughUI::PayForOrder() {
    // Copied before `Hide`, because `OnHide` clears the member.
    const auto slot = nPCOrderData;
    Hide();
    // The order may have been completed or removed since the window opened, and then nothing must
    // be paid.
    if (!slot || slot->State() == OrderState::RefreshOrder || !MSNpcModel::GetPlayerData(*slot)) return;
    // Calculated again, because the backpack may have changed since `SetOrder` showed a price.
    const int price = MSNpcModel::GetCostGemCount(MSModel::CheckBackPackData(slot->needList).missing);
    // `CostGemCompleteOrder` relies on its caller for this check. If gems are short, the window
    // opens again to say so.
    if (ComUtil::GetDirectModificationDataCount(DMDataID::Gem) < price) return Tell(DMDataID::Gem, price);
    AnimMgr::animationItem = mSOrderItem;
    MSNpcModel::CostGemCompleteOrder(*slot);
}
