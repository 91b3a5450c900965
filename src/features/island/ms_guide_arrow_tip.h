#pragma once

#include "engine/scene/component.h"



/// An arrow that points at what the player should tap next on the island.
class MSGuideArrowTip : public Component {
public:
    void Init(SceneObject& target);

    BOOST_DESCRIBE_CLASS(MSGuideArrowTip, (Component), (), (), ())
};
