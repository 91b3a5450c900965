#pragma once

#include <boost/describe/enum.hpp>

/// Where index 0 of a list stands, or where the fill of a bar starts, and which way it goes from there.
enum class QelDirection : int { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
BOOST_DESCRIBE_ENUM(QelDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

constexpr bool IsHorizontal(QelDirection direction) {
    return direction == QelDirection::LeftToRight || direction == QelDirection::RightToLeft;
}
/// Whether it goes the way that coordinates grow.
constexpr bool IsForward(QelDirection direction) {
    return direction == QelDirection::LeftToRight || direction == QelDirection::BottomToTop;
}
