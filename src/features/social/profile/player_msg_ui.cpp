/*
 * Runs the popup for another player from opening to closing. OnShow stores the player it is given,
 * and both buttons work on that stored player: one requests the profile and opens its window with
 * the answer, the other opens the report window. A press on the mask ends in Close, which shrinks
 * the popup.
 */
#include "features/social/profile/player_msg_ui.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/app/player_wait.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/social/player_detailed_infor_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlayerMsgUI>;
template class RegisterClass<PlayerMsgMask>;

namespace {
constexpr float kFirstScale = 0.2f, kGrowSeconds = 0.2f, kShrinkSeconds = 0.15f;
}

void PlayerMsgUI::OnCreate() {
    moreInfoButton->clicked.Add(this, &PlayerMsgUI::AskForProfile);
    reportButton->clicked.Add(this, &PlayerMsgUI::Report);
}

void PlayerMsgUI::OnShow() {
    OnShow({});
}

void PlayerMsgUI::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // Clears the previous player first. If the parameter is empty or of another type, any_cast
    // yields null and the buttons then do nothing.
    currentPlayer.reset();
    msgMask->SetActive(true);
    const auto* player = std::any_cast<PlayerMsgData>(&param1);
    if (!player) return;
    currentPlayer = *player;
    PlayerDetailedInforUICtrl::ranking = player->rank;
    // A shrink begun by Close may still be running; at its end it would switch off the image that
    // is shown here.
    KillTweens(*playerMsgImage);
    playerMsgText->SetText(player->userName);
    playerMsgImage->SetActive(true);
    playerMsgImage->SetPosition(player->postion);
    playerMsgImage->SetLocalScale({kFirstScale, kFirstScale, kFirstScale});
    TweenScale(*playerMsgImage, 1, kGrowSeconds);
    reportButton->Object().SetActive(true);
}

void PlayerMsgUI::Close() {
    KillTweens(*playerMsgImage);
    // The image stays active until the shrink of 0.15 seconds ends, while the mask goes at once.
    TweenScale(*playerMsgImage, 0, kShrinkSeconds).OnComplete([this] { playerMsgImage->SetActive(false); });
    Hide();
    msgMask->SetActive(false);
}

void PlayerMsgUI::AskForProfile() {
    // Further taps are ignored while a request is under way.
    if (!currentPlayer || msgGet.IsWaiting()) return;
    GameProto::Get_more_info_event event;
    event.set_dst_user_id(currentPlayer->userId);
    TDGAModel::UserDefineEvent(SelfEvent::CHAT_CLICK_MORE_MSG, "");
    const auto answered = [this](const auto& answer) {
        // The popup may have been closed while waiting. It is hidden even if the request failed,
        // but only a successful answer opens the profile, which must be open before it is filled.
        if (UIMgr::IsOpen(Name())) Hide();
        if (!answer || answer->status() != GameProto::GAME_COMMON_STATUS_SUCCESS) return;
        if (auto* profile = UIMgr::ShowUI<PlayerDetailedInforUICtrl>("PlayerDetailedInforUI")) profile->ShowUI(*answer);
    };
    msgGet.Send(CmdProto::FriendCmdGetUserMoreInfo, event, Awaited(answered));
}

void PlayerMsgUI::Report() {
    if (!currentPlayer) return;
    TDGAModel::UserDefineEvent(SelfEvent::CHAT_REPORT_CLICK_BUTTON, "");
    // The report window gets the whole record, including the chat message to send along.
    UIMgr::ShowUI("ReportPanelUI", *currentPlayer);
    Hide();
}
