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

/// The connection to the game server. A request names the handler of its reply. Changes of a map go through
/// `CacheSend`, which never loses a change. Handlers and events run on the main thread.
class NetMgr : public SendJournal {
public:
    /// Raised once after each successful connect.
    static Event<void()> Event_CompleteConnect;
    static Event<void()> OnDisconnected;
    /// Reads the message in a received frame, and sets the frame's `isSucceed`. Runs on the network thread.
    static Event<Reply(MsgData&)> OnReceiveData;
    /// The `callbackParam` that was sent along with the request whose handler is running.
    static std::any CurrentCallbackParam;

    static void Init();
    /// Starts to connect, and returns at once. Requests of an earlier connection no longer get a reply.
    static void StartConnect(const std::string& host, int port);
    /// Abandons an attempt that is still looking up its host. No event is raised for it.
    static void GiveUpLookup();
    /// Blocks all requests until `EndLogin`, except those for the server's time and the login, because the server
    /// closes the connection if anything else arrives before the login. Blocked requests count as not sent.
    static void BeginLogin();
    static void EndLogin();
    /// Call this every frame. If a handler throws, the call ends there, and the next frame continues with the rest.
    static void Update();

    /// Returns the number of the request, or -1 if it can't be sent: then the handler never runs. The tag helps to find
    /// the request in the log. To hear of failures, send through net/requests/request.h instead.
    static int Send(int cmd, const google::protobuf::Message& message, Callback callback = nullptr,
                    std::any callbackParam = {}, std::string_view tag = {});
    static int Send(int cmd, Callback callback = nullptr, std::any callbackParam = {}, std::string_view tag = {});
    using SendJournal::SendString;
    static int SendString(int cmd, std::string_view message, Callback callback = nullptr, std::any callbackParam = {});

    /// Sets the handler for a push. The handler always gets `isSucceed` as true.
    static void RegisterServerPushMessage(int cmd, Callback callback);

    /// Closes the connection; `OnDisconnected` follows. Any thread may call this.
    static void CloseConnect(const std::string& reason);
    static void CloseSocketSliently();
    static SocketState GetClientState();
    static bool DisconnectFlag();
    static void SetDisconnectFlag(bool isDisconnected);
    static void ResetHeartbeat();
    /// True once after the connection was lost while the application was in the background. No event tells of that, so
    /// call this when the game resumes.
    static bool TakeLossDuringPause();

private:
    friend class SendJournal;
    friend class RequestGuard;
    static bool MaySend(int cmd);
    /// Like `Send`, but the handler also runs if the connection ends before the reply.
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
