#pragma once

#include <memory>
#include <vector>

#include "core/point.h"
#include "engine/scene/component.h"

class MapGrid;

/// Base of everything that stands on the board.
class MapItem : public Component {
public:
    Point StaticPos() const { return staticPos; }
    void SetStaticPos(Point point) { staticPos = point; }
    /// The covered cells, the anchor first; none while it is lifted or floats.
    std::vector<std::shared_ptr<MapGrid>>& StaticMapGridList() { return staticMapGridList; }
    /// It stands on cells, and all of them are cured.
    bool IsPurified() const;

    BOOST_DESCRIBE_CLASS(MapItem, (Component), (), (), ())

private:
    Point staticPos;  ///< anchor cell
    std::vector<std::shared_ptr<MapGrid>> staticMapGridList;
};
