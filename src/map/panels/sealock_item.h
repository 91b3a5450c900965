#pragma once

#include "engine/scene/component.h"

class Label;
class Sprite;

/// Shows the area number of a sealed cell in the terrain editor.
class SealockItem : public Component {
public:
    void SetTextIndex(int id);
    void SetInitColor();
    void SetSelectColor();

    Ref<Sprite> background;
    Ref<Label> indexText;

    BOOST_DESCRIBE_CLASS(SealockItem, (Component), (background, indexText), (), ())
};
