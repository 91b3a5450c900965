#pragma once

#include <string>

/// Keeps windows out of the screen's notches.
class ScreenAdaptationUtil {
public:
    /// Gives the platform's own insets, "left,top,right,bottom" in pixels.
    static constinit std::string (*AndroidScreenSafeAreaProvider)();
};
