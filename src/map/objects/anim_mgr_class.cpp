/*
 * Plays flights in which a pooled copy moves over the board while the real object is hidden and
 * cannot be selected. The public play methods all go through `Launch`, which makes the copy,
 * stores the landing action and hands the path to `ParabolaFlyMgr`. At the end of the path `Land`
 * swaps the copy for the object and runs the action. `Clear` instead ends a flight without the
 * action, and also serves as the landing action of an upgrade. When an object is removed from the
 * board, its flights are cleared and dropped from the list in `AnimMgr`.
 */
#include "map/objects/anim_mgr_class.h"

#include <algorithm>

#include "engine/draw/sprite.h"
#include "map/board/map_mgr.h"
#include "map/objects/copy_map_object_properties_model.h"
#include "map/objects/map_object.h"
#include "map/objects/parabola_fly_mgr.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

float AnimMgrClass::FlightSeconds(Vec3 startPos, Vec3 endPos) {
    // Five units take 0.3 seconds, and the result stays between 0.3 and 0.8. A distance of 10
    // gives 10 / 5 * 0.3 = 0.6 seconds, while a distance of 20 would give 1.2 and is cut to 0.8.
    return std::clamp(Distance(startPos.XY(), endPos.XY()) / 5 * 0.3f, 0.3f, 0.8f);
}

void AnimMgrClass::PlayTipFlyAnimation_Game(MapObject& object, MapObject* tagertMapObject, Vec3 startPos, Vec3 endPos,
                                            std::function<void(MapObject&, MapObject*)> callback) {
    // The target may leave the board while the object is in the air, so the action keeps a
    // reference that it can test on landing instead of the plain pointer.
    const UseRef target(tagertMapObject ? &tagertMapObject->Object() : nullptr);
    Launch(object, startPos, endPos, FlightSeconds(startPos, endPos), [this, target, callback = std::move(callback)] {
        if (callback) callback(*mapObject, target ? target->Get<MapObject>() : nullptr);
    });
}

void AnimMgrClass::PlayTipFlyAnimation_NewYear(MapObject& object, Vec3 startPos, Vec3 endPos,
                                               std::function<void(AnimMgrClass&)> callback) {
    Launch(object, startPos, endPos, FlightSeconds(startPos, endPos), [this, callback = std::move(callback)] {
        // Move the object back to its cell, because a merge preview may have moved it while it was hidden.
        if (!mapObject->StaticMapGridList().empty())
            MapMgr::SetMapObjectToNormolPostion(*mapObject, mapObject->StaticPos());
        if (callback) callback(*this);
    });
    // The trail hangs on the flying copy, which exists only after `Launch`.
    VFXMgr::PlayTrailEffectVFX(*copyMapObject);
}

std::pair<float, float> AnimMgrClass::PlayUpgradeAnimation(const std::vector<MapObject*>& mapObjectList,
                                                           Point dragPoint, Point, bool showFly) {
    constexpr float kFadeSeconds = 0.5f, kUnseenSeconds = 2;
    // The code below reads three entries: the object that flies, the one it flies to and the
    // result. A shorter list starts nothing and yields two zeros.
    if (mapObjectList.size() < 3) return {};
    MapObject& carried = *mapObjectList[0];
    const Vec3 start = MapMgr::GetWorldPosByPoint(dragPoint);
    const Vec3 end = MapMgr::GetWorldPosByPoint(mapObjectList[1]->StaticPos());
    // With `showFly` the flying copy is inactive, so its flight merely serves as a two-second
    // clock, while a second copy fades out within the first half second.
    const float seconds = showFly ? kUnseenSeconds : FlightSeconds(start, end);
    if (showFly) {
        MapObject& ghost = CopyMapObjectPropertiesModel::CopyMapObject(carried);
        fadingCopy = &ghost.Object();
        if (ghost.entitySprite) {
            AnimMgr::PlayDisappearAnimation2(ghost, kFadeSeconds);
        } else {
            AnimMgr::PlayDisappearAnimation1(ghost, kFadeSeconds);
        }
    }
    hiddenResult = &mapObjectList[2]->Object();
    hiddenResult->SetActive(false);
    // When this action runs, `Land` has already recycled the flying copy and shown the object.
    // What is left for `Clear` is to show the result and recycle the fading copy.
    Launch(carried, start, end, seconds, [this] { Clear(); });
    copyMapObject->Object().SetActive(!showFly);
    return {seconds, seconds};
}

