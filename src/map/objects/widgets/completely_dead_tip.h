#pragma once

#include "engine/scene/component.h"

class Label;

/// Tells the player for two seconds that purification powers cannot cure the land that was tapped.
class CompletelyDeadTip : public Component {
public:
    void ShowTip();
    void HideTip();
    void Created() override;

    Ref<Label> titleText, desText;
    Ref<SceneObject> animTrans;

private:
    bool isInit = false;
    int timeOnlyId = -1;

    BOOST_DESCRIBE_CLASS(CompletelyDeadTip, (Component), (titleText, desText, animTrans), (), ())
};
