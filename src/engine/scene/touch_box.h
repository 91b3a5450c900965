#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// The area of an object that fingers can find, independent of its pictures. Window parts may carry one, too.
class TouchBox : public Component {
public:
    Vec2 Size() const { return size; }
    void SetSize(Vec2 newSize) { size = newSize; }
    Vec2 Offset() const { return offset; }  ///< of the middle, from the object
    void SetOffset(Vec2 newOffset) { offset = newOffset; }
    /// In the object's space.
    Rect Local() const { return {offset.x - size.x / 2, offset.y - size.y / 2, size.x, size.y}; }
    /// In a round box only the ellipse counts: the corners belong to what stands behind.
    void SetRound(bool round) { isRound = round; }
    bool Contains(Vec2 point) const;  ///< in the object's space

    void TurnedOn() override;
    void TurnedOff() override;

    /// All touch boxes that are on, in no order.
    static const std::vector<TouchBox*>& All();

private:
    Vec2 size{1, 1}, offset;
    bool isRound = false;
    std::size_t place = 0;  ///< in the list of all

    BOOST_DESCRIBE_CLASS(TouchBox, (Component), (size, offset, isRound), (), ())
};
