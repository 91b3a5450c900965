/*
 * Connects the buttons of the developers' tools: the drawer opens and closes from its own button
 * or the game manager's event, and the test chapter takes the place of MainUI.
 */
#include "tools/debug_panel/debug_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "lifecycle/game_mgr.h"
#include "tools/console/device_console_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<DebugUI>;

void DebugUI::Created() {
    instance = this;
    GameMgr::Event_DebugButtonClick.Add(this, &DebugUI::SwitchDrawer);
    drawerButton->clicked.Add(this, &DebugUI::SwitchDrawer);
    consoleButton->clicked.Add(console.Get(), &DeviceConsoleUICtrl::Open);
    testChapterButton->clicked.Add(this, &DebugUI::PlayTestChapter);
}

void DebugUI::SwitchDrawer() {
    drawer->SetActive(!drawer->IsActive());
}

void DebugUI::PlayTestChapter() {
    // Starts only from MainUI, which the test chapter's exit button shows again.
    if (!UIMgr::IsOpen("MainUI")) return;
    drawer->SetActive(false);
    UIMgr::BackwardToUI("MainUI");
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("TestChapterUI");
}
