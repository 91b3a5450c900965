/*
 * Runs the connection to the game server and matches its replies with requests. The network thread
 * decodes arriving bytes, hands replies to the `ReplyRouter`, and records connects and losses as
 * flags. `Update`, called each frame on the main thread, turns these flags into events, runs the
 * callbacks and keeps the heartbeat going. `StartConnect` numbers its attempts, so that a slow
 * host lookup can't revive one that was replaced. `Init` must add the handlers before the first
 * connect, or nothing that arrives is seen.
 */
#include "net/net_mgr.h"

#include <algorithm>
#include <atomic>
#include <mutex>

#include "account/analytics/tdga_model.h"
#include "account/notices/net_error_ui_ctrl.h"
#include "account/notices/re_connect_ui.h"
#include "account/platform/zorv_game_call_native.h"
#include "account/web/server_choice.h"
#include "core/app/login_state.h"
#include "core/app/running_game.h"
#include "core/time/real_time.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/scene/queue.h"
#include "engine/ui/glance.h"
#include "net/bookings/booking_order.h"
#include "net/bookings/booking_queue.h"
#include "net/line/heartbeat.h"
#include "net/line/socket_client.h"
#include "net/reports/map_journal.h"
#include "net/requests/reply_router.h"
#include "protocol/messages.h"
#include "protocol/msg_header.h"
#include "protocol/msg_tool.h"
#include "protocol/print.h"
#include "ui/windows/ui_mgr.h"

using google::protobuf::Message;

Event<void()> NetMgr::Event_CompleteConnect, NetMgr::OnDisconnected;
Event<Reply(MsgData&)> NetMgr::OnReceiveData;
std::any NetMgr::CurrentCallbackParam;

