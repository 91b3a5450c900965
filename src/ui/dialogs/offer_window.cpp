/*
 * Passes the three lights, the particle emitter and the icon's scene object to the shared ray
 * animation, so that derived windows only have to supply their icon and a window name.
 */
#include "ui/dialogs/offer_window.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "ui/animations/anim_mgr.h"

template class RegisterClass<OfferWindow>;

void OfferWindow::ShineBehind(Image& icon, std::string_view uiName) {
    AnimMgr::PlayRayRotationAnimation({.light1 = bgLight1.Get(),
                                       .light2 = bgLight2.Get(),
                                       .light3 = bgLight3.Get(),
                                       .item = &icon.Object(),
                                       .particle = bgLight4.Get()},
                                      uiName);
}
