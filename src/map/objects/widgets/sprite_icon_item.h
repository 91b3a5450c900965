#pragma once

#include "engine/scene/component.h"

class Sprite;

/// A pooled picture that is attached to an object of the island.
class SpriteIconItem : public Component {
public:
    void Init() {}

    Ref<Sprite> sprite;

    BOOST_DESCRIBE_CLASS(SpriteIconItem, (Component), (sprite), (), ())
};
