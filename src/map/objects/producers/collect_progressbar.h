#pragma once

#include "engine/scene/component.h"

class QelSlider;

/// A bar over a creature, which fills while the creature harvests.
class CollectProgressbar : public Component {
public:
    void init();  ///< empties the bar and closes its timer
    void Step(float seconds) override;

    float allTime = 0;  ///< seconds
    Ref<QelSlider> slider;
    int timerOnlyId = -1;

    BOOST_DESCRIBE_CLASS(CollectProgressbar, (Component), (slider), (), ())
};
