/*
 * Registers AgreementUICtrl with the engine through a static object, before main.
 */
#include "account/agreement_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<AgreementUICtrl> registration;
