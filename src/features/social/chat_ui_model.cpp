#include "features/social/chat_ui_model.h"

void ChatUIModel::InitData() {}
void ChatUIModel::Get_Chat_Config_Event() {}

void ChatUIModel::ReceiveWorldChatMsg(int, const Reply&, bool) {}
void ChatUIModel::ReceiveAllianceChatMsg(int, const Reply&, bool) {}
void ChatUIModel::RequestPushData() {}
