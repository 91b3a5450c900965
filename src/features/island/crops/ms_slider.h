#pragma once

#include "engine/scene/component.h"

/// How many of a ruin's repairs are left.
class MSSlider : public Component {
public:
    void Init(int currentValue, int maxValue);

    BOOST_DESCRIBE_CLASS(MSSlider, (Component), (), (), ())
};
