#pragma once

#include <string>

#include "engine/scene/component.h"

/// Remembers the sorting layer and order of a part of a board object, so that the board can sort the object by its cell
/// and still keep the order of its parts.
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

/// Exempts a part of a board object from the board's sorting.
class SortingOrderTagImmune : public Component {
    BOOST_DESCRIBE_CLASS(SortingOrderTagImmune, (Component), (), (), ())
};
