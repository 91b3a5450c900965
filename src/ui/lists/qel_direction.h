#pragma once

#include <boost/describe/enum.hpp>

/// The direction in which a list continues from index 0, or in which a bar fills up.
enum class QelDirection : int { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
BOOST_DESCRIBE_ENUM(QelDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

constexpr bool IsHorizontal(QelDirection direction) {
    return direction == QelDirection::LeftToRight || direction == QelDirection::RightToLeft;
}
/// True if coordinates grow in this direction.
constexpr bool IsForward(QelDirection direction) {
    return direction == QelDirection::LeftToRight || direction == QelDirection::BottomToTop;
}
