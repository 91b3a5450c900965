#pragma once

#include <optional>

#include "engine/scene/component.h"

class Label;
class QelSlider;

/// Shows on a notice board how many of the needed items the player has, and how much time is left.
class ExchangeActivityItemSlider : public Component {
public:
    void Refresh(int id, int timerID);
    void Step(float seconds) override;

    Ref<QelSlider> progress;  ///< how much of the festival's time has passed
    Ref<Label> remainTime, progressText;
    Ref<SceneObject> hourglass_1, hourglass_2;

private:
    void RunBar(float from, int secondsOfWholeBar);

    int timerID = -1;  ///< the timer that removes the notice board when the festival ends
    std::optional<int> shownSeconds;

    BOOST_DESCRIBE_CLASS(ExchangeActivityItemSlider, (Component),
                         (progress, remainTime, progressText, hourglass_1, hourglass_2), (), ())
};
