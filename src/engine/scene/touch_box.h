#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

/// The area in which an object can be touched, independent of its pictures.
class TouchBox : public Component {
public:
    Vec2 Size() const { return size; }
    void SetSize(Vec2 newSize) { size = newSize; }
    Vec2 Offset() const { return offset; }  ///< from the object to the middle of the box
    void SetOffset(Vec2 newOffset) { offset = newOffset; }
    /// The box in the object's space.
    Rect Local() const { return {offset.x - size.x / 2, offset.y - size.y / 2, size.x, size.y}; }
    /// If true, the touchable area is the ellipse inside the box. Touches in the corners reach the objects behind.
    void SetRound(bool round) { isRound = round; }
    bool Contains(Vec2 point) const;  ///< `point` is in the object's space

    void TurnedOn() override;
    void TurnedOff() override;

    /// All touch boxes that are on, in no particular order.
    static const std::vector<TouchBox*>& All();

private:
    Vec2 size{1, 1}, offset;
    bool isRound = false;
    std::size_t place = 0;  ///< index in All()

    BOOST_DESCRIBE_CLASS(TouchBox, (Component), (size, offset, isRound), (), ())
};
