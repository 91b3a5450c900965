#pragma once

#include <boost/describe/enum.hpp>
#include <span>

#include "engine/base/fields.h"

/// How a motion speeds up and slows down. The numbers are stored in data, so they must not change.
enum class Ease : int {
    Keyed,  ///< follows a curve with keys
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};
BOOST_DESCRIBE_ENUM(Ease, Keyed, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
                    InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo,
                    InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic, OutElastic,
                    InOutElastic, InBounce, OutBounce, InOutBounce)

/// Returns which fraction of the way is done after a fraction of the time. Both run from 0 to 1, but some eases
/// overshoot in between.
float EaseAt(Ease ease, float time);

/// All eases, in the order of their numbers.
std::span<const EnumName> EaseNames();

/// Moves a value towards a target without overshooting, even if the target itself moves. Call this in each frame, with
/// the length of the frame, and keep `velocity` between the calls. The target is nearly reached after `smoothTime`
/// seconds.
float SmoothTowards(float current, float target, float& velocity, float smoothTime, float seconds);
