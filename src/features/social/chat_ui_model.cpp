/*
 * Routes chat messages between the server, the lists of the channels and the windows, and keeps
 * the switches and the ban beside them. Incoming messages pass `Receive`, which filters them,
 * counts them as unread, appends them and then raises an event or a counter. Outgoing ones are
 * built in `SendChatMsg`, posted, and appended locally without waiting for the server. Both paths
 * reach a channel's variables through the references that `ChannelOf` returns.
 */
#include "features/social/chat_ui_model.h"

#include <boost/describe/enum_to_string.hpp>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "account/web/text_filter.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/text/language_type.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/device/device.h"
#include "features/social/foreign_text.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/result_table.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

using GameProto::Chat_event;

namespace {

constexpr int kNoticeText = 26800015;
constexpr int kLongestTyped = 100;
constexpr int kLongestReceived = 300;  // replacing blocked words by "***" can triple the length of a typed text
constexpr std::size_t kLongestUrl = 1024;
constexpr int kMostCounted = 99;

// Saved together as one number, so a changed value would misread settings that are already stored.
// World reminders plus the ad filter make 1 + 8 = 9.
enum SwitchBit : int { WorldRemind = 1, AreaRemind = 2, EmojiDisabled = 4, FilterAd = 8 };

// Compared as text with the tag of incoming area messages. An area message needs a non-empty tag,
// because `ReceiveWorldChatMsg` takes an empty one for the world channel.
std::string GameLanguage() {
    return boost::describe::enum_to_string(L10NMgr::GetGameLanguageType(), "");
}

Chat_event OwnEvent(const std::string& text) {
    const PlayerData& player = PlayerModel::Data();
    Chat_event event;
    event.set_user_id(player.UserID());
    event.mutable_player()->set_name(player.UserName());
    event.mutable_player()->set_url_icon(player.AvatarUrl());
    event.mutable_player()->set_vip_level(player.VipLevel());
    event.mutable_player()->set_icon(player.AvatarAndAvatarBox());
    event.mutable_player()->set_alliance_id(player.LeagueId());
    event.mutable_essential()->set_level(player.Level());
    event.mutable_essential()->set_trophy(player.TrophyCount());
    event.set_msg_buf(text);
    return event;
}

// World and area share one command, and the language tells them apart on arrival. It is written
// into the caller's event, so `Append` finds it there afterwards.
void Post(Chat_event& event, ChatUIType chatType) {
    // Indexed by the numeric value of `ChatUIType`, so both orders must agree.
    constexpr SelfEvent kCounts[] = {SelfEvent::WORLD_CHAT_MOUNT, SelfEvent::AREA_CHAT_MOUNT,
                                     SelfEvent::ALLIANCE_CHAT_MOUNT};
    if (chatType == ChatUIType::Area) event.set_language(GameLanguage());
    const bool isAlliance = chatType == ChatUIType::Alliance;
    NetMgr::Send(isAlliance ? int{CmdProto::AllianceCmdChatEvent} : int{CmdProto::MessageCmdWorldChat}, event);
    TDGAModel::UserDefineEvent(kCounts[static_cast<int>(chatType)], "");
}

/// Adds a message to the channel's list. Copies only the data that the list shows.
const PlayerChatData& Append(const Chat_event& event, ChatStringAttributes type, std::string text,
                             ChatUIType chatType) {
    const auto line = std::make_shared<PlayerChatData>();
    line->type = type;
    line->userId = static_cast<int>(event.user_id());
    line->playerData = std::make_shared<GameProto::Player_data>();
    line->playerData->set_name(TameName(event.player().name(), false));
    if (event.player().url_icon().size() <= kLongestUrl) line->playerData->set_url_icon(event.player().url_icon());
    line->playerData->set_icon(event.player().icon());
    line->playerData->set_vip_level(event.player().vip_level());
    line->playerData->set_alliance_id(event.player().alliance_id());
    line->essentialData = std::make_shared<GameProto::Essential_data>();
    line->essentialData->set_level(event.essential().level());
    line->essentialData->set_trophy(event.essential().trophy());
    line->time = static_cast<int>(event.time());
    line->showMonthCard = event.open_card();
    if (chatType == ChatUIType::Area) line->language = event.language();
    line->SetCurrentString(std::move(text));

    ChatUIModel::Lines& lines = ChatUIModel::ChannelOf(chatType).lines;
    // Makes room first: at 100 messages the oldest goes, and the list stays at 100. The returned
    // reference is to the message itself, so later insertions do not move it, but its removal from
    // the list may destroy it.
    if (lines.size() >= ChatUIModel::MAX_MSG_MOUNT) lines.erase(lines.begin());
    return *lines.emplace_back(line);
}

// Expects text that `TameText` has already cut. The last case is cut again, because
// `ChangeLinkName` may return a different length.
std::string ShownText(const std::string& text, ChatStringAttributes type) {
    if (type == ChatStringAttributes::Image) return ChatMarks::JudgingAttributesString(text);
    if (type == ChatStringAttributes::Normal) return TextFilter::FilterBlockWords(text, false);
    return TameText(ChatMarks::ChangeLinkName(text), kLongestReceived);
}

}  // namespace

