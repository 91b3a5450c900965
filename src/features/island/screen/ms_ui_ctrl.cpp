#include "features/island/screen/ms_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<MSUICtrl> registration;

void MSUICtrl::PlayFlyInAnimationFromUIElement_Exp(SceneObject&, int) {}  // STUB
