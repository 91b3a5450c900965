#pragma once

#include <string>

#include "engine/base/event.h"
#include "net/requests/callback.h"

struct MsgData;

/// Reads the game server's replies, decides which of them are successes, and handles the server's pushes.
class NetAPI {
public:
    /// Call this once, before `NetMgr::Init`.
    static void Init();

    /// Reads the message in a received frame; the result may be empty. Closes the connection if the reply shows that
    /// the game must be loaded again, or if the login needs the reply and it is unreadable. Runs on the network thread.
    static Reply OnReceiveData(MsgData& msgData);
    /// Returns the error text of the server's last reply, for the player; empty if there was no error.
    static std::string ErrorText();

    /// Passes the server's time in milliseconds, as text. Raised on the network thread.
    static constinit Event<void(const std::string&)> Event_GetServerTime;

private:
    static void RegisterServerPushMessage();
    static void ServerPush_General(int msgID, const Reply& response, bool isSucceed);
    static void Callback_UnlockFirstAdvanceArea(int msgID, const Reply& response, bool isSucceed);
    /// Gives the player what was paid for.
    static void Callback_PurchaseSucceed(int msgID, const Reply& response, bool isSucceed);
};
