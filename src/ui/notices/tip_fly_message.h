#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Image;
class MapObject;
class SceneObject;
class TipFly;

/// One icon that flies from where the player gained something to where it is counted.
struct TipFlyMessage {
    /// With the picture and from the place of a window's element or a board object.
    static TipFlyMessage From(const Image& uiElement);
    static TipFlyMessage From(const MapObject& mapObject);

    Vec3 startPos;              ///< in the world
    std::string iconName;       ///< a currency or item id, or the name of a picture
    bool startFromMap = false;  ///< the start is seen through the board's camera
    Vec3 endPos;                ///< in the world, seen through the window camera
    Ref<SceneObject> tagert;
    float time = 0;  ///< not 0: may wait behind other icons from the same place
    std::function<void(TipFly&)> callback;
    int count = 0;
};