void AnimMgrClass::Launch(MapObject& object, Vec3 startPos, Vec3 endPos, float seconds, std::function<void()> landed) {
    // A static local is initialised once, so the handler is added at the first launch and then
    // serves all flights.
    [[maybe_unused]] static const auto listening = MapMgr::Event_MapObjectRemove.Add(&OnObjectRemoved);
    mapObject = &object;
    landedAction = std::move(landed);
    MapObject& copy = CopyMapObjectPropertiesModel::CopyMapObject(object);
    copyMapObject = &copy;
    object.Object().SetActive(false);
    object.SetIsCanBeSelected(false);

    startPos.z = endPos.z = 0;
    copy.Object().SetPosition(startPos);
    copy.Object().SetLocalScale({1, 1, 1});
    copy.SetMapObjectSortingLayer(object.GetLayer().first, 0);
    // The weak pointer lets a flight end early: if it is gone when the path is finished, nothing
    // happens. A shared pointer would keep the flight alive for as long as the action is stored.
    const auto land = [flight = weak_from_this()] {
        if (const auto alive = flight.lock()) alive->Land();
    };
    ParabolaFlyMgr::AddFlyMapObject({land, &copy, startPos, endPos, seconds});
}

void AnimMgrClass::Land() {
    RecycleCopy();
    if (mapObject) {
        SceneObject& node = mapObject->Object();
        node.SetActive(true);
        const auto only = AnimMgr::onlyPlayDic().find(&node);
        if (only != AnimMgr::onlyPlayDic().end() && only->second.IsPlaying()) only->second.Kill();
        AnimMgr::PlayNewbornAnimation(node);
        mapObject->SetIsCanBeSelected(true);
        // The action is taken out of the member before it is called, so it cannot run a second
        // time.
        std::exchange(landedAction, nullptr)();
    }
    AnimMgr::RemoveFlight(*this);
}

void AnimMgrClass::RecycleCopy() {
    // The member becomes null first, so a second call finds nothing to do. An upgrade relies on
    // this, as both `Land` and `Clear` come here.
    MapObject* copy = std::exchange(copyMapObject, nullptr).Get();
    if (!copy) return;
    ParabolaFlyMgr::RemoveFlyMapObject(*copy);
    if (copy->TrailEffectVFX()) VFXMgr::RemoveTrailEffectVFX(*copy);
    CopyMapObjectPropertiesModel::RecycleOneMapobject(*copy);
}

void AnimMgrClass::Clear() {
    // A copy that is still set means that the object has not landed and is still hidden. After a
    // landing, `Land` has already done these two steps.
    if (copyMapObject && mapObject) {
        mapObject->Object().SetActive(true);
        mapObject->SetIsCanBeSelected(true);
    }
    RecycleCopy();
    if (SceneObject* result = std::exchange(hiddenResult, {}).Get()) result->SetActive(true);
    if (MapObject* ghost = fadingCopy ? fadingCopy->Get<MapObject>() : nullptr) {
        KillTweens(ghost->entitySprite ? static_cast<RefTarget&>(*ghost->entitySprite) : ghost->Object());
        if (fadingCopy) CopyMapObjectPropertiesModel::RecycleOneMapobject(*ghost);
    }
}

void AnimMgrClass::OnObjectRemoved(MapObject& removed) {
    auto& flights = AnimMgr::animMgrList();
    // Counting down keeps the remaining indexes valid when `RemoveFlight` takes the current entry
    // out of the list. The local shared pointer keeps the flight alive until the loop body ends.
    for (auto i = flights.size(); i-- > 0;) {
        const auto flight = flights[i];
        if (flight->mapObject != &removed) continue;
        // With a null object, `Clear` does not show the removed object again, but it still
        // recycles the copies.
        flight->mapObject = nullptr;
        flight->Clear();
        AnimMgr::RemoveFlight(*flight);
    }
}
