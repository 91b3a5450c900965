#include "features/main/screen_adaptation_util.h"

constinit ScreenAdaptationUtil::SafeAreaProvider ScreenAdaptationUtil::AndroidScreenSafeAreaProvider = nullptr;
