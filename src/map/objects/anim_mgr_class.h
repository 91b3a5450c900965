#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "core/basics/point.h"
#include "engine/scene/object.h"

class MapObject;

/// Animates the flight of an object: a copy flies, while the object itself is hidden. If the object leaves the board
/// during the flight, the callback is not called.
class AnimMgrClass : public std::enable_shared_from_this<AnimMgrClass> {
public:
    /// Lets the object fly to `endPos`. `callback` gets the object and the target; the target is null if it has left
    /// the board.
    void PlayTipFlyAnimation_Game(MapObject& mapObject, MapObject* tagertMapObject, Vec3 startPos, Vec3 endPos,
                                  std::function<void(MapObject&, MapObject*)> callback);
    /// Lets the object fly to its cell with a trail behind it.
    void PlayTipFlyAnimation_NewYear(MapObject& mapObject, Vec3 startPos, Vec3 endPos,
                                     std::function<void(AnimMgrClass&)> callback);
    /// Lets the first object fly to the second. Despite its name, `showFly` makes the first object fade out instead.
    /// The third object is the result of the upgrade, and stays hidden until the end. Both returned numbers are the
    /// duration in seconds.
    std::pair<float, float> PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList, Point dragPoint,
                                                 Point buildPoint, bool showFly);
    /// Ends the flight, even before its time is over: replaces the flying copy with the object itself, and runs the
    /// callback.
    void Land();
    /// Ends the flight without running the callback, and shows all hidden objects.
    void Clear();

    static float FlightSeconds(Vec3 startPos, Vec3 endPos);

    Ref<MapObject> mapObject;
    Ref<MapObject> copyMapObject;  ///< null after landing

private:
    void Launch(MapObject& object, Vec3 startPos, Vec3 endPos, float seconds, std::function<void()> landed);
    void RecycleCopy();
    static void OnObjectRemoved(MapObject& removed);

    std::function<void()> landedAction;
    UseRef hiddenResult, fadingCopy;  ///< used by `PlayUpgradeAnimation`
};
