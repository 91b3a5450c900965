#pragma once

#include <boost/describe/class.hpp>
#include <vector>

/// One point of a curve with the slopes on both sides; without slopes the curve rests there for a moment.
struct CurveKey {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;

    BOOST_DESCRIBE_CLASS(CurveKey, (), (time, value, slopeIn, slopeOut), (), ())
};

/// A smooth line through keys, in the order of their times. Before the first and after the last key it stays level.
struct Curve {
    std::vector<CurveKey> keys;

    float At(float time) const;

    BOOST_DESCRIBE_CLASS(Curve, (), (keys), (), ())
};
