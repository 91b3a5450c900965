#pragma once

#include <functional>
#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "core/basics/point.h"
#include "engine/motion/tween.h"

class AnimMgrClass;
class MapObject;

/// Animates board objects that jump in an arc to a cell.
class BoardFlights {
public:
    /// Lets `mapObject` jump to `endPos`, then passes both objects to the callback. The second one is null if it has
    /// left the board.
    static void PlayTipFlyAnimation_Game(MapObject& mapObject, MapObject* tagertMapObject, Vec3 startPos, Vec3 endPos,
                                         std::function<void(MapObject&, MapObject*)> callback);
    /// Lets the object jump to `endPos`, with a trail during the flight and a puff of dust at the landing.
    static void PlayTipFlyAnimation_NewYear(MapObject& mapObject, Vec3 startPos, Vec3 endPos);
    /// Not used at present. Animates an upgrade (see `AnimMgrClass`), and ends the animation of the previous one. Both
    /// returned numbers are the duration in seconds.
    static std::pair<float, float> PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList, Point dragPoint,
                                                        Point buildPoint, bool showFly);
    static void ComeDownCallBack(AnimMgrClass& flight);
    /// Ends all flights without calling back, and completes the tweens in `playingTweenList`.
    static void ClearAnimation();

    static std::vector<std::shared_ptr<AnimMgrClass>>& animMgrList();  ///< flights that have not landed
    static void RemoveFlight(const AnimMgrClass& flight);              ///< does nothing if the flight is not listed
    /// Tweens that are killed when their object lands. Nothing adds any at present.
    static std::map<Ref<SceneObject>, Tween>& onlyPlayDic();
    static std::vector<Tween>& playingTweenList();

private:
    static std::shared_ptr<AnimMgrClass> AddFlight();
};
