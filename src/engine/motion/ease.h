#pragma once

#include <boost/describe/enum.hpp>
#include <span>

#include "engine/base/fields.h"

/// How a motion speeds up and slows down. `EaseAt` relies on the order of the values.
enum class Ease : int {
    Keyed,  ///< follows the curve given to `Tween::SetEase`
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

/// Returns the eased progress at `time`. Both run from 0 to 1, but some eases leave this range in between.
float EaseAt(Ease ease, float time);

/// All eases, in the order of their numbers.
std::span<const EnumName> EaseNames();

/// Returns `current` moved towards the target, without overshooting. Call this in each frame, with the frame's length,
/// and keep `velocity` between the calls. Starting from rest, the value covers about 60 % of the distance in
/// `smoothTime` seconds, and 90 % in twice that time.
float SmoothTowards(float current, float target, float& velocity, float smoothTime, float seconds);