namespace {

constexpr int MAX_MESSAGE_LENGTH = 2000;

/// State that the network thread shares with the main thread. It is never destroyed.
struct Link {
    SocketClient client;
    std::mutex reading;  ///< locked while the network thread reads and stores messages
    MsgTool msgTool;     ///< decodes messages, on the network thread only
    ReplyRouter replies;
    Heartbeat heartbeat;
    // Held while `ConnectToFirst` checks its number and starts to connect, and while
    // `GiveUpLookup` cancels, so that a lookup can't slip through in between.
    std::mutex connecting;
    /// number of the current attempt to connect, or 0 if none is running
    std::atomic<int> attempt = 0;
    // Requests take 1, 3, 5 and so on; even numbers are not given out here.
    std::atomic<int> msgID = 1;
    // `disconnectFlag` and `isComplete` hold a loss and a new connection until `Update` announces
    // them. `wasLostDuringPause` holds a loss that `TakeLossDuringPause` collects instead.
    std::atomic<bool> disconnectFlag = false, isComplete = false, isConnecting = false, wasLostDuringPause = false;
    int attemptsBegun = 0;  ///< main thread only, like the next two fields
    bool isLoggingIn = false;
    bool holdsPushes = false;  ///< true during a silent reconnect, when pushes have to wait
};

Link& TheLink() {
    static auto* link = new Link;
    return *link;
}

/// Fails all waiting bookings, and all requests that were sent with `SendWatched`.
void FailAllRequests(Link& link) {
    // If a reply has closed the connection, the network thread may still be storing this reply. Wait for the thread, so
    // that the request is answered instead of failing.
    {
        // Released at once, since getting the lock is all that matters. Code that already holds
        // `reading`, such as a handler of `OnReceiveData`, must not call this function, or it
        // would wait for itself.
        const std::lock_guard wait(link.reading);
    }
    // These are two steps because `ConnectToFirst` takes the first one on a worker thread and
    // leaves the second to `Update`.
    link.replies.LoseWatchedRequests();
    link.replies.FailLostRequests();
    BookingQueue::Lose();
}

/// Makes the next attempt choose a server again, instead of trying the one that has just failed.
void GiveUpServer() {
    // One failure can be reported several times, for example by a timeout and by the close that
    // follows. The exchange lets the first report act and the others pass.
    if (TheLink().isConnecting.exchange(false)) ServerChoice::UseCachedGameServer = false;
}

void ShowUnknownHost(const std::string& host) {
    Debug::LogErrorFormat("域名{0}解析出错", host);
    RunOnMainThread([host] {
        if (auto* window = UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI")) {
            window->SetDetail("Network Error", "Can't resolve host:" + host, [] {
                // Start the login again; otherwise the player would be stuck.
                if (!RunningGame::IsAutoReconnecting) RunningGame::Event_LoginWanted();
            });
        }
    });
}

/// Connects to the first address that the lookup has found. Does nothing if the attempt was given up or replaced in the
/// meantime.
void ConnectToFirst(const std::vector<std::string>& addresses, const std::string& host, int port, int attempt) {
    Link& link = TheLink();
    const auto end = [&link, attempt] {
        // Clears the number only if it is still this attempt's: when attempt 3 ends after 4 has
        // begun, 4 stays. The copy is needed because a failed exchange overwrites its first
        // argument.
        int mine = attempt;
        link.attempt.compare_exchange_strong(mine, 0);
    };
    std::lock_guard guard(link.connecting);
    // If `StartConnect` was called twice, the number is 2 when the lookup of attempt 1 returns,
    // and its addresses are ignored. After `GiveUpLookup` it is 0, which matches no attempt.
    if (link.attempt != attempt) return;
    if (addresses.empty()) {
        // Without this, `Update` would hold back its events for an attempt that will not start.
        end();
        return ShowUnknownHost(host);
    }
    // The latest attempt replaces all others.
    if (link.client.State() == SocketState::Connecting) link.client.CloseSliently();
    // Requests from a connection that is gone can't be answered any more. If the client is still
    // connected, `BeginConnect` keeps that connection, and their replies may yet come.
    if (link.client.State() != SocketState::Connected) link.replies.LoseWatchedRequests();
    // The handler can run inside this call, while `connecting` is locked, if the client is already
    // connected or the setup fails. It must therefore not lock `connecting` itself.
    link.client.BeginConnect({addresses.front(), port}, [&link, end] {
        link.isConnecting = true;
        end();
    });
}

/// Drops the waiting pushes if the game was loaded again after a reconnect, because the loaded data already includes
/// their changes.
void ForgetPushesOfLastGame(ReplyRouter& replies) {
    using enum DisconnectStatus;
    // With these statuses the game goes on with the data it has, so the held pushes are still
    // needed. After `Rollback`, for example, they are dropped.
    constexpr DisconnectStatus kGoesOn[] = {NormalPlayGaming, LoadingMap, AppStayTooLongInBackground};
    if (std::ranges::count(kGoesOn, LoginState::StatusWhenDisconnected.load()) == 0) replies.ForgetPushes();
}

std::string ShortText(const Reply& message) {
    if (!message) return "null";
    const std::string text = MessageLogText(*message.Message());
    // A text of 2000 units is logged whole; one of 2001 is cut to 2000 and marked as cut.
    if (UnitCount(text) <= MAX_MESSAGE_LENGTH) return text;
    return UnitPart(text, 0, MAX_MESSAGE_LENGTH) + " 太长，已截断";
}

void LogRequest(int cmd, int flow, const std::string& text, std::string_view tag) {
    if (cmd == CmdProto::AccessCmdHeart) {
        Debug::LogFormat("NetMgr {0}点 发送了Flow: {1} 的心跳", TimerMgr::GetDateTime(), flow);
    } else if (tag.empty()) {
        Debug::LogFormat("NetMgr 发送了Flow：{0}, CMD：0x{1:X}的消息, 消息内容：{2}", flow, cmd, text);
    } else {
        Debug::LogFormat("NetMgr <color=#FFCD00>{0}</color>发送了Flow：{1}, CMD：0x{2:X}的消息, 消息内容：{3} ", tag,
                         flow, cmd, text);
    }
}

}  // namespace

