/*
 * Lets the player report someone for one of several reasons. The handlers are attached once, and
 * each opening clears the toggles and stores the reported player's data. Pressing the button sends
 * that data together with the position of the checked toggle. When the server has answered, the
 * reason is logged for analytics, a message thanks the player and the panel closes.
 */
#include "features/main/services/report_panel_ui.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "core/app/player_wait.h"
#include "core/text/l10n_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "protocol/messages.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<ReportPanelUI>;

namespace {

constexpr int kReportedPlayer = 26800019, kThanksTitle = 26800026, kThanks = 26800027;
// Indexed by the position in `bothToggleList`, so both must keep the same order, and the list must
// not hold more toggles than there are entries here.
constexpr int kReasons[] = {26800020, 26800021, 26800022, 26800023, 26800024, 26800025};

void Thank(int reasonText) {
    TDGAModel::UserDefineEvent(SelfEvent::CHAT_REPORT_REASON, L10NMgr::GetText(reasonText));
    auto* tip = UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI");
    if (!tip) return;
    TipInfoUICtrl::showCancel = false;
    tip->SetDetail(L10NMgr::GetText(kThanksTitle), L10NMgr::GetText(kThanks), nullptr);
}

}  // namespace

void ReportPanelUI::OnCreate() {
    playerText->SetText(L10NMgr::GetText(kReportedPlayer) + "Name");
    okButton->clicked.Add(this, &ReportPanelUI::Report);
    for (const Ref<Toggle>& reason : bothToggleList) {
        reason->changed.Add({this, [this, reason](bool isChecked) {
                                 // Ignoring the unchecked state keeps `KeepOnly` from starting
                                 // itself again through the toggles that it clears.
                                 if (isChecked) KeepOnly(*reason);
                             }});
    }
}

void ReportPanelUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    for (const Ref<Toggle>& reason : bothToggleList) reason->SetChecked(false);
    // Throws `std::bad_any_cast` if the window is opened with anything but a `PlayerMsgData`.
    chatData = std::any_cast<PlayerMsgData>(param1);
    playerText->SetText(L10NMgr::GetText(kReportedPlayer) + chatData.userName);
}

void ReportPanelUI::KeepOnly(const Toggle& chosen) {
    for (const Ref<Toggle>& reason : bothToggleList) {
        if (reason != &chosen) reason->SetChecked(false);
    }
}

void ReportPanelUI::Report() {
    const auto checked = std::ranges::find_if(bothToggleList, [](const auto& reason) { return reason->IsChecked(); });
    // Counts from 0, while the protocol's types count from 1: the third toggle gives 2, is sent as
    // type 3 and is thanked for with `kReasons[2]`.
    const auto reason = checked == bothToggleList.end() ? 0 : checked - bothToggleList.begin();
    GameProto::Report_event event;
    event.set_dst_user_id(static_cast<std::uint32_t>(chatData.userId));
    event.set_type(static_cast<GameProto::Report_type>(reason + 1));
    event.set_send_msg(chatData.sendAddBlackMsg);
    const auto answered = [this, reason](const Answer<>& answer) {
        // The panel stays open with its choice, so the player can press the button again.
        if (answer.IsLost()) return;
        // Thank the player even if the server has refused the report.
        Thank(kReasons[reason]);
        // The player may have closed the panel while the request was under way.
        if (UIMgr::IsOpen(Name())) Hide();
    };
    report.Send(CmdProto::MessageCmdReportEvent, event, Awaited(answered));
}
