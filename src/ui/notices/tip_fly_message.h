#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"

class Image;
class MapObject;
class SceneObject;
class TipFly;

/// Describes the flight of one `TipFly` icon.
struct TipFlyMessage {
    /// The next two functions set only the icon and its start position, taken from an image in a window or from an
    /// object on the board.
    static TipFlyMessage From(const Image& uiElement);
    static TipFlyMessage From(const MapObject& mapObject);

    Vec3 startPos;              ///< in world coordinates
    std::string iconName;       ///< a currency or item id, or the name of a picture
    bool startFromMap = false;  ///< true if the icon starts on the board, false if in a window
    Vec3 endPos;                ///< in world coordinates; always in a window, never on the board
    Ref<SceneObject> tagert;
    float time = 0;  ///< used as a flag: if not 0, icons from the same position start one after another
    std::function<void(TipFly&)> callback;
    int count = 0;
};
