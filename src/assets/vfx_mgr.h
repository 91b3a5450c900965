#pragma once

#include <string_view>

#include "engine/base/math.h"

class SceneObject;

/// Every effect of the game, by what it is for.
class VFXMgr {
public:
    static void Clear();  ///< ends all of them
    static void RemoveTrailVFX(SceneObject* parent);
    static void PlayGetResourceVFX(Vec3 position, std::string_view sortingLayerName);
};
