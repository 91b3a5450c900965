#pragma once

#include <string>

/// Keeps windows out of the screen's notches.
class ScreenAdaptationUtil {
public:
    using SafeAreaProvider = std::string (*)();
    /// Gives the platform's own insets, "left,top,right,bottom" in pixels; may be none.
    static constinit SafeAreaProvider AndroidScreenSafeAreaProvider;
};