// Writing through the result changes the player's variables, even if the `Channel` is const,
// because its members are references. The order in the braces must follow those members. A type
// other than world and area falls through to alliance.
ChatUIModel::Channel ChatUIModel::ChannelOf(ChatUIType type) {
    if (type == ChatUIType::World)
        return {allWorldChatData, WorldRedMsgMount, OpenWorldUIMsgMount, TipWorldNewMsgMount};
    if (type == ChatUIType::Area) return {allAreaChatData, AreaRedMsgMount, OpenAreaUIMsgMount, TipAreaNewMsgMount};
    return {allAllianceChatData, AllianceRedMsgMount, OpenAllianceUIMsgMount, TipAllianceNewMsgMount};
}

// --- login

void ChatUIModel::InitData() {
    InitChatSet();
    SetMsgMount(msgMount);  // the main screen may still show the number of the previous player
    // The player counts as not banned until `TakeBan` handles the answer to the request below.
    banned = false;
    RequestPushData();
    TextFilter::Init();
    scrollDisplayText.push_back(L10NMgr::GetText(kNoticeText));
    scrollDisplayTextChanged = true;
}

void ChatUIModel::InitChatSet() {
    const ResultTable table = LocalCache::LoadTable("chat_set");
    // With nothing saved, just the ad filter is set, and the other switches keep their values.
    if (table.RowCount() == 0) return SetIsFilterAdEnabled(true);
    const std::int64_t bits = table.Integer(0, "remind");
    SetIsWorldChatRemind((bits & WorldRemind) != 0);
    SetIsAreaChatRemind((bits & AreaRemind) != 0);
    SetIsEmojiDisabled((bits & EmojiDisabled) != 0);
    SetIsFilterAdEnabled((bits & FilterAd) != 0);
}

int ChatUIModel::SwitchBits() {
    return (isWorldChatRemind ? WorldRemind : 0) | (isAreaChatRemind ? AreaRemind : 0) |
           (isEmojiDisabled ? EmojiDisabled : 0) | (isFilterAdEnabled ? FilterAd : 0);
}

void ChatUIModel::Get_Chat_Config_Event() {
    Debug::LogWarning("请求聊天开关信息");
    GameProto::Get_chat_config_event event;
    event.set_package_id(Device::Get().packageId);
    Ask<GameProto::Get_chat_config_response>(CmdProto::LoginCmdGetChatConfig, event, [](const auto& answer) {
        // A lost request keeps the previous value, while an answer that reports an error turns the
        // chat off.
        if (answer.IsLost()) return;
        chatSwitch = answer && answer->status() == GameProto::GAME_COMMON_STATUS_SUCCESS && answer->is_open();
        Event_ChatSwitchStatus();
        Debug::LogWarningFormat("获取到聊天开关信息{0}", chatSwitch);
    });
}

void ChatUIModel::RequestPushData() {
    Ask<GameProto::Get_deal_data_response>(CmdProto::MessageCmdGetDealData, [](const auto& answer) {
        if (answer.Message()) TakeBan(*answer.Message());
    });
}

void ChatUIModel::TakeBan(const GameProto::Get_deal_data_response& response) {
    const int end = std::max(Saturated(response.data().unbanned_time()), 0);
    // Ignore a ban that has already ended.
    banned = response.has_data() && end > TimerMgr::GetSeconds();
    if (banned) {
        // A reason of 3 is stored as 2; 0 and negative ones become -1.
        bannedReasonType = std::max<int>(response.data().reason_type(), 0) - 1;
        UnbannedTime = end;
    }
    // Assigned with or without a ban, so a new answer replaces the earlier timer. The callback
    // raises the same event as below, so listeners have to read `Banned` to tell the start from
    // the end.
    bannedTimer = OpenOneTimerUntil(banned ? end : 0, [] {
        banned = false;
        Event_ChatProhibition();
    });
    Event_ChatProhibition();
}

void ChatUIModel::ForgetChannel(ChatUIType type) {
    const Channel channel = ChannelOf(type);
    // Subtracts before the counter is zeroed, because `channel.unread` refers to the live
    // variable. The total can be smaller than the channel's count, for example when its reminder
    // is off: 3 - 5 is then held at 0.
    SetMsgMount(std::max(msgMount - channel.unread, 0));
    channel.lines.clear();
    channel.unread = channel.cameWhileClosed = channel.cameWhileScrolledAway = 0;
}

