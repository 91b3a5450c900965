#pragma once

#include <boost/describe/enum.hpp>
#include <span>

#include "engine/base/fields.h"

/// How a motion gathers and loses speed. The numbers are stored in data.
enum class Ease : int {
    Keyed,  ///< by a key-framed curve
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

/// How much of the way is done after this part of the time; both run from 0 to 1, some eases overshoot between.
float EaseAt(Ease ease, float time);

/// All eases in the order of their numbers.
std::span<const EnumName> EaseNames();

/// Follows a moving value without overshooting: one step of `seconds` towards it. The velocity is the caller's to keep
/// between the steps; the distance is nearly closed after `smoothTime`.
float SmoothTowards(float current, float target, float& velocity, float smoothTime, float seconds);
