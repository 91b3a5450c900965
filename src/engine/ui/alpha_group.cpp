/*
 * Reports changes of a group's alpha to the canvases, and finds out whether an object is usable by
 * walking up its parents.
 */
#include "engine/ui/alpha_group.h"

#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

template class RegisterClass<AlphaGroup>;

void AlphaGroup::SetAlpha(float newAlpha) {
    // Clamped before the comparison, so that 1.5 on an opaque group changes nothing.
    newAlpha = Clamp01(newAlpha);
    if (alpha == newAlpha) return;
    alpha = newAlpha;
    if (IsOn()) Canvas::PartsChanged(Object());
}

void AlphaGroup::TurnedOn() {
    // With an alpha of 1 the group does not alter what is drawn.
    if (alpha != 1) Canvas::PartsChanged(Object());
}

void AlphaGroup::TurnedOff() {
    if (alpha != 1) Canvas::PartsChanged(Object());
}

bool IsInteractableInTree(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        const auto* group = at->Get<AlphaGroup>();
        if (group && group->IsOn() && !group->IsInteractable()) return false;
    }
    return true;
}
