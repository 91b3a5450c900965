/*
 * Starts the flying animations of board objects and keeps each one in a shared list while it runs.
 * A flight enters the list through `AddFlight` and leaves it through `RemoveFlight`, for instance
 * when it comes down, or with all the others in `ClearAnimation`.
 */
#include "ui/animations/board_flights.h"

#include <algorithm>

#include "engine/scene/object.h"
#include "map/objects/anim_mgr_class.h"
#include "map/objects/map_object.h"
#include "ui/effects/vfx_mgr.h"

std::vector<std::shared_ptr<AnimMgrClass>>& BoardFlights::animMgrList() {
    static std::vector<std::shared_ptr<AnimMgrClass>> list;
    return list;
}
std::map<Ref<SceneObject>, Tween>& BoardFlights::onlyPlayDic() {
    static std::map<Ref<SceneObject>, Tween> tweens;
    return tweens;
}
std::vector<Tween>& BoardFlights::playingTweenList() {
    static std::vector<Tween> list;
    return list;
}

std::shared_ptr<AnimMgrClass> BoardFlights::AddFlight() {
    return animMgrList().emplace_back(std::make_shared<AnimMgrClass>());
}

// Finds the flight by its address. The list may hold the last owner, so do not use `flight` after
// this call.
void BoardFlights::RemoveFlight(const AnimMgrClass& flight) {
    std::erase_if(animMgrList(), [&](const auto& listed) { return listed.get() == &flight; });
}

void BoardFlights::PlayTipFlyAnimation_Game(MapObject& mapObject, MapObject* tagertMapObject, Vec3 startPos,
                                            Vec3 endPos, std::function<void(MapObject&, MapObject*)> callback) {
    AddFlight()->PlayTipFlyAnimation_Game(mapObject, tagertMapObject, startPos, endPos, std::move(callback));
}

void BoardFlights::PlayTipFlyAnimation_NewYear(MapObject& mapObject, Vec3 startPos, Vec3 endPos) {
    AddFlight()->PlayTipFlyAnimation_NewYear(mapObject, startPos, endPos, &ComeDownCallBack);
}

void BoardFlights::ComeDownCallBack(AnimMgrClass& flight) {
    // Read the map object before the flight is removed, as the removal may destroy the flight.
    if (flight.mapObject) VFXMgr::PlayReleaseEffectVFX(*flight.mapObject);
    RemoveFlight(flight);
}

std::pair<float, float> BoardFlights::PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList,
                                                           Point dragPoint, Point buildPoint, bool showFly) {
    static std::shared_ptr<AnimMgrClass> upgradeAnimationClass;
    // Only one upgrade runs at a time: a new one clears its predecessor, which this static pointer
    // keeps alive until it is replaced.
    if (upgradeAnimationClass) {
        upgradeAnimationClass->Clear();
        RemoveFlight(*upgradeAnimationClass);
    }
    upgradeAnimationClass = AddFlight();
    return upgradeAnimationClass->PlayUpgradeAnimation(mapObjectList, dragPoint, buildPoint, showFly);
}

void BoardFlights::ClearAnimation() {
    // Both lists are emptied before the loops run, so a callback that adds or removes entries
    // cannot disturb the iteration.
    for (Tween& tween : std::exchange(playingTweenList(), {})) tween.Complete();
    for (const auto& flight : std::exchange(animMgrList(), {})) flight->Clear();
}
