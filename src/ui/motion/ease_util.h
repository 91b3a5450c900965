#pragma once

#include <boost/describe/enum.hpp>

/// How sliders and rolling numbers speed up and slow down. The numeric values are stored in data, so don't change the
/// order.
enum class EaseType : int {
    Liner,
    EaseInQuad,
    EaseOutQuad,
    EaseInOutQuad,
    EaseInCubic,
    EaseOutCubic,
    EaseInOutCubic,
    EaseInQuart,
    EaseOutQuart,
    EaseInOutQuart,
    EaseInQuint,
    EaseOutQuint,
    EaseInOutQuint,
    EaseInSine,
    EaseOutSine,
    EaseInOutSine,
    EaseInExpo,
    EaseOutExpo,
    EaseInOutExpo,
    EaseInCirc,
    EaseOutCirc,
    EaseInOutCirc,
};
BOOST_DESCRIBE_ENUM(EaseType, Liner, EaseInQuad, EaseOutQuad, EaseInOutQuad, EaseInCubic, EaseOutCubic, EaseInOutCubic,
                    EaseInQuart, EaseOutQuart, EaseInOutQuart, EaseInQuint, EaseOutQuint, EaseInOutQuint, EaseInSine,
                    EaseOutSine, EaseInOutSine, EaseInExpo, EaseOutExpo, EaseInOutExpo, EaseInCirc, EaseOutCirc,
                    EaseInOutCirc)

class EaseUtil {
public:
    /// Returns the value at `currentTime` of a motion that starts at `beginValue` and changes it by `changeValue`
    /// within `duration`. Returns 0 for an unknown curve. The duration must not be 0.
    static float EasingMethod(float currentTime, float beginValue, float changeValue, float duration,
                              EaseType easeType);
};
