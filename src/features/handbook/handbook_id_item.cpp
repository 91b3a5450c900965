/*
 * Flips a card by switching its two contents, so that one side is active at a time.
 */
#include "features/handbook/handbook_id_item.h"

#include "engine/scene/register.h"
#include "engine/ui/alpha_group.h"

static const RegisterClass<Handbook_IdItem> registration;

void Handbook_IdItem::FlipToFront() {
    canClickContent->SetActive(false);
    unlockContent->SetActive(true);
    // The effect accompanies the turn to the front.
    newUnlockVFX->SetActive(true);
}
void Handbook_IdItem::FlipToBack() {
    canClickContent->SetActive(true);
    unlockContent->SetActive(false);
}

void Handbook_IdItem::ShowShadows(bool show) {
    for (const Ref<SceneObject>& shadow : shadows) shadow->SetActive(show);
}
