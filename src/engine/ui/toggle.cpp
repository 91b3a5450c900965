/*
 * Keeps the visibility of a mark in step with an on/off state that clicks flip.
 */
#include "engine/ui/toggle.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"

template class RegisterClass<Toggle>;

void Toggle::Created() {
    if (mark) mark->SetVisible(checked);
}

void Toggle::SetChecked(bool now) {
    // Setting the same state again calls no handler.
    if (checked == now) return;
    checked = now;
    if (mark) mark->SetVisible(checked);
    changed(checked);
}

void Toggle::PointerClick(const PointerEvent&) {
    if (interactable && IsInteractableInTree(Object())) SetChecked(!checked);
}
