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

/// The connection to the game server. Send changes of a map with `CacheSend`, so that none is lost. Handlers and events
/// run on the main thread, unless their comment says otherwise.
class NetMgr : public SendJournal {
public:
    /// Raised once after each successful connect.
    static Event<void()> Event_CompleteConnect;
    static Event<void()> OnDisconnected;
    /// Reads the message in a received frame, and sets the frame's `isSucceed`. Runs on the network thread.
    static Event<Reply(MsgData&)> OnReceiveData;
    /// The `callbackParam` of the request whose handler is running.
    static std::any CurrentCallbackParam;

    static void Init();
    /// Starts to connect, and returns at once. Requests of an earlier connection no longer get a reply.
    static void StartConnect(const std::string& host, int port);
    /// Stops an attempt to connect that is still looking up its host. Raises no event.
    static void GiveUpLookup();
    /// Until `EndLogin`, allows only the requests that the login needs. The server would close the connection after any
    /// other request.
    static void BeginLogin();
    static void EndLogin();
    /// Call this every frame. If a handler throws, the remaining handlers run in the next frame.
    static void Update();

    /// Returns the number of the request, or -1 if it can't be sent. The handler runs only if a reply arrives; to find
    /// out about a lost request, use net/requests/request.h instead. The tag appears in the log.
    static int Send(int cmd, const google::protobuf::Message& message, Callback callback = nullptr,
                    std::any callbackParam = {}, std::string_view tag = {});
    static int Send(int cmd, Callback callback = nullptr, std::any callbackParam = {}, std::string_view tag = {});
    using SendJournal::SendString;
    static int SendString(int cmd, std::string_view message, Callback callback = nullptr, std::any callbackParam = {});

    /// Sets the handler for a push, unless the push already has one. The handler always gets `isSucceed` as true.
    static void RegisterServerPushMessage(int cmd, Callback callback);

    /// Closes the connection; `Update` then raises `OnDisconnected`, unless the game is paused (see
    /// `TakeLossDuringPause`). Any thread may call this.
    static void CloseConnect(const std::string& reason);
    static void CloseSocketSliently();
    static SocketState GetClientState();
    static bool DisconnectFlag();
    static void SetDisconnectFlag(bool isDisconnected);
    static void ResetHeartbeat();
    /// Call this when the game resumes. If the connection was lost during the pause, fails the waiting requests and
    /// returns true, but only once. `OnDisconnected` is not raised for such a loss.
    static bool TakeLossDuringPause();
    /// Call this after closing the connection, before the player's data ends. Handles all replies that have arrived, as
    /// `Update` would in the next frames, and fails all other requests.
    static void FinishRequests();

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
