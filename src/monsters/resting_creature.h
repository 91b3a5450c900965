#pragma once

#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapObject;

/// A creature's action points, one count for the home map and one for the anniversary map, and its way into a house and
/// out again.
class RestingCreature {
public:
    enum class QuitBuildingReason : int {
        OnTheLine,  ///< its rest ended while the player was away
        TimeOver,
        SkipTime,
        ClickBuilding,
        HandbookMerge,
        ControlLimit,
        RecycleBuilding,
    };
    Event<void(MapObject&)> Event_EnterSleepBuilding;
    Event<void(MapObject&, QuitBuildingReason)> Event_QuitSleepBuilding;

    int CurrentAP() const { return currentAP; }
    int AnniversaryAP() const { return anniversaryAP; }
    int APCeiling() const { return aPCeiling; }
    /// The creature has no points left for the map that is played; on maps without points nobody is tired.
    bool IsTired() const;
    /// Gives back the point of a harvest that the server never heard of.
    void RecoverAnniversaryAPCauseByAutoReconnect() { ++anniversaryAP; }
    /// Fills its points; without `exit` it stays inside.
    void SleepSucceed(QuitBuildingReason reason, bool exit, bool paid);

    void MoveToSleepStatusEnter();
    void MoveToSleepStatusUpdate();
    void MoveToSleepStatusQuit() { LeaveHouse(); }
    void EnterHomeAnimationStatusEnter();
    void EnterHomeAnimationStatusQuit();
    void SleepingStatusEnter();
    void SleepingStatusQuit();
    void QuitHomeAnimationStatusEnter();
    void QuitHomeAnimationStatusQuit();
    /// The creature was in the house before: nothing is shown or sent, and no rest begins.
    void PutInside(MapObject& house);

    int currentAP = 0, anniversaryAP = 0, aPCeiling = 0;
    QuitBuildingReason quitReason = QuitBuildingReason::TimeOver;
    Sequence enterTween, quiteTween;

private:
    void LeaveHouse();
    void BreakOff(Sequence& tween);

    MapObject* restingHouse = nullptr;  ///< where it is listed; its target may have been replaced already
};
