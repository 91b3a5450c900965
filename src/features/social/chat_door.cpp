/*
 * Keeps the chat button's badge current: `Created` subscribes to the unread count and both
 * reminder switches, then draws once.
 */
#include "features/social/chat_door.h"

#include <algorithm>

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/social/chat_ui_model.h"

template class RegisterClass<ChatDoor>;

void ChatDoor::Created() {
    // The handlers ignore their argument, because `ShowUnread` reads `MsgMount` afresh.
    ChatUIModel::Event_ChatUnreadMountUpdate.Add(this, [this](int) { ShowUnread(); });
    for (auto* event : {&ChatUIModel::Event_WorldChatRemindStateChange, &ChatUIModel::Event_AreaChatRemindStateChange})
        event->Add(this, [this](bool) { ShowUnread(); });
    ShowUnread();
}

void ChatDoor::ShowUnread() {
    constexpr int kMostShown = 99;
    const int unread = ChatUIModel::MsgMount();
    // With 120 unread messages the label reads 99.
    chatUnReadCountText->SetText(TextOf(std::min(unread, kMostShown)));
    chatUnReadCountText->Object().Parent()->SetActive(unread > 0);
}
