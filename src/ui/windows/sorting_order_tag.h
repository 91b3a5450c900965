#pragma once

#include <string>

#include "engine/scene/component.h"

/// Remembers how a part of a board object was layered, so that the board can sort the object by its cell and keep the
/// order of its parts.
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

/// The board leaves a part with this mark where it is.
class SortingOrderTagImmune : public Component {
    BOOST_DESCRIBE_CLASS(SortingOrderTagImmune, (Component), (), (), ())
};