void NetMgr::Init() {
    SocketClient& client = TheLink().client;
    client.Connected.Add(&Client_Connected);
    client.DataArrived.Add(&Client_DataArrived);
    client.Disconnected.Add(&Client_Disconnected);
    client.StateChanged.Add(&Client_StateChanged);
    client.ErrorReceived.Add(&Client_ErrorReceived);
}

// --- connecting

void NetMgr::StartConnect(const std::string& host, int port) {
    Link& link = TheLink();
    // Clears what belongs to the old connection before the new attempt gets its number.
    link.replies.ForgetRequests();
    CloseJournals();
    MapJournal::Abandon();
    BookingOrder::BeginLine();
    // Starts at 1, because 0 means that no attempt is running.
    const int attempt = ++link.attemptsBegun;
    // From here on, older lookups are outdated, and `Update` announces neither a connection nor a
    // loss until the attempt ends.
    link.attempt = attempt;
    SocketBase::Resolve(
        host, [=](const std::vector<std::string>& addresses) { ConnectToFirst(addresses, host, port, attempt); });
}

void NetMgr::GiveUpLookup() {
    Link& link = TheLink();
    std::lock_guard guard(link.connecting);
    // While the client is closed, the attempt can only be waiting for its lookup. Otherwise the
    // client is busy with it, and the handler given to `BeginConnect` clears the number.
    if (link.client.State() == SocketState::Closed) link.attempt = 0;
}

void NetMgr::CloseConnect(const std::string& reason) {
    // Read before closing, because afterwards it no longer tells whether the connection was open
    // or still being made.
    const SocketState state = GetClientState();
    if (state != SocketState::Connected && state != SocketState::Connecting) return;
    TheLink().client.Close(reason);
    if (state == SocketState::Connecting) GiveUpServer();
}

void NetMgr::CloseSocketSliently() {
    // Raises no `Disconnected`, so `disconnectFlag` stays as it is and no `OnDisconnected` follows
    // from this.
    TheLink().client.CloseSliently();
}
SocketState NetMgr::GetClientState() {
    return TheLink().client.State();
}
bool NetMgr::DisconnectFlag() {
    return TheLink().disconnectFlag;
}
void NetMgr::SetDisconnectFlag(bool isDisconnected) {
    TheLink().disconnectFlag = isDisconnected;
}
bool NetMgr::TakeLossDuringPause() {
    Link& link = TheLink();
    // The exchange reports a loss to one caller, once.
    if (!link.wasLostDuringPause.exchange(false)) return false;
    FailAllRequests(link);  // requests must fail before the game handles the lost connection
    return true;
}
void NetMgr::FinishRequests() {
    Link& link = TheLink();
    // Callbacks may make new requests or bookings, so this repeats until `ProcessCallback` finds
    // nothing more to do. If it throws, `hasMore` stays true, and the rest is not skipped.
    for (bool hasMore = true; hasMore;) {
        FailAllRequests(link);
        Guarded([&] { hasMore = link.replies.ProcessCallback(CurrentCallbackParam, link.holdsPushes); });
    }
}
void NetMgr::ResetHeartbeat() {
    TheLink().heartbeat.Reset();
}

// --- sending

void NetMgr::BeginLogin() {
    TheLink().isLoggingIn = true;
}
void NetMgr::EndLogin() {
    TheLink().isLoggingIn = false;
}

// Tells whether a command may go out now. During a login, that holds for commands below
// `AccessCmdEnd` and the four that log in. When it returns false, the send methods return -1 and
// drop the callback without calling it.
bool NetMgr::MaySend(int cmd) {
    using enum CmdProto::LoginCmd;
    constexpr int kWaysIn[] = {LoginCmdAccountPasswordLogin, LoginCmdPlatformCheck, LoginCmdGuestRegister,
                               LoginCmdIOSCheckLogin};
    if (GetClientState() != SocketState::Connected) return false;
    return !TheLink().isLoggingIn || cmd < CmdProto::AccessCmdEnd || std::ranges::count(kWaysIn, cmd) > 0;
}

