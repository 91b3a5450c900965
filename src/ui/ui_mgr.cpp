/*
 * Answers as if no window existed: ShowUI returns null and IsOpen returns false.
 */
#include "ui/ui_mgr.h"

UIBase* UIMgr::ShowUI(std::string_view) {
    return nullptr;
}
UIBase* UIMgr::ShowUI(std::string_view, const std::any&) {
    return nullptr;
}
void UIMgr::HideUI(std::string_view) {}
bool UIMgr::IsOpen(std::string_view) {
    return false;
}
