/*
 * Shows the days of the attendance on two tracks and turns taps into claims. `Refresh` gives the
 * same day to a free item and a paid item, and `InitFree` or `InitPay` stores a copy of it with
 * the track. `Draw` and the click handler then read the state of that track through `State`. A
 * claim goes to the model, and the items change when `Event_RefreshData` runs `Refresh` again.
 */
#include "features/anniversary/firework/firework_dailyattendance_ui_ctrl.h"

#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/toast.h"
#include "ui/rewards/reward_row.h"

template class RegisterClass<FireworkDailyattendanceItem>;
template class RegisterClass<FireworkDailyattendanceUICtrl>;

using Model = FireworkActivityModel;
using enum FireworkAttendanceState;

namespace {

constexpr int kNotYetText = 35503003, kDayText = 35504002, kExpiredText = 35504003, kMakeUpText = 35504004;
constexpr int kLargeDay = 6, kMostRewards = 3;

void ShowGlow(Skeleton& glow, std::string_view animation, bool isOn) {
    glow.Object().SetActive(isOn);
    if (isOn) glow.Play(0, animation, true);
}

}  // namespace

void FireworkDailyattendanceItem::Created() {
    receiveButton->clicked.Add(this, &FireworkDailyattendanceItem::OnReceiveButtonClick);
}

void FireworkDailyattendanceItem::InitFree(const FireworkAttendanceData& day) {
    data = day;
    free = true;
    Draw();
    // The lock is scaled to 1.35, except on index 6, which is shown as day 7. `InitPay` leaves the
    // scale alone.
    const float scale = data.index == kLargeDay ? 1 : 1.35f;
    lockImage->SetLocalScale({scale, scale, 1});
}

void FireworkDailyattendanceItem::InitPay(const FireworkAttendanceData& day) {
    data = day;
    free = false;
    Draw();
}

void FireworkDailyattendanceItem::Draw() {
    const FireworkAttendanceState state = State();
    claimedMask->SetActive(state == AlreadyReceived);
    lockImage->SetActive(state == WaitReceived);
    expiredBadge->SetActive(state == TimeOut || state == VipSignIn);
    expiredText->SetText(L10NMgr::GetText(state == VipSignIn ? kMakeUpText : kExpiredText));
    ShowGlow(*firstGlow, "kelingqu1", state == VipSignIn || state == CanReceived);
    // A paid reward that can be claimed lights both glows, a free one just the first. A day open
    // for a late claim lights both on either track.
    ShowGlow(*secondGlow, "kelingqu2", state == VipSignIn || (state == CanReceived && !free));
    dayText->SetText(Format(L10NMgr::GetText(kDayText), data.index + 1));
    const auto& items = free ? data.serverItem->reward() : data.serverItem->pay_reward();
    rewards->Show(std::vector<CommonRewardData>(items.begin(), items.begin() + std::min(items.size(), kMostRewards)));
}

void FireworkDailyattendanceItem::OnReceiveButtonClick() {
    // Comes before the state is looked at: until the paid track is bought, a tap on any paid item
    // shows this tip, even for an expired or future day.
    if (!free && !Model::userServerData().activate()) {
        AnimMgr::PlayThirdLevelTip("购买激活");
        return;
    }
    const auto track = free ? GameProto::Free : GameProto::Pay;
    switch (State()) {
        case VipSignIn:
            return Model::RepairAttendance(data, track);
        case CanReceived:
            return Model::Attendance(data, track);
        case TimeOut:
        case WaitReceived:
            ShowToast(State() == TimeOut ? kExpiredText : kNotYetText);
            break;
        case AlreadyReceived:
            break;
    }
}

void FireworkDailyattendanceUICtrl::OnCreate() {
    Model::Event_RefreshData.Add(this, &FireworkDailyattendanceUICtrl::Refresh);
    buyButton->clicked.Add(&Model::Buy);
}

void FireworkDailyattendanceUICtrl::OnShow() {
    UIBase::OnShow();
    if (const auto product = TableDataMgr::GetSingleProductIdData(Model::ActivationProductId()))
        buyText->SetText(L10NMgr::GetText(product->priceText));
    Refresh();
}

void FireworkDailyattendanceUICtrl::Refresh() {
    const auto& days = Model::allRewardAttendanceList;
    // With 7 items and 5 days, items 5 and 6 are hidden on both tracks. `payItemList` needs at
    // least as many entries as `freeItemList`, as `at` throws otherwise.
    for (std::size_t i = 0; i < freeItemList.size(); ++i) {
        freeItemList[i]->Object().SetActive(i < days.size());
        payItemList.at(i)->Object().SetActive(i < days.size());
        if (i >= days.size()) continue;
        freeItemList[i]->InitFree(days[i]);
        payItemList[i]->InitPay(days[i]);
    }
    buyButton->Object().SetActive(!Model::userServerData().activate());
}
