#include "features/tutorial/guide_log_up_load.h"

void GuideLogUpLoad::SaveFile() {}
