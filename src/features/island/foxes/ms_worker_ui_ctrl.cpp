/*
 * Drives the window that sells a stay of the extra fox. OnCreate connects the events, and
 * RefreshUI reads the fox, the duration and the price whenever the window is shown or the number
 * of foxes changes during play. ShowExtraFox switches between the layouts for hiring and for
 * extending.
 */
#include "features/island/foxes/ms_worker_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "storage/player_profile.h"
#include "ui/widgets/countdown_label.h"

template class RegisterClass<MSWorkerUICtrl>;

namespace {
constexpr int kStayLonger = 34300001, kHire = 34300004, kForDays = 34300005;
constexpr int kProduct = 502;
constexpr int kDay = 86400;
}  // namespace

void MSWorkerUICtrl::OnCreate() {
    MSModel::Event_FoxCountChange.Add(this, [this] {
        if (island::IsPlayed()) RefreshUI();
    });
    payButton->clicked.Add(this, &MSWorkerUICtrl::OnPayButtonClick);
    timeText->SetWording([](int seconds) { return GlobalVariable::GetMSUITimeStr(static_cast<float>(seconds)); });
    // Returns to the hiring layout as soon as the countdown ends, without a full refresh.
    timeText->ended.Add(this, [this] { ShowExtraFox(false); });
}

void MSWorkerUICtrl::OnShow() {
    UIBase::OnShow();
    RefreshUI();
}

void MSWorkerUICtrl::RefreshUI() {
    const auto extra = MSModel::GetFoxData(FoxType::Extra);
    // An entry can outlast the fox's stay, so its existence alone is not enough.
    const bool isThere = extra && extra->IsLive();
    ShowExtraFox(isThere);
    if (isThere) timeText->RunUntil(extra->overTimer.overTimeStamp);
    // The duration is in seconds and the division drops a partial day: 604800 gives 7, and 100000
    // gives 1.
    desText->SetText(
        Format(L10NMgr::GetText(kForDays), ConstValueMgr::ValueOf(ConstValues::DavidivBuyWorkerDuration) / kDay));
    const auto product = TableDataMgr::GetSinglePurchaseData(kProduct);
    // The price stays empty if the table has no such product.
    payButtonText->SetText(product ? L10NMgr::GetText(product->priceText) : "");
}

void MSWorkerUICtrl::ShowExtraFox(bool isThere) {
    title->SetText(L10NMgr::GetText(isThere ? kStayLonger : kHire));
    playerImage->SetAnchoredPosition({isThere ? 37.4f : 0, 0});
    timeBlock->SetActive(isThere);
}

void MSWorkerUICtrl::OnPayButtonClick() {
    MSModel::MS_StartPur(TableDataMgr::GetSinglePurchaseData(kProduct));
    // IslandFoxes::MSClickWorkProductServer checks the same flag, so a player who first got the
    // fox from the board is not reported here.
    if (island::IsFirstTime(PlayerProfile::LoadMS_WaysToGetExtraWorkerAtFirst,
                            PlayerProfile::SaveMS_WaysToGetExtraWorkerAtFirst)) {
        TDGAModel::UserRightEvent(SelfEvent::MS_WaysToGetExtraWorkerAtFirst, "首次获得额外工人的方式", "付费购买");
    }
    Hide();
}
