#pragma once

#include <boost/describe/enum.hpp>

/// How sliders and rolling numbers gather and lose speed. The numbers are stored in data.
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
    /// Where a value stands that goes from `beginValue` by `changeValue` in `duration`; 0 for an unknown curve. The
    /// duration must not be 0.
    static float EasingMethod(float currentTime, float beginValue, float changeValue, float duration,
                              EaseType easeType);
};
