#pragma once

#include "engine/scene/component.h"

class QelSlider;

/// A bar that fills while a cell is being polluted.
class PolluteSlider : public Component {
public:
    void InitializeSlider(int totalTime);

    Ref<QelSlider> slider;

    BOOST_DESCRIBE_CLASS(PolluteSlider, (Component), (slider), (), ())
};
