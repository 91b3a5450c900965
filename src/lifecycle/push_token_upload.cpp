/*
 * Sends the device's push token to a service as one JSON message and records whether the service
 * accepted it. `StartSendToken` builds the request, resolves the host and connects; the handler
 * for the connection sends the text, and the handler for data reads the answer, then closes the
 * socket and saves the result on the main thread. These steps share the one upload held by
 * `Current`, which the first call creates and later calls reuse. The remaining handlers just write
 * to the log.
 */
#include "lifecycle/push_token_upload.h"

#include <boost/json.hpp>

#include "account/notices/net_error_ui_ctrl.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/app/login_state.h"
#include "core/player/account_data.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "engine/scene/queue.h"
#include "net/line/socket_client.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "storage/player_profile.h"
#include "ui/windows/ui_mgr.h"

namespace {

struct Upload {
    SocketClient client;
    std::string request;  ///< set before connecting, since the socket's thread reads it
};
std::unique_ptr<Upload>& Current() {
    static auto* upload = new std::unique_ptr<Upload>;  // never destroyed, as its thread may outlive static objects
    return *upload;
}

std::string UploadRequest() {
    GameToken::Push_token_request request;
    const auto& account = LoginState::UserAccount();
    // Without a logged-in account, the request carries the user id 0.
    request.set_userid(account ? static_cast<unsigned>(account->userID) : 0);
    request.set_platform(GameToken::PUSH_PLATFORM_GOOGLE);
    request.set_token(ZorvGameCallNative::GetPushToken());
    request.set_system(ZorvGameCallNative::GetDeviceInfo());
    request.set_country(ZorvGameCallNative::GetCountryShortName());
    request.set_packagename(Device::Get().packageId);
    // Read back from the request, so the stored token is exactly the one in the message. This
    // happens before connecting and says nothing about success, which `SaveSendPushTokenStatus`
    // records later.
    PlayerProfile::SavePushToken(request.token());
    return MessageJson(request);
}

void ShowUnknownHost(const std::string& host) {
    // Copies `host`, because the task may run after the caller's string is gone.
    RunOnMainThread([host] {
        if (auto* window = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI")) {
            window->SetDetail("Network Error", "Can't resolve host:" + host, nullptr);
        }
    });
}

}  // namespace

void PushTokenUpload::StartSendToken() {
    Debug::Log("开始连接推送Token服务器");
    // The handlers are added just once, together with the new object. Adding them at each call
    // would make one event run them several times.
    if (!Current()) {
        Current() = std::make_unique<Upload>();
        SocketClient& client = Current()->client;
        client.Connected.Add(&TokenClient_Connected);
        client.DataArrived.Add(&TokenClient_DataArrived);
        client.Disconnected.Add(&TokenClient_Disconnected);
        client.StateChanged.Add(&TokenClient_StateChanged);
        client.ErrorReceived.Add(&TokenClient_ErrorReceived);
    }
    // Must come before the assignment below: while the socket is in use, its thread may be reading
    // `request`.
    if (Current()->client.State() != SocketState::Closed) return;
    Current()->request = UploadRequest();
    const std::string host = ServerChoice::PushTokenServerHost;
    SocketBase::Resolve(host, [host, port = ServerChoice::PushTokenServerPort](const auto& addresses) {
        if (addresses.empty()) return ShowUnknownHost(host);
        Current()->client.BeginConnect({addresses.front(), port}, [] {});
    });
}

void PushTokenUpload::TokenClient_Connected(SocketBase& socket, const EndPoint&) {
    socket.Send(Current()->request);
}

void PushTokenUpload::TokenClient_DataArrived(SocketBase&, std::string_view bytes) {
    try {
        // `at` throws if "flag" is missing and `as_bool` if it is no boolean. Both end in the
        // catch below, where no status is saved.
        const bool isSucceed = ParseJson(bytes).as_object().at("flag").as_bool();
        Debug::LogFormat("发送Token服务端回复：{0}", isSucceed ? "成功" : "失败");
        // Captures the boolean alone, since `bytes` is a view of a buffer that may be gone when
        // the main thread gets here.
        RunOnMainThread([isSucceed] {
            Current()->client.Close("发送完Token正常关闭");
            PlayerProfile::SaveSendPushTokenStatus(isSucceed);
        });
    } catch (const std::exception& error) {
        Debug::LogFormat("接收回复数据不完整 {0}", error.what());
    }
}

void PushTokenUpload::TokenClient_Disconnected(SocketBase&, const std::string& reason) {
    Debug::LogFormat("TokenClient_Disconnected: {0}", reason);
}

void PushTokenUpload::TokenClient_StateChanged(SocketBase&, SocketState state) {
    Debug::Log("TokenClient_StateChanged：" + NameOf(state));
}

void PushTokenUpload::TokenClient_ErrorReceived(SocketBase&, const std::string& step, const std::string& error) {
    Debug::LogFormat("TokenClient_ErrorReceived: {0} Exception: {1}", step, error);
}
