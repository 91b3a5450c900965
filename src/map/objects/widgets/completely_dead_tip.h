#pragma once

#include "engine/scene/component.h"

/// Shows for two seconds that purification powers cannot cure the tapped land.
class CompletelyDeadTip : public Component {
public:
    void ShowTip();
    void HideTip();
    void Created() override;

    Ref<SceneObject> animTrans;

private:
    int timeOnlyId = -1;

    BOOST_DESCRIBE_CLASS(CompletelyDeadTip, (Component), (animTrans), (), ())
};