int NetMgr::Send(int cmd, const Message& message, Callback callback, std::any callbackParam, std::string_view tag) {
    if (!MaySend(cmd)) return -1;
    const int flow = SendRequest(cmd, message.SerializeAsString(), std::move(callback), std::move(callbackParam));
    if (Debug::Enabled) LogRequest(cmd, flow, MessageLogText(message), tag);
    return flow;
}

int NetMgr::Send(int cmd, Callback callback, std::any callbackParam, std::string_view tag) {
    if (!MaySend(cmd)) return -1;
    // The empty braces mean no body at all, unlike a message without fields, which is sent as a
    // body of length 0.
    const int flow = SendRequest(cmd, {}, std::move(callback), std::move(callbackParam));
    if (Debug::Enabled) LogRequest(cmd, flow, "null", tag);
    return flow;
}

int NetMgr::SendString(int cmd, std::string_view message, Callback callback, std::any callbackParam) {
    if (!MaySend(cmd)) return -1;
    return SendRequest(cmd, std::string(message), std::move(callback), std::move(callbackParam));
}

int NetMgr::SendWatched(int cmd, const Message* message, Callback callback) {
    if (!MaySend(cmd)) return -1;
    // Comes before the number is drawn, so that whatever it sends has lower numbers than this
    // request.
    SendAllWaiting();
    const int flow = TheLink().msgID.fetch_add(2);
    // Registered before the frame is sent, because the reply may arrive on the network thread
    // before this method returns. Unlike in `SendFrame`, this happens even without a callback.
    TheLink().replies.Expect({.msgID = flow, .cmd = cmd, .callback = std::move(callback), .isWatched = true});
    MsgData frame{.cmd = cmd, .flow = flow};
    if (message) frame.data = message->SerializeAsString();
    // Passes no callback, or `SendFrame` would register the request a second time.
    SendFrame(frame, nullptr);
    if (Debug::Enabled) LogRequest(cmd, flow, message ? MessageLogText(*message) : "null", {});
    return flow;
}

int NetMgr::SendRequest(int cmd, std::optional<std::string> data, Callback callback, std::any callbackParam) {
    Glance::TapHadConsequences();
    SendAllWaiting();
    const int flow = TheLink().msgID.fetch_add(2);
    SendFrame({.cmd = cmd, .flow = flow, .data = std::move(data)}, std::move(callback), std::move(callbackParam));
    return flow;
}

void NetMgr::SendFrame(const MsgData& frame, Callback callback, std::any callbackParam) {
    Link& link = TheLink();
    // A request without a callback is not registered, so nothing here waits for its reply.
    if (callback) {
        link.replies.Expect({.msgID = frame.flow,
                             .cmd = frame.cmd,
                             .callback = std::move(callback),
                             .callbackParam = std::move(callbackParam)});
    }
    link.client.Send(MsgTool::Encode(MsgHeader(frame.cmd, frame.flow), frame.data, true));
}

void NetMgr::RegisterServerPushMessage(int cmd, Callback callback) {
    TheLink().replies.RegisterPush(cmd, std::move(callback));
}

// --- each frame

void NetMgr::Update() {
    Link& link = TheLink();
    // Read before `isComplete`: on a new connection the network thread sets `isComplete` first and
    // clears the number afterwards. One value for the whole frame also keeps the two checks below
    // consistent.
    const bool isAttempting = link.attempt != 0;
    // fail the requests of the last connection before announcing the new one
    link.replies.FailLostRequests();
    // Without a handler the flag stays set, and the connection is announced in a later frame.
    if (!isAttempting && link.isComplete && Event_CompleteConnect.HasHandlers()) {
        link.isComplete = false;
        Event_CompleteConnect();
    }
    // Stores the new value and returns that of the last frame. True followed by false means that a
    // silent reconnect has just ended, and the held pushes are sorted out once, before
    // `ProcessCallback` could run them.
    const bool heldPushes = std::exchange(link.holdsPushes, RunningGame::IsAutoReconnecting);
    if (heldPushes && !link.holdsPushes) ForgetPushesOfLastGame(link.replies);
    link.replies.ProcessCallback(CurrentCallbackParam, link.holdsPushes);
    if (GetClientState() == SocketState::Connected) {
        CheckHeartbeat();
        ProcessCachedUnSendMessages();
        MapJournal::Step();
        return;
    }
    // Runs in each frame without a connection, so requests and bookings made since the loss fail
    // too.
    FailAllRequests(link);
    // While an attempt runs, the exchange is not reached, so the flag survives and the loss can be
    // announced later.
    if (!isAttempting && link.disconnectFlag.exchange(false)) {
        link.isConnecting = true;
        OnDisconnected();
    }
}

