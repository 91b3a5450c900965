#include "features/league/league_ui_ctrl.h"

#include "engine/scene/register.h"

static const RegisterClass<LeagueUICtrl> registration;

void LeagueUICtrl::ShowPanel(int) {}  // STUB
