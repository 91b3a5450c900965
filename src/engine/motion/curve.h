#pragma once

#include <boost/describe/class.hpp>
#include <vector>

/// A point of a curve, with the slopes on both sides of it.
struct CurveKey {
    float time = 0, value = 0;
    float slopeIn = 0, slopeOut = 0;

    BOOST_DESCRIBE_CLASS(CurveKey, (), (time, value, slopeIn, slopeOut), (), ())
};

/// A smooth curve through keys, which are sorted by time. It is constant before the first and after the last key.
struct Curve {
    std::vector<CurveKey> keys;

    float At(float time) const;

    BOOST_DESCRIBE_CLASS(Curve, (), (keys), (), ())
};
