#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Sprite;

/// A bouncing arrow that points at something on the island. Pooled.
class MSGuideArrowTip : public Component {
public:
    void Init(SceneObject& target);                 ///< places the arrow just above the target
    void PointAt(SceneObject& target, Vec2 place);  ///< places the arrow at a position relative to the target
    void PointAtButton(SceneObject& button);        ///< places the arrow above a button in a window
    void TurnedOff() override { bounce.Kill(); }

    Ref<Sprite> arrow;

private:
    Tween bounce;

    BOOST_DESCRIBE_CLASS(MSGuideArrowTip, (Component), (arrow), (), ())
};
