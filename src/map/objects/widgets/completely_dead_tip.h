#pragma once

#include "core/time/owned_timer.h"
#include "engine/scene/component.h"

/// Shows for two seconds that purification powers cannot cure the tapped land.
class CompletelyDeadTip : public Component {
public:
    void ShowTip();
    void HideTip();
    void Created() override;

    Ref<SceneObject> animTrans;

private:
    OwnedTimer timeOnlyId;

    BOOST_DESCRIBE_CLASS(CompletelyDeadTip, (Component), (animTrans), (), ())
};
