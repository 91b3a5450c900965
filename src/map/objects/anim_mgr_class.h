#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "core/point.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class MapObject;

/// One board object on its way to its cell. `AnimMgr` starts it and lists it until it lands.
class AnimMgrClass {
public:
    void PlayTipFlyAnimation_Game(MapObject& mapObject, MapObject* tagertMapObject, Vec3 startPos, Vec3 endPos,
                                  std::function<void(MapObject&, MapObject*)> callback);
    void PlayTipFlyAnimation_NewYear(MapObject& mapObject, Vec3 startPos, Vec3 endPos,
                                     std::function<void(AnimMgrClass&)> callback);
    /// Seconds of everything and of the flight alone.
    std::pair<float, float> PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList, Point dragPoint,
                                                 Point buildPoint, bool showFly);
    /// Ends it where it is and shows what it had hidden.
    void Clear() {}

    Ref<MapObject> mapObject;
};
