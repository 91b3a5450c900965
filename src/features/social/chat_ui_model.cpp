#include "features/social/chat_ui_model.h"

void ChatUIModel::ReceiveWorldChatMsg(int, const Reply&, bool) {}
void ChatUIModel::ReceiveAllianceChatMsg(int, const Reply&, bool) {}
void ChatUIModel::RequestPushData() {}
