/*
 * Registers the prize window's class with the engine by constructing one static registration
 * object.
 */
#include "features/festival/prize_draw_ui_ctrl.h"

#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"

static const RegisterClass<PrizeDrawUICtrl> registration;

void PrizeDrawUICtrl::PlayFlyInAnimationFromUIElement_Score(SceneObject&, int) {}  // STUB
