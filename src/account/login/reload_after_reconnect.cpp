#include "account/login/reload_after_reconnect.h"

#include "account/login/login_ui_model.h"
#include "net/net_mgr.h"
#include "ui/notices/re_connect_ui.h"

void ReloadAfterReconnect() {
    using enum DisconnectStatus;
    for (auto status : {NormalPlayGaming, AppStayTooLongInBackground}) {
        if (LoginUIModel::StatusWhenDisconnected.compare_exchange_strong(status, SocketClosedWhenSending))
            ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    }
}

void ReloadNow(const std::string& reason) {
    ReloadAfterReconnect();
    NetMgr::CloseConnect(reason);
}
