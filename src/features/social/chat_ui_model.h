#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/player/player_state.h"
#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "features/social/player_chat_data.h"

class Reply;

namespace GameProto {
class Chat_event;
class Get_deal_data_response;
}  // namespace GameProto

/// Keeps the messages and settings of the chat. The channels are world, area and alliance.
class ChatUIModel : public ChatMarks {
public:
    using Lines = std::vector<std::shared_ptr<PlayerChatData>>;

    static constexpr float INIT_WIDTH = 785, INIT_HEIGHT = 105, CHAT_TEXT_PosY = 60, Expression_Image_Height = 120;
    static constexpr std::size_t MAX_MSG_MOUNT = 100;

    static void InitData();
    static void InitChatSet();
    static void Get_Chat_Config_Event();
    /// Asks the server whether the player is banned from the chat.
    static void RequestPushData();
    /// Deletes the channel's messages, and subtracts the unread ones from `MsgMount`.
    static void ForgetChannel(ChatUIType type);

    /// Sends a message. If it breaks the rules of the chat, only its author sees it.
    static void SendChatMsg(ChatStringAttributes type, std::string_view data, ChatUIType chatType);
    static void ReceiveWorldChatMsg(int msgID, const Reply& response, bool isSucceed);
    static void ReceiveAllianceChatMsg(int msgID, const Reply& response, bool isSucceed);

    // --- the channels; the oldest message comes first
    static inline auto& allWorldChatData = PlayerState<Lines>();
    static inline auto& allAreaChatData = PlayerState<Lines>();
    static inline auto& allAllianceChatData = PlayerState<Lines>();
    static inline auto& WorldRedMsgMount = PlayerState<int>();
    static inline auto& AreaRedMsgMount = PlayerState<int>();
    static inline auto& AllianceRedMsgMount = PlayerState<int>();
    static inline auto& OpenWorldUIMsgMount = PlayerState<int>();
    static inline auto& OpenAreaUIMsgMount = PlayerState<int>();
    static inline auto& OpenAllianceUIMsgMount = PlayerState<int>();
    static inline auto& TipWorldNewMsgMount = PlayerState<int>();
    static inline auto& TipAreaNewMsgMount = PlayerState<int>();
    static inline auto& TipAllianceNewMsgMount = PlayerState<int>();
    /// The channel whose tab was opened last. Not changed if a player without an alliance opens the alliance's tab.
    static inline auto& state = PlayerState<ChatUIType>();

    /// Asks whether the player is in an alliance.
    static constinit inline Event<bool()> Event_HasAlliance;
    static bool HasAlliance() { return Event_HasAlliance().value_or(false); }

    /// Gives access to the variables of one channel.
    struct Channel {
        Lines& lines;
        int& unread;
        int& cameWhileClosed;
        int& cameWhileScrolledAway;
    };
    static Channel ChannelOf(ChatUIType type);

    /// The number for the badge of the chat's button. The badge itself shows at most 99.
    static int MsgMount() { return msgMount; }
    static void SetMsgMount(int count);

    // --- switches
    static bool IsWorldChatRemind() { return isWorldChatRemind; }
    static void SetIsWorldChatRemind(bool isOn);
    static bool IsAreaChatRemind() { return isAreaChatRemind; }
    static void SetIsAreaChatRemind(bool isOn);
    static bool IsEmojiDisabled() { return isEmojiDisabled; }
    static void SetIsEmojiDisabled(bool isOn) { isEmojiDisabled = isOn; }
    static bool IsFilterAdEnabled() { return isFilterAdEnabled; }
    static void SetIsFilterAdEnabled(bool isOn) { isFilterAdEnabled = isOn; }
    /// Returns the four switches as they are saved, with one bit for each.
    static int SwitchBits();
    /// True if the server has turned on the chat for this app.
    static bool ChatSwitch() { return chatSwitch; }

    // --- the ban
    static bool Banned() { return banned; }
    static int BannedTimer() { return bannedTimer; }
    static inline auto& UnbannedTime = PlayerState<int>();      ///< server time at which the ban ends, in seconds
    static inline auto& bannedReasonType = PlayerState<int>();  ///< a `Report_type` minus 1; may be out of range

    // --- announcements that scroll through the chat window
    static inline auto& scrollDisplayText = PlayerState<std::vector<std::string>>();
    static inline auto& scrollDisplayTextChanged = PlayerState<bool>();

    /// Raised for each message that the player sends. Raised for other players' messages only while the chat is the top
    /// window.
    static constinit inline Event<void(const PlayerChatData&, ChatUIType)> Event_OnePlayerChatMsgCome;
    static constinit inline Event<void()> Event_RedDotMsgCome;
    static constinit inline Event<void(int)> Event_ChatUnreadMountUpdate;
    static constinit inline Event<void(bool)> Event_WorldChatRemindStateChange;
    static constinit inline Event<void(bool)> Event_AreaChatRemindStateChange;
    static constinit inline Event<void()> Event_ChatProhibition;
    static constinit inline Event<void()> Event_ChatSwitchStatus;

private:
    static void Receive(const GameProto::Chat_event& event, ChatUIType chatType);
    static void CountUnread(ChatUIType chatType);
    static void TakeBan(const GameProto::Get_deal_data_response& response);

    static inline auto& msgMount = PlayerState<int>();
    static inline auto& isWorldChatRemind = PlayerState<bool>();
    static inline auto& isAreaChatRemind = PlayerState<bool, true>();
    static inline auto& isEmojiDisabled = PlayerState<bool>();
    static inline auto& isFilterAdEnabled = PlayerState<bool>();
    static inline auto& chatSwitch = PlayerState<bool>();
    static inline auto& banned = PlayerState<bool>();
    static inline auto& bannedTimer = PlayerState<OwnedTimer>();
};
