// The part of `LoginSteps` that ends a login whose request is not answered.

#include "account/notices/re_connect_ui.h"
#include "engine/scene/frame.h"
#include "lifecycle/login/login_steps.h"
#include "net/net_mgr.h"

namespace {

constinit double deadline = 0;  ///< when to stop waiting; 0 while no request is waiting

void GiveUpInTime() {
    if (deadline == 0) return;
    // After a lost connection, the login begins again.
    if (NetMgr::GetClientState() != SocketState::Connected) return LoginSteps::EndWait();
    if (FrameClock::RealTime() < deadline) return;
    LoginSteps::EndWait();
    ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    NetMgr::CloseConnect("The login is not answered");
}
const FrameSystem afterTheNetwork{Phase::LateSteps, &GiveUpInTime};

}  // namespace

void LoginSteps::BeginWait(float longest) {
    deadline = FrameClock::RealTime() + longest;
}

void LoginSteps::EndWait() {
    deadline = 0;
}
