#pragma once

#include "engine/scene/component.h"

class MapObject;
class QelSlider;

/// How far a board object is with what it produces.
class DerivativeProgressbar : public Component {
public:
    /// The timer that runs the production, and how many seconds that takes.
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
