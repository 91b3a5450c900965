/*
 * Connects the window's two buttons to the actions given to `ShowUI`. Each call replaces both
 * actions, and either may be empty; the cancel button hides the window even then.
 */
#include "lifecycle/login_screen/update_version_ui.h"

#include "engine/scene/register.h"
#include "engine/ui/button.h"

template class RegisterClass<UpdateVersionUI>;

void UpdateVersionUI::OnCreate() {
    updateButton->clicked.Add(this, &UpdateVersionUI::OnUpdateButtonClick);
    cancleButton->clicked.Add(this, &UpdateVersionUI::OnCancleButtonClick);
}

void UpdateVersionUI::ShowUI(std::function<void()> update, std::function<void()> cancel) {
    updateCallback = std::move(update);
    cancleCallback = std::move(cancel);
}

void UpdateVersionUI::OnUpdateButtonClick() {
    if (updateCallback) updateCallback();
}

void UpdateVersionUI::OnCancleButtonClick() {
    Hide();
    if (cancleCallback) cancleCallback();
}
