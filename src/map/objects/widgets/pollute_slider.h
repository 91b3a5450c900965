#pragma once

#include "engine/scene/component.h"

class QelSlider;

/// Fills while a cell is being spoilt.
class PolluteSlider : public Component {
public:
    void InitializeSlider(int totalTime);

    Ref<QelSlider> slider;

    BOOST_DESCRIBE_CLASS(PolluteSlider, (Component), (slider), (), ())
};
