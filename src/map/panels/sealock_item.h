#pragma once

#include "engine/scene/component.h"

class Label;
class Sprite;

/// Shows in the terrain editor to which area a sealed cell belongs.
class SealockItem : public Component {
public:
    void SetTextIndex(int id);
    void SetInitColor();
    void SetSelectColor();

    Ref<Sprite> background;
    Ref<Label> indexText;

    BOOST_DESCRIBE_CLASS(SealockItem, (Component), (background, indexText), (), ())
};
