#pragma once

#include "engine/scene/component.h"

class Label;

/// Shows for two seconds that purification powers cannot cure the tapped land.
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
