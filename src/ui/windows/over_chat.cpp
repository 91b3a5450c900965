/*
 * Both forms of `ShowOverChat` look for the chat before `UIMgr::ShowUI` runs, because
 * `IsChatOnTop` could not find it under the new window. A chat already covered by another window
 * stays open.
 */
#include "ui/windows/over_chat.h"

#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

bool OverChat::IsChatOnTop() {
    const UIBase* top = UIMgr::CurrentUI();
    return top && top->Name() == "ChatUI";
}

void OverChat::CheckChatUI() {
    if (IsChatOnTop()) UIMgr::HideUI("ChatUI");
}

UIBase* OverChat::ShowOverChat(std::string_view window) {
    CheckChatUI();
    return UIMgr::ShowUI(window);
}
UIBase* OverChat::ShowOverChat(std::string_view window, const WindowParam& param) {
    CheckChatUI();
    return UIMgr::ShowUI(window, param);
}
