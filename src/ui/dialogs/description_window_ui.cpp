/*
 * Pressing OK calls the static handler, which all instances share, while the window is still open.
 * The panel then plays its hide animation, and the window is hidden only when that completes.
 */
#include "ui/dialogs/description_window_ui.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<DescriptionWindowUI>;

Delegate<void()> DescriptionWindowUI::Event_OnOkButtonClick;

void DescriptionWindowUI::OnCreate() {
    okButton->clicked.Add(this, &DescriptionWindowUI::OnOkButtonClick);
}

void DescriptionWindowUI::OnOkButtonClick() {
    Event_OnOkButtonClick();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Hide).OnComplete([this] { Hide(); });
}
