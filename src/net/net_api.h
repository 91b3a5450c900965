#pragma once

#include <string>

#include "engine/base/event.h"
#include "net/requests/callback.h"

struct MsgData;

/// What the messages of the game server mean: it reads each reply, judges it, and takes care of what the server sends
/// unasked.
class NetAPI {
public:
    /// Once, before `NetMgr::Init`.
    static void Init();

    /// The message of a frame, or none. A reply that means that the client's state is wrong closes the connection, and
    /// the game is loaded again. Runs on the network's thread.
    static Reply OnReceiveData(MsgData& msgData);
    /// Why the connection was closed, for the player.
    static std::string ErrorText();

    /// The server's time in milliseconds, as text. Comes on the network's thread.
    static Event<void(const std::string&)> Event_GetServerTime;

private:
    static void RegisterServerPushMessage();
    static void ServerPush_General(int msgID, const Reply& response, bool isSucceed);
    static void Callback_UnlockFirstAdvanceArea(int msgID, const Reply& response, bool isSucceed);
    /// Gives the player what was paid for.
    static void Callback_PurchaseSucceed(int msgID, const Reply& response, bool isSucceed);
};
