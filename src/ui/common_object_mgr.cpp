/*
 * Both lookups return null here, so callers must check the result before use.
 */
#include "ui/common_object_mgr.h"

GetObjectUICtrl* CommonObjectMgr::GetObjectCtrl() {
    return nullptr;
}
HideRewardUICtrl* CommonObjectMgr::HideRewardUI() {
    return nullptr;
}

void CommonObjectMgr::RemoveUIToList(std::string_view) {}
