#include "features/tutorial/guide_log_up_load.h"

void GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType, std::string_view) {}
void GuideLogUpLoad::SaveFile() {}
void GuideLogUpLoad::Init() {}
