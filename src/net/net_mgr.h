#pragma once

#include <any>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/event.h"
#include "net/line/socket_base.h"
#include "net/reports/send_journal.h"
#include "net/requests/callback.h"

struct MsgData;

/// The connection to the game server. A request names the handler of its reply; changes of a map go through
/// `CacheSend`, which never loses one. Handlers and events run on the main thread.
class NetMgr : public SendJournal {
public:
    /// Once after each successful connect.
    static Event<void()> Event_CompleteConnect;
    static Event<void()> OnDisconnected;
    /// Turns a frame into a message and says whether it is a success. Runs on the network's thread.
    static Event<Reply(MsgData&)> OnReceiveData;
    /// What the sender of the request gave along for the handler that is running.
    static std::any CurrentCallbackParam;

    static void Init();
    /// Returns at once. Requests of an earlier connection get no reply any more.
    static void StartConnect(const std::string& host, int port);
    /// An attempt that still looks for its host comes to nothing, and nobody hears of it.
    static void GiveUpLookup();
    /// From now on only the clock and the login may ask, until the player is logged in: the server ends the connection
    /// of anybody else. Requests of a feature then count as not sent.
    static void BeginLogin();
    static void EndLogin();
    /// Each frame. An error of a handler ends it, and the next frame goes on with the rest.
    static void Update();

    /// Number of the request, or -1 without a connection: then the handler never runs. The tag helps to find the
    /// request in the log. Whoever must hear of a failure sends through net/requests/request.h.
    static int Send(int cmd, const google::protobuf::Message& message, Callback callback = nullptr,
                    std::any callbackParam = {}, std::string_view tag = {});
    static int Send(int cmd, Callback callback = nullptr, std::any callbackParam = {}, std::string_view tag = {});
    using SendJournal::SendString;
    static int SendString(int cmd, std::string_view message, Callback callback = nullptr, std::any callbackParam = {});

    /// For messages that come without a request. Their handler is told of a success whatever they say.
    static void RegisterServerPushMessage(int cmd, Callback callback);

    /// Any thread may close. The loss then shows in `OnDisconnected`.
    static void CloseConnect(const std::string& reason);
    static void CloseSocketSliently();
    static SocketState GetClientState();
    static bool DisconnectFlag();
    static void SetDisconnectFlag(bool isDisconnected);
    static void ResetHeartbeat();
    /// A loss while the application was in the background raises no event: whoever resumes the game asks here, once.
    static bool TakeLossDuringPause();

private:
    friend class SendJournal;
    friend class RequestGuard;
    static bool MaySend(int cmd);
    /// As `Send`, but the handler also runs when the connection ends before the reply.
    static int SendWatched(int cmd, const google::protobuf::Message* message, Callback callback);
    static int SendRequest(int cmd, std::optional<std::string> data, Callback callback, std::any callbackParam);
    static void SendFrame(const MsgData& frame, Callback callback, std::any callbackParam = {});
    static void CheckHeartbeat();

    static void Client_Connected(SocketBase& socket, const EndPoint& remote);
    static void Client_DataArrived(SocketBase& socket, std::string_view bytes);
    static void Client_Disconnected(SocketBase& socket, const std::string& reason);
    static void Client_StateChanged(SocketBase& socket, SocketState state);
    static void Client_ErrorReceived(SocketBase& socket, const std::string& step, const std::string& error);
};
