/*
 * Offers to sell missing lottery coins for gems. `OnShow` works out the number of coins and their
 * price, the caller then sets the action, and `Confirm` runs it if the player can pay. Otherwise
 * the window for missing gems opens instead.
 */
#include "features/festival/happiness/coins_not_enough_ui_ctrl.h"

#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/player/com_util.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "ui/widgets/price_button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<CoinsNotEnoughUICtrl>;

namespace {

constexpr int kTitle = 34800003, kTip = 34800004;

int CoinsMissingForTen() {
    // If ten draws cost 100 coins and the player has 30, this gives 70; with 120 it gives 0, not
    // -20.
    return std::max(HappyForwardModel::CoinsForTen() - HappyForwardModel::lotteryCoin, 0);
}

}  // namespace

void CoinsNotEnoughUICtrl::OnCreate() {
    confirmButton->clicked.Add(this, &CoinsNotEnoughUICtrl::Confirm);
}

void CoinsNotEnoughUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    const auto coin = TableDataMgr::GetSingleVariableData(static_cast<int>(DMDataID::HappyLotteryCoin));
    title->SetText(Format(L10NMgr::GetText(kTitle), L10NMgr::GetText(coin->name)));
    tip->SetText(Format(L10NMgr::GetText(kTip), L10NMgr::GetText(coin->name)));
    // Drops an action left from an earlier showing, so it cannot run for this offer.
    confirmButtonCallBack = nullptr;
    // The argument must hold a `bool`; for any other type, `any_cast` throws.
    count = std::any_cast<bool>(param1) ? 1 : CoinsMissingForTen();
    cost = count * ConstValueMgr::ValueOf(ConstValues::HappinessCoinDiamond);
    coinCount->SetText(Format("x{0}", count));
    confirmButton->Show(DMDataID::Gem, cost);
}

void CoinsNotEnoughUICtrl::OnHide() {
    UIBase::OnHide();
    confirmButtonCallBack = nullptr;
}

void CoinsNotEnoughUICtrl::Confirm() {
    const bool canPay = ComUtil::JugeDirectModificationEnough(static_cast<int>(DMDataID::Gem), cost);
    // Taken out before the call, so one agreement cannot run the action twice. The local copy also
    // survives `Hide`.
    const auto action = std::exchange(confirmButtonCallBack, nullptr);
    if (canPay && action) action();
    Hide();
    if (!canPay) UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(DMDataID::Gem));
}
