#include "ui/dialogs/quit_game_ui.h"

#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

static const RegisterClass<QuitGameUI> registration;

static constexpr int kTitle = 30600001, kQuestion = 30600002, kYes = 30600003, kNo = 30600004;

void QuitGameUI::OnCreate() {
    yesButton->clicked.Add(this, &QuitGameUI::YesButtonOnClick);
    noButton->clicked.Add(this, &QuitGameUI::Hide);
    title->SetText(L10NMgr::GetText(kTitle));
    content->SetText(L10NMgr::GetText(kQuestion));
    yesText->SetText(L10NMgr::GetText(kYes));
    noText->SetText(L10NMgr::GetText(kNo));
}

void QuitGameUI::YesButtonOnClick() {
    Device::Quit();
    Hide();
}
