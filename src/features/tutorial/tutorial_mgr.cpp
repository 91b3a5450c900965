#include "features/tutorial/tutorial_mgr.h"

void TutorialMgr::DisconnectAdjustIndex() {}
void TutorialMgr::RestInitValue() {}
