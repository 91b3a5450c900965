#include "features/main/screen_adaptation_util.h"

constinit std::string (*ScreenAdaptationUtil::AndroidScreenSafeAreaProvider)() = nullptr;
