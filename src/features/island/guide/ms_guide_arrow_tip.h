#pragma once

#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Sprite;

/// The bouncing arrow that points at something on the island. Pooled.
class MSGuideArrowTip : public Component {
public:
    void Init(SceneObject& target);                 ///< it hangs just above
    void PointAt(SceneObject& target, Vec2 place);  ///< or at this place of the target
    void PointAtButton(SceneObject& button);        ///< in a window
    void TurnedOff() override { bounce.Kill(); }

    Ref<Sprite> arrow;

private:
    Tween bounce;

    BOOST_DESCRIBE_CLASS(MSGuideArrowTip, (Component), (arrow), (), ())
};
