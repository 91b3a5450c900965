/*
 * Closes the notice when the player confirms it, then runs the callback if one has been set.
 */
#include "features/league/finding/abnormal_info_ui.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"

template class RegisterClass<AbnormalInfoUI>;

void AbnormalInfoUI::OnCreate() {
    confirmButton->clicked.Add(this, &AbnormalInfoUI::OnConfirmButtonClick);
}

void AbnormalInfoUI::OnConfirmButtonClick() {
    Hide();
    if (callback) callback();
}
