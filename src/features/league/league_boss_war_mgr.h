#pragma once

#include <vector>

#include "engine/scene/component.h"

class SceneObject;

/// The creatures of the war against a boss.
class LeagueBossWarMgr {
public:
    static void SetBaseLayer(SceneObject& creature);  ///< puts a creature that was shown above the windows back
    static constinit std::vector<Ref<SceneObject>> DestoryList;  ///< fallen bosses, hidden until the war ends
};
