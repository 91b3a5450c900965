/*
 * Defines ClearAllTipFly with an empty body, so calling it changes nothing.
 */
#include "ui/tip_fly_mgr.h"

void TipFlyMgr::ClearAllTipFly() {}
