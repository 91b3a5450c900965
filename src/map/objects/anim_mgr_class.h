#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "core/basics/point.h"
#include "engine/scene/object.h"

class MapObject;

/// One board object on its way to its cell. The object waits there, hidden, while a copy flies. `AnimMgr` starts the
/// flight and owns it until it lands; when the object leaves the board before, it ends without its action.
class AnimMgrClass : public std::enable_shared_from_this<AnimMgrClass> {
public:
    /// The action gets no target if that has left the board meanwhile.
    void PlayTipFlyAnimation_Game(MapObject& mapObject, MapObject* tagertMapObject, Vec3 startPos, Vec3 endPos,
                                  std::function<void(MapObject&, MapObject*)> callback);
    /// Flies with a trail.
    void PlayTipFlyAnimation_NewYear(MapObject& mapObject, Vec3 startPos, Vec3 endPos,
                                     std::function<void(AnimMgrClass&)> callback);
    /// The first of three objects flies to the second while the third is hidden; with `showFly` it fades where it is
    /// and travels unseen. Gives the seconds of everything and of the flight alone.
    std::pair<float, float> PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList, Point dragPoint,
                                                 Point buildPoint, bool showFly);
    /// It has arrived.
    void Land();
    /// Ends it where it is and shows what it had hidden.
    void Clear();

    static float FlightSeconds(Vec3 startPos, Vec3 endPos);

    Ref<MapObject> mapObject;
    Ref<MapObject> copyMapObject;  ///< none once it has landed

private:
    void Launch(MapObject& object, Vec3 startPos, Vec3 endPos, float seconds, std::function<void()> landed);
    void RecycleCopy();
    static void OnObjectRemoved(MapObject& removed);

    std::function<void()> landedAction;
    UseRef hiddenResult, fadingCopy;  ///< of an upgrade
};
