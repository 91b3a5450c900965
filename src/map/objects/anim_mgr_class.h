#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "core/basics/point.h"
#include "engine/scene/object.h"

class MapObject;

/// The flight of one object to its cell. The object itself waits on the cell, hidden, while a copy of it flies.
/// `AnimMgr` starts the flight and keeps it in a list until the copy lands. If the object leaves the board before the
/// landing, the flight ends without calling back.
class AnimMgrClass : public std::enable_shared_from_this<AnimMgrClass> {
public:
    /// `callback` gets null instead of the target if the target has left the board meanwhile.
    void PlayTipFlyAnimation_Game(MapObject& mapObject, MapObject* tagertMapObject, Vec3 startPos, Vec3 endPos,
                                  std::function<void(MapObject&, MapObject*)> callback);
    /// Lets the object fly to its cell with a trail behind it.
    void PlayTipFlyAnimation_NewYear(MapObject& mapObject, Vec3 startPos, Vec3 endPos,
                                     std::function<void(AnimMgrClass&)> callback);
    /// Lets the first of three objects fly to the second. The third is the result, which stays hidden until the flight
    /// ends. If `showFly` is true, the flight is invisible, and the first object fades out at its place instead.
    /// Returns the duration of the whole animation and that of the flight, which are equal.
    std::pair<float, float> PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList, Point dragPoint,
                                                 Point buildPoint, bool showFly);
    /// Ends the flight: replaces the copy by the object itself. Call this when the copy has arrived, or to end the
    /// flight early.
    void Land();
    /// Ends the flight where it is, and shows the objects that it has hidden.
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
