/*
 * Runs the three tabs of the chat, each with its own list, button and red dot. `CreateChannels`
 * wires them up once, and `ShowChannels` then picks the tab to open. `ChatUIModel::state` says
 * which channel is current. Three counters per channel drive the display: `unread` the red dots,
 * `cameWhileClosed` the button to the first new line, and `cameWhileScrolledAway` the tip about
 * unseen lines. A new line goes through `OnLineCame`, which refreshes the list without moving the
 * text and then scrolls to the end if the reader is near it or sent the line.
 */
#include "features/social/chat/chat_channels.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/draw/window.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/player/avatars/avatar_component.h"
#include "features/social/chat/chat_item.h"
#include "features/social/chat_ui_model.h"
#include "features/social/foreign_text.h"
#include "features/social/player_msg_data.h"
#include "protocol/messages.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/tab_bar.h"
#include "ui/windows/ui_mgr.h"

using enum ChatUIType;

template class RegisterClass<ChatChannels>;

namespace {

// The window opens the first of these channels that has unread messages.
constexpr ChatUIType kChannels[] = {Area, Alliance, World};
constexpr Vec2 ACTIVE_TAB_SIZE{204.4362f, 82}, INACTIVE_TAB_SIZE{204.4362f, 80};
// How far from the end the reader may be and still be taken along to a new line. With 250 left, an
// emoji scrolls the list and a text does not.
constexpr float kNearEndForEmoji = 300, kNearEndForText = 180;
constexpr Vec3 kPopupOffset{0.6f, 0, 0};

int LineCount(ChatUIType channel) {
    return static_cast<int>(ChatUIModel::ChannelOf(channel).lines.size());
}

/// Returns by how much a list is longer than its view.
float Surplus(const QelWrapContent& list) {
    return list.Content()->Height() - list.Content()->Object().Parent()->GetRectangle()->Height();
}

}  // namespace

// Any channel besides World and Area gets the alliance widgets, so a new channel needs a case here
// as well as an entry in `kChannels`.
ChatChannels::Tab ChatChannels::TabOf(ChatUIType channel) const {
    if (channel == World) return {*worldInfoScrollView, *worldInfoButton, *worldInfoButtonImage, *worldRedDotImage};
    if (channel == Area) return {*areaInfoScrollView, *areaInfoButton, *areaInfoButtonImage, *areaRedDotImage};
    return {*allianceInfoScrollView, *allianceInfoButton, *allianceInfoButtonImage, *allianceRedDotImage};
}

void ChatChannels::CreateChannels() {
    for (const ChatUIType channel : kChannels) {
        const Tab tab = TabOf(channel);
        tab.button.clicked.Add(this, [this, channel] { OpenTab(channel); });
        tab.list.InitializeWrapContent();
        tab.list.Event_OnCreateWrapContentItem.Add(this, &ChatChannels::PrepareRow);
        tab.list.Event_OnRefreshWrapContentItem.Add(
            this, [this, channel](SceneObject& row, int index) { FillRow(channel, row, index); });
        tab.list.Event_OnCalculateItemSize.Add(this, [this, channel](int index) { return RowSize(channel, index); });
    }
    allianceInfoScrollView->RefreshWrapContent(0, true);
    toNewDataButton->clicked.Add(this, &ChatChannels::JumpToNew);
    tipNewMsgButton->clicked.Add(this, [this] {
        ScrollToEnd(ChatUIModel::state);
        ChatUIModel::ChannelOf(ChatUIModel::state).cameWhileScrolledAway = 0;
        RefreshTip();
    });
    ChatUIModel::Event_OnePlayerChatMsgCome.Add(this, &ChatChannels::OnLineCame);
    // show the messages that arrived while another window was on top
    Event_BecameTopCauseByOtherUIClose.Add(this, [this] {
        const ChatUIType channel = ChatUIModel::state;
        const QelWrapContent& list = TabOf(channel).list;
        // Measured before the refresh, which can change the length of the list. A rest below 1
        // counts as the end, so small rounding differences in the offset do not matter.
        const bool wasAtEnd = Surplus(list) - list.ContentOffset().y < 1;
        RefreshList(channel);
        if (wasAtEnd) ScrollToEnd(channel);
        RefreshTip();
    });
    GameWindow::Resized().Add(this, [this] {  // keeps the latest message visible
        const ChatUIType channel = ChatUIModel::state;
        if (TabOf(channel).list.GetItem(LineCount(channel) - 1)) ScrollToEnd(channel);
    });
    ChatUIModel::Event_RedDotMsgCome.Add(this, &ChatChannels::RefreshRedDots);
}

