#pragma once

#include <string>

#include "engine/scene/component.h"

/// Stores the drawing order of one part of a board object, relative to the object. The board adds the order of the
/// object's cell.
class SortingOrderTag : public Component {
public:
    std::string sortingLayerName;
    int sortingOrder = 0;
    float zOrder = 0;
    std::string objectName, parentObjectName;

    void Created() override;

    BOOST_DESCRIBE_CLASS(SortingOrderTag, (Component),
                         (sortingLayerName, sortingOrder, zOrder, objectName, parentObjectName), (), ())
};

/// The board does not change the drawing order of a part that has this component.
class SortingOrderTagImmune : public Component {
    BOOST_DESCRIBE_CLASS(SortingOrderTagImmune, (Component), (), (), ())
};
