/*
 * Connects the "yes" button to a handler that first asks the device to quit and then hides the
 * window.
 */
#include "ui/dialogs/quit_game_ui.h"

#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<QuitGameUI>;

void QuitGameUI::OnCreate() {
    yesButton->clicked.Add(this, &QuitGameUI::YesButtonOnClick);
}

void QuitGameUI::YesButtonOnClick() {
    Device::Quit();
    Hide();
}
