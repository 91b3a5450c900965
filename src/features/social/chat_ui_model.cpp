#include "features/social/chat_ui_model.h"

void ChatUIModel::InitData() {}               // STUB
void ChatUIModel::Get_Chat_Config_Event() {}  // STUB

void ChatUIModel::ReceiveWorldChatMsg(int, const Reply&, bool) {}     // STUB
void ChatUIModel::ReceiveAllianceChatMsg(int, const Reply&, bool) {}  // STUB
void ChatUIModel::RequestPushData() {}                                // STUB
