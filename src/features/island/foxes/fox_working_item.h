#pragma once

#include <string_view>

#include "engine/scene/component.h"

class Button;
class CountdownLabel;
class FoxData;
class QelSlider;

/// Shows the progress of a fox's job, and a button that finishes the job once skipping the remaining time is free.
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

    FoxData* foxData = nullptr;  ///< valid while the widget is shown
    int costGem = 0;

    BOOST_DESCRIBE_CLASS(FoxWorkingItem, (Component),
                         (timeText, skipButton, slider, normolSceneObject, sPImageSceneObject), (), ())
};
