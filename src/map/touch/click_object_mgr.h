#pragma once

#include <vector>

#include "core/time/owned_timer.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/pooled_ref.h"
#include "map/touch/dead_land_taps.h"

class MapGrid;
class MapObject;

/// Handles taps on the board. A tap on an object selects it and starts its action; a tap on an empty cell then moves
/// the object there. Positions are in world coordinates.
class ClickObjectMgr : public Component, public DeadLandTaps {
public:
    /// Raised by each call of `ClickObject`, with the selected object or null.
    static constinit Event<void(Vec3, MapObject*)> Event_ClickObject;
    static constinit Event<void(Vec3, MapObject*)> Event_ClickObjectInPeriodTimeLiftUp;

    static ClickObjectMgr* Instance() { return instance.Get(); }

    /// Call this at every press. Selects `mapObject`, or clears the selection if `mapObject` is null or already
    /// selected.
    void ClickObject(Vec3 position, MapObject* mapObject);
    static void DrawClickTipOutLine(MapObject& mapObject, bool isSelf);
    /// Call this when a short press ends.
    void ClickObjectInPeriodTimeLiftUp(Vec3 position, MapObject& target);
    void HideConfirmClickTip();
    void ConfirmClick(MapObject& mapObject);
    void MSConfirmClick(MapObject& mapObject);
    void EnterOutpost(MapObject& mapObject);

    /// Moves an object by two taps: the first call chooses `mapObject`; a call with null moves it to `position`.
    void ClickToMoveObject(Vec3 position, MapObject* mapObject);
    static bool ClickCanMoveTo(Vec3 position);
    void StartMoveToTagert(MapGrid& target, MapObject& mapObject, Vec3 position);
    static bool CheckCanBePlace(MapGrid& target, const MapObject& mapObject);
    MapObject* ChoiceMoveMapObject() const;
    void SetChoiceMoveMapObject(MapObject* mapObject);

    void Event_MapObjectRemove(MapObject& removed);

    void Created() override;

    Ref<MapObject> choiceMapObject;     ///< the selected object, or null
    Ref<MapObject> detectionMapObject;  ///< the last object that was pressed

private:
    void ChooseToMove(Vec3 position, MapObject& mapObject);
    void MoveChosen(Vec3 position);
    /// Returns true if the previous tap created `target` a moment ago, so that the player cannot have meant to tap it.
    bool HasComeOutOfLastTap(Vec3 position, const MapObject& target) const;
    void Event_MapObjectOutPool(MapObject& made);
    void AskFirst(Vec3 position, int textId, MapObject& target, void (ClickObjectMgr::*confirmed)(MapObject&));
    void ShowMoveTip(Vec3 position);
    void HideMoveTip();

    static constinit Ref<ClickObjectMgr> instance;

    std::vector<PooledRef<MapObject>> outOfLastTap;
    Vec3 lastTapPlace;
    double lastTapTime = 0;
    Ref<MapObject> choiceMoveMapObject;
    Vec2 offsetPostion;  ///< offset in cells from the tapped cell to the object's anchor
    UseRef confirmClickTip, moveTip;
    OwnedTimer moveTipTimer;

    BOOST_DESCRIBE_CLASS(ClickObjectMgr, (Component), (), (), ())
};