void ChatChannels::ShowChannels() {
    // Off while the list opens and scrolls, because `FillRow` could otherwise take rows filled on
    // the way as seen and reset `cameWhileClosed`.
    startDetectionOldMsgIndex = false;
    const auto* unread =
        std::ranges::find_if(kChannels, [](ChatUIType each) { return ChatUIModel::ChannelOf(each).unread > 0; });
    const ChatUIType channel = unread == std::end(kChannels) ? Area : *unread;
    OpenTab(channel);
    ScrollToEnd(channel);
    for (const ChatUIType each : kChannels) ChatUIModel::ChannelOf(each).cameWhileScrolledAway = 0;
    RefreshTip();
    startDetectionOldMsgIndex = true;
    int& newLines = ChatUIModel::ChannelOf(channel).cameWhileClosed;
    // This is the index of the first new line: with 50 lines and 8 new ones it is 42. If it still
    // has a row after the scroll to the end, the later ones are in view too.
    if (TabOf(channel).list.GetItem(LineCount(channel) - newLines)) {
        // All new messages are visible, so hide the button that leads to them.
        newLines = 0;
        toNewDataButton->Object().SetActive(false);
    }
    RefreshRedDots();
    areaCountryImage->SetPicture(L10NMgr::GetCurrentCountryIcon());
}

// --- tabs

void ChatChannels::OpenTab(ChatUIType channel) {
    for (const ChatUIType each : kChannels) {
        const Tab tab = TabOf(each);
        const bool isChosen = each == channel;
        tab.button.Object().GetRectangle()->SetSize(isChosen ? ACTIVE_TAB_SIZE : INACTIVE_TAB_SIZE);
        MarkTab(tab.image, isChosen);
        tab.list.Object().SetActive(isChosen);
    }
    // The counters in `Channel` refer to the model, which is why this const copy can reset
    // `unread`.
    const ChatUIModel::Channel model = ChatUIModel::ChannelOf(channel);
    const bool isMember = channel != Alliance || ChatUIModel::HasAlliance();
    model.unread = 0;
    // Without an alliance the previous channel stays the current one, although the alliance tab is
    // shown.
    if (isMember) ChatUIModel::state = channel;
    noAddAlliancePanel->SetActive(!isMember && !ChatUIModel::Banned());
    OnTabOpened(isMember);
    RefreshTip();
    RefreshList(channel);
    // A banned player without an alliance sees no invitation, so `RefreshList` takes the list for
    // an empty channel and shows the tip. This hides it again.
    if (!isMember) noMessageTip->Object().SetActive(false);
    toNewDataButton->Object().SetActive(isMember && model.cameWhileClosed > 0);
    RefreshRedDots();
}

void ChatChannels::FollowMembership() {
    if (!allianceInfoScrollView->Object().IsActive()) return;
    const bool isMember = ChatUIModel::HasAlliance();
    if (!isMember && ChatUIModel::Banned()) return;  // `OpenTab` invites no banned player to join
    // The panel is for players without an alliance, so equal values mean that the tab still shows
    // the old membership.
    if (noAddAlliancePanel->IsActive() == isMember) OpenTab(Alliance);
}

void ChatChannels::RefreshList(ChatUIType channel) {
    QelWrapContent& list = TabOf(channel).list;
    list.RefreshWrapContent(LineCount(channel), true);
    const bool isEmpty = LineCount(channel) == 0 && !noAddAlliancePanel->IsActive();
    // The tabs share one tip, so the refresh of a hidden list must not change it.
    if (list.Object().IsActive()) noMessageTip->Object().SetActive(isEmpty);
}

void ChatChannels::ScrollToEnd(ChatUIType channel) {
    if (LineCount(channel) > 0) TabOf(channel).list.MoveToTargetPosition(LineCount(channel) - 1, true);
}

void ChatChannels::RefreshRedDots() {
    for (const ChatUIType channel : kChannels) {
        TabOf(channel).dot.SetActive(ChatUIModel::ChannelOf(channel).unread > 0 && channel != ChatUIModel::state);
    }
    // The current channel counts as read just while the window is open. Lines that come later stay
    // unread, so `ShowChannels` can pick their tab.
    if (UIMgr::IsOpen(Name())) ChatUIModel::ChannelOf(ChatUIModel::state).unread = 0;
}

// --- new messages

void ChatChannels::RefreshTip() {
    const int count = ChatUIModel::ChannelOf(ChatUIModel::state).cameWhileScrolledAway;
    tipNewMsgButton->Object().SetActive(count != 0);
    tipNewMsgText->SetText(TextOf(count));
}

void ChatChannels::JumpToNew() {
    const ChatUIType channel = ChatUIModel::state;
    int& newLines = ChatUIModel::ChannelOf(channel).cameWhileClosed;
    if (LineCount(channel) > 0 && LineCount(channel) >= newLines) {
        TabOf(channel).list.MoveToTargetPosition(LineCount(channel) - newLines, true);
        newLines = 0;
    }
    toNewDataButton->Object().SetActive(false);
}

