#pragma once

#include "engine/scene/component.h"

class Label;
class QelSlider;

/// Shows how long an object has left to live.
class SurvivalSlider : public Component {
public:
    /// `timerID` is the timer that ends the object's life, `id` is the object's id.
    void Refresh(int timerID, int id);
    void Step(float seconds) override;

    Ref<QelSlider> progress;
    Ref<Label> remainTimeText;

private:
    int timerID = -1;
    float survivalTime = 0;
    int shownSeconds = -1;

    BOOST_DESCRIBE_CLASS(SurvivalSlider, (Component), (progress, remainTimeText), (), ())
};
