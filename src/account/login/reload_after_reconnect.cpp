/*
 * Marks the connection status so that the coming disconnect leads to a full load, and keeps a list
 * of functions that are called once after a reconnect.
 */
#include "account/login/reload_after_reconnect.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "account/login/login_ui_model.h"
#include "net/net_mgr.h"
#include "ui/notices/re_connect_ui.h"

namespace {
std::vector<void (*)()>& LostQuestions() {
    static std::vector<void (*)()> questions;
    return questions;
}
}  // namespace

void ReloadAfterReconnect() {
    using enum DisconnectStatus;
    // Only these two values are replaced, so a status such as SignOut or Rollback stays. `status`
    // is a copy, because a failed exchange writes the value it found into it.
    for (auto status : {NormalPlayGaming, AppStayTooLongInBackground}) {
        if (LoginUIModel::StatusWhenDisconnected.compare_exchange_strong(status, SocketClosedWhenSending))
            ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    }
}

void ReloadNow(const std::string& reason) {
    ReloadAfterReconnect();
    NetMgr::CloseConnect(reason);
}

void AskAfterReconnect(void (*question)()) {
    if (std::ranges::count(LostQuestions(), question) == 0) LostQuestions().push_back(question);
}
void AskWhatWasLost() {
    // The list is emptied before the calls, so a question that is added again during a call waits
    // for the next round.
    for (const auto ask : std::exchange(LostQuestions(), {})) ask();
}
void ForgetLostQuestions() {
    LostQuestions().clear();
}
