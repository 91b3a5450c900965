#pragma once

#include "engine/scene/component.h"

/// A collection of pictures, on a template that bears its name.
class UISpriteAtlas : public Component {
    BOOST_DESCRIBE_CLASS(UISpriteAtlas, (Component), (), (), ())
};
