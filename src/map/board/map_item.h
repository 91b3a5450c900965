#pragma once

#include "core/point.h"
#include "engine/scene/component.h"

/// Base of everything that stands on the board.
class MapItem : public Component {
public:
    Point StaticPos() const { return staticPos; }
    void SetStaticPos(Point point) { staticPos = point; }

    BOOST_DESCRIBE_CLASS(MapItem, (Component), (), (), ())

private:
    Point staticPos;  ///< anchor cell
};
