#pragma once

#include "engine/base/event.h"

class Reply;

/// Chat of the world, the area and the alliance.
class ChatUIModel {
public:
    static void InitData();
    static void Get_Chat_Config_Event();

    static void ReceiveWorldChatMsg(int msgID, const Reply& response, bool isSucceed);
    static void ReceiveAllianceChatMsg(int msgID, const Reply& response, bool isSucceed);
    /// Asks the server whether the player may chat.
    static void RequestPushData();

    static bool ChatSwitch() { return true; }  // STUB
    static int MsgMount() { return 0; }        // STUB
    static constinit inline Event<void(int)> Event_ChatUnreadMountUpdate;
    static constinit inline Event<void(bool)> Event_WorldChatRemindStateChange;
    static constinit inline Event<void(bool)> Event_AreaChatRemindStateChange;
    static constinit inline Event<void()> Event_ChatSwitchStatus;
};
