/*
 * Shows and hides a dialog by switching its full-screen object. `Appear` activates that object
 * before it animates `popupPanel` inside it.
 */
#include "features/league/league_popup.h"

#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<LeaguePopup>;

void LeaguePopup::Hide() {
    Object().SetActive(false);
}

void LeaguePopup::Appear(bool isMasked) {
    Object().SetActive(true);
    TransformExpansion::PlayUIAnimation(*popupPanel, UIAnimationEnum::Appear).SetMaskEnable(isMasked);
}