/// Refreshes the list after a new line has come. In a full channel, this line has removed the oldest one, so all others
/// move up. Scrolls by the same distance, so that the text under the reader stays where it is.
void ChatChannels::RefreshInPlace(ChatUIType channel) {
    QelWrapContent& list = TabOf(channel).list;
    const std::vector<QelWrapContentItem*> rows = list.ItemList();
    if (rows.empty()) return RefreshList(channel);
    // Remembers the line itself, because the refresh can reuse the row object for another line.
    const auto line = rows.back()->Object().Get<ChatItem>()->Data();
    const float before = rows.back()->Object().LocalPosition().y;
    RefreshList(channel);
    const ChatUIModel::Lines& lines = ChatUIModel::ChannelOf(channel).lines;
    const QelWrapContentItem* row = list.GetItem(static_cast<int>(std::ranges::find(lines, line) - lines.begin()));
    // If the removed line was 90 high, the remembered line now sits 90 higher, and an offset of
    // 400 becomes 310. If the line has no row any more, nothing is scrolled.
    const float rise = row ? row->Object().LocalPosition().y - before : 0;
    const Vec2 offset = list.ContentOffset();
    if (rise > 0) list.SetContentOffset({offset.x, std::max(offset.y - rise, 0.0f)});
}

void ChatChannels::OnLineCame(const PlayerChatData& line, ChatUIType channel) {
    RefreshInPlace(channel);
    const bool isEmoji = line.type == ChatStringAttributes::Image;
    // `CanMove` has to stay in front, as it also counts the unseen line and clears `selfSend`.
    // Behind the check of the line count it could be skipped.
    if (CanMove(isEmoji ? kNearEndForEmoji : kNearEndForText, channel) && LineCount(channel) > 1) ScrollToEnd(channel);
}

// Decides whether the list follows a new line, and updates the tip. It follows if the line is the
// player's own or if at most `tipLength` is left below the view; otherwise the line counts as
// unseen. If the lines do not fill the view, it returns false and leaves the counter alone.
bool ChatChannels::CanMove(float tipLength, ChatUIType channel) {
    const QelWrapContent& list = TabOf(channel).list;
    const float hidden = Surplus(list);
    const bool isOwn = std::exchange(selfSend, false);
    bool moves = false;
    if (hidden >= 0) {
        moves = isOwn || hidden - list.ContentOffset().y <= tipLength;
        int& unseen = ChatUIModel::ChannelOf(channel).cameWhileScrolledAway;
        unseen = moves ? 0 : unseen + 1;
    }
    RefreshTip();
    return moves;
}

// --- rows

void ChatChannels::PrepareRow(SceneObject& row) {
    row.SetSiblingIndex(std::max(row.SiblingIndex() - 1, 0));
    // Added when the row object is created. In `FillRow`, a reused row would collect handlers and
    // open the popup several times.
    row.Get<ChatItem>()->Event_OnMsgButtonClick.Add(this, &ChatChannels::ShowWriter);
}

void ChatChannels::FillRow(ChatUIType channel, SceneObject& row, int index) {
    const ChatUIModel::Channel model = ChatUIModel::ChannelOf(channel);
    const int count = LineCount(channel);
    if (index >= count) return;  // the messages were deleted, but the list has not been refreshed yet
    // Filling the last line means that the reader has reached the end.
    if (index == count - 1) {
        model.cameWhileScrolledAway = 0;
        RefreshTip();
    }
    // Matches the first new line. If nothing is new, the right side equals `count`, which no index
    // reaches here.
    if (startDetectionOldMsgIndex && index == count - model.cameWhileClosed) {
        model.cameWhileClosed = 0;
        toNewDataButton->Object().SetActive(false);
    }
    row.Get<ChatItem>()->SetData(model.lines[static_cast<std::size_t>(index)]);
}

Vec2 ChatChannels::GetTextSize(std::string_view text, Label& label) {
    // Measures by writing into the label, so the label loses its previous text.
    label.SetText(text);
    return ChatItem::SizeFor(label.PreferredHeight());
}

Vec2 ChatChannels::RowSize(ChatUIType channel, int index) const {
    // The list can still ask for a line that has been deleted; it then gets the initial size.
    if (index >= LineCount(channel)) return {ChatUIModel::INIT_WIDTH, ChatUIModel::INIT_HEIGHT};
    const PlayerChatData& line = *ChatUIModel::ChannelOf(channel).lines[static_cast<std::size_t>(index)];
    if (line.type == ChatStringAttributes::Image) return ChatItem::SizeFor(ChatUIModel::Expression_Image_Height);
    // Set the same marks as `ChatItem`, or the measured size would be wrong.
    chatTextText->SetMarks(line.type == ChatStringAttributes::ShowLink ? TextMarks::Links : TextMarks::None);
    return GetTextSize(line.CurrentString(), *chatTextText);
}

void ChatChannels::ShowWriter(ChatItem& row) {
    const auto& line = row.Data();
    // Rows without data and the player's own lines open no popup.
    if (!line || line->userId == PlayerModel::Data().UserID()) return;
    UIMgr::ShowUI("PlayerMsgUI", PlayerMsgData{.postion = row.avatarLeft->Object().Position() + kPopupOffset,
                                               .userName = TameName(line->playerData->name(), true),
                                               .userId = line->userId,
                                               .level = Saturated(line->essentialData->level()),
                                               .time = TimerMgr::GetSeconds(),
                                               .sendAddBlackMsg = line->CurrentString()});
    TDGAModel::UserDefineEvent(SelfEvent::CHAT_CLICK_FRIEND_AVATAR, "");
}
