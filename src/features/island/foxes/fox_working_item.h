#pragma once

#include <string_view>

#include "engine/scene/component.h"

class Button;
class CountdownLabel;
class FoxData;
class QelSlider;

/// How far a fox has come with its job. When the rest costs nothing, a button finishes it.
class FoxWorkingItem : public Component {
public:
    void Init(FoxData& fox);
    void SetLayer(std::string_view layerName, int order);  ///< just in front of that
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

    FoxData* foxData = nullptr;  ///< it gives the widget back before it goes
    int costGem = 0;

    BOOST_DESCRIBE_CLASS(FoxWorkingItem, (Component),
                         (timeText, skipButton, slider, normolSceneObject, sPImageSceneObject), (), ())
};
