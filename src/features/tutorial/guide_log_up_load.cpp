/*
 * Accepts the guide's log calls and does nothing with them: each body is empty, so no event is
 * recorded and no file is written, whatever the arguments.
 */
#include "features/tutorial/guide_log_up_load.h"

void GuideLogUpLoad::GuideLogMapObjectEvent(GuideLog_MapObjectType, std::string_view) {}  // STUB
void GuideLogUpLoad::SaveFile() {}                                                        // STUB
void GuideLogUpLoad::Init() {}                                                            // STUB

void GuideLogUpLoad::GuideLogMapObjectEvent(GameProto::Object_act_type, std::string_view) {}  // STUB

void GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType, GuideLog_TargetType, std::string_view) {}  // STUB
