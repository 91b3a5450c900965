/*
 * Shows and hides a panel, and leads back to the previous one.
 */
#include "lifecycle/login_screen/login_panel.h"

#include <utility>

void LoginPanel::Show(ShowPreviousPanelDelegate back) {
    showPreviousPanel = std::move(back);
    Show();
}

void LoginPanel::Hide() {
    Object().SetActive(false);
    showPreviousPanel = nullptr;
}

void LoginPanel::BackButtonOnClick() {
    // Take the callback out first, because `Hide` clears it.
    const auto back = std::exchange(showPreviousPanel, nullptr);
    Hide();
    if (back) back();
}