// --- messages

void ChatUIModel::SendChatMsg(ChatStringAttributes type, std::string_view data, ChatUIType chatType) {
    // Stays empty for types other than normal and image, so those end at the check below.
    std::string text;
    if (type == ChatStringAttributes::Normal)
        text = TextFilter::FilterBlockWords(TextFilter::ClampLength(data, kLongestTyped), true);
    if (type == ChatStringAttributes::Image) text = GetImageString(data);
    if (text.empty()) return;

    Chat_event event = OwnEvent(text);
    if (type == ChatStringAttributes::Image || TextFilter::IsValidMessage(text)) Post(event, chatType);
    event.set_time(TimerMgr::GetSeconds());  // for the player's own list; the server sets the time for the others
    Event_OnePlayerChatMsgCome(
        Append(event, type, type == ChatStringAttributes::Image ? JudgingAttributesString(text) : text, chatType),
        chatType);
}

// World and area messages both arrive here. No language means world, the player's own language
// means area, and a message in another language is dropped.
void ChatUIModel::ReceiveWorldChatMsg(int, const Reply& response, bool isSucceed) {
    if (!isSucceed) return;
    const auto& event = response.As<Chat_event>();
    if (isFilterAdEnabled && TextFilter::IsAdMessage(TameText(event.player().name(), kLongestTyped))) return;
    if (event.language().empty()) return Receive(event, ChatUIType::World);
    if (event.language() == GameLanguage()) Receive(event, ChatUIType::Area);
}

void ChatUIModel::ReceiveAllianceChatMsg(int, const Reply& response, bool isSucceed) {
    if (isSucceed && HasAlliance()) Receive(response.As<Chat_event>(), ChatUIType::Alliance);
}

void ChatUIModel::Receive(const Chat_event& event, ChatUIType chatType) {
    if (banned) return;
    const std::string text = TameText(event.msg_buf(), kLongestReceived);
    const ChatStringAttributes type = JudgingAttributesStringType(text);
    // `SendChatMsg` has already listed the player's own messages, so their echo must not be
    // appended or counted again.
    if (static_cast<int>(event.user_id()) == PlayerModel::Data().UserID()) {
        // not recorded before, because a message that was lost with the connection may be written again
        if (type == ChatStringAttributes::Normal) TextFilter::RecordChatMessage(text);
        return;
    }
    if (type == ChatStringAttributes::Normal && isFilterAdEnabled && TextFilter::IsAdMessage(text)) return;
    if (type == ChatStringAttributes::Image && isEmojiDisabled) return;

    // Comes after the filters, so that a hidden message does not raise the badge.
    CountUnread(chatType);
    const PlayerChatData& line = Append(event, type, ShownText(text, type), chatType);
    const UIBase* top = UIMgr::CurrentUI();
    if (top && top->Name() == "ChatUI") return Event_OnePlayerChatMsgCome(line, chatType);
    // The chat is closed or behind another window, so the player has not seen the message.
    ++ChannelOf(chatType).cameWhileScrolledAway;
}

// `unread` grows even while the chat is open, but the total for the badge is recalculated here
// only while it is closed. With 3 world, 4 area and 2 alliance messages and world reminders off,
// the total is 0 + 4 + 2 = 6.
void ChatUIModel::CountUnread(ChatUIType chatType) {
    const Channel channel = ChannelOf(chatType);
    const bool isClosed = !UIMgr::IsOpen("ChatUI");
    ++channel.unread;
    if (isClosed) {
        SetMsgMount((isWorldChatRemind ? WorldRedMsgMount : 0) + (isAreaChatRemind ? AreaRedMsgMount : 0) +
                    AllianceRedMsgMount);
    }
    // Raised before `cameWhileClosed` grows, so a listener still reads the old value here.
    Event_RedDotMsgCome();
    if (isClosed) channel.cameWhileClosed = std::min(channel.cameWhileClosed + 1, kMostCounted);
}

void ChatUIModel::SetMsgMount(int count) {
    // Stores the full count but announces at most 99: 120 is kept as 120 and raised as 99.
    msgMount = count;
    Event_ChatUnreadMountUpdate(std::min(count, kMostCounted));
}

void ChatUIModel::SetIsWorldChatRemind(bool isOn) {
    isWorldChatRemind = isOn;
    Event_WorldChatRemindStateChange(isOn);
}

void ChatUIModel::SetIsAreaChatRemind(bool isOn) {
    isAreaChatRemind = isOn;
    Event_AreaChatRemindStateChange(isOn);
}
