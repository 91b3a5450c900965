#pragma once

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
};
