/*
 * Passes showing and hiding on to `UIMgr`, which updates the stack and calls `OnShow` or `OnHide`.
 */
#include "ui/windows/ui_base.h"

#include "engine/scene/register.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<UIBase>;

void UIBase::Show() {
    UIMgr::ShowUI(*this);
}

void UIBase::Hide() {
    UIMgr::HideUI(*this);
}
