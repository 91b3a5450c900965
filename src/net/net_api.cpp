/*
 * Turns a received frame into a `Reply` and acts on what it says about the session.
 * `OnReceiveData` looks up the row of the command, parses the body, lets the row's rule judge
 * success, and then handles messages about the connection. Failures that call for a reload set the
 * error text and the disconnect status before they close the connection, so both are in place when
 * the loss is handled. The error text is shared between threads under `errorTextLock`.
 */
#include "net/net_api.h"

#include <algorithm>
#include <mutex>

#include "account/analytics/tdga_model.h"
#include "account/notices/net_error_ui_ctrl.h"
#include "account/notices/re_connect_ui.h"
#include "core/app/login_state.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/clock.h"
#include "engine/base/debug.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/scene/queue.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "protocol/msg_data.h"
#include "protocol/parse.h"
#include "protocol/print.h"
#include "protocol/reply_rules.h"
#include "ui/windows/ui_mgr.h"

using google::protobuf::Message;

constinit Event<void(const std::string&)> NetAPI::Event_GetServerTime;

namespace {

constinit std::mutex errorTextLock;
std::string& LastErrorText() {
    static auto* text = new std::string;  // never destroyed: the network thread may outlive static objects
    return *text;
}
void SetErrorText(std::string text) {
    std::lock_guard guard(errorTextLock);
    // The swap leaves the old text in the parameter, so it is freed after the lock is released.
    LastErrorText().swap(text);
}

// Returns null if the row names no message, or if a `GameData` reply has no body. Otherwise a
// missing or malformed body throws, and `OnReceiveData` reports it.
std::shared_ptr<Message> ReadMessage(const ReplyRow& row, const MsgData& frame) {
    if (row.message.empty()) return nullptr;
    if (!frame.data && row.rule == ReplyRules::GameData) return nullptr;
    if (!frame.data) throw std::runtime_error("a reply without a body");
    auto message = NewMessage(row.message);
    if (!ParseMessage(*frame.data, *message)) throw std::runtime_error("no " + std::string(row.message));
    return message;
}

/// Logs the error, and saves the reply for developers. Login replies are not saved, because they may contain a
/// password.
void ReportUnreadable(const ReplyRow& row, const MsgData& frame, const std::exception& error) {
    std::string reason = error.what();
    if (!frame.data) {
        reason = "超级致命的问题 ----服务器发送了 空数据，  实际上这条数据不应该是null！！！！";
        Debug::LogError(reason);
    } else if (!Folders::persistent.empty() && row.message != "Login_response") {
        const std::string time = TextOf(ToCalendar(WallClock::Local()), "yyyyMMddHHssmm");
        // The command is in hexadecimal: player 42, flow 7 and command 1000 give a name that
        // starts with `42_7_3E8_`.
        const std::string name = Format("{0}_{1}_{2:X}_{3}", NetMgr::uid.load(), frame.flow, frame.cmd, time);
        Guarded([&] { WriteFile(Folders::persistent + "/" + name, *frame.data); });
    }
    TDGAModel::UserErrorEvent(SelfEvent::GAME_ERROR_UI_SHOW, Format("NetAPI:{0}{1}", frame.cmd, reason));
    Debug::LogErrorFormat("NetAPI:{0} {1}", frame.cmd, error.what());
}

void ShowUnknownCommand(int cmd) {
    // Replies are read on the network thread, but the window belongs to the main thread.
    RunOnMainThread([cmd] {
        auto* window = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI");
        if (!window) return;
        const std::string content = L10NMgr::GetText(30700002) + "\n" + L10NMgr::GetText(30700003);
        window->SetDetail(L10NMgr::GetText(30700001), content + Format("\nUnknow CMD:{0:x}", cmd), nullptr);
    });
}

/// True if the login needs this reply to continue.
bool HoldsUpTheLogin(int cmd) {
    constexpr int kReplies[] = {CmdProto::LoginCmdAccountPasswordLoginResponse, CmdProto::LoginCmdGuestRegisterResponse,
                                CmdProto::LoginCmdPlatformCheckResponse, CmdProto::LoginCmdIOSCheckLoginResponse,
                                CmdProto::GetDataSaveIndexResponse};
    return std::ranges::count(kReplies, cmd) > 0;
}

/// Handles the server's messages about the connection itself.
void HandleConnectionMessage(const MsgData& frame) {
    auto& status = LoginState::StatusWhenDisconnected;
    if (frame.cmd == CmdProto::AccessCmdGetServerTimeResponse) {
        // Passes the raw body instead of the parsed message; without a body, handlers get an empty
        // text.
        if (NetAPI::Event_GetServerTime.HasHandlers()) NetAPI::Event_GetServerTime(frame.data.value_or(""));
    } else if (frame.cmd == CmdProto::AccessCmdSendLoginError || frame.cmd == CmdProto::LinkError) {
        // Set before the connection is closed, so that the loss is not taken for an ordinary one.
        status = DisconnectStatus::AccountAlreadyInGame;
        if (frame.cmd == CmdProto::LinkError) NetMgr::CloseConnect("收到0x03FFE");
    } else if (frame.cmd == CmdProto::IndexError) {  // the server lacks a report, and closes the connection itself
        auto playing = DisconnectStatus::NormalPlayGaming;
        // Replaces the status only if it is still `NormalPlayGaming`. A more specific one, such as
        // `AccountAlreadyInGame`, stays, and so does its error text key.
        if (status.compare_exchange_strong(playing, DisconnectStatus::ErrorFlow))
            ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    }
}

void ReloadGame(const ReplyCase& reply) {
    // Without a text from the server, the player gets the name of the status code.
    SetErrorText(!reply.errorText.empty() ? reply.errorText
                                          : DisplayName(static_cast<GameProto::Game_common_status>(reply.code)));
    LoginState::TryChangeStatus(DisconnectStatus::Rollback);
    NetMgr::CloseConnect("服务端回复逻辑错误");
}

}  // namespace

std::string NetAPI::ErrorText() {
    std::lock_guard guard(errorTextLock);
    // The copy is made while the lock is still held.
    return LastErrorText();
}

Reply NetAPI::OnReceiveData(MsgData& msgData) {
    // Clears the text of the reply before, so that an old error is not shown for this one.
    SetErrorText("");
    const ReplyRow* row = FindReplyRow(msgData.cmd);
    if (!row) {
        ShowUnknownCommand(msgData.cmd);
        // An empty reply; `isSucceed` keeps the value the caller gave it.
        return {};
    }
    std::shared_ptr<Message> message;
    try {
        message = ReadMessage(*row, msgData);
        ReplyCase reply{.message = message.get(), .alsoSucceeds = row->alsoSucceeds};
        // The rule judges the message, which may be null here, and its verdict is read from
        // `reply` below.
        row->rule(reply);
        HandleConnectionMessage(msgData);
        msgData.isSucceed = reply.isSucceed;
        // A failure with code 5 reloads the game if the rule set `closesOnFailure`. Without that
        // flag, or with code 0, just the error text is kept, if there is one.
        if (!reply.isSucceed && reply.code != 0 && reply.closesOnFailure) {
            ReloadGame(reply);
        } else if (!reply.errorText.empty()) {
            SetErrorText(reply.errorText);
        }
    } catch (const std::exception& error) {
        // If parsing failed, `message` is still null and the caller gets an empty reply. If the
        // rule threw, the parsed message is returned, but `isSucceed` was not updated.
        ReportUnreadable(*row, msgData, error);
        if (HoldsUpTheLogin(msgData.cmd)) NetMgr::CloseConnect("A reply to the login is unreadable");
    }
    return Reply(message);
}
