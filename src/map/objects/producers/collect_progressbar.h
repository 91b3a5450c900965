#pragma once

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

class QelSlider;

/// A bar over a creature, which fills while the creature harvests.
class CollectProgressbar : public Component {
public:
    void init();  ///< empties the bar and closes its timer
    void Step(float seconds) override;

    float allTime = 0;  ///< seconds
    Ref<QelSlider> slider;
    OwnedTimer timerOnlyId;

    BOOST_DESCRIBE_CLASS(CollectProgressbar, (Component), (slider), (), ())
};
