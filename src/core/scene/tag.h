#pragma once

#include <any>
#include <string>

#include "engine/scene/component.h"

/// Stores one value of each type on an object for later use, such as the name of an effect.
class Tag : public Component {
public:
    float floatValue = 0;
    int intValue = 0;
    bool boolValue = false;
    std::string stringValue;
    Ref<RefTarget> EngineObjectValue;
    std::any SystemObjectValue;

    BOOST_DESCRIBE_CLASS(Tag, (Component), (floatValue, intValue, boolValue, stringValue), (), ())
};

/// Base class of map tiles that adapt to their neighbours.
class BaseCustomTile : public Component {
public:
    BOOST_DESCRIBE_CLASS(BaseCustomTile, (Component), (), (), ())
};
