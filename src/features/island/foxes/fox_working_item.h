#pragma once

#include <string_view>

#include "engine/scene/component.h"

class Button;
class CountdownLabel;
class FoxData;
class QelSlider;

/// Shows the progress of a fox's job. Near the end, when skipping the remaining time is free, a button finishes the
/// job.
class FoxWorkingItem : public Component {
public:
    void Init(FoxData& fox);
    void SetLayer(std::string_view layerName, int order);  ///< draws the widget just in front of this sorting order
    void Created() override;
    void Step(float seconds) override;

    float maxTime = 0;  ///< seconds of the whole job
    Ref<CountdownLabel> timeText;
    Ref<Button> skipButton;
    Ref<QelSlider> slider;
    Ref<SceneObject> normolSceneObject, sPImageSceneObject;

private:
    void Refresh();
    void OnSkipButtonClick();

    FoxData* foxData = nullptr;  ///< always valid: the fox returns this widget to its pool before the fox is destroyed
    int costGem = 0;

    BOOST_DESCRIBE_CLASS(FoxWorkingItem, (Component),
                         (timeText, skipButton, slider, normolSceneObject, sPImageSceneObject), (), ())
};