void NetMgr::CheckHeartbeat() {
    const Heartbeat::Due due = TheLink().heartbeat.Advance(RealTime::DeltaSeconds());
    if (due.request) Send(CmdProto::AccessCmdHeart);
    if (!due.isSilent) return;
    // Set before closing, so that the notice about the loss finds its text.
    ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
    CloseConnect("心跳停止");
}

// --- on the network thread

void NetMgr::Client_Connected(SocketBase&, const EndPoint& remote) {
    Debug::Log("NetMgr SocketClient connected to: " + remote.ToString());
    Link& link = TheLink();
    // A frame that was cut off with the last connection must not be joined to the first bytes of
    // this one.
    link.msgTool.Reset();
    ResetHeartbeat();
    link.isConnecting = false;
    // Just a flag, because this is the network thread; `Update` raises the event on the main
    // thread.
    link.isComplete = true;
}

void NetMgr::Client_DataArrived(SocketBase&, std::string_view bytes) {
    Link& link = TheLink();
    const std::lock_guard guard(link.reading);
    // TCP keeps no message borders, so one arrival can complete several frames or none.
    for (MsgData& frame : link.msgTool.Decode(bytes, true)) {
        // stop if a reply has closed the connection
        if (GetClientState() != SocketState::Connected) return;
        if (frame.cmd == CmdProto::AccessCmdHeartResponse) {
            Debug::LogFormat("NetMgr 收到了编号：{0} 的心跳", frame.flow);
            // Other frames don't reset the heartbeat here, and this one is not passed to the
            // router.
            ResetHeartbeat();
            continue;
        }
        const std::optional<Reply> message = OnReceiveData(frame);
        // Tests whether the event gave a result at all. An empty `Reply` passes, so that the
        // request behind an unreadable reply is still answered.
        if (!message) continue;
        if (Debug::Enabled) {
            Debug::LogFormat("NetMgr 收到了Flow：{0}, CMD：0x{1:X}的消息, 消息内容：{2}", frame.flow, frame.cmd,
                             ShortText(*message));
        }
        link.replies.Arrived(frame, *message);
    }
}

void NetMgr::Client_Disconnected(SocketBase&, const std::string& reason) {
    Debug::Log("NetMgr SocketClient disconnected: " + reason);
    // `reason` is copied, because the reference ends with the event, before the action runs.
    RunOnMainThread([reason] {
        TDGAModel::UserErrorEvent(SelfEvent::GAME_SERVER_CLOSE_INFO,
                                  ZorvGameCallNative::GetCountryShortName() + ":" + reason);
    });
    Link& link = TheLink();
    if (RunningGame::IsPaused) {
        // `disconnectFlag` is left alone, so `Update` does not announce this loss;
        // `TakeLossDuringPause` reports it.
        link.wasLostDuringPause = true;
        return;
    }
    link.disconnectFlag = true;
    ResetHeartbeat();
}

void NetMgr::Client_StateChanged(SocketBase&, SocketState state) {
    Debug::LogFormat("NetMgr SocketClient state change to: {0}", NameOf(state));
}

void NetMgr::Client_ErrorReceived(SocketBase&, const std::string& step, const std::string& error) {
    Debug::LogFormat("NetMgr SocketClient error in function : {0}. Error: {1}", step, error);
    // Does nothing unless `isConnecting` is set, since errors can also come from an open
    // connection.
    GiveUpServer();
}
