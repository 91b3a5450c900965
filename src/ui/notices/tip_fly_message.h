#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Image;
class MapObject;
class SceneObject;
class TipFly;

/// One icon that flies from the source of a gain to the display of its amount.
struct TipFlyMessage {
    /// The next two functions take the picture and the start from an element of a window or from an object on the
    /// board.
    static TipFlyMessage From(const Image& uiElement);
    static TipFlyMessage From(const MapObject& mapObject);

    Vec3 startPos;              ///< in the world
    std::string iconName;       ///< a currency or item id, or the name of a picture
    bool startFromMap = false;  ///< true if the board's camera shows the start
    Vec3 endPos;                ///< position in the world at which the window camera shows the target
    Ref<SceneObject> tagert;
    float time = 0;  ///< if not 0, the icon starts only after other icons from the same position
    std::function<void(TipFly&)> callback;
    int count = 0;
};
