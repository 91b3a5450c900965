#include "ui/windows/ui_base.h"

#include "engine/scene/register.h"
#include "ui/windows/ui_mgr.h"

static const RegisterClass<UIBase> registration;

void UIBase::Show() {
    UIMgr::ShowUI(*this);
}

void UIBase::Hide() {
    UIMgr::HideUI(*this);
}
