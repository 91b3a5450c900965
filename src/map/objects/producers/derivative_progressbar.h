#pragma once

#include "engine/scene/component.h"

class MapObject;
class QelSlider;

/// Shows the progress of a board object's next product.
class DerivativeProgressbar : public Component {
public:
    /// `newTimer` is the timer of the production, which takes `newDerivativeTime` seconds.
    void Init(int newTimer, float newDerivativeTime, MapObject& newMapObject);
    void Init(int newTimer, MapObject& newMapObject);

    void Step(float seconds) override;

    Ref<QelSlider> qelSlider;

private:
    int timer = 0;
    float derivativeTime = 0;
    Ref<MapObject> mapObject;

    BOOST_DESCRIBE_CLASS(DerivativeProgressbar, (Component), (qelSlider), (), ())
};
