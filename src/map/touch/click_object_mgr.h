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

/// Taps on the board: marks the tapped object and its kind, sends it to an empty cell that is tapped next, and lets it
/// do what it does when the finger lifts. Positions are in the world.
class ClickObjectMgr : public Component, public DeadLandTaps {
public:
    /// The selection has changed; null when there is none.
    static constinit Event<void(Vec3, MapObject*)> Event_ClickObject;
    static constinit Event<void(Vec3, MapObject*)> Event_ClickObjectInPeriodTimeLiftUp;

    static ClickObjectMgr* Instance() { return instance.Get(); }

    /// At every press. Null, or the object that is selected already, clears the selection.
    void ClickObject(Vec3 position, MapObject* mapObject);
    static void DrawClickTipOutLine(MapObject& mapObject, bool isSelf);
    /// At the end of a short press.
    void ClickObjectInPeriodTimeLiftUp(Vec3 position, MapObject& target);
    void HideConfirmClickTip();
    void ConfirmClick(MapObject& mapObject);
    void MSConfirmClick(MapObject& mapObject);
    void EnterOutpost(MapObject& mapObject);

    /// With an object it chooses what is to be moved, without one it moves that to the position.
    void ClickToMoveObject(Vec3 position, MapObject* mapObject);
    static bool ClickCanMoveTo(Vec3 position);
    void StartMoveToTagert(MapGrid& target, MapObject& mapObject, Vec3 position);
    static bool CheckCanBePlace(MapGrid& target, const MapObject& mapObject);
    MapObject* ChoiceMoveMapObject() const;
    void SetChoiceMoveMapObject(MapObject* mapObject);

    void Event_MapObjectRemove(MapObject& removed);

    void Created() override;

    Ref<MapObject> choiceMapObject;     ///< whose outlines are shown
    Ref<MapObject> detectionMapObject;  ///< under the last press on an object

private:
    void ChooseToMove(Vec3 position, MapObject& mapObject);
    void MoveChosen(Vec3 position);
    /// The second of two quick taps was meant for what the first has used up.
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
    Vec2 offsetPostion;               ///< in cells, from where the chosen object was tapped to its anchor
    UseRef confirmClickTip, moveTip;  ///< clearing the board takes them back, too
    int moveTipTimer = -1;

    BOOST_DESCRIBE_CLASS(ClickObjectMgr, (Component), (), (), ())
};
