/*
 * Closes the test chapter's window on a click of its exit button, and shows MainUI in its place.
 */
#include "tools/debug_panel/test_chapter_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<TestChapterUICtrl>;

void TestChapterUICtrl::OnCreate() {
    exitButton->clicked.Add(this, &TestChapterUICtrl::OnExitButtonClick);
}

void TestChapterUICtrl::OnExitButtonClick() {
    Hide();
    UIMgr::ShowUI("MainUI");
}
