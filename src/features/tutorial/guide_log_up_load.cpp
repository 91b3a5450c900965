#include "features/tutorial/guide_log_up_load.h"

void GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType, std::string_view) {}
void GuideLogUpLoad::SaveFile() {}
void GuideLogUpLoad::Init() {}

void GuideLogUpLoad::GuideLogMapObjectEvent(GameProto::Object_act_type, std::string_view) {}

void GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType, GuideLog_TargetType, std::string_view) {}
