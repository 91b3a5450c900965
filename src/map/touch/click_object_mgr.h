#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/pooled_ref.h"
#include "map/touch/dead_land_taps.h"

class MapGrid;
class MapObject;

/// Handles taps on the board. Marks the tapped object and all of its kind, and triggers the object's action when the
/// finger lifts. If the next tap is on an empty cell, moves the object there. Positions are in world coordinates.
class ClickObjectMgr : public Component, public DeadLandTaps {
public:
    /// Raised when the selection changes; the object is null if nothing is selected.
    static constinit Event<void(Vec3, MapObject*)> Event_ClickObject;
    static constinit Event<void(Vec3, MapObject*)> Event_ClickObjectInPeriodTimeLiftUp;

    static ClickObjectMgr* Instance() { return instance.Get(); }

    /// Call this at every press. Null, or the object that is already selected, clears the selection.
    void ClickObject(Vec3 position, MapObject* mapObject);
    static void DrawClickTipOutLine(MapObject& mapObject, bool isSelf);
    /// Call this when a short press ends.
    void ClickObjectInPeriodTimeLiftUp(Vec3 position, MapObject& target);
    void HideConfirmClickTip();
    void ConfirmClick(MapObject& mapObject);
    void MSConfirmClick(MapObject& mapObject);
    void EnterOutpost(MapObject& mapObject);

    /// If `mapObject` is given, chooses it to be moved; if null, moves the chosen object to `position`.
    void ClickToMoveObject(Vec3 position, MapObject* mapObject);
    static bool ClickCanMoveTo(Vec3 position);
    void StartMoveToTagert(MapGrid& target, MapObject& mapObject, Vec3 position);
    static bool CheckCanBePlace(MapGrid& target, const MapObject& mapObject);
    MapObject* ChoiceMoveMapObject() const;
    void SetChoiceMoveMapObject(MapObject* mapObject);

    void Event_MapObjectRemove(MapObject& removed);

    void Created() override;

    Ref<MapObject> choiceMapObject;     ///< the object whose outlines are shown
    Ref<MapObject> detectionMapObject;  ///< the last object that was pressed

private:
    void ChooseToMove(Vec3 position, MapObject& mapObject);
    void MoveChosen(Vec3 position);
    /// Returns true if the previous of two quick taps created `target`, so that the second tap was not meant for it.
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
    Vec2 offsetPostion;               ///< offset in cells from the tapped cell of the chosen object to its anchor
    UseRef confirmClickTip, moveTip;  ///< they become null when the board is cleared
    int moveTipTimer = -1;

    BOOST_DESCRIBE_CLASS(ClickObjectMgr, (Component), (), (), ())
};
