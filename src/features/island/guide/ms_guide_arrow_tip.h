#pragma once

#include "engine/scene/component.h"

/// The arrow that points at something on the island. Pooled.
class MSGuideArrowTip : public Component {
public:
    void Init(SceneObject& target);  ///< it hangs there

    BOOST_DESCRIBE_CLASS(MSGuideArrowTip, (Component), (), (), ())
};
