#pragma once

#include <string>

#include "engine/base/event.h"
#include "net/requests/callback.h"

struct MsgData;

/// Knows what the messages of the game server mean: reads each reply, decides whether it is a success, and handles the
/// server's pushes.
class NetAPI {
public:
    /// Call this once, before `NetMgr::Init`.
    static void Init();

    /// Reads the message of a frame; the result may be empty. If the reply shows that the client's state is wrong,
    /// closes the connection, and the game is loaded again. Runs on the network thread.
    static Reply OnReceiveData(MsgData& msgData);
    /// Returns the reason why the connection was closed, as a text for the player.
    static std::string ErrorText();

    /// Tells the server's time in milliseconds, as text. Raised on the network thread.
    static Event<void(const std::string&)> Event_GetServerTime;

private:
    static void RegisterServerPushMessage();
    static void ServerPush_General(int msgID, const Reply& response, bool isSucceed);
    static void Callback_UnlockFirstAdvanceArea(int msgID, const Reply& response, bool isSucceed);
    /// Gives the player what was paid for.
    static void Callback_PurchaseSucceed(int msgID, const Reply& response, bool isSucceed);
};
