#include "ui/dialogs/offer_window.h"

#include "assets/animations/anim_mgr.h"
#include "engine/motion/tween.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

template class RegisterClass<OfferWindow>;

void OfferWindow::ShineBehind(Image& icon, std::string_view uiName) {
    shiningIcon = &icon;
    depthName = uiName;
    Shine();
}

/// A reload of the game's data ends all motions, and the window is not made again.
void OfferWindow::TurnedOn() {
    if (shiningIcon && !IsTweening(*bgLight1)) Shine();
}

void OfferWindow::Shine() {
    for (SceneObject* part : {&shiningIcon->Object(), &*bgLight2}) part->SetLocalScale({1, 1, 1});
    AnimMgr::PlayRayRotationAnimation({.light1 = bgLight1.Get(),
                                       .light2 = bgLight2.Get(),
                                       .light3 = bgLight3.Get(),
                                       .item = &shiningIcon->Object(),
                                       .particle = bgLight4.Get()},
                                      depthName);
}
